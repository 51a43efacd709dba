// The stage events of these days. Several can be known at once: the first that fits counts. Without one a
// look-up gives an empty record.
#pragma once

#include "core/Dictionary.h"
#include "core/WorkBase.h"
#include "data/event/StageEventParam.h"
#include "engine/Callback.h"
#include "net/ApiRequestBase.h"

namespace Kd521 {

using ApiGetCurrentStageEventRequest =
    ApiRequest<GameRequestCode::ID::GET_CURRENT_STAGE_EVENT, CurrentStageEventResponceParam>;

class WorkStageEvent : public WorkBase {
public:
    void SetCurrentStageEvent(const CurrentStageEventResponceParam& response);
    // Asks the server anew. The callback runs in any case.
    void CreateStageEventDic(Callback<> callback = {});

    StageEventParam GetStageEventParam(const std::string& lobbyMapID) const;
    bool IsInEvent() const { return !GetValidParam().isEmpty(); }
    // The event that is open, and the one that is shown, which can have ended.
    StageEventParam GetValidParam() const { return Find(&StageEventParam::IsInValidTerm); }
    StageEventParam GetValidDisplayParam() const { return Find(&StageEventParam::IsInDisplayTerm); }
    StageEventParam GetValidParam(ReferenceEventTermType::ID eventTermType) const {
        const bool isShown = eventTermType == ReferenceEventTermType::ID::VALID_AND_CLOSED_DISPLAY_TERM;
        return isShown ? GetValidDisplayParam() : GetValidParam();
    }
    std::vector<StageEventParam> GetValidDisplayParamList() const;
    // Whether the player is on the map of an event that has ended.
    static bool IsAfterEvent();

private:
    StageEventParam Find(bool (StageEventParam::*holds)() const) const;

    Dictionary<std::string, StageEventParam> events_;
};

}  // namespace Kd521
