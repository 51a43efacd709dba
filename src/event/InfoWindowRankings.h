// Rankings in the lobby's queue: how that of the day works, and how one of a day or of an event has ended.
#pragma once

#include "ui/dialog/info/InfoWindowBase.h"

namespace Kd521 {

class InfoWindow_RankingResult : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;
    static bool IsValid(const InfoParamData& row = nullptr);

    // Shows the result without the lobby's queue, if there is one. Ends when the player has seen it.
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
