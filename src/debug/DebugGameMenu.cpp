/*
 * Draws a menu and its pages as an immediate GUI: each draw lays out labels, fields and buttons
 * anew, and a click is the return value of the button's own call. DebugGameMenu shows either the
 * column of pages or the one page set by SetTarget(), followed by the buttons common to both. A
 * page stands on the menu's object and can close the menu while being drawn, so OnGui() checks
 * that it is still alive before it goes on. While a save runs, the buttons for closing, returning,
 * saving and switching the underlay are withheld.
 */
#include "debug/DebugGameMenu.h"

#include "app/SystemMain.h"
#include "app/scene/GameSceneTransition.h"
#include "core/Numbers.h"
#include "data/GlobalValueManager.h"
#include "data/Work.h"
#include "debug/AppInfo.h"
#include "debug/DebugGameSubMenus.h"
#include "debug/DebugMemory.h"
#include "engine/FieldReader.h"
#include "engine/ui/TextInput.h"
#include "ui/dialog/UIWaitForOrderWindow.h"

namespace gui = engine::gui;
using engine::Rect;

namespace KD384corwen {

REGISTER_COMPONENT(DebugGameMenu)
REGISTER_COMPONENT(ConvertList)

// ---- What pages are made of

void DebugGameMenuBase::OnGui() {
    gui::Box({0, 0, 400, 800});
}

namespace {

std::string FieldRow(const Rect& place, const std::string& title, const std::string& value, float fieldSize) {
    gui::Label(place, title);
    return gui::TextField({place.x + place.width, place.y, fieldSize, place.height}, value);
}

template <class Number>
Number NumberRow(const Rect& place, const std::string& title, Number value, float fieldSize) {
    const std::string text = FieldRow(place, title, fmt::to_string(value), fieldSize);
    Number written{};
    if constexpr (std::is_integral_v<Number>) {
        return ParseInteger(text, written) == Parsed::Ok ? written : value;
    } else {
        // from_chars stops at the first character that does not fit, so the end is compared as
        // well: "1.5x" reads as 1.5 but is refused. An empty text gives an error, and the old
        // value stays.
        const auto result = std::from_chars(text.data(), text.data() + text.size(), written);
        return result.ec == std::errc() && result.ptr == text.data() + text.size() ? written : value;
    }
}

template <class Number>
bool NumberWithButton(const Rect& place, const std::string& title, Number& value) {
    constexpr float FIELD = 250, BUTTON = 50;
    // Written back in each draw, not just on a click, so the caller's variable must keep its value
    // between draws. With a place at x 0 and width 100 the button stands at 350.
    value = NumberRow(place, title, value, FIELD);
    return gui::Button({place.x + place.width + FIELD, place.y, BUTTON, place.height}, "Run");
}

}  // namespace

std::int32_t DebugGameMenuBase::ChangeParameter(Rect place, const std::string& title, std::int32_t value,
                                                float fieldSize) {
    return NumberRow(place, title, value, fieldSize);
}
std::int64_t DebugGameMenuBase::ChangeParameter(Rect place, const std::string& title, std::int64_t value,
                                                float fieldSize) {
    return NumberRow(place, title, value, fieldSize);
}
float DebugGameMenuBase::ChangeParameter(Rect place, const std::string& title, float value, float fieldSize) {
    return NumberRow(place, title, value, fieldSize);
}
std::string DebugGameMenuBase::ChangeParameter(Rect place, const std::string& title, const std::string& value,
                                               float fieldSize) {
    return FieldRow(place, title, value, fieldSize);
}
bool DebugGameMenuBase::SendParammeter(Rect place, const std::string& title, std::int32_t& value) {
    return NumberWithButton(place, title, value);
}
bool DebugGameMenuBase::SendParammeter(Rect place, const std::string& title, std::int64_t& value) {
    return NumberWithButton(place, title, value);
}

float DebugGameMenuBase::ButtonWidth(const std::string& button, bool isJapanese) {
    // A length of 7 gives 7 * 5 * 2 + 20 = 90, or 118 for Japanese text.
    return static_cast<float>(TextInput::LengthOf(button) * (isJapanese ? 7 : 5) * 2 + 20);
}

bool DebugGameMenuBase::SendFlag(Rect place, const std::string& title, const std::string& button,
                                 bool isJapanese) {
    constexpr float WIDTH = 50;
    if (title.empty())
        return gui::Button({place.x, place.y, ButtonWidth(button, isJapanese), place.height}, button);
    gui::Label(place, title);
    return gui::Button({place.x + place.width, place.y, WIDTH, place.height}, button);
}

std::int32_t DebugGameMenuBase::SendTwoFlag(Rect place, const std::string& title, const std::string& minus,
                                            const std::string& plus) {
    constexpr float WIDTH = 50;
    if (!title.empty()) {
        gui::Label(place, title);
        // Without a title the buttons begin at the place itself. The given width is also the
        // distance from the minus to the plus button, so below 50 the two would overlap.
        place.x += place.width;
    }
    // Both are drawn before either is judged; returning early would leave out the second button
    // after a click on the first.
    const bool isMinus = gui::Button({place.x, place.y, WIDTH, place.height}, minus);
    const bool isPlus = gui::Button({place.x + place.width, place.y, WIDTH, place.height}, plus);
    return isMinus ? -1 : isPlus ? 1 : 0;
}

// ---- The menu

void DebugGameMenu::OnStart() {
    if (!UIWaitForOrderWindow::IsOpen()) UIWaitForOrderWindow::CreateUI();
}

void DebugGameMenu::ClearTarget() {
    if (targetMenu) targetMenu->Destroy();
    targetMenu = nullptr;
}

// Destroying the object takes the page along, since both stand on it; a caller has to leave its
// drawing after this.
void DebugGameMenu::Close() {
    if (UIWaitForOrderWindow::IsOpen()) UIWaitForOrderWindow::CloseUI();
    AppInfo::set_isDebugInvisible(false);
    object().Destroy();
}

void DebugGameMenu::Save() {
    if (!Work::instance()) return;
    // Set before the save begins, so that a callback that comes at once can still clear it. The
    // callback ignores its argument, so either outcome ends the saving state.
    isSaveNow = true;
    saveCnt = 0;
    GlobalValueManager::DebugSaveUserData([self = Ref(this)](bool) { self->isSaveNow = false; });
}

void DebugGameMenu::SwitchUnderlay() {
    if (UIWaitForOrderWindow::IsOpen()) {
        UIWaitForOrderWindow::CloseUI();
    } else {
        UIWaitForOrderWindow::CreateUI();
    }
}

void DebugGameMenu::Restart() {
    GameSceneTransition::ReqNextScene(Rododivi_Name_Type::ID::START_UP, std::nullopt, true);
}

void DebugGameMenu::OnGui() {
    if (targetMenu) {
        targetMenu->OnGui();
        // The page may have closed the menu, as the restart page does.
        if (!alive()) return;
        // ClearTarget() destroys the page, so it waits until the page's own drawing is done.
        if (!isSaveNow && gui::Button({20, 40, 120, 20}, "Return Menu")) ClearTarget();
    } else {
        DrawTop();
        if (!alive()) return;
    }
    DrawCommon();
}

void DebugGameMenu::DrawTop() {
    using namespace Kd521::DebugTools;
    using Opener = void (*)(DebugGameMenu&);
    // The lambdas capture nothing, so each entry is a plain function pointer. Buttons start at 90
    // and step by 20; the 14 entries end at 370, and a 16th would run into the line at 390.
    static constexpr std::pair<const char*, Opener> PAGES[] = {
        {"Data Reset", [](DebugGameMenu& menu) { menu.SetTarget<DebugGameMenu_DataReset>(); }},
        {"Player Data", [](DebugGameMenu& menu) { menu.SetTarget<DebugGameMenu_PlayerStatus>(); }},
        {"Flag Switch", [](DebugGameMenu& menu) { menu.SetTarget<DebugGameMenu_FlagSet>(); }},
        {"Time Cheat", [](DebugGameMenu& menu) { menu.SetTarget<DebugGameMenu_TimeCheat>(); }},
        {"Slump Graph", [](DebugGameMenu& menu) { menu.SetTarget<DebugGameMenu_SlumpGraph>(); }},
        {"Memory Profiler", [](DebugGameMenu& menu) { menu.SetTarget<DebugGameMenu_MemoryProfiler>(); }},
        {"Mission Select", [](DebugGameMenu& menu) { menu.SetTarget<DebugGameMenu_MissionSelect>(); }},
        {"Mission Progress", [](DebugGameMenu& menu) { menu.SetTarget<DebugGameMenu_MissionProgress>(); }},
        {"New Slot Play", [](DebugGameMenu& menu) { menu.SetTarget<DebugGameMenu_FreePlay>(); }},
        {"Bonus Game", [](DebugGameMenu& menu) { menu.SetTarget<DebugGameMenu_BonusGame>(); }},
        {"Share", [](DebugGameMenu& menu) { menu.SetTarget<DebugGameMenu_Share>(); }},
        {"Spin Result", [](DebugGameMenu& menu) { menu.SetTarget<DebugGameMenuSpinResult>(); }},
        {"Check Stage", [](DebugGameMenu& menu) { menu.SetTarget<DebugGameMenuCheckLoad>(); }},
        {"Change Map", [](DebugGameMenu& menu) { menu.SetTarget<DebugGameMenuChangeMap>(); }},
    };
    gui::Box({0, 0, 400, 800});
    gui::Label(TITLE_POS, "☆☆☆☆☆　Debug Menu Top　☆☆☆☆☆");
    const bool isInvisible = AppInfo::isDebugInvisibleFromKey();
    if (gui::Button({0, 40, 20, 20}, isInvisible ? "x" : "o"))
        AppInfo::set_isDebugInvisibleFromKey(!isInvisible);
    if (!isSaveNow && gui::Button({20, 40, 120, 20}, "Close")) return Close();
    // The choice is remembered and opened after the last button, so a page does not replace the
    // view halfway through a draw.
    Opener chosen = nullptr;
    float y = TITLE_POS.y;
    for (const auto& [name, open] : PAGES) {
        y += 20;
        if (gui::Button({0, y, 300, 20}, name)) chosen = open;
    }
    gui::Label({0, 390, 400, 20}, "☆☆☆☆☆☆☆☆☆☆");
    if (gui::Button({0, 410, 300, 20}, "Restart"))
        chosen = [](DebugGameMenu& menu) { menu.SetTarget<DebugGameMenuRestart>(); };
    if (chosen) chosen(*this);
}

void DebugGameMenu::DrawCommon() {
    if (isSaveNow) {
        std::string text = "Data Save ";
        // saveCnt runs from 0 to 20 and grows by one per draw, so a square is added every fifth
        // draw, the fourth at 20, and then the bar starts over.
        for (std::int32_t i = 0; i < saveCnt / 5; ++i) text += "■";
        gui::Label({0, 30, 200, 20}, text);
        if (++saveCnt > 20) saveCnt = 0;
        return;
    }
    if (gui::Button({140, 40, 120, 20}, "Save")) Save();
    if (gui::Button({260, 40, 120, 20}, "Switch Underlay")) SwitchUnderlay();
}

}  // namespace KD384corwen

namespace Kd521::DebugTools {

void DebugGameMenuRestart::OnGui() {
    DebugGameMenuBase::OnGui();
    gui::Label(KD384corwen::DebugGameMenu::TITLE_POS, "☆☆☆☆☆ Restart ☆☆☆☆☆");
    // Restart() closes the menu and with it this page, so nothing may be drawn after a click.
    if (SendFlag({0, 110, 0, 20}, "", "Restart")) return Restart(true);
    if (SendFlag({0, 130, 0, 20}, "", "Restart (No Re-Login) ")) Restart(false);
}

void DebugGameMenuRestart::Restart(bool needReLogin) {
    SystemMain::ReStart(needReLogin, SystemMain::accountType(), false);
    if (const auto menu = GetComponent<KD384corwen::DebugGameMenu>()) menu->Close();
}

}  // namespace Kd521::DebugTools
