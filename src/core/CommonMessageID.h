// Message ids that many screens use, and the words of the most frequent buttons.
#pragma once

#include <string>
#include <string_view>

#include "core/MsgText.h"
#include "core/Names.h"
#include "engine/Enum.h"

namespace Kd521 {

// Ids, not words: the player sees what MsgText finds for them, so the spelling has to stay that of
// the message tables.
class CommonMessageID {
public:
    // `ButtonOK` and `ButtonCollect` hold the same ids as the OK and COLLECT places of
    // `FREQUENTLY_USED_IDS`; an id that changes has to change in both.
    static constexpr std::string_view ButtonOK = "MSG_ID_GAME_COMMON_BTN_OK";
    static constexpr std::string_view ButtonCollect = "MSG_ID_GAME_COMMON_BTN_COLLECT";
    static constexpr std::string_view ConfirmUseGem = "MSG_ID_GAME_GEM_MODAL_WINDOW";
    static constexpr std::string_view BackToTitle = "MSG_ID_GAME_SETTING_BACK_TO_TITLE";
    static constexpr std::string_view ErrorTitle = "MSG_ID_GAME_ERROR_TITLE";
    static constexpr std::string_view ErrorMessage = "MSG_ID_GAME_ERROR_THROUGH";
    static constexpr std::string_view ErrorButton = "MSG_ID_GAME_BACK_LOBBY";
    static constexpr std::string_view MobileInviteTitle = "MSG_ID_GAME_INV_MOBILE_TITLE";
    static constexpr std::string_view MobileInviteSubject = "MSG_ID_GAME_INV_MOBILE_SUBJECT";
    static constexpr std::string_view MobileInviteMessage = "MSG_ID_GAME_INV_MOBILE_MESSAGE";
    static constexpr std::string_view Level = "MSG_ID_GAME_COMMON_LEVEL";
};

// Joins each `ID` to its message by position alone: SHARE_TWO is the ninth name and takes the
// ninth id, MSG_ID_GAME_COMMON_BTN_SHARE_WIN. A new name and its id have to go in at the same
// place of both lists, or all later buttons get wrong words.
class FrequentlyUsedWords {
public:
    MEMBER_ENUM(ID, YES, NO, OK, CENCEL, COLLECT, START, SHARE, HOLD, SHARE_TWO, AUTOSKIP)

    static constexpr std::string_view FREQUENTLY_USED_IDS[] = {
        "MSG_ID_GAME_COMMON_BTN_YES",    "MSG_ID_GAME_COMMON_BTN_NO",      "MSG_ID_GAME_COMMON_BTN_OK",
        "MSG_ID_GAME_COMMON_BTN_CENCEL", "MSG_ID_GAME_COMMON_BTN_COLLECT", "MSG_ID_GAME_COMMON_BTN_START",
        "MSG_ID_GAME_COMMON_BTN_SHARE",  "MSG_ID_GAME_COMMON_BTN_HOLD",    "MSG_ID_GAME_COMMON_BTN_SHARE_WIN",
        "MSG_ID_GAME_COMMON_BTN_ATSKIP"};

    // `id` has to be one of the listed names, as it becomes the index unchecked.
    static std::string FREQUENTLY_USED_WORKS(ID id) {
        return MsgText::GetText(FREQUENTLY_USED_IDS[static_cast<std::size_t>(id)]);
    }
};

}  // namespace Kd521
