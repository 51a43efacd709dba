// The addresses of built-in templates and atlases that the code names, with placeholders for callers to fill,
// and the names of common sprites.
#pragma once

#include "core/Names.h"

namespace Kd521 {

// Holds string constants only: a caller picks an address, replaces the placeholders in its own
// copy and passes the result on to be loaded. Nothing here checks that a placeholder was filled,
// so a missed one stays in the path as plain text. The tokens differ from address to address, and
// each has to be matched exactly. The second struct holds bare sprite names, which need no
// filling.
struct ResourcesAddress {
    static constexpr const char* SlotBattleEventSymbolAtlasAddress =
        "Scene/Casino000/Prefab/Atlas/BattleEventCommon/BattleEventSymbol_Atlas.prefab";
    // NAME1 completes the folder and NAME2 the file, so they are replaced separately: Fafnir01 as
    // NAME1 gives the folder Casino2DFafnir01.
    static constexpr const char* SlotAllSymbolAtlasAddress =
        "Scene/SlotAssets/Casino2D$$_NAME1_$$/$$_NAME2_$$Atlas.prefab";
    static constexpr const char* SlotDefaultBackground =
        "Scene/$$_SCENE_$$/Prefab/BG/bg_$$_SLOT_$$_Base.prefab";
    static constexpr const char* SlotFreeSpinBackground =
        "Scene/$$_SCENE_$$/Prefab/BG/bg_$$_SLOT_$$_FreeSpin.prefab";
    // These tokens have single dollar signs and no underscores at their ends. A replacement that
    // looks for $$_PATH_$$ finds nothing here.
    static constexpr const char* SlotSymbolEffectAddress =
        "Scene/SlotAssets/Casino2D$PATH$/Slot/$SYMBOL_NAME$.prefab";
    static constexpr const char* SlotEmphasisEffectAddres =
        "Scene/SlotAssets/Casino2D$$_NAME1_$$/Slot/$$_NAME2_$$_particleLine.prefab";
    static constexpr const char* SlotSymbolChangeAddress =
        "Scene/SlotAssets/Casino2D$$_NAME1_$$/Slot/$$_NAME2_$$_symbolchange.prefab";
    static constexpr const char* SlotSymbolHitParticleAddress =
        "Scene/Casino000/Prefab/Slot/BossBattle/HitParticle.prefab";
    static constexpr const char* SlotMissionIconAddress =
        "Scene/Casino000/Prefab/Atlas/MissionIcon/$$_NAME_$$_MissionAtlas.prefab";
    // The same token stands here twice, so every occurrence has to be replaced: Fafnir01 gives
    // BonusGameFafnir01/Game/Fafnir01BonusGame.prefab.
    static constexpr const char* BonusGameAddress =
        "Scene/BonusGame/BonusGame$$_NAME_$$/Game/$$_NAME_$$BonusGame.prefab";
    static constexpr const char* BonusGameCardAtlasAddress =
        "Scene/BonusGame/BonusGame$$_NAME_$$/CardAtlas/$$_NAME_$$BonusGameCardAtlas.prefab";
    static constexpr const char* CardAtlasAddress =
        "Scene/CasinoLobby/Prefab/Atlas/$$_NAME_$$/card_$$_NAME_$$Atlas.prefab";
    static constexpr const char* CardBackAtlasAddress =
        "Scene/CasinoLobby/Prefab/Atlas/back/card_backAtlas.prefab";
    static constexpr const char* PuzzlePieceAddress =
        "Scene/Casino000/Prefab/Atlas/$$_NAME1_$$/PuzzlePiece/Puzzle_$$_NAME2_$$Atlas.prefab";
    static constexpr const char* BossIconAtlas =
        "Scene/Casino000/Prefab/Atlas/$$_NAME1_$$/BossIconAtlas/$$_NAME2_$$.prefab";
    static constexpr const char* ItemIconAtlas =
        "Scene/Casino000/Prefab/Atlas/$$_NAME1_$$/EventItem/$$_NAME2_$$.prefab";
    static constexpr const char* BossPathBase =
        "Scene/Casino2D$$_NAME1_$$/Prefab/Atlas/Boss/Boss_$$_NAME2_$$Atlas.prefab";
    // Takes a single NAME, while BossPathBase takes NAME1 for the folder and NAME2 for the boss.
    // Code that chooses between the two has to change its tokens too.
    static constexpr const char* CommonBossPathBase =
        "Scene/Casino000/Prefab/Atlas/BattleEventCommon/Boss_$$_NAME_$$Atlas.prefab";
    static constexpr const char* SymbolAllAtlas = "Scene/Casino000/Prefab/$$_NAME_$$.prefab";
    // The x between the numbers is part of the file name: 3 and 4 give PuzzleBoard3x4.prefab.
    static constexpr const char* PlayerPuzzleBoard =
        "Scene/Casino000/Prefab/Puzzle/PuzzleBoard$$_NUM1_$$x$$_NUM2_$$.prefab";
    static constexpr const char* TargetPuzzleBoard =
        "Scene/Casino000/Prefab/Puzzle/TargetPuzzleBoard$$_NUM1_$$x$$_NUM2_$$.prefab";
};

struct ResourceSpriteName {
    static constexpr const char* CoinIconSpriteName = "icon_coin";
    static constexpr const char* GemIconSpriteName = "icon_gem";
    static constexpr const char* CardBackSpriteName = "card_back";
    static constexpr const char* PuzzleCardBackSpriteName = "CardBackPuzzle";
    static constexpr const char* NormalStageCardBackSpriteName = "CardBackStage";
};

}  // namespace Kd521
