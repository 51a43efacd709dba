/*
 * Fills the reel with SlotSymbolTarget objects and, whenever one comes in at the top, decides on
 * the Facebook icon along with the sprite. Motion and stopping remain those of SlotReel; only
 * RefreshSymbol differs.
 */
#include "slot/reels/SlotReelTarget.h"

#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "slot/reels/SpinResultHandler.h"

namespace Kd521 {

SlotReelTarget::SlotReelTarget(Setting setting, const Ref<Sprite>& dummyTargetSprite,
                               const Ref<Atlas>& commonAtlas)
    : SlotReel(std::move(setting)) {
    // The base constructor has already run and taken in whatever "symbol" children it found. They
    // must go, because row lookup relies on the ring's order and size.
    symbols_.clear();
    for (std::int32_t i = 0; i <= setting_.row; ++i) {
        const ObjectRef symbol = SafeFindChildren(setting_.reel, fmt::format("SymRoot{}", i));
        if (!symbol) continue;
        symbols_.emplace_back(
            NewObject<SlotSymbolTarget>(symbol, setting_.effectLayer, setting_.basic, dummyTargetSprite));
        symbols_.back()->InitCommonAtlas(commonAtlas);
        symbols_.back()->ChangeSprite(NextSymbolName(), false, false);
    }
}

void SlotReelTarget::RefreshSymbol(SlotSymbol& symbol) {
    if (!ReturnToTop(symbol)) return;
    const std::string name = NextSymbolName();
    const auto& results = Work::slotStageInfo()->slotResults();
    // The dummy is asked for only if the opponent has neither an ID nor a name; either one is
    // enough to avoid it.
    const bool isDummy =
        results->curBossTargetFacebookID().empty() && results->curBossTargetUserName().empty();
    symbol.ChangeSprite(name, CanDisplayFacebookIcon(name), isDummy);
}

bool SlotReelTarget::CanDisplayFacebookIcon(const std::string& symbolName) const {
    if (!Work::slot()->HasSlotHandler() || state() != ReelSpinState::STOPPING) return false;
    const auto results = Work::slot()->slotHandler()->spinResultHandler();
    return results && results->isOnlyTargetSymbol();
}

}  // namespace Kd521
