/*
 * Draws small windows in which two arrows change one setting of the running game. On each pass
 * Draw handles the arrows through Turn and then shows the text that Apply returns. The list
 * windows store no index: they look up the live setting in their table, so the tables and the game
 * cannot drift apart unnoticed. The boss window has no table and hands the step on as a change of
 * the boss's hp.
 */
#include "debug/DebugToolWindows.h"

#include "battle/BossBattleHandler.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "debug/DebugSlotCheats.h"
#include "engine/Game.h"
#include "engine/ui/Gui.h"

namespace gui = engine::gui;

namespace Kd384varn {
namespace {

using enum LangType::ID;
// The order is that of the arrows. The null type has to stay first, as index 0 is also the
// fallback when no language is found.
constexpr LangType::ID AvailableLangTypes[] = {
    MSG_LANG_TYPE_NULL, MSG_LANG_TYPE_ENG, MSG_LANG_TYPE_ESP, MSG_LANG_TYPE_FRE, MSG_LANG_TYPE_GER,
    MSG_LANG_TYPE_ITA,  MSG_LANG_TYPE_PRT, MSG_LANG_TYPE_RUS, MSG_LANG_TYPE_DUT, MSG_LANG_TYPE_HIN,
    MSG_LANG_TYPE_IND,  MSG_LANG_TYPE_DNK, MSG_LANG_TYPE_FIN, MSG_LANG_TYPE_NOR, MSG_LANG_TYPE_SWE};

struct TimeScaleEntry {
    double scale;
    const char* text;
};
// The current scale is found by exact comparison, which works because each of these numbers is
// exact as a double.
constexpr TimeScaleEntry TimeScales[] = {{0, "||\n(Stop)"},       {0.5, "))\n(Slow)"},
                                         {1, ">\n(Default)"},     {2, ">>\n(Fast)"},
                                         {4, ">>>\n(Very Fast)"}, {10, ">>>>>\n(Fastest)"}};
struct FrameRateEntry {
    std::int32_t fps;
    const char* text;
};
constexpr FrameRateEntry fpss[] = {{5, "|\n( 5 )"},
                                   {15, "|||\n( 15 )"},
                                   {30, "||||||\n( 30 (half) )"},
                                   {60, "||||||||||||\n( 60 ( default ) )"}};

// An index beyond one end of the list goes on at the other end.
const auto& EntryAt(const auto& entries, std::int32_t index) {
    const auto count = static_cast<std::int32_t>(std::size(entries));
    // The remainder of a negative number is negative in C++, hence the added count: with 6
    // entries, -1 becomes -1 + 6 = 5, the last one, and 6 becomes 0. The list must not be empty.
    return entries[static_cast<std::size_t>((index % count + count) % count)];
}

std::int32_t CurrentTimeScale() {
    const auto* const entry =
        std::ranges::find(TimeScales, World::current().clock().timeScale(), &TimeScaleEntry::scale);
    return entry == std::end(TimeScales) ? 0 : static_cast<std::int32_t>(entry - TimeScales);
}
std::int32_t CurrentFrameRate() {
    const auto* const entry =
        std::ranges::find(fpss, Game::current().targetFrameRate(), &FrameRateEntry::fps);
    // A rate that is not in the table counts as the last entry, 60, and Apply then sets it.
    return static_cast<std::int32_t>(entry == std::end(fpss) ? std::size(fpss) - 1 : entry - fpss);
}

}  // namespace

void DebugToolWindow::Draw() {
    // For a window of 240 by 66 with a row height of 40, each arrow is about 68 wide, the row
    // starts at y = 24 and about 93 remain for the text between the arrows.
    const float width = windowRect.width, button = width / 3.5F, y = windowRect.height - rowHeight_ - 2;
    // The returned rectangle holds the place to which the window was dragged; if it were not
    // stored, the window would jump back on the next pass.
    windowRect = gui::Window(windowRect, title_, [&] {
        if (gui::Button({5, y, button, 30}, "<")) Turn(-1);
        if (gui::Button({width - button - 5, y, button, 30}, ">")) Turn(1);
        // Apply comes after both arrows, so the text already shows the entry that was just chosen.
        gui::Box({button + 5, y, width - 2 * button - 10, rowHeight_}, Apply());
    });
}

// ---- Language

std::int32_t DebugTool_Language::Current() {
    const auto& messages = MsgManager::instance();
    const auto* const type =
        std::ranges::find(AvailableLangTypes, messages ? messages->DebugLangType() : MSG_LANG_TYPE_NULL);
    return type == std::end(AvailableLangTypes) ? 0 : static_cast<std::int32_t>(type - AvailableLangTypes);
}

void DebugTool_Language::Turn(std::int32_t steps) {
    // Without a MsgManager the arrows do nothing and the window stays at "User Config".
    if (MsgManager::instance())
        MsgManager::instance()->set_DebugLangType(EntryAt(AvailableLangTypes, Current() + steps));
}

std::string DebugTool_Language::Apply() {
    // Turning by 0 steps sets the current entry once more; the index is then looked up afresh for
    // the text.
    Turn(0);
    const LangType::ID type = AvailableLangTypes[Current()];
    return type == MSG_LANG_TYPE_NULL ? "User Config" : std::string(LangType::ID_TO_LOCALE(type));
}

// ---- Time and frame rate

void DebugToolTimeScale::Turn(std::int32_t steps) {
    // The list is a ring: one step on from the fastest entry, index 5, leads to index 0 and stops
    // the game.
    World::current().clock().SetTimeScale(EntryAt(TimeScales, CurrentTimeScale() + steps).scale);
}
std::string DebugToolTimeScale::Apply() {
    Turn(0);
    return TimeScales[CurrentTimeScale()].text;
}

void DebugToolFPS::SetFPS(std::int32_t fps) {
    Game::current().SetTargetFrameRate(fps);
}
void DebugToolFPS::Turn(std::int32_t steps) {
    SetFPS(EntryAt(fpss, CurrentFrameRate() + steps).fps);
}
std::string DebugToolFPS::Apply() {
    Turn(0);
    return fpss[CurrentFrameRate()].text;
}

// ---- The boss

void DebugToolBossHP::Turn(std::int32_t steps) {
    DebugTools::DebugSlotBossCheater::ChangeBossHP(steps);
}
std::string DebugToolBossHP::Apply() {
    // The battle handler is only touched during a battle; outside one the window shows 0.
    const bool isBattle = Work::slotStageInfo() && Work::slotStageInfo()->IsInBossBattle();
    return fmt::to_string(isBattle ? Work::slotStageInfo()->bossBattleHandler()->hp() : 0);
}

}  // namespace Kd384varn
