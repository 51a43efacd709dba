// A window that waits in the lobby's queue. A new kind gets a class like this and a line in
// src/game/InfoWindows.cpp:
//
//     class InfoWindow_CoinToss : public InfoWindowBase {
//     public:
//         using InfoWindowBase::InfoWindowBase;
//         static bool IsValid(const InfoParamData& row) { return Work::coinToss()->isOpen(); }
//
//     private:
//         void UpdateInit() override {
//             InfoWindowBase::UpdateInit();
//             UICoinToss::CreateUI();
//         }
//         void UpdateRun() override { FinishAfter(UICoinToss::WINDOW_NAME); }
//     };
#pragma once

#include "core/Step.h"
#include "data/info/InfoDataManager.h"

namespace Kd521 {

class InfoWindowBase : public Object {
public:
    MEMBER_ENUM(STEP, INIT, RUN, FINISH)

    explicit InfoWindowBase(InfoParamData row = nullptr) : infoData_(std::move(row)) {}

    // Whether there is something to show, for a row that is due.
    static bool IsValid(const InfoParamData& row) { return true; }

    void Update();  // each frame, until it has finished
    void SetStepFinish() { step_.set_step(STEP::FINISH); }
    bool isFinish() const { return step_.IsStep(STEP::FINISH); }

    const InfoParamData& infoData() const { return infoData_; }

protected:
    virtual void UpdateInit();  // once; from now on it counts as seen
    virtual void UpdateRun() {}
    void FinishAfter(const std::string& boardName);

private:
    Step<STEP> step_;
    InfoParamData infoData_;
};

// How windows of a type are made.
struct InfoWindowKind {
    InfoWindowType::ID type;
    bool (*isValid)(const InfoParamData& row);
    Ref<InfoWindowBase> (*create)(const InfoParamData& row);
};
const InfoWindowKind* FindInfoWindowKind(InfoWindowType::ID type);  // none for a type without a window

}  // namespace Kd521
