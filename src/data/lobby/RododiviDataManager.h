// Which machines the player may play. One is open while its term lasts, after it has been opened with gems,
// for players of its VIP rank, or once enough stages have been cleared. The last number is the cleared stages
// of the normal map.
#pragma once

#include "data/lobby/RododiviParamData.h"
#include "data/slot/SlotMachineParam.h"

namespace Kd521 {

class RododiviDataManager : public ParamDataManagerBase<RododiviDataManager> {
public:
    // Only the first has a file: what a machine's bets are, the table of machines says.
    MEMBER_ENUM(JSON_URL_TYPE, RODODIVI_PARAM, JACKPOT_PARAM, BETTABLE_PARAM, BETLIST_PARAM,
                HIGHBETTABLE_PARAM, CHOOSEBETTABLE_PARAM)

    static bool IsOpen(const std::string& slotID, std::int64_t stageCount);
    static bool IsOpen(const SlotMachineParam& machine, std::int64_t stageCount);

    // --- the reasons ---
    static bool IsOpenWithTerm(const SlotMachineParam& machine);  // one without a term is open for ever
    static bool IsOpenWithGem(const SlotMachineParam& machine);
    static bool IsOpenWithVip(const SlotMachineParam& machine);
    // Never a VIP machine.
    static bool IsOpenWithStage(const SlotMachineParam& machine, std::int64_t stageCount);
    static bool IsOpenWithStage(const std::string& slotID, std::int64_t stageCount);

    // --- machines that are shown before they open ---
    static bool IsPreview(const std::string& slotID);
    static bool IsPreviewOnly(const std::string& slotID, std::int64_t stageCount) {
        return !IsOpenWithStage(slotID, stageCount) && IsPreview(slotID);
    }

    // The event in which a machine takes higher bets. None has one.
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
