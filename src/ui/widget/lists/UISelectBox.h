// A text between two arrows that lead through a list of them:
//
//     const auto model = std::make_shared<SelectBoxModel>(std::vector<std::string>{"Page 1", "Page 2"}, 0);
//     box_->Init(model, {this, &Ranking::ShowPage}, {this, &Ranking::ShowPage});
#pragma once

#include <memory>

#include "engine/ui/Label.h"
#include "ui/widget/buttons/UICommonButton.h"
#include "ui/widget/lists/SelectBoxModel.h"
#include "ui/widget/lists/UIPartsBase.h"

namespace Kd521 {

// An arrow, which is locked while it leads nowhere.
class UISelectBoxButton : public UICommonButton {
public:
    virtual void SetOnClickEvent(Callback<> action);  // in place of all that a click does
    void SetCheckEnableEvent(std::function<bool()> function) { checkEnableButtonFunc_ = std::move(function); }

    void DisableClick(ButtonProhibitSource::ID source);
    void EnableClick();
    static bool DefaultConditionFunc() { return true; }

protected:
    void OnStart() override;
    void FrameUpdate() override;
    void OnRemove() override { checkEnableButtonFunc_ = nullptr; }

private:
    std::function<bool()> checkEnableButtonFunc_;
};

class UISelectBox : public UIPartsBase {
public:
    using OnStep = Callback<std::int32_t>;  // with the index after the step

    using UIPartsBase::Init;
    void Init(std::shared_ptr<SelectBoxModel> model, OnStep onDecrease, OnStep onIncrease);

    std::int32_t GetCurIndex() const { return model_->curIndex(); }
    void DisableClick(ButtonProhibitSource::ID source);

protected:
    void Increase() { model_->IncreaseIndex(); }
    void Decrease() { model_->DecreaseIndex(); }
    bool CanIncrease() const { return model_ && model_->CanIncrease(); }
    bool CanDecrease() const { return model_ && model_->CanDecrease(); }

    void PartsUpdate() override;

    Ref<UISelectBoxButton> leftButton_;
    Ref<UISelectBoxButton> rightButton_;
    std::shared_ptr<SelectBoxModel> model_;

private:
    Ref<Label> itemLabel_;

    TEMPLATE_FIELDS(UISelectBox, leftButton_, rightButton_, itemLabel_)
};

}  // namespace Kd521
