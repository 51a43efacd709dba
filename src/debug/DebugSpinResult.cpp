/*
 * Finds the spin result at the front of the queue that fits the machine's present state, and
 * replaces its first grid with symbols typed as text. GetCurrentSpinResult may give null, which
 * SetGrid reports as a failure, so the two can be chained without a check between them.
 */
#include "debug/DebugSpinResult.h"

#include "app/scene/GameSceneTransition.h"
#include "core/Numbers.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"

namespace Kd521::DebugTools {

SlotSpinResultParam DebugSpinResult::GetCurrentSpinResult() {
    if (GameSceneTransition::nowSceneName() != "SlotScene" || !Work::slot() ||
        !Work::slot()->HasSlotHandler())
        return nullptr;
    const SlotResults& results = *Work::slotStageInfo()->slotResults();
    const bool isFree = Work::slot()->slotHandler()->freeSpinState() != FreeSpinState::ID::NORMAL;
    // The order decides when states overlap: the boss reel wins over free spins, and the default
    // queue is what remains.
    const SlotResults::Queue& queue = Work::slotStageInfo()->IsInComeBossReel()
                                          ? results.comeBossSpinResultList()
                                      : isFree ? results.freeSpinResultList()
                                               : results.defaultSpinResultList();
    return queue.empty() ? SlotSpinResultParam(nullptr) : SlotSpinResultParam(queue[0]);
}

std::int32_t DebugSpinResult::RowCount() {
    const SlotMachineParam& machine = Work::slotStageInfo()->machine();
    // Counts the rows of the DEFAULT reels whatever state the machine is in. The stage info must
    // exist before the call; a missing machine or reel gives 0.
    const SlotReelParam reels = machine ? machine.reels().Get(SlotResults::DEFAULT) : SlotReelParam(nullptr);
    return reels ? reels.schema().row() : 0;
}

bool DebugSpinResult::SetGrid(SlotSpinResultParam result, const std::vector<std::string>& rows) {
    if (!result || !result.reels() || result.reels().empty()) return false;
    std::vector<std::int32_t> symbols;
    for (const std::string& row : rows) {
        // The rows run together into one flat list: "1, 2" and "3,4" give 1, 2, 3, 4. The last
        // part ends at the row's size, which puts begin one past it and stops the loop.
        for (std::size_t begin = 0; begin <= row.size();) {
            const std::size_t end = std::min(row.find(',', begin), row.size());
            std::string_view part = std::string_view(row).substr(begin, end - begin);
            part.remove_prefix(std::min(part.find_first_not_of(' '), part.size()));
            // For a part of nothing but spaces the line above has removed everything; npos + 1 is
            // then 0, and so nothing more is cut.
            part.remove_suffix(part.size() - (part.find_last_not_of(' ') + 1));
            std::int32_t symbol = 0;
            if (ParseInteger(part, symbol) == Parsed::Ok) symbols.push_back(symbol);
            begin = end + 1;
        }
    }
    JsonList<JsonList<std::int32_t>> grids = result.reels();
    // Parts that are not numbers were skipped, so "1,x,3" yields two symbols and falls short here.
    // The check comes before the write, so a refused input leaves the grid as it was.
    if (symbols.size() != JsonList<std::int32_t>(grids[0]).size()) return false;
    grids.Set(0, JsonList<std::int32_t>(symbols));
    return true;
}

}  // namespace Kd521::DebugTools
