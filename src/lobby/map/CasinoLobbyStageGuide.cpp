// New players are shown which stage comes next.
#include "core/SortingLayerName.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/mission/WorkTutorial.h"
#include "data/player/WorkFlag.h"
#include "lobby/map/CasinoLobbyStageMap.h"
#include "ui/dialog/UIGuideWindow.h"

namespace Kd521 {

namespace {

constexpr const char* STG_GUIDE_PATH = "Scene/Casino000/Prefab/Tutorial/StartMissionGuide.prefab";
constexpr Vec3 GUIDE_OFFSET{50, -16, 0}, NEW_SLOT_GUIDE_OFFSET{40, -72, 0};

// USER_FLAG_NULL stands for no flag. Another flag is set when the guide is displayed and taken
// back when it closes.
struct StageGuide {
    const char* messageID;
    UserFlagID::ID flag;
};

// The guide after so many cleared stages; none for players who know their way.
std::optional<StageGuide> GuideAfter(std::int32_t cleared) {
    using enum UserFlagID::ID;
    // The count is of cleared stages, so the guide speaks of the one after: 2 leads to the third
    // stage. For 0 and from 10 on there is no guide, and the caller enables the map instead.
    switch (cleared) {
        case 2:
            return StageGuide{TutorialMessageID::ThirdStageLeadMessageID, USER_FLAG_TUT_THIRD_STAGE};
        case 3:
        case 8:
            return StageGuide{TutorialMessageID::ForthStageLeadMessageID, USER_FLAG_NULL};
        case 1:
        case 4:
        case 5:
        case 6:
        case 7:
        case 9:
            return StageGuide{TutorialMessageID::NextMissionLeadMessageID, USER_FLAG_NULL};
        default:
            return std::nullopt;
    }
}

}  // namespace

void CasinoLobbyStageMap::DisplayGuideIfNeeded() {
    if (GetClearStageCount() == 0) return;  // the first stage has a scenario of its own
    // HandBack comes here each frame while the next stage opens, so returning early just means
    // trying again in the next frame.
    if (!IsInfoOver() || !Work::tutorial()->IsStageGuideTutorial() || !IsNextStageOpen()) return;
    const auto guide = GuideAfter(GetClearStageCount());
    // A null result covers a guide shown before and a stage that is not there; the map must then
    // be enabled here, as no closing window will do it.
    if (!guide || !DisplayStageGuide(GetPlayingStageCount(), guide->messageID, guide->flag, {})) EnableMap();
}

ObjectRef CasinoLobbyStageMap::DisplayStageGuide(std::int32_t stageNum, const char* messageID,
                                                 UserFlagID::ID flag, const Callback<>& onClose) {
    // Comes before the early returns: it ends the stage-clear updates, which would otherwise ask
    // for the guide in each frame.
    step_ = ScrollMapStep::NOMAL;
    if (Work::tutorial()->IsDisplayedGuide(stageNum)) return nullptr;
    Work::tutorial()->AddDisplayedGuideStage(stageNum);
    if (flag != UserFlagID::ID::USER_FLAG_NULL) Work::flag()->SetFlag(flag, true);
    const auto stage = GetStage(stageNum);
    if (!stage) {
        onClose();
        return nullptr;
    }
    const Vec3 place = stage->object().position();
    ShowPlace(place.x);
    // Keeps the player from dragging the stage away from its guide; OnCloseGuide makes the map
    // scrollable again.
    SetScrollable(false);
    const bool isNew = stage->symbolKind() == StageSymbol::SymbolKind::NEW;
    // The place is in units of the map and is scaled before the offset is added: at a scale of
    // 0.5, a stage at x 200 that is not NEW gives 100 + 50 = 150.
    return UIGuideWindow::CreateUI(
        {.guideWindowPath = STG_GUIDE_PATH,
         .pivot = &objRef->scrollPanel_->object(),
         .offset = place * objRef->mapScale() + (isNew ? NEW_SLOT_GUIDE_OFFSET : GUIDE_OFFSET),
         .emphasisObj = SafeFindChildren(&stage->object(), "all"),
         .message = MsgManager::GetText(messageID, MsgType::ID::MSG_TYPE_TUTO),
         .useBtn = true,
         .onClose = Callback<>(this, [stageNum, flag, onClose](CasinoLobbyStageMap& map) {
             if (map.alive()) map.OnCloseGuide(stageNum, flag);
             onClose();
         })});
}

void CasinoLobbyStageMap::OnCloseGuide(std::int32_t stageNum, UserFlagID::ID flag) {
    // The stage may be missing by now; the flag and the map are reset all the same.
    if (const auto stage = GetStage(stageNum))
        MapFactoryNormalArea::SetAllParticalSortingLayer(SortingLayerName::Back, stage->object());
    if (flag != UserFlagID::ID::USER_FLAG_NULL) Work::flag()->SetFlag(flag, false);
    EnableMap();
}

}  // namespace Kd521
