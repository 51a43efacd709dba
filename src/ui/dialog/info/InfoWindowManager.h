// The queue of windows that greet the player in the lobby. Its owner keeps it and drives it:
//
//     queue_ = InfoWindowManager::Create();       // all that are due now
//     queue_->Update();                           // each frame, until queue_->isComplete()
#pragma once

#include "ui/dialog/info/InfoWindowBase.h"

namespace Kd521 {

class InfoWindowManager : public Object {
public:
    // With `isTutorNow` the queue holds only the windows for players in the tutorial.
    static Ref<InfoWindowManager> Create(bool isTutorNow = false);
    // The windows of these rows, in this order, without those that are not due.
    static Ref<InfoWindowManager> Create(const std::vector<std::string>& infoIDs);
    // A single window, which is shown at any rate if it is forced. The screen behind it is not kept dark.
    static Ref<InfoWindowManager> Open(const InfoParamData& row, bool isForced);

    void Update();
    bool isComplete() const { return nowIndex_ >= infoWindows_.size(); }
    Ref<InfoWindowBase> nowInfoWindow() const { return isComplete() ? nullptr : infoWindows_[nowIndex_]; }
    // The callback runs when the last window has gone, but never for an empty queue.
    void SetCallback(Callback<> callback) { onComplete_.AddOnce(std::move(callback)); }

    // Whether a row is due.
    static bool IsValid(const std::string& infoID) {
        return IsValid(InfoDataManager::GetValidInfoData(infoID));
    }
    static bool IsValid(const InfoParamData& row);
    static bool IsValidStage(std::int64_t min, std::int64_t max);

private:
    bool SafeAdd(const InfoParamData& row, bool isForced);

    std::size_t nowIndex_ = 0;
    std::vector<Ref<InfoWindowBase>> infoWindows_;
    CallbackList<> onComplete_;
};

}  // namespace Kd521
