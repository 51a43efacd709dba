// The base of buttons that do one thing: a subclass only says what a click does.
//
//     class UIHelpButton : public UICommonButton {
//         void OnClickButton() override { OpenHelp(); }
//     };
#pragma once

#include "core/SceneObjects.h"
#include "ui/window/Button.h"

namespace Kd521 {

class UICommonButton : public SceneObjectBase {
public:
    const Ref<Button>& button();  // on its object or below it

protected:
    void Reset() override { button_ = GetComponentInChildren<Button>(true); }
    void OnStart() override;
    virtual void OnClickButton() {}

    bool registerToControlManager_ = true;  // reacts only while the top input layer does

private:
    Ref<Button> button_;

    TEMPLATE_FIELDS(UICommonButton, registerToControlManager_, button_)
};

// Lets its button glow from the start.
class ButtonShine : public SceneObjectBase {
protected:
    void OnStart() override;
};

// Not used by the game so far. Green buttons of the scene, which glow and react with the top input layer.
class ButtonUtil {
public:
    static constexpr const char* BASE_PATH = "Scene/";
    static constexpr const char* BUTTON_GREEN250x75_PATH =
        "Casino000/Prefab/Message/Common/green250x75.prefab";
    static constexpr const char* BUTTON_GREEN400x75_PATH =
        "Casino000/Prefab/Message/Common/green400x75.prefab";

    // `onClick` runs once, `callback` with each click. None when the template is not loaded.
    static Ref<Button_2D> CreateButton(const ObjectRef& t, const std::string& message,
                                       const std::string& path, Callback<> onClick, Callback<> callback = {});
    static Ref<Button_2D> CreateButtonGreen400x75(const ObjectRef& t, const std::string& message,
                                                  Callback<> onClick, Callback<> callback = {});
    static Ref<Button_2D> CreateButtonGreen250x75(const ObjectRef& t, const std::string& message,
                                                  Callback<> onClick, Callback<> callback = {});
    static Ref<Button_2D> CreateShareButton(const ObjectRef& t, bool isActive, const std::string& text,
                                            Callback<> onClick, Callback<> callback = {});
};

}  // namespace Kd521
