/*
 * Lays out buttons and number fields in a grid and runs the action of the button that was pressed.
 * Panels register their entries by scene in Init, and each Draw shows those of the current scene
 * and of EVERYWHERE. The list methods share one cursor, weight_ and height_, so Draw has to set it
 * first, and the order of the calls is the order on the screen. Further down, the parameter and
 * symbol panels also keep counters that other code reads.
 */
#include "debug/DebugToolPanels.h"

#include <numeric>

#include "bonus/UIFiveOfAKind.h"
#include "data/GlobalValueManager.h"
#include "debug/DebugUIWindowViewer.h"
#include "engine/World.h"
#include "engine/ui/Screen.h"

namespace gui = engine::gui;

namespace Kd384varn {

// ---- The grid

bool Debug_Sub_Base::AddButtonEvent(const std::string& label, std::function<void()> action, SceneID scene) {
    // try_emplace keeps the first action when the label is taken, so a later one under the same
    // label never replaces it.
    return buttonEventList_[scene].try_emplace(label, std::move(action)).second;
}

void Debug_Sub_Base::RemoveButton(const std::string& label) {
    // The label goes from every scene, not just from the current one.
    for (auto&& [scene, buttons] : buttonEventList_) buttons.erase(label);
}

void Debug_Sub_Base::Draw() {
    // BACK takes the cell after the last shown button; a panel without buttons has it in the first
    // cell.
    weight_ = height_ = 0;
    ListButton();
    BackBaseButton();
}

bool Debug_Sub_Base::IsShown(SceneID scene) {
    const auto& values = GlobalValueManager::instance();
    // While there is no GlobalValueManager, only the entries for EVERYWHERE are shown.
    return scene == EVERYWHERE || (values && values->GetSceneID() == scene);
}

Rect Debug_Sub_Base::NextCell() const {
    // Row 2, column 3 gives x = -10 + 3 * 105 = 305 and y = 50 + 2 * 35 = 120.
    return {static_cast<float>(BUTTON_START_X + height_ * BUTTON_SIZE_X),
            static_cast<float>(BUTTON_START_Y + weight_ * BUTTON_SIZE_Y), BUTTON_SIZE_X, BUTTON_SIZE_Y};
}

void Debug_Sub_Base::Advance(std::int32_t baseColumn, std::int32_t end) {
    // The end column is exclusive: with base 0 and end 4 the columns 0 to 3 are used, then the
    // next row starts at 0.
    if (++height_ < end) return;
    ++weight_;
    height_ = baseColumn;
}

void Debug_Sub_Base::ListButton(std::int32_t baseColumn, std::int32_t end) {
    std::function<void()> pressed;  // called after the loop, as it may change the buttons
    for (const auto& [scene, buttons] : buttonEventList_) {
        if (!IsShown(scene)) continue;
        for (const auto& [label, action] : buttons) {
            // The action is copied, so it can even remove its own button while it runs.
            if (gui::Button(NextCell(), label, DebugTool::BUTTON_STYLE)) pressed = action;
            Advance(baseColumn, end);
        }
    }
    if (pressed) pressed();
}

void Debug_Sub_Base::ListInputNumber() {
    for (auto&& [scene, numbers] : inputNumberList_) {
        if (!IsShown(scene)) continue;
        // Each number is printed, shown and parsed again on every pass. The reference writes the
        // edit back into the list, and a text that does not parse turns the number into 0.
        for (std::int32_t& number : numbers) {
            const std::string text = gui::TextArea(NextCell(), fmt::to_string(number));
            if (ParseInteger(text, number) != Parsed::Ok) number = 0;
            Advance(0, BUTTON_LENGTH_MAX);
        }
    }
}

void Debug_Sub_Base::BackBaseButton() {
    // The cursor does not move on here, so this has to be the last call: another cell drawn after
    // it would lie on top of the button.
    if (gui::Button(NextCell(), "■BACK■", DebugTool::BUTTON_STYLE) && debugTool())
        debugTool()->set_panelType(DebugTool::PANEL_TYPE::BASE);
}

const Ref<DebugTool>& Debug_Sub_Base::debugTool() {
    // An empty result is not kept as final: the search is repeated on each call until an overlay
    // is found.
    if (!debugTool_) debugTool_ = DebugTool::Ins();
    return debugTool_;
}

// ---- Menu

void DebugTool_Menu::Init() {
    AddButtonEvent(
        DebugTool::Word("PFM"), [this] { debugTool()->set_panelType(DebugTool::PANEL_TYPE::PROFORMANCE); },
        EVERYWHERE);
}

void DebugTool_Menu::Draw() {
    // Column 6 puts the button at x = 620, inside the background box that starts at 580.
    // ListButton() wraps at column 4, so this start holds for one button; a second one would go to
    // row 1, column 0. There is no BACK here, as this is the base panel.
    weight_ = 0;
    height_ = 6;
    ListButton();
}

// ---- Parameters

void DebugTool_Parameter::Init() {
    const auto word = [](const char* key, const std::string& value) {
        return DebugTool::Word(key) + ": " + value;
    };
    const auto seconds = [](float value) { return fmt::format("{:.2f}", value); };
    // The labels are functions, called on each draw, so they show current numbers. They outlive
    // this method, hence the copies of word and seconds: references to these locals would dangle.
    const GetLabel LABELS[] = {
        [=] { return word("BLC", fmt::to_string(shottedBallNum_)); },
        [] { return fmt::format("Cost： {}", costValue_); },
        [] { return fmt::format("WinChips： {}", winChips_); },
        [] { return fmt::format("InExtra：{}", inExtraTimes_); },
        [=] {
            // Times of 3 and 5 seconds give "4.00". The empty list is handled apart, as it would
            // divide by zero.
            const float sum = std::accumulate(extraTimes_.begin(), extraTimes_.end(), 0.F);
            return word("AET",
                        extraTimes_.empty() ? "0" : seconds(sum / static_cast<float>(extraTimes_.size())));
        },
        [=] { return word("LET", extraTimes_.empty() ? "0" : seconds(extraTimes_.back())); },
        [=] { return word("RUNNING_TIME", seconds(runningTimes_)); },
    };
    for (const GetLabel& label : LABELS) AddLabel(label, EVERYWHERE);
}

void DebugTool_Parameter::Draw() {
    Debug_Sub_Base::Draw();
    // The list begins at y = 50 + 2 * 35 = 120, below the button row. Seven labels of 20 each end
    // at 260, well above the Clear button at 380.
    float y = BUTTON_START_Y + 2 * BUTTON_SIZE_Y;
    for (const GetLabel& label : labelList_[EVERYWHERE]) {
        gui::Label({0, y, 400, 20}, label());
        y += 20;
    }
    if (gui::Button(BUTTON_CLEAR_RECT, "Clear")) ParamClear();
}

void DebugTool_Parameter::ParamClear() {
    // With the ball count at 0, the shares in the statistics text read 0.00 as well, but the hits
    // counted there stay.
    shottedBallNum_ = costValue_ = winChips_ = 0;
    inExtraTimes_ = 0;
    runningTimes_ = 0;
    extraTimes_.clear();
}

// ---- Symbols

const DebugTool_Parameter_Slot::ReelCounts* DebugTool_Parameter_Slot::GetSymbolCount(SYMBOL_TYPE type,
                                                                                     bool isLucky) {
    auto& counts = Counts(isLucky);
    // Symbols are stored under the enumerator's name, so SymbolCount has to be given exactly that
    // spelling, such as "WILD".
    const auto found = counts.find(std::string(EnumName(type)));
    return found == counts.end() ? nullptr : &found->second;
}

void DebugTool_Parameter_Slot::SymbolCountReset() {
    for (Symbols* const counts : {&symbolTypeLuckyCount_, &symbolTypeCount_}) {
        // The entries by type stay and only their reels are emptied: after a reset GetSymbolCount
        // returns an empty table for a known symbol, not null.
        for (auto&& [type, reels] : *counts) reels.clear();
    }
}

void DebugTool_Parameter_Slot::SetSpecialCount(const std::string& type) {
    if (type != "NULL") ++specialCount_[type];
}

std::int32_t DebugTool_Parameter_Slot::GetSpecialCount(SPECIAL_TYPE type) const {
    // A search instead of operator[] keeps the method const and adds no entry for a type that was
    // never seen.
    const auto found = specialCount_.find(std::string(EnumName(type)));
    return found == specialCount_.end() ? 0 : found->second;
}

void DebugTool_Parameter_Slot::FrameUpdate() {
    // This runs by frame and not in Draw, so the S key works while the panel is closed. The symbol
    // counts by reel are not touched.
    if (Screen::exists() && Screen::current().input().state().WentDown("S")) SpecialClear();
}

// ---- Switches

void DebugTool_Debug::Init() {
    for (const SceneID scene :
         {SceneID::SLOT_FAFNIR_01, SceneID::SLOT_LEVIATHAN_01, SceneID::SLOT_BEHEMOTH_01}) {
        // The same two labels can be registered three times because labels have to be unique only
        // within a scene.
        AddButtonEvent("AT_SKP(ON)", [this] { debugTool()->SetAutoSkip(true); }, scene);
        AddButtonEvent("AT_SKP(OFF)", [this] { debugTool()->SetAutoSkip(false); }, scene);
    }
}

void DebugTool_Test::Init() {
    AddButtonEvent("TimeScale=0", [] { World::current().clock().SetTimeScale(0); }, EVERYWHERE);
    AddButtonEvent("TimeScale=1", [] { World::current().clock().SetTimeScale(1); }, EVERYWHERE);
}

// ---- Presentations

void DebugTool_Performance::Init() {
    using enum UIWindowType;
    // Each label has to be unique in this list and among the three added below it, or the later
    // button is dropped.
    static constexpr std::pair<const char*, UIWindowType> BUTTONS[] = {
        {"Bigwin", BigWin},
        {"Megawin", MegaWin},
        {"Epicwin", EpicWin},
        {"SPOO GEMS", SpecialOfferOnceTimeGems},
        {"SPO Gems001", SpecialOfferGems001},
        {"SPO Gems002", SpecialOfferGems002},
        {"SPO Gems003", SpecialOfferGems003},
        {"SPO Gems004", SpecialOfferGems004},
        {"SPO Gems005", SpecialOfferGems005},
        {"SPO Gems006", SpecialOfferGems006},
        {"Chips Store", ChipStore},
        {"VIP Rankup", VIPRankUp},
        {"Roulette", BonusRoulette},
        {"MegaBonus", MegaBonus},
        {"ComeBack", Comeback},
        {"ShareGem", ShareGemCollect},
        {"SimpleGemCollect", SimpleGemCollect},
        {"Maintenance", Maintenance},
        {"Error", ErrorWindow},
        {"AppVerError", AppVersionError},
        {"HighRoller", HighRoller},
        {"FiveFriendsCP", FiveFriendsCampaignInfo},
        {"Mission2XProgress", Mission2XProgress},
        {"Mission2XRewards", Mission2XRewards},
        {"WelcomeBonus", WelcomeBonus_02},
        {"LikeFanPage", LikeFanPage},
    };
    for (const auto& [label, type] : BUTTONS)
        AddButtonEvent(label, [type] { WindowOpener::Open(type); }, EVERYWHERE);
    AddButtonEvent("FiveOfAKind", [] { UIFiveOfAKind::AddMe({}, 5); }, EVERYWHERE);
    AddButtonEvent("WhiteOut", [] { WindowOpener::Open(WhiteOut); }, EVERYWHERE);
    AddButtonEvent("Fog", [] { WindowOpener::Open(Fog); }, EVERYWHERE);
}

void DebugTool_Performance::Draw() {
    // Columns 6 to 8 are used, at x = 620, 725 and 830. The 29 buttons fill nine rows and two
    // cells of the tenth, which leaves the last cell of that row to BACK.
    weight_ = 0;
    height_ = 6;
    ListButton(6);
    BackBaseButton();
}

}  // namespace Kd384varn
