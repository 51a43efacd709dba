// A stage on a map, with the symbol of its kind and the control points of the route that begins at it.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "data/lobby/DicAreaDataParam.h"
#include "engine/Fields.h"

namespace Kd521 {

// Keeps what the map needs of one stage in one scene object: its table data, number, ID and symbol
// kind, the two control points of its route, and references to its particles. The getters hand out
// what is stored, so a fresh object gives NONE, 0 and empty strings. The control points come from
// outside through setCP, and cp0Pos and cp1Pos read them anew at each call, so a point that moves
// later is followed.
class StageRouteData : public SceneObjectBase {
public:
    using SymbolKind = StageSymbol::SymbolKind;

    // Stages are counted from 1.
    void Init(const DicStageDataParam& stage, std::int32_t stageNum, std::string stageID);

    SymbolKind symbolKind() const { return symbolKind_; }
    const std::string& stageName() const { return stageName_; }
    std::int32_t stageNum() const { return stageNum_; }
    const std::string& stageID() const { return stageID_; }
    bool isPlayableStage() const { return StageSymbol::IsPlayable(symbolKind_); }

    void SetLabelActive(bool active);
    void CreateStageParticle();
    void RemoveStageParticle();
    void CreateNewSlotParticle();  // for new machines and extra stages
    void RemoveNewSlotParticle();

    // Only 0 picks the first point; any other number, 2 or -1 as much as 1, replaces the second.
    void setCP(std::int32_t n, const ObjectRef& point) { (n == 0 ? controlPoint0_ : controlPoint1_) = point; }
    // A point that was not set gives Vec3(0), which a caller cannot tell from a point standing
    // there.
    Vec3 cp0Pos() const { return controlPoint0_ ? controlPoint0_->worldPosition() : Vec3(0); }
    Vec3 cp1Pos() const { return controlPoint1_ ? controlPoint1_->worldPosition() : Vec3(0); }
    std::int32_t GetDivCount(const StageRouteData& next) const;  // dots on the way to `next`

private:
    void SetSymbol();
    void SetStageNumber();
    void SetNewSlotSymbol();
    void SetLabelText();
    void SetRewards();
    void SetRewardsInfomation(std::int64_t chips, std::int64_t gems);
    ObjectRef SymbolForm() const;

    DicStageDataParam stage_;
    SymbolKind symbolKind_ = SymbolKind::NONE;
    std::string stageName_;
    std::int32_t stageNum_ = 0;
    std::string stageID_;
    ObjectRef symbol_;
    ObjectRef controlPoint0_;
    ObjectRef controlPoint1_;
    ObjectRef stageParticle_;
    ObjectRef newSlotParticle_;

    ObjectRef nomalStage_, bossStage_, bonusStage_, newStage_, moveStage_, bonusInfoStage_, extraStage_,
        challengeStage_, battleStage_;

    TEMPLATE_FIELDS(StageRouteData, nomalStage_, bossStage_, bonusStage_, newStage_, moveStage_,
                    bonusInfoStage_, extraStage_, challengeStage_, battleStage_)
};

}  // namespace Kd521
