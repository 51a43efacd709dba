// Which machines the player may play. A machine is open while its term lasts, after it has been opened with
// gems, for players of its VIP rank, or once enough stages have been cleared. `stageCount` is the number of
// cleared stages on the normal map.
#pragma once

#include "data/lobby/RododiviParamData.h"
#include "data/slot/SlotMachineParam.h"

namespace Kd521 {

class RododiviDataManager : public ParamDataManagerBase<RododiviDataManager> {
public:
    // Only the first has a file: the bets of a machine stand in the table of machines.
    MEMBER_ENUM(JSON_URL_TYPE, RODODIVI_PARAM, JACKPOT_PARAM, BETTABLE_PARAM, BETLIST_PARAM,
                HIGHBETTABLE_PARAM, CHOOSEBETTABLE_PARAM)

    static bool IsOpen(const std::string& slotID, std::int64_t stageCount);
    static bool IsOpen(const SlotMachineParam& machine, std::int64_t stageCount);

    // --- the reasons for which a machine is open ---
    static bool IsOpenWithTerm(const SlotMachineParam& machine);  // one without a term is open for ever
    static bool IsOpenWithGem(const SlotMachineParam& machine);
    static bool IsOpenWithVip(const SlotMachineParam& machine);
    // Stages never open a VIP machine.
    static bool IsOpenWithStage(const SlotMachineParam& machine, std::int64_t stageCount);
    static bool IsOpenWithStage(const std::string& slotID, std::int64_t stageCount);

    // --- machines that are shown before they open ---
    static bool IsPreview(const std::string& slotID);
    static bool IsPreviewOnly(const std::string& slotID, std::int64_t stageCount) {
        return !IsOpenWithStage(slotID, stageCount) && IsPreview(slotID);
    }

    // The event in which a machine takes higher bets. So far no machine has one.
    static std::string GetHighEventID(const std::string& slotID) { return {}; }

private:
    std::vector<std::string> GetURL() const override { return {"Json/rododivi/rododiviData"}; }
    void ClearAllDic() override;
    void CreateDic(std::int32_t idx, const JsonValue& json) override;

    // Nothing asks for these rows yet: the rules above go by the definitions of the machines.
    Dictionary<std::string, RododiviParamData> dicRododivi_;
    Dictionary<std::string, RododiviBetTableParamData> dicBetTable_;
    Dictionary<std::string, RododiviBetListParamData> dicBetList_;
    Dictionary<std::string, RododiviHighBetTableParamData> dicHighBetTable_;
    Dictionary<std::string, RododiviChooseBetTableParamData> dicChooseBetTable_;
};

}  // namespace Kd521
