// How far the player is in the tutorial, and which stages the guide has pointed at.
#pragma once

#include <set>

#include "core/WorkBase.h"
#include "data/mission/TutorialInfoDataManager.h"
#include "engine/Callback.h"

namespace Kd521 {

// What the guides on the map say.
struct TutorialMessageID {
    static constexpr const char* FirstStageLeadMessageID = "MSG_ID_TUTO_FIRST_STAGE_LEAD";
    static constexpr const char* NextStageLeadMessageID = "MSG_ID_TUTO_SECOND_STAGE_LEAD";
    static constexpr const char* ThirdStageLeadMessageID = "MSG_ID_TUTO_THIRD_STAGE_LEAD";
    static constexpr const char* ForthStageLeadMessageID = "MSG_ID_TUTO_FORTH_STAGE_LEAD";
    static constexpr const char* CardStageLeadMessageID = "MSG_ID_TUTO_CARD_STAGE_LEAD";
    static constexpr const char* NewSlotStageLeadMessageID = "MSG_ID_TUTO_NEW_SLOT_STAGE_LEAD";
    static constexpr const char* NextMissionLeadMessageID = "MSG_ID_TUTO_NEXT_MISSION_LEAD";
};

class WorkTutorial : public WorkBase {
public:
    bool InitByData() override;

    // Both depend on how many stages of the normal map the player has cleared.
    bool IsTutorial() const;            // much of the game is still closed
    bool IsStageGuideTutorial() const;  // the map points at the next stage
    std::int32_t tutorialStageCount() const { return tutorialStageCount_; }
    std::int32_t stageGuideCount() const { return stageGuideCount_; }

    // Stages at which the guide has pointed. It does so once for each until the next restart.
    void AddDisplayedGuideStage(std::int32_t stageNum) { displayedGuideStageList_.insert(stageNum); }
    bool IsDisplayedGuide(std::int32_t stageNum) const { return displayedGuideStageList_.contains(stageNum); }

    // The callback runs when the window has closed, or at once when there is none.
    static void CreateTutorialWindow(TutorialInfoType::ID id, const Callback<>& onCloseTutorialWindow) {
        CreateTutorialWindow(TutorialInfoDataManager::GetTutorialInfoDataParam(id), onCloseTutorialWindow);
    }
    static void CreateTutorialWindow(const TutorialInfoDataParam& row,
                                     const Callback<>& onCloseTutorialWindow);

private:
    std::int32_t tutorialStageCount_ = -1;  // until the game's parameters are there
    std::int32_t stageGuideCount_ = -1;
    std::set<std::int32_t> displayedGuideStageList_;
};

}  // namespace Kd521
