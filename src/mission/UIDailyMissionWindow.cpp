/*
 * Lists the missions of the day and starts the reward windows above the list. The two async
 * openers fetch data behind a wait panel and then share CreateUI, which can also be called
 * directly when the data is there. CreateUI settles needClearEffect_, builds the rows through
 * SetMissions and AddRow, and leaves the handing out to UIDailyMissionCompleteWindow.
 */
#include "mission/UIDailyMissionWindow.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/mission/WorkDailyMission.h"
#include "engine/FieldReader.h"
#include "engine/motion/Tween.h"
#include "mission/UIDailyMissionCompleteWindow.h"
#include "mission/UIDailyMissionContent.h"
#include "ui/dialog/UIWaitForOrderWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(UIDailyMissionWindow)

// ---- Opening

Task<void> UIDailyMissionWindow::CreateUIWithMissionListAsync(Callback<> onClose) {
    UIWaitForOrderWindow::CreateUI(false, true);
    co_await Work::dailyMission()->GetServerDailyMissionListAsync(true);
    UIWaitForOrderWindow::CloseUI();
    CreateUI(onClose, false);
}

Task<void> UIDailyMissionWindow::CreateUIWithMissionRewardAsync(Callback<> onClose, bool isDebug) {
    UIWaitForOrderWindow::CreateUI(false, true);
    co_await Work::dailyMission()->GetServerDailyMissionRewardListAsync();
    UIWaitForOrderWindow::CloseUI();
    CreateUI(onClose, isDebug);
}

Ref<UIDailyMissionWindow> UIDailyMissionWindow::CreateUI(Callback<> onClose, bool isDebug) {
    const auto window = UICommonWindow::CreateUI<UIDailyMissionWindow>(
        WINDOW_NAME, {.foregroundParticle = true}, std::move(onClose));
    if (!window) return nullptr;
    // Debug counts as a clear as well, so SECall then leaves out the usual sound even when no
    // mission is complete.
    window->needClearEffect_ = isDebug || Work::dailyMission()->HasCurrentClearMissions();
    window->SetMissions(isDebug);
    // Not awaited, so the list is returned while the rewards are still being shown. The false
    // means that the server is not asked again; the rewards already held are used.
    if (window->needClearEffect_) UIDailyMissionCompleteWindow::CreateUIsAsync(false);
    return window;
}

void UIDailyMissionWindow::Reset() {
    UICommonWindow::Reset();
    simpleScrollView = SafeGetComponent<UISimpleScrollView>(SafeFindChildren(&object(), "MissionArea"));
}

void UIDailyMissionWindow::SECall() {
    // With rewards to show, their own windows bring the sound for a cleared mission.
    if (!needClearEffect_) UICommonWindow::SECall();
}

void UIDailyMissionWindow::Close() {
    SoundManager::Stop(SEName::Score01, SoundManager::DefaultSEFadeTime);
    UICommonWindow::Close();
}

// ---- Rows

void UIDailyMissionWindow::SetMissions(bool isDebug) {
    // The rows keep the order of the server's list through the vector; the map serves only to find
    // a mission by its id. Its own order would not do, since as text "10" comes before "2". If two
    // missions shared an index, both rows would show the later one.
    std::map<std::string, DailyMissionClientParam> missions;
    std::vector<std::string> cells;
    for (const DailyMissionClientParam& mission : Work::dailyMission()->GetDailyMissionProgressList()) {
        cells.push_back(std::to_string(mission.index()));
        missions.insert_or_assign(cells.back(), mission);
    }
    simpleScrollView->RemoveContents();
    // The callback holds its own copy of the missions and a reference to the window, so it does
    // not depend on the locals of SetMissions when the grid asks for a row.
    simpleScrollView->AllocateGrid(cells, [self = Ref(this), missions, isDebug](const EventBase& event) {
        const auto cell = UISimpleScrollView::Location::ToLocation(event);
        self->AddRow(*cell, missions.at(cell->id), isDebug);
    });
}

// Rows slide in one after another.
void UIDailyMissionWindow::AddRow(const UISimpleScrollView::Location& cell,
                                  const DailyMissionClientParam& mission, bool isDebug) {
    constexpr float APART = 0.04F;
    const ObjectRef row = AddCopy(*dailyMissionForm, cell.location());
    // The delays are set before the row is made active, so that the slide starts with them. Index
    // 0 starts at once, index 5 after 0.2 seconds.
    for (const auto& tween : row->GetComponentsInChildren<PositionTween>(true)) {
        tween->SetDelay(APART * static_cast<float>(mission.index()));
    }
    row->SetActive(true);
    // The last argument gives finished tickets their stamp from the start; stamping in view is
    // left to the reward window.
    row->GetComponentInChildren<UIDailyMissionContent>(true)->InitContent(mission, isDebug, true);
}

}  // namespace Kd521
