// The kinds of rows in the settings window. Each finds its parts by their names in its template.
#pragma once

#include "core/SceneObjects.h"
#include "data/config/ConfigDataManager.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/window/Button.h"

namespace Kd521 {

class UIConfigItemBase : public SceneObjectBase {
public:
    void Init(const ConfigDataParam& param);
    virtual void Disable();  // for what works only in the lobby; a line below the title says so

protected:
    void Reset() override;

    template <class T>
    Ref<T> Find(const char* name) {
        return SafeGetComponentInChildren<T>(&object(), name);
    }

private:
    Ref<Sprite> icon;
    Ref<Label> itemLabel;

    TEMPLATE_FIELDS(UIConfigItemBase, icon, itemLabel)
};

class UIConfigTitle : public UIConfigItemBase {};

// A row with a button that does something.
class UIConfigOneButton : public UIConfigItemBase {
public:
    void Init(const ConfigDataParam& param, Callback<> onClick);
    void Disable() override;

protected:
    void Reset() override;

private:
    Ref<Button_Box> button;

    TEMPLATE_FIELDS(UIConfigOneButton, button)
};

// A row that switches a setting on or off.
class UIConfigTwoSelect : public UIConfigItemBase {
public:
    void Init(const ConfigDataParam& param, bool value, Callback<bool> onChange);
    void Disable() override;

protected:
    void Reset() override;

private:
    static constexpr const char* SPRITENAME_ON = "button03_redOn";
    static constexpr const char* SPRITENAME_OFF = "button03_redOff";
    static constexpr const char* SPRITENAME_DISABLED = "button03_Off";

    void Flip();
    void Show();

    Ref<Button_Box> button;
    Ref<Sprite> spriteOn;
    Ref<Sprite> spriteOff;
    Ref<Label> labelOn;
    Ref<Label> labelOff;
    bool value_ = false;
    Callback<bool> onChange_;

    TEMPLATE_FIELDS(UIConfigTwoSelect, button, spriteOn, spriteOff, labelOn, labelOff)
};

// A row with one of several values, between two arrows that lead through them.
class UIConfigSelectBox : public UIConfigItemBase {
public:
    using OnChange = Callback<const std::string&>;  // with the chosen value as it stands in the table

    // A value that the table lacks shows as the first one.
    void Init(const ConfigDataParam& param, const std::string& value, OnChange onChange);
    void Disable() override;

protected:
    void Reset() override;

private:
    static constexpr std::string_view MSG_ID = "MSG";  // only values that are ids of messages contain it

    void Left() { Step(-1); }
    void Right() { Step(1); }
    void Step(std::ptrdiff_t way);
    void Show();

    Ref<Button_Box> buttonLeft;
    Ref<Button_Box> buttonRight;
    Ref<Label> labelItem;
    std::vector<std::string> itemList_;
    std::string unit_;
    std::ptrdiff_t value_ = 0;  // the index in itemList_
    bool loop_ = false;
    OnChange onChange_;

    TEMPLATE_FIELDS(UIConfigSelectBox, buttonLeft, buttonRight, labelItem)
};

}  // namespace Kd521
