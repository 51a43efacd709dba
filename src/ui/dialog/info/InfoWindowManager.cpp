/*
 * Decides which info rows are due, turns them into windows and plays these one at a time. The
 * Create methods and Open collect rows, SafeAdd checks each and builds its window, and Update
 * drives the current one until it has finished. Both Create methods start InfoControl for a queue
 * that is not empty, and Update ends it after the last window, before the callbacks run.
 */
#include "ui/dialog/info/InfoWindowManager.h"

#include "app/SystemMain.h"
#include "core/Collections.h"
#include "data/GameDataManager.h"
#include "data/Work.h"
#include "data/info/WorkLobbyInfoWindow.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/mission/WorkTutorial.h"
#include "data/player/WorkFlag.h"
#include "data/player/WorkSystem.h"
#include "data/player/WorkUserInfo.h"
#include "ui/dialog/info/InfoControl.h"

namespace Kd521 {

namespace {

// ---- Whether a row is due

bool IsForPlayer(UpdateInfoCondType::ID condition) {
    if (condition == UpdateInfoCondType::ID::FACEBOOK) return SystemMain::IsFacebookAccountPlay();
    return condition != UpdateInfoCondType::ID::WEBGL;
}

// `chain` lists the rows whose place this row may take. A row that is in its own chain is not due.
bool IsDue(const InfoParamData& row, std::vector<std::string> chain) {
    if (!Work::instance() || !row || row.IsNull() || Contains(chain, row.id())) return false;
    if (!InfoWindowManager::IsValidStage(row.levelCapMin(), row.levelCapMax())) return false;
    if (!row.triggerInfoID().empty()) {
        // A row gives way while the row it names is itself due. The chain ends loops: a row that
        // names itself comes back with its own id in the chain, is not due there, and so does not
        // block itself.
        chain.push_back(row.id());
        if (IsDue(InfoDataManager::GetInfoData(row.triggerInfoID()), std::move(chain))) return false;
    }
    if (!row.isDispTutor() && Work::tutorial()->IsTutorial()) return false;
    if (!IsForPlayer(row.condition())) return false;
    if (!row.canDisplayFirstLobby() && !Work::lobby()->isAlreadyIntoLobby()) return false;
    const auto& seen = *Work::lobbyInfo();
    if (!seen.IsAfterInterval(row.id()) || !seen.IsValidOneTime(row.id())) return false;
    const InfoWindowKind* const kind = FindInfoWindowKind(row.windowType());
    // A type without a window passes here and can still hold back a row that names it, though
    // SafeAdd will refuse to queue it.
    return !kind || kind->isValid(row);
}

}  // namespace

bool InfoWindowManager::IsValid(const InfoParamData& row) {
    return IsDue(row, {});
}

bool InfoWindowManager::IsValidStage(std::int64_t min, std::int64_t max) {
    const std::int64_t stage = Work::userInfo()->stage();
    // The lower bound is included and the upper one is not: 10 and 20 admit stages 10 to 19. Zero
    // or less means no bound.
    return (min <= 0 || stage >= min) && (max <= 0 || stage < max);
}

// ---- The queue

Ref<InfoWindowManager> InfoWindowManager::Create(bool isTutorNow) {
    const bool isTutorialSeen = Work::flag()->GetFlag(LocalFlagID::ID::INFO_TUT_OPEN);
    auto rows = InfoDataManager::GetValidInfoData();
    std::erase_if(rows, [&](const auto& row) {
        // Tutorial rows drop out once the flag is set, the others while isTutorNow holds.
        return row.isManualOnly() || (row.isDispTutor() ? isTutorialSeen : isTutorNow);
    });
    std::ranges::stable_sort(rows, {}, &InfoParamData::priority);

    const bool isDailyTime = Work::system()->isDailyFirstLogin() &&
                             GameDataManager::GetParam(GameParamType::ID::INFO_DISP_MAX) > 0;
    const Ref<InfoWindowManager> queue = NewObject<InfoWindowManager>();
    for (const auto& row : rows) {
        if (row.isAlwaysDisp() || isDailyTime) queue->SafeAdd(row, false);
    }
    // Both sorts are stable, so windows with equal dispOrder keep the priority order from above.
    std::ranges::stable_sort(queue->infoWindows_, {},
                             [](const auto& window) { return window->infoData().dispOrder(); });
    if (!queue->isComplete()) InfoControl::Start();
    return queue;
}

Ref<InfoWindowManager> InfoWindowManager::Create(const std::vector<std::string>& infoIDs) {
    const Ref<InfoWindowManager> queue = NewObject<InfoWindowManager>();
    for (const std::string& id : infoIDs) {
        if (const auto row = InfoDataManager::GetValidInfoData(id)) queue->SafeAdd(row, false);
    }
    if (!queue->isComplete()) InfoControl::Start();
    return queue;
}

Ref<InfoWindowManager> InfoWindowManager::Open(const InfoParamData& row, bool isForced) {
    const Ref<InfoWindowManager> queue = NewObject<InfoWindowManager>();
    queue->SafeAdd(row, isForced);
    return queue;
}

bool InfoWindowManager::SafeAdd(const InfoParamData& row, bool isForced) {
    const InfoWindowKind* const kind = FindInfoWindowKind(row.windowType());
    // Force skips the check for being due, but not the need for a kind.
    if (!kind || (!isForced && !IsValid(row))) return false;
    infoWindows_.push_back(kind->create(row));
    return true;
}

void InfoWindowManager::Update() {
    // Keeps the closing steps below from running again once the queue is done.
    if (isComplete()) return;
    const Ref<InfoWindowBase> now = nowInfoWindow();
    now->Update();
    if (!now->isFinish()) return;
    ++nowIndex_;
    if (!isComplete()) return;
    InfoControl::End();
    onComplete_.Run();
}

}  // namespace Kd521
