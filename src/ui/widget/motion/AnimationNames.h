// Names of animator states and clips. The game does not use all of them so far.
#pragma once

#include <string_view>

#include "core/Names.h"

namespace Kd521 {

// The strings have to match the names in the animator assets letter for letter, and they follow no
// common pattern: NeutralRank4 is "ntRank4" but OutRank4 is "Rank4out". Look a string up here
// rather than deriving it from its constant. They are views of literals, so they need no
// allocation and stay valid for the whole run.
struct AnimationStateName {
    static constexpr std::string_view Neutral = "nt";
    static constexpr std::string_view Out = "out";
    static constexpr std::string_view NeutralRank4 = "ntRank4";
    static constexpr std::string_view OutRank4 = "Rank4out";
    static constexpr std::string_view SymbolChange = "SymbolChange";
    static constexpr std::string_view LobbyStageUnlockNeutral = "mission_unlock_nt";
    // The string has no "In", and its counterpart for the way out ends in "End". The clip constant
    // of the same name holds another string, "SlotReelStart", so the two cannot stand in for each
    // other.
    static constexpr std::string_view CatFreeSpinIn = "CatFreeSpin";
    static constexpr std::string_view NormalFreeSpinIn = "NormalFreeSpinIn";
    static constexpr std::string_view CatFreeSpinOut = "CatFreeSpinEnd";
    static constexpr std::string_view NormalFreeSpinOut = "NormalFreeSpinOut";
    static constexpr std::string_view PreviousFrameNeutral = "PreviousFrameNt";
    static constexpr std::string_view CurrentFrameNeutral = "CurrentFrameNt";
    static constexpr std::string_view FutureFrameNeutral = "FutureFrameNt";
    static constexpr std::string_view PreviousFrameIn = "PreviousFrameIn";
    static constexpr std::string_view RewardNt = "RewardNt";
    static constexpr std::string_view RewardClearIn = "RewardClearIn";
    static constexpr std::string_view RewardClearNt = "RewardClearNt";
    static constexpr std::string_view ShareGemGetAnime = "ShareGemGetAnime";
    static constexpr std::string_view WindowMaskNt = "WindowMaskNt";
    static constexpr std::string_view NoWindowMask = "NoMask";
    static constexpr std::string_view WindowMaskOpen = "open";
    static constexpr std::string_view WindowMaskClose = "close";
    static constexpr std::string_view QuickTournamentCloseNt = "QuickTournamentCloseNt";
    static constexpr std::string_view QuickTournamentCountNt = "QuickTournamentCountNt";
    static constexpr std::string_view QuickTournamentNt = "QuickTournamentNt";
    static constexpr std::string_view VipRankUpOut = "ui_000_071_02_rankUpOut";
    static constexpr std::string_view WelcomeBonusOut = "WelcomeBonusOut";
    static constexpr std::string_view ShineNt = "shineNt";
    static constexpr std::string_view SlotWithOthersUserBigWin = "UserBigWin";
    static constexpr std::string_view SlotWithOthersUserMegaWin = "UserMegaWin";
    static constexpr std::string_view SlotWithOthersUserEpicWin = "UserEpicWin";
    static constexpr std::string_view SlotWithOthersUserLevelUp = "UserLevelUp";
};

// Clip names, as the functions that measure a clip by name expect them. Some equal the state's
// name and some do not: CatFreeSpinOut is "CatFreeSpinEnd" as a state but "SlotReelEND" as a clip.
// A state name passed for a clip that is called otherwise gives a length of 0.
struct AnimationMotionName {
    // Follows the state's string by itself. The other clips that share their text with a state,
    // such as WelcomeBonusOut, repeat the literal, so a renaming has to be made in both structs.
    static constexpr std::string_view SymbolChange = AnimationStateName::SymbolChange;
    static constexpr std::string_view LobbyStageUnlockNeutral = "mission_unlock_nt";
    static constexpr std::string_view CatFreeSpinIn = "SlotReelStart";
    static constexpr std::string_view NormalFreeSpinIn = "NormalFreeSpinIn";
    static constexpr std::string_view CatFreeSpinOut = "SlotReelEND";
    static constexpr std::string_view NormalFreeSpinOut = "NormalFreeSpinOut";
    static constexpr std::string_view SlotReelIn = "SlotReelIn";
    static constexpr std::string_view VipRankUpOut = "ui_000_071_02_rankUpOut";
    static constexpr std::string_view WelcomeBonusOut = "WelcomeBonusOut";
    static constexpr std::string_view QuickTournamentOut = "TournamentRankingClose";
    static constexpr std::string_view QuickTournamentRank4Out = "TournamentRankingCloseRank4";
};

}  // namespace Kd521
