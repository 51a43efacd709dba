// The addresses of resources that are downloaded rather than built in, with placeholders for callers to fill.
//
// RemoteCommonAssets/ holds what all events share, SlotAssets/ what belongs to a machine, Sound/ the sounds.
// The art of an event lies below its theme: in Common/ for every year, else in the folder of one year.
#pragma once

#include "core/Names.h"

namespace Kd521 {

struct AddressableResourceAddress {
    static constexpr const char* CommonEventItemIconAtlas = "RemoteCommonAssets/card_collection_001";
    static constexpr const char* CommonEventBannerAtlas = "RemoteCommonAssets/EventBannerAtlas";
    static constexpr const char* CommonSlotIconAtlas = "RemoteCommonAssets/SlotIconAtlas";

    // These two are also the labels by which the art of a running event is downloaded in advance.
    static constexpr const char* CardAtlas = "CardAtlas/card_$$_NAME_$$Atlas";
    static constexpr const char* LoadingScreen = "LoadingScreen/$$_NAME_$$";

    static constexpr const char* CurrentEventItemIconAtlas = "$$_NAME1_$$/Common/ItemAtlas/$$_NAME2_$$";
    static constexpr const char* EventLobbyMapBackground =
        "$$_NAME1_$$/Common/LobbyMap/$$_NAME2_$$LobbyBackground";
    static constexpr const char* EventLobbyMapForeground =
        "$$_NAME1_$$/Common/LobbyMap/$$_NAME2_$$LobbyForeground";
    static constexpr const char* EventSlotDefaultBackground =
        "$$_NAME1_$$/Common/Slot/Background/bg_$$_NAME2_$$_Base";
    static constexpr const char* EventSlotFreeSpinBackground =
        "$$_NAME1_$$/Common/Slot/Background/bg_$$_NAME2_$$_FreeSpin";
    static constexpr const char* EventSymbolAllAtlas = "$$_THEME_$$/Common/Slot/SymbolAll$$_NAME_$$Atlas";
    static constexpr const char* EventSymbolAnimation = "$$_THEME_$$/Common/Slot/SymbolAnimation/$$_NAME_$$";
    static constexpr const char* EventWeapons = "$$_NAME_$$/Common/Slot/Weapons";
    static constexpr const char* EventSound = "$$_NAME1_$$/Common/Sound/$$_NAME2_$$/$$_NAME3_$$";
    static constexpr const char* EventBossAtlas = "$$_NAME1_$$/$$_NAME2_$$/BossAtlas/Boss_$$_NAME3_$$Atlas";
    static constexpr const char* EventBossIconAtlas =
        "$$_NAME1_$$/$$_NAME2_$$/BossIconAtlas/$$_NAME3_$$BossIconAtlas";
    static constexpr const char* EventPuzzlePieceAtlas =
        "$$_NAME1_$$/$$_NAME2_$$/PuzzlePieceAtlas/Puzzle_$$_NAME3_$$Atlas";

    static constexpr const char* NormalSlotDefaultBackground =
        "SlotAssets/$$_NAME_$$/Background/bg_$$_NAME_$$_Base";
    static constexpr const char* NormalSlotFreeSpinBackground =
        "SlotAssets/$$_NAME_$$/Background/bg_$$_NAME_$$_FreeSpin";
    static constexpr const char* NormalSlotReel = "SlotAssets/$$_NAME_$$/SlotReel/gm_$$_NAME_$$_slotReel";
    static constexpr const char* NormalSlotSymbolChange =
        "SlotAssets/$$_SLOT_$$/Effect/$$_SHORT_$$_symbolchange";
    static constexpr const char* NormalSound = "Sound/$$_NAME1_$$/$$_NAME2_$$";
    static constexpr const char* NormalSymbolAllAtlas =
        "SlotAssets/$$_NAME_$$/SymbolAllAtlas/gm_$$_NAME_$$_symbolAllAtlas";
    static constexpr const char* NormalSymbolAnimation = "SlotAssets/$$_SLOT_$$/SymbolAnimation/$$_NAME_$$";
};

}  // namespace Kd521
