// Asks before gems are spent, and shows how many will be left.
#pragma once

#include "engine/ui/Label.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIGemConfirmWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "GemConfirmWindow";

    // One of the two callbacks runs, unless the window cannot be opened. Without a text of its own the button
    // says OK, and the window asks whether to use gems.
    static void CreateUI(std::string text, std::int64_t beforeGem, std::int64_t afterGem, std::string btnText,
                         Callback<> onOK, Callback<> onCancel = {}, SE_TYPE seType = SE_TYPE::DEFAULT);
    static void CreateUI(std::string text, std::int64_t beforeGem, std::int64_t afterGem, Callback<> onOK,
                         Callback<> onCancel = {}, SE_TYPE seType = SE_TYPE::DEFAULT) {
        CreateUI(std::move(text), beforeGem, afterGem, std::string(), std::move(onOK), std::move(onCancel),
                 seType);
    }
    static void CreateUI(std::int64_t beforeGem, std::int64_t afterGem, Callback<> onOK,
                         Callback<> onCancel = {}, SE_TYPE seType = SE_TYPE::DEFAULT);

protected:
    void UpdateClose() override;

private:
    void OnClickOK();

    Ref<Label> textLabel_;
    Ref<Label> beforeGemLabel_;
    Ref<Label> afterGemLabel_;
    Ref<Button> okButton_;
    Callback<> onOK_;
    Callback<> onCancel_;
    bool isOK_ = false;

    TEMPLATE_FIELDS(UIGemConfirmWindow, textLabel_, beforeGemLabel_, afterGemLabel_, okButton_)
};

}  // namespace Kd521
