// Names of windows, controls and tables from earlier days. Only `Board_Type` is still asked, for the parts of
// BoardBase.
#pragma once

#include <array>
#include <vector>

#include "core/EnumUtil.h"

namespace Kd384varn {

// Members called NONE or COUNT only mark the ends of a list, and have no name of their own.
inline std::vector<std::string_view> NamesOf(std::span<const EnumMember> members) {
    // The list keeps one entry per member, so a position in it equals the member's place in the
    // enum. Leaving the end marks out instead of blanking them would shift the rest: NONE, MIN,
    // MAX, COUNT becomes "", MIN, MAX, "", with MIN still at 1.
    std::vector<std::string_view> names;
    for (const auto& [value, name] : members) names.push_back(name == "NONE" || name == "COUNT" ? "" : name);
    return names;
}

// The conversions of EnumHolder, with these names or those of a table, which need not be the members' own.
template <class Holder>
class TypeTable : public EnumHolder<Holder> {
    using Base = EnumHolder<Holder>;

public:
    // Goes by way of the name and not by the value of the member. For XmlType the value 2 gives
    // the text "BetList", which is then found at position 2 of its table.
    static std::int32_t ID_TO_IDX(auto id) { return NAME_TO_IDX(Holder::ID_TO_NAME(id)); }
    static std::int32_t NAME_TO_IDX(std::string_view name) {
        // PositionOf asks a function for the text of an entry. Here the entry is the text already,
        // so it is handed back as it is.
        return Base::PositionOf(name, Names(), [](std::string_view entry) { return entry; });
    }
    // A name that is not in Names() gives the member with value zero. That is NONE for Board_Type
    // but BASIC for HowToPlayPanelType, so callers cannot tell such a name from a real first
    // member by the result alone.
    static auto NAME_TO_ID(std::string_view name) {
        return NAME_TO_IDX(name) < 0 ? typename Holder::ID{} : Base::NAME_TO_ID(name);
    }
    // Blanks count as places: for Bet_Table_Type 1 gives MIN, 2 gives MAX, and 3, the place of
    // COUNT, gives an empty text.
    static std::string_view IDX_TO_NAME(std::int32_t idx) { return Base::TextAt(idx, Names()); }
    // The text links position and member, so what NAME_TO_ID does with an unlisted name holds here
    // too.
    static auto IDX_TO_ID(std::int32_t idx) { return NAME_TO_ID(IDX_TO_NAME(idx)); }

private:
    // Chooses the list at compile time: the holder's own IDX_TO_NAME_TBL if it has one, as XmlType
    // does, otherwise the names of its enum. The test has to stand inside a function body, because
    // Holder is still incomplete when TypeTable<Holder> is instantiated as its base. The branch
    // not taken is discarded, which lets the two return different types.
    static const auto& Names() {
        if constexpr (requires { Holder::IDX_TO_NAME_TBL; }) {
            return Holder::IDX_TO_NAME_TBL;
        } else {
            // Built at the first call and kept, since the caller receives a reference to it. Each
            // holder has a list of its own.
            static const auto names = NamesOf(EnumMembers<typename Holder::ID>());
            return names;
        }
    }
};

// Boards, with their templates below Message/.
class Board_Type : public TypeTable<Board_Type> {
public:
    // The entries of IDX_TO_FILE_TBL stand in the order of these members, so both must change
    // together. A blank keeps the place of a member without a template: BET_FORCIBLY_WINDOW is 13
    // and blank, so GENERAL_WINDOW_00 at 14 still meets "GeneralWindow00".
    MEMBER_ENUM(ID, NONE, FIREWORKS_01, BUTTON_00, BUTTON_01, FRAME_00, MASK, FLASH, MEGA_BONUS, BIG_WIN,
                HOW_TO_PLAY, FREESPIN, WORDMESSAGEEFFECT01, BET_FIRST_SELECT, BET_FORCIBLY_WINDOW,
                GENERAL_WINDOW_00, GENERAL_WINDOW_01, COUNT)
    static constexpr std::string_view IDX_TO_FILE_TBL[] = {"",
                                                           "Fireworks01",
                                                           "Common/green250x75",
                                                           "Common/green400x75",
                                                           "Window_00",
                                                           "Mask",
                                                           "Flash",
                                                           "MegaBonus",
                                                           "BigWin",
                                                           "HowToPlay",
                                                           "FreeSpin",
                                                           "WordMessageEffect01",
                                                           "BetFirstSelect",
                                                           "",
                                                           "GeneralWindow00",
                                                           "GeneralWindow01",
                                                           ""};
    ENUM_TABLE(FILE)
};

// Controls of the slot screen, with the names of their objects.
class UI_Type : public TypeTable<UI_Type> {
public:
    // Members and object names are paired by order: SHOT_BUTTON is 11, and entry 11 is
    // "s_shot_button". A member put in between needs an entry at the same place, or all later
    // controls get their neighbour's object.
    MEMBER_ENUM(ID, NONE, BET_PLUS_BUTTON, BET_SUB_BUTTON, BUY_BUTTON, TOLOBBY_BUTTON, SETTING_BUTTON,
                HELP_BUTTON, ACHIEVEMENT_BUTTON, WIN_CHIPS_NUMBER, TOTAL_CHIPS_NUMBER, BET_NUMBER,
                SHOT_BUTTON, AUTO_BUTTON, POWER_BUTTON_UP, POWER_BUTTON_DOWN, COUNT)
    static constexpr std::string_view IDX_TO_FILE_TBL[] = {"",
                                                           "s_UBetIncrease_button",
                                                           "s_UBetDecrease_button",
                                                           "s_UiBuy_button",
                                                           "s_UiLobby_button",
                                                           "s_UiSettingGame_button",
                                                           "s_UiHelp_button",
                                                           "s_UiAchievementGame_button",
                                                           "l_UiWin_numeber",
                                                           "l_UiChips_number",
                                                           "l_UiBet_number",
                                                           "s_shot_button",
                                                           "s_autoButton",
                                                           "s_BtPowerInc",
                                                           "s_BtPowerDec",
                                                           ""};
    ENUM_TABLE(FILE)
};

// Tables that were files; they have no templates.
class XmlType : public TypeTable<XmlType> {
public:
    // The table brings its own blanks for both ends, because NamesOf would blank neither
    // XML_TYPE_NULL nor XML_TYPE_COUNT. Order counts here as well: XML_TYPE_ROULETTE_ANGLE is 7,
    // and entry 7 is "Roulette_Angle".
    MEMBER_ENUM(ID, XML_TYPE_NULL, XML_TYPE_PACHILIST, XML_TYPE_SYSTEM_BET_LIST, XML_TYPE_SYSTEM_BET_TABLE,
                XML_TYPE_INFORMATION, XML_TYPE_KURUN_PROBABILITY, XML_TYPE_ROULETTE_PROBABILITY,
                XML_TYPE_ROULETTE_ANGLE, XML_TYPE_BINGO_PROBABILITY, XML_TYPE_BINGO_LINEPOINT,
                XML_TYPE_HOWTOPLAY, XML_TYPE_BONUS_TABLE, XML_TYPE_MACHINE_RATE_TABLE, XML_TYPE_COUNT)
    static constexpr std::string_view IDX_TO_NAME_TBL[] = {"",
                                                           "RododiviList",
                                                           "BetList",
                                                           "BetTable",
                                                           "Information",
                                                           "Kurun_Probablity",
                                                           "Roulette_Probablity",
                                                           "Roulette_Angle",
                                                           "Bingo_Probablity",
                                                           "Bingo_LinePoint",
                                                           "HowToPlay",
                                                           "BonusTable",
                                                           "MachineRateTable",
                                                           ""};
    // A built-in array cannot have zero elements, so the empty table is a std::array.
    static constexpr std::array<std::string_view, 0> IDX_TO_FILE_TBL{};
    ENUM_TABLE(FILE)

    static std::string_view ID_TO_NAME(ID id) { return IDX_TO_NAME(static_cast<std::int32_t>(id)); }
};

// Pages of the rules, and which of them have been looked at.
class HowToPlayPanelType : public TypeTable<HowToPlayPanelType> {
public:
    // NONE stands last here, so the pages count from 0 and their values can index idxToCheckTbl_
    // directly.
    MEMBER_ENUM(ID, BASIC, HOW_TO_PLAY, PAY_TABLE, PAY_LINE, NONE)

    static void SetCheckIdxTrue(ID id) { idxToCheckTbl_.at(static_cast<std::size_t>(id)) = true; }
    // A value outside the table makes at() throw std::out_of_range instead of reading past its
    // end.
    static bool GetCheckIdx(ID id) { return idxToCheckTbl_.at(static_cast<std::size_t>(id)); }
    static void ResetCheckTable() { idxToCheckTbl_ = {}; }

private:
    // One table for the whole program, so marks last until ResetCheckTable. Its size is the number
    // of members with NONE included, and has to grow when a page is added.
    inline static std::array<bool, 5> idxToCheckTbl_{};
};

// Has no table of its own, so its texts come from the enum by way of NamesOf.
class Bet_Table_Type : public TypeTable<Bet_Table_Type> {
public:
    MEMBER_ENUM(ID, NONE, MIN, MAX, COUNT)
};

// Not interchangeable with BonusType, whose texts differ: "PAY_OUT" is not found here, so
// NAME_TO_ID gives NONE for it.
class Bonus_Type : public TypeTable<Bonus_Type> {
public:
    MEMBER_ENUM(ID, NONE, PAYOUT, TIME, COUNT)
};

// The values agree with those of Bonus_Type, 1 and 2 for the two real members, but the texts do
// not.
class BonusType : public TypeTable<BonusType> {
public:
    MEMBER_ENUM(ID, NONE, PAY_OUT, TIME_BONUS, COUNT)
};

// Values follow the order of the list, so SLOT is 6 and SLOT02 is 9. A new member directly before
// COUNT leaves the other numbers as they are.
class Machine_Rate_Table_Gimmick_Type : public TypeTable<Machine_Rate_Table_Gimmick_Type> {
public:
    MEMBER_ENUM(ID, NONE, ROULETTE, ROULETTE_EX, CROON, BINGO, POKER, SLOT, BOARD, TUTO, SLOT02, COUNT)
};

}  // namespace Kd384varn
