// The slot machines of the game, by id.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/slot/SlotMachineParam.h"

namespace Kd521 {

class SlotMachineDataManager : public ParamDataManagerBase<SlotMachineDataManager> {
public:
    using Machines = Dictionary<std::string, SlotMachineParam>;
    using SlotIDs = std::vector<std::string>;

    static SlotMachineParam GetSlotMachineParam(const std::string& slotID) {
        return GetRow(&SlotMachineDataManager::dicslotMachineParam_, slotID);
    }
    static const Machines& GetAllSlotMachineParam();  // in the order of the table

    // Machines that can be played outside missions.
    static const SlotIDs& GetAllEnableNormalFreePlaySlotIDs();
    static const SlotIDs& GetAllEnableVipFreePlaySlotIDs();
    static SlotIDs GetAllEnableFreePlaySlotIDs();  // the normal ones first

    void CreateDic(std::int32_t idx, const JsonValue& json) override;
    void ClearAllDic() override;

private:
    std::vector<std::string> GetURL() const override { return {"Json/slot/machine/slotParam_001"}; }

    Machines dicslotMachineParam_;
    SlotIDs enableNormalFreePlaySlotIDList_;
    SlotIDs enableVipFreePlaySlotIDList_;
};

}  // namespace Kd521
