// The ranking of the day in the lobby's queue: how it works, and how the last one has ended.
#pragma once

#include "ui/dialog/info/InfoWindowBase.h"

namespace Kd521 {

class InfoWindow_RankingResult : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;
    static bool IsValid(const InfoParamData& row = nullptr);

    // Shows it outside the queue, while the player is led by the hand. Over when it has been seen.
    static Routine CreateCoroutine();

private:
    void UpdateInit() override;
    void OnRankUpdate(bool isSucceeded);
    void FinishWithoutResult();
    void ShowResult();
    void AskForRating();
};

class InfoWindowRankingHelp : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;
    static bool IsValid(const InfoParamData& row);

private:
    void UpdateInit() override;
    void UpdateRun() override;
};

}  // namespace Kd521
