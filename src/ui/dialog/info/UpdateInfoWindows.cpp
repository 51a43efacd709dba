// Shows the announcements that are due, one after another.
#include "data/Work.h"
#include "data/info/UpdateInfoDataManager.h"
#include "net/WorkNoticeInfo.h"
#include "ui/dialog/info/UIUpdateInfoWindow.h"

namespace Kd521 {

void UpdateInfoDataManager::CreateUpdateInfoWindows(Callback<> onEnd) {
    ShowAsync(GetInfoListShouldBeDisplay(), std::move(onEnd));
}

// Takes the rows by value, because the loop goes on across waits and needs a list of its own.
Task<void> UpdateInfoDataManager::ShowAsync(std::vector<UpdateInfoParam> rows, Callback<> onEnd) {
    for (const UpdateInfoParam& row : rows) {
        // Only the maintenance row waits for the server here; for other ids the first test fails
        // and nothing is asked.
        if (row.id() == MAINTENANCE_INFO_ID && !co_await IsMaintenanceAnnounced()) continue;
        const auto window = UIUpdateInfoWindow::CreateUI(row);
        // A row without a window is passed over, and the rest still get their turn.
        if (!window) continue;
        co_await window->WaitUntilClosed();
        if (!window->isDestroy()) co_return;  // the window has gone with its scene
    }
    onEnd();
}

Task<bool> UpdateInfoDataManager::IsMaintenanceAnnounced() {
    const auto isAnswered = std::make_shared<bool>(false);
    Work::term()->UpdateMaintenanceTerm([isAnswered] { *isAnswered = true; });
    co_await Until([isAnswered] { return *isAnswered; });
    // Looked up again, as the term data may have gone during the wait.
    co_return Work::term() && !Work::term()->sersverMaintenanceTerm().isEmpty();
}

}  // namespace Kd521
