// The older menu for developers, opened from the statistics overlay: a column of buttons at the left, each of
// which leads to a page. Behind it the waiting overlay keeps the game from being touched.
#pragma once

#include "core/Names.h"
#include "engine/Fields.h"
#include "engine/ui/Gui.h"

namespace KD384corwen {

// A page. It is drawn by the menu, which stands on the same object.
class DebugGameMenuBase : public Component {
public:
    virtual void Init() {}
    virtual void OnGui();  // draws the box behind the page

protected:
    // Draw a row with a title and a field. They give its value, or the old one when it is no number.
    static std::int32_t ChangeParameter(Rect place, const std::string& title, std::int32_t value,
                                        float fieldSize = 300);
    static std::int64_t ChangeParameter(Rect place, const std::string& title, std::int64_t value,
                                        float fieldSize = 300);
    static float ChangeParameter(Rect place, const std::string& title, float value, float fieldSize = 300);
    static std::string ChangeParameter(Rect place, const std::string& title, const std::string& value,
                                       float fieldSize = 300);
    // Draw a row with a number and a button. True when the button is clicked.
    static bool SendParammeter(Rect place, const std::string& title, std::int32_t& value);
    static bool SendParammeter(Rect place, const std::string& title, std::int64_t& value);
    // Draws a row with a button and tells its click. Without a title the button is as wide as its text.
    static bool SendFlag(Rect place, const std::string& title, const std::string& button,
                         bool isJapanese = false);
    static float ButtonWidth(const std::string& button, bool isJapanese = false);
    static std::int32_t SendTwoFlag(Rect place, const std::string& title, const std::string& minus,
                                    const std::string& plus);  // -1, 1 or 0
};

class DebugGameMenu : public GuiComponent {
public:
    static constexpr Rect TITLE_POS{0, 70, 400, 20};

    template <class T>
    Ref<T> SetTarget() {
        ClearTarget();
        const Ref<T> page = object().AddComponent<T>();
        targetMenu = page;
        page->Init();
        return page;
    }
    void ClearTarget();
    void Close();
    void Save();
    static void SwitchUnderlay();
    static void Restart();
    const Ref<DebugGameMenuBase>& target() const { return targetMenu; }

protected:
    void OnStart() override;
    void OnGui() override;

private:
    void DrawTop();
    void DrawCommon();

    std::int32_t saveCnt = 0;
    bool isSaveNow = false;
    Ref<DebugGameMenuBase> targetMenu;
};

class ConvertList : public Component {};

// Pages without content.
class DebugGameMenu_TimeCheat : public DebugGameMenuBase {};

}  // namespace KD384corwen

namespace Kd521::DebugTools {

class DebugGameMenu_MissionSelect : public KD384corwen::DebugGameMenuBase {};
class DebugGameMenu_BonusGame : public KD384corwen::DebugGameMenuBase {};
class DebugGameMenu_MissionProgress : public KD384corwen::DebugGameMenuBase {
    void OnGui() override {}
};

class DebugGameMenuRestart : public KD384corwen::DebugGameMenuBase {
    void OnGui() override;
    void Restart(bool needReLogin);
};

}  // namespace Kd521::DebugTools
