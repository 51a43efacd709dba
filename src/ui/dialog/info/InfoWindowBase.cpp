/*
 * Steps a queued window from INIT over RUN to FINISH, driven by Update.
 */
#include "ui/dialog/info/InfoWindowBase.h"

#include "data/Work.h"
#include "data/info/WorkLobbyInfoWindow.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

void InfoWindowBase::Update() {
    if (step_.IsStep(STEP::INIT)) UpdateInit();
    // Not an else: the frame that runs UpdateInit goes straight on to the first UpdateRun.
    if (step_.IsStep(STEP::RUN)) UpdateRun();
}

void InfoWindowBase::UpdateInit() {
    step_.set_step(STEP::RUN);
    if (infoData_) Work::lobbyInfo()->SetViewd(infoData_.id());
}

void InfoWindowBase::FinishAfter(const std::string& boardName) {
    if (BoardManager::IsClose(boardName)) SetStepFinish();
}

}  // namespace Kd521
