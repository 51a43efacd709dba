/*
 * Draws the overlay on each GUI pass: the buttons flip flags, and the flags decide which windows
 * and whether the panel follow. OnStart must have run first, since it fills the panel list and the
 * window references that OnGui uses unchecked. Of the panels only the one whose type equals
 * panelType_ is drawn, whereas several windows can be open together. Ball hits and memo text are
 * static, so callers need no instance to add to them, and StatisticsText turns them into the text
 * of the base panel.
 */
#include "debug/DebugTool.h"

#include "battle/BossBattleHandler.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "debug/AppInfo.h"
#include "debug/DebugGameMenu.h"
#include "debug/DebugSlotCheats.h"
#include "debug/DebugToolPanels.h"
#include "engine/FieldReader.h"
#include "engine/World.h"
#include "engine/ui/TextInput.h"

namespace gui = engine::gui;

namespace Kd384varn {

REGISTER_COMPONENT(DebugTool)

namespace {

// SwitchGameMenu creates the menu object under this name and FindBelow looks for it again, so the
// name is what tells an open menu from a closed one.
constexpr const char* GAME_MENU = "DebugGameMenu";

struct DebugWord {
    std::string_view key, jp, en;
};
constexpr DebugWord WORD_DIC[] = {
    {"MR", "機械割り", "MachineRate"},
    {"BS", "玉発射", "BallShot"},
    {"PRO", "確率", "Probability"},
    {"PC", "パネルクリア", "PanelClear"},
    {"PRAM", "パラメーター", "Prameter"},
    {"SR", "シェア", "Share"},
    {"PFM", "演出", "Proformance"},
    {"BLC", "玉数", "BallCount"},
    {"TNC", "回転回数", "TurnCount"},
    {"LET", "最後EX時長", "LastExTime"},
    {"AET", "平均EX時長", "AverageExTime"},
    {"RT", "割り", "Rate"},
    {"RUNNING_TIME", "ランニングタイム", "RuningTime"},
};

// The share of this count in all balls that were shot; 0 before the first ball.
std::string ShareOfBalls(std::int32_t count) {
    // The result is a fraction, not a percentage: 3 hits of 12 balls give "0.25". The zero case
    // avoids a division by zero, and as the other branch is a double it is printed as "0.00".
    const std::int64_t shot = DebugTool_Parameter::shottedBallNum();
    return fmt::format("{:.2f}", shot == 0 ? 0 : static_cast<double>(count) / static_cast<double>(shot));
}

}  // namespace

// Searches the current world on each call. Callers must expect an empty result.
Ref<DebugTool> DebugTool::Ins() {
    return World::current().FindComponent<DebugTool>();
}

std::string DebugTool::Word(std::string_view key) {
    // The key has to match exactly; an unknown one gives an empty text, not an error.
    const auto* const word = std::ranges::find(WORD_DIC, key, &DebugWord::key);
    return word == std::end(WORD_DIC) ? "" : std::string(word->en);
}

void DebugTool::OnStart() {
    // The second parameter carries no object; the empty Ref passed in only lets T be deduced. Init
    // runs once the panel is in the list.
    const auto add = [this]<class T>(PANEL_TYPE type, Ref<T>) {
        const Ref<T> panel = object().GetOrAddComponent<T>();
        panels_.emplace_back(type, panel);
        panel->Init();
    };
    using enum PANEL_TYPE;
    add(BASE, Ref<DebugTool_Menu>());
    add(PARAMETER, Ref<DebugTool_Parameter>());
    add(PARA_SLOT, Ref<DebugTool_Parameter_Slot>());
    add(PARTTERN, Ref<DebugTool_Parttern>());
    add(DEBUG, Ref<DebugTool_Debug>());
    add(FLOW, Ref<DebugTool_Flow>());
    add(PROFORMANCE, Ref<DebugTool_Performance>());
    add(TEST, Ref<DebugTool_Test>());
    add(SHARE, Ref<DebugTool_Share>());
    // These stay out of panels_ because each has its own flag and is drawn apart from the chosen
    // panel.
    debugToolLanguage_ = object().GetOrAddComponent<DebugTool_Language>();
    debugToolTimeScale_ = object().GetOrAddComponent<DebugToolTimeScale>();
    debugToolFPS = object().GetOrAddComponent<DebugToolFPS>();
    debugToolBossHP = object().GetOrAddComponent<DebugToolBossHP>();
}

void DebugTool::FrameUpdate() {
    // Unscaled time keeps both watches running at real speed while the game is stopped or sped up
    // by the time scale tools.
    const auto passed = static_cast<float>(World::current().clock().unscaledDeltaTime());
    if (isCounting_) countUpTime_ += passed;
    if (isCountingDebug_) debugCount_ += passed;
}

// Begins at zero each time, unlike CountUpStart, which goes on from the time already counted.
void DebugTool::CountUpStart_Debug() {
    debugCount_ = 0;
    isCountingDebug_ = true;
}
// The seconds stay until the next start, so a second call returns the same number.
float DebugTool::CountUpStop_Debug() {
    isCountingDebug_ = false;
    return debugCount_;
}

// ---- Drawing

void DebugTool::OnGui() {
    // The buttons come first, so a flag flipped here already counts in this same pass. An early
    // return inside DrawButton ends the column alone; what is switched on is still drawn.
    DrawButton();
    if (drawDebugTools_) DrawPanel();
    if (drawLanguageDebugTool_) debugToolLanguage_->Draw();
    if (drawTimeScaleDebugTool_) debugToolTimeScale_->Draw();
    if (drawFPSDebugTool_) debugToolFPS->Draw();
    if (drawBossHPDebugTool_) debugToolBossHP->Draw();
}

// Draws the column of buttons, but none while the debug menu is started. While DebugGameMenu is open, or the
// tools are hidden, only the button of DebugGameMenu is left.
void DebugTool::DrawButton() {
    if (DebugTools::DebugMenuManager::IsStarted()) return;
    const auto isPressed = [](std::int32_t line, const char* text, float width = BUTTON_WIDTH_DEF,
                              float x = 0) {
        return gui::Button({x, BUTTON_HEIGHT_DEF * static_cast<float>(line), width, BUTTON_HEIGHT_DEF}, text,
                           BUTTON_STYLE);
    };
    const auto turn = [](bool& isOn) { isOn = !isOn; };
    constexpr float BESIDE_MENU = 400;
    // The button moves to x = 400 while the menu is open. A press returns at once, so no other
    // button is handled in the pass that opens or closes the menu.
    if (isPressed(2, "Deb", BUTTON_WIDTH_DEF, object().FindBelow(GAME_MENU) ? BESIDE_MENU : 0))
        return SwitchGameMenu();
    // SwitchGameMenu sets this flag on opening the menu, which is how the rest of the column
    // disappears with it.
    if (AppInfo::isDebugToolInvisible()) return;
    if (isPressed(4, "!")) turn(drawDebugTools_);
    if (isPressed(5, "A")) turn(drawLanguageDebugTool_);
    if (isPressed(6, "Spd")) turn(drawTimeScaleDebugTool_);
    if (isPressed(7, "Log")) SendClientLog();
    isPressed(8, "Escape", BUTTON_WIDTH_WIDE);
    isPressed(9, "Destroy", BUTTON_WIDTH_WIDE);
    if (isPressed(10, "FPS")) turn(drawFPSDebugTool_);
    if (isPressed(11, "HP")) turn(drawBossHPDebugTool_);
    isPressed(12, "Exception", BUTTON_WIDTH_WIDE);
}

void DebugTool::SwitchGameMenu() {
    if (const auto there = object().FindBelow(GAME_MENU)) {
        if (const auto menu = there->GetComponentInChildren<KD384corwen::DebugGameMenu>(true)) menu->Close();
        return;
    }
    // The menu is created below this object, where FindBelow finds it on the next press and closes
    // it instead of making a second one.
    World::current().Create(GAME_MENU, &object())->AddComponent<KD384corwen::DebugGameMenu>();
    AppInfo::set_isDebugInvisible(true);
}

void DebugTool::DrawPanel() {
    gui::Box(BACKGROUND_RECT);
    gui::Label({BACKGROUND_RECT.x, 0, 100, 20}, DEBUG_TOOL_TITLE);
    if (panelType_ == PANEL_TYPE::BASE) ContentLabelOne();
    gui::Label(LABEL_COUNTUP_RECT, fmt::format("  {:.2f}", countUpTime_));
    // The loop walks a copy, as Draw may run the action of a button: even if that changed panels_,
    // the panel being drawn would stay valid.
    for (const auto& [type, panel] : std::vector(panels_)) {
        if (type == panelType_) return panel->Draw();
    }
}

void DebugTool::ContentLabelOne() {
    gui::TextArea(LABEL_CONTENT_ONE_RECT, StatisticsText());
}

std::string DebugTool::StatisticsText() {
    const std::string rule = std::string(98, '-') + "\n";
    std::string text = "[F2]" + Word("BS") + "\n" + rule;
    // The map is ordered by object address, so the lines do not follow the order in which the
    // objects were first hit.
    for (const auto& [object, gimmick] : debugGimmick_) {
        const std::string win = "　WinName: " + gimmick.winName;
        // The padding fills the win name up to a width of 20, so that the shares line up.
        text += "Name: " + gimmick.name + win + AutoSpace(20, win) + Word("PRO") + ":" +
                ShareOfBalls(gimmick.hit) + "\n";
    }
    if (recircleBallNum_ > 0) text += "回収された玉確率：" + ShareOfBalls(recircleBallNum_);
    return text + "\n" + rule + memoText_;
}

std::string DebugTool::AutoSpace(std::int32_t width, const std::string& text) {
    // A length of 14 in a width of 20 gives 6 spaces. A longer text gives none: without the lower
    // bound, the negative difference would turn into a huge size.
    return std::string(static_cast<std::size_t>(std::max(width - TextInput::LengthOf(text), 0)), ' ');
}

// SetMemoText appends, so the clearing first leaves this one line as the whole memo; whatever
// other callers wrote there is lost.
void DebugTool::SetAutoSkip(bool isOn) {
    isAutoSkip = isOn;
    MemoTextClear();
    SetMemoText(isOn ? "AutoSkip:True" : "AutoSkip:False");
}

// ---- Balls

DebugTool::GimmickStatistics DebugTool::GimmickStatistics::Create(std::int32_t bonusID,
                                                                  const std::string& name) {
    if (!Work::slot() || !Work::slot()->HasSlotHandler()) return {};
    // The count begins at 1 because the ball that creates the record is itself a hit.
    return {1, "Exit", name};
}

void DebugTool::BallStatistics(std::int32_t bonusID, const Ref<SceneObject>& hit) {
    constexpr std::int32_t NO_BONUS = -2;
    // Without an overlay in the world nothing is counted, although the counts are static.
    if (bonusID == NO_BONUS || !hit || !Ins()) return;
    // The key is the object and not its name, so two objects with the same name are counted apart.
    const auto known = debugGimmick_.find(hit.get());
    if (known != debugGimmick_.end()) return known->second.AddHit();
    debugGimmick_.emplace(hit.get(), GimmickStatistics::Create(bonusID, hit->name()));
}

// ---- The machine

void DebugTool::SendClientLog() {
    DebugTools::DebugClientLogSender::SendTestLog();
}
void DebugTool::DebugBossEscape() {
    DebugTools::DebugSlotBossCheater::EscapeBoss();
}
void DebugTool::DebugBossDestroy() {
    DebugTools::DebugSlotBossCheater::DefeatBoss();
}

void DebugTool::DebugDeleteBossData() {
    if (Work::slot() && Work::slot()->IsInBossBattle())
        Work::slotStageInfo()->slotResults()->ClearBossStatus();
}

void DebugTool::DebugDeleteAllReels() {
    // Nothing is cleared during a spin, so the reels that are turning keep the stored results.
    // Otherwise all three lists go together.
    if (!Work::slot() || !Work::slot()->HasSlotHandler() || Work::slot()->IsSpinning()) return;
    SlotResults& results = *Work::slotStageInfo()->slotResults();
    results.ClearComeBossSpinResults();
    results.ClearFreeSpinResults();
    results.ClearDefaultSpinResults();
}

}  // namespace Kd384varn
