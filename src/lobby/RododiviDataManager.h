// Which machines the player may play. One is open while its term lasts, after it has been opened with gems,
// for players of its VIP rank, or once enough stages have been cleared. The last number is the cleared stages
// of the normal map.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "slot/rules/SlotMachineParam.h"

namespace Kd521 {

class RododiviDataManager : public ParamDataManagerBase<RododiviDataManager> {
public:
    static bool IsOpen(const std::string& slotID, std::int64_t stageCount);
    static bool IsOpen(const SlotMachineParam& machine, std::int64_t stageCount);

    // --- the reasons ---
    static bool IsOpenWithTerm(const SlotMachineParam& machine);  // one without a term is open for ever
    static bool IsOpenWithGem(const SlotMachineParam& machine);
    static bool IsOpenWithVip(const SlotMachineParam& machine);
    static bool IsOpenWithStage(const SlotMachineParam& machine,
                                std::int64_t stageCount);  // never a VIP machine
    static bool IsOpenWithStage(const std::string& slotID, std::int64_t stageCount);

    // --- machines that are shown before they open ---
    static bool IsPreview(const std::string& slotID);
    static bool IsPreviewOnly(const std::string& slotID, std::int64_t stageCount) {
        return !IsOpenWithStage(slotID, stageCount) && IsPreview(slotID);
    }

private:
    // Nothing reads the table.
    std::vector<std::string> GetURL() const override { return {"Json/rododivi/rododiviData"}; }
};

}  // namespace Kd521
