// The languages of the game and the tables of its texts.
#pragma once

#include "core/EnumUtil.h"

namespace Kd521 {

// Languages and their texts, tied together by position alone: entry n of each table belongs to
// member n of ID. MSG_LANG_TYPE_ESP stands at 3, counted from 0, and so do "esp", "Spanish" and
// the message for Spanish. A new language needs an entry at the same place in all three tables,
// and an insertion in just one shifts all languages behind it.
class LangType : public EnumHolder<LangType> {
public:
    // The first member stands for no language and has an empty text in each table, which keeps the
    // positions of the others aligned.
    MEMBER_ENUM(ID, MSG_LANG_TYPE_NULL, MSG_LANG_TYPE_JPN, MSG_LANG_TYPE_ENG, MSG_LANG_TYPE_ESP,
                MSG_LANG_TYPE_FRE, MSG_LANG_TYPE_GER, MSG_LANG_TYPE_ITA, MSG_LANG_TYPE_ARA, MSG_LANG_TYPE_PRT,
                MSG_LANG_TYPE_RUS, MSG_LANG_TYPE_DUT, MSG_LANG_TYPE_HIN, MSG_LANG_TYPE_IND, MSG_LANG_TYPE_DNK,
                MSG_LANG_TYPE_FIN, MSG_LANG_TYPE_NOR, MSG_LANG_TYPE_SWE)

    // The ending of a language's files and the key of its texts.
    static constexpr std::string_view IDX_TO_EXT_TBL[] = {"",    "jpn", "eng", "esp", "fre", "ger",
                                                          "ita", "ara", "prt", "rus", "dut", "hin",
                                                          "ind", "dnk", "fin", "nor", "swe"};
    // Full English names, in the order of ID.
    static constexpr std::string_view IDX_TO_LOCALE_TBL[] = {
        "",           "Japanese", "English",    "Spanish",   "French", "German",
        "Italian",    "Arabic",   "Portuguese", "Russian",   "Dutch",  "Hindi",
        "Indonesian", "Danish",   "Finnish",    "Norwegian", "Swedish"};
    // These keys can't be put together from the file endings: Spanish is "esp" there but ends in
    // SPN here.
    static constexpr std::string_view IDX_TO_MESSAGE_TBL[] = {"",
                                                              "MSG_ID_GAME_SETTING_LANGUAGE_JPN",
                                                              "MSG_ID_GAME_SETTING_LANGUAGE_ENG",
                                                              "MSG_ID_GAME_SETTING_LANGUAGE_SPN",
                                                              "MSG_ID_GAME_SETTING_LANGUAGE_FRE",
                                                              "MSG_ID_GAME_SETTING_LANGUAGE_GER",
                                                              "MSG_ID_GAME_SETTING_LANGUAGE_ITA",
                                                              "MSG_ID_GAME_SETTING_LANGUAGE_ARA",
                                                              "MSG_ID_GAME_SETTING_LANGUAGE_PRT",
                                                              "MSG_ID_GAME_SETTING_LANGUAGE_RUS",
                                                              "MSG_ID_GAME_SETTING_LANGUAGE_DUT",
                                                              "MSG_ID_GAME_SETTING_LANGUAGE_HIN",
                                                              "MSG_ID_GAME_SETTING_LANGUAGE_IND",
                                                              "MSG_ID_GAME_SETTING_LANGUAGE_DNK",
                                                              "MSG_ID_GAME_SETTING_LANGUAGE_FIN",
                                                              "MSG_ID_GAME_SETTING_LANGUAGE_NOR",
                                                              "MSG_ID_GAME_SETTING_LANGUAGE_SWE"};
    ENUM_TABLE(EXT)
    ENUM_TABLE(LOCALE)
    ENUM_TABLE(MESSAGE)
};

// Groups of messages, each with the path of its table. As with the languages, a path belongs to
// the member at the same position: MSG_TYPE_ITEM at 3 goes with the path for "item". The name in a
// path may differ from that of the member, as "tutorial" does from TUTO, so it has to be looked up
// and not derived.
class MsgType : public EnumHolder<MsgType> {
public:
    // MSG_TYPE_NUM closes the list and is no group of its own; its path is empty, like that of
    // MSG_TYPE_NULL. A new group goes before it, with its path before the last empty entry, so a
    // loop over the groups has to leave out both ends.
    MEMBER_ENUM(ID, MSG_TYPE_NULL, MSG_TYPE_GAME, MSG_TYPE_FEED, MSG_TYPE_ITEM, MSG_TYPE_SHOP, MSG_TYPE_TUTO,
                MSG_TYPE_MISSION, MSG_TYPE_CARD, MSG_TYPE_NUM)

    // The master-data paths, with a placeholder for the language.
    static constexpr std::string_view IDX_TO_FILE_TBL[] = {"",
                                                           "Json/Message/MessageData_game_$$LANG_TYPE$$",
                                                           "Json/Message/MessageData_feed_$$LANG_TYPE$$",
                                                           "Json/Message/MessageData_item_$$LANG_TYPE$$",
                                                           "Json/Message/MessageData_shop_$$LANG_TYPE$$",
                                                           "Json/Message/MessageData_tutorial_$$LANG_TYPE$$",
                                                           "Json/Message/MessageData_mission_$$LANG_TYPE$$",
                                                           "Json/Message/MessageData_card_$$LANG_TYPE$$",
                                                           ""};
    // The paths are templates: $$LANG_TYPE$$ must be replaced before one of them names a table.
    ENUM_TABLE(FILE)
};

}  // namespace Kd521
