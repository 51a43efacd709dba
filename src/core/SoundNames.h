// Ids of sounds, for code to play. Further ones come with the tables and the animators.
#pragma once

#include "core/Names.h"

namespace Kd521 {

// Music. The first name is that of the kind itself, its folder and its mixer group.
struct BGMName {
    // The ids are plain C strings, so == between two of them compares addresses. Wrap one in
    // std::string_view to compare the letters.
    static constexpr const char* BGM = "BGM";
    // Constant and id may order their words differently, as here and in HomeLobby, so an id cannot
    // be derived from the constant's name.
    static constexpr const char* BossBGM01 = "BGM_BOSS01";
    static constexpr const char* MissionComplete = "BGM_MISSION_COMP";
    static constexpr const char* Title = "BGM_TITLE";
    static constexpr const char* Bonus = "BGM_BONUS01";
    static constexpr const char* HomeLobby = "BGM_LOBBY_HOME01";
};

// Effects. Here, too, the first name is that of the kind.
struct SEName {
    // The ids below begin with SE_ or with SD_, so a test for this text at the start of an id
    // would miss many effects.
    static constexpr const char* SE = "SE";
    static constexpr const char* Bonus01 = "SD_BONUS01";
    static constexpr const char* Bonus02 = "SD_BONUS02";
    static constexpr const char* Bonus03 = "SD_BONUS03";
    static constexpr const char* BonusB01 = "SD_BONUS_B01";
    static constexpr const char* BonusC01 = "SD_BONUS_C01";
    static constexpr const char* Extend01 = "SE_EXTEND01";
    static constexpr const char* Score01 = "SE_SCORE01";
    static constexpr const char* Welcome02 = "SE_WELCOME02";
    static constexpr const char* Welcome03 = "SE_WELCOME03";
    // Of the three mission ids from here on, only the one for failure has MISSION in its text.
    static constexpr const char* MissionStart01 = "SD_START01";
    static constexpr const char* MissionComplete01 = "SD_COMPLETE01";
    static constexpr const char* MissionFail01 = "SD_MISSION_FAIL01";
    static constexpr const char* FreeB01 = "SD_FREE_B01";
    static constexpr const char* Scatter01 = "SD_SCATTER01";
    static constexpr const char* Scatter02 = "SD_SCATTER02";
    static constexpr const char* Scatter03 = "SD_SCATTER03";
    static constexpr const char* Win01 = "SD_WIN01";
    static constexpr const char* Tama02 = "SE_TAMA02";
    static constexpr const char* Star01 = "SE_STAR01";
    static constexpr const char* StarBonus01 = "SE_STAR_BONUS01";
    static constexpr const char* Swish01 = "SD_SWISH01";
    // DailyMissionClear has the same id, so another sound under this id is heard in both places.
    static constexpr const char* Swish02 = "SD_SWISH02";
    static constexpr const char* BetUp01 = "SE_BET_UP01";
    static constexpr const char* BetDown01 = "SE_BET_DOWN01";
    static constexpr const char* Reach01 = "SD_REACH01";
    static constexpr const char* Reach02 = "SD_REACH02";
    static constexpr const char* SlotAtari01 = "SE_SLOT_ATARI01";
    static constexpr const char* SmallAtari01 = "SE_ATARI_SML01";
    static constexpr const char* Spin01 = "SD_SPIN01";
    static constexpr const char* Spin02 = "SD_SPIN02";
    // The text leaves out the spin and begins with SE_, while Spin01 and Spin02 begin with SD_.
    static constexpr const char* SpinStop02 = "SE_STOP02";
    static constexpr const char* Mekuru01 = "SE_MEKURU01";
    static constexpr const char* Atari01 = "SE_ATARI01";
    static constexpr const char* Hazure01 = "SE_HAZURE01";
    static constexpr const char* WinWave01 = "SE_WIN_WAVE01";
    static constexpr const char* CurtainApp01 = "SE_CURTAIN_APP01";
    static constexpr const char* MapIcon01 = "SE_MAPICON01";
    static constexpr const char* MapIcon02 = "SE_MAPICON02";
    // The constant tells the use and the id tells the sound, so a search for one does not find the
    // other.
    static constexpr const char* BattleRewardCollect = "SE_SNOW03";
    static constexpr const char* Collect01 = "SE_COLLECT01";
    static constexpr const char* Collect02 = "SE_COLLECT02";
    static constexpr const char* WindowOpen = "SE_WINDOWOP01";
    static constexpr const char* Roulette03 = "SE_ROU03";
    // The prefix changes within the roulette ids, from SE_ROU03 to SD_ROU06. Building one id from
    // another by swapping the number would give a wrong text.
    static constexpr const char* Roulette06 = "SD_ROU06";
    static constexpr const char* Roulette07 = "SD_ROU07";
    static constexpr const char* PlayerLevelUp01 = "SE_PLAYER_LEVEL_UP01";
    static constexpr const char* LevelUp01 = "SE_LVUP01";
    static constexpr const char* Caution01 = "SE_CAUTION01";
    static constexpr const char* Click01 = "SE_CLICK01";
    static constexpr const char* Coin01 = "SD_COIN01";
    static constexpr const char* Fireworks01 = "SE_ROU_FIREWORKS01";
    static constexpr const char* Horses01 = "SE_HORSES01";
    // Shares its id with Swish02. Keeping a constant of its own lets this use get another sound
    // without touching the places that play Swish02.
    static constexpr const char* DailyMissionClear = "SD_SWISH02";
    static constexpr const char* Vanish01 = "SD_VANISH01";
    static constexpr const char* RewardStamp = "SE_REWARD_STAMP01";
    static constexpr const char* Result01 = "SE_RESULT01";
    static constexpr const char* NewSlotUnlock01 = "SE_NEW_SLOT_UNLOCK01";
    static constexpr const char* BossSymbolAnimation = "SD_BOSS_BLUEFIRE01";
    static constexpr const char* BossDemo = "SD_DEMO_A02";
    static constexpr const char* BossCutIn01 = "SD_BOSS_APP01";
    // FireBall01 has this id too, and SymbolExpand01 has that of BossCutIn03. Whatever is keyed by
    // id cannot tell such pairs apart.
    static constexpr const char* BossCutIn02 = "SD_BOSS_APP02";
    static constexpr const char* BossCutIn03 = "SD_BOSS_APP03";
    static constexpr const char* BossCutIn04 = "SD_BOSS_APP04";
    static constexpr const char* VipRankUp01 = "SD_VIP_RANKUP01";
    // The same sound as BossCutIn02. To give the fire ball its own, change the text here and leave
    // the file behind the id alone.
    static constexpr const char* FireBall01 = "SD_BOSS_APP02";
    // The same sound as BossCutIn03, under a name for its other use.
    static constexpr const char* SymbolExpand01 = "SD_BOSS_APP03";
};

}  // namespace Kd521
