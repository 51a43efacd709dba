// Addresses of particular pictures, animations and sounds, filled from the master data. Where something can
// be either built in or downloaded, this decides which. What the tables lack leaves a gap in the address, and
// nothing is found there.
#pragma once

#include <string>

#include "data/SoundDataManager.h"
#include "data/battle/BossDataParam.h"
#include "data/event/StageEventClientConfigDataManager.h"
#include "data/slot/SlotMachineParam.h"

namespace Kd521 {

class AddressUtility {
public:
    // --- always downloaded ---
    static std::string GetPuzzlePieceAtlasAddress(const std::string& spriteName, const std::string& eventID);
    static std::string GetCardAtlasAddress(const std::string& spriteName);
    static std::string GetCommonEventItemIconAtlasAddress();
    static std::string GetCommonEventBannerAtlasAddress();
    static std::string GetCommonSlotIconAtlasAddress();
    static std::string GetEventWeaponsAddress(const StageEventClientConfigParam& configParam);
    // Empty for a built-in machine and for a battle slot.
    static std::string GetSymbolChangeFormAddress(const SlotBasicParam& basic);

    // --- downloaded or built in ---
    static std::string GetBossIconAtlasAddress(const StageEventClientConfigParam& configParam);
    static std::string GetCurrentEventItemAtlasIconAddress(const StageEventClientConfigParam& configParam);
    static std::string GetBossAtlasAddress(const BossDataParam& bossParam);
    static std::string GetSymbolAllAtlasAddress(const SlotBasicParam& basic);
    // The symbol's name is left for the reel to fill in.
    static std::string GetSymbolAnimationAddress(const SlotBasicParam& basic,
                                                 const StageEventClientConfigParam& configParam);
    static std::string GetSoundAddress(const SoundParamData& sound);
};

}  // namespace Kd521
