/*
 * Uncovers hidden wilds as a run of smoke passes over their rows. GetSymbolName first lets the
 * wilds stop under another symbol; SymbolChangeEffect then starts one run in each row concerned,
 * and SymbolChangeCoroutine reads the smoke's place on each frame to turn the cells it has passed
 * into wilds. The two share the runs through symbolChangeEffectDic_, so without a started run the
 * coroutine uncovers nothing in that row.
 */
#include "slot/reels/SlotPanelViduZazador01.h"

#include "app/resource/ResourceManager.h"
#include "app/sound/SoundManager.h"
#include "core/Collections.h"
#include "core/SoundNames.h"
#include "engine/FieldReader.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(SlotPanelViduZazador01)

void SlotPanelViduZazador01::OnStart() {
    SlotPanel::OnStart();
    breakSymbolParticle_ =
        ResourceManager::GetRes<SceneObject>("Scene/Casino2DViduZazador01/Prefab/Slot/wrs01_particle.prefab");
}

void SlotPanelViduZazador01::OnRemove() {
    SlotPanel::OnRemove();
    SoundManager::Pitch(SEName::Horses01, 1);
}

std::string SlotPanelViduZazador01::GetSymbolName(std::int32_t reelNumber, ReelState state) {
    const auto name = TakeStopSymbol(reelNumber, state);
    if (!name) return GetDummySymbol(reelNumber);
    return canCurPlaySymbolChange_ && IsWild(*name) ? GetStrangeSymbol(reelNumber) : *name;
}

void SlotPanelViduZazador01::SymbolChangeEffect(const CellList& cells) {
    const auto form = ResourceManager::GetRes<SceneObject>(
        "Scene/Casino2DViduZazador01/Prefab/Slot/wrs01_symbolchange.prefab");
    for (const std::int32_t cell : cells) {
        // Cells count along the rows: with column_ 5, cell 7 is row 1, column 2. Another cell of
        // the same row finds the run in place and adds none.
        const std::int32_t row = cell / column_;
        if (!form || symbolChangeEffectDic_.contains(row)) continue;
        const ObjectRef& locator = smokeRunLocatorList_.at(static_cast<std::size_t>(row));
        const ObjectRef smokeRun = AddCopy(*form, locator);
        GetAnimator(smokeRun)->Play("smokeRun", 0, 0, smokeRunSpeed_);
        symbolChangeEffectDic_[row] = smokeRun;
    }
    constexpr float FADE = 0.5F;
    SoundManager::Play(SEName::Horses01, {.fadeTime = FADE});
    SoundManager::Pitch(SEName::Horses01, smokeRunSpeed_);
}

void SlotPanelViduZazador01::EndSymbolChangeEffect() {
    for (const auto& [row, smokeRun] : symbolChangeEffectDic_) SafeDestroy(smokeRun);
    symbolChangeEffectDic_.clear();
}

Routine SlotPanelViduZazador01::SymbolChangeCoroutine() {
    constexpr double TAIL = 0.5;  // seconds at the end of the clip that uncover nothing
    // A faster run is over sooner: changeEffectTime_ 3 and speed 2 give (3 - 0.5) / 2 = 1.25
    // seconds.
    const double endTime = (changeEffectTime_ - TAIL) / smokeRunSpeed_;
    const std::string wild = param_.basic().slotShortName() + "_wild";
    const auto reelX = [this](std::int32_t column) {
        return SafeFindChildren(&object(), fmt::format("{}{}", REEL_TRANS, column + 1))->position().x;
    };
    const auto smokeX = [this](std::int32_t row) {
        const ObjectRef smokeRun = GetValueOrDefault(symbolChangeEffectDic_, row);
        const ObjectRef smoke = SafeFindChildren(smokeRun, "p_smoke");
        // The greatest float keeps the cells of a row without smoke hidden throughout the loop.
        if (!smoke) return std::numeric_limits<float>::max();
        return smokeRun->parent()->position().x + smoke->position().x +
               static_cast<float>(smokeRunBasisOffset_);
    };

    CellList hidden = changeSymbolList_;
    for (double time = 0; time < endTime; time += World::current().clock().deltaTime()) {
        std::erase_if(hidden, [&](std::int32_t cell) {
            // With the offset of 100, a cell on a reel at x 300 waits until the smoke's x falls
            // below 200. Returning true strikes it off the list, so it breaks open only once.
            if (smokeX(cell / column_) >= reelX(cell % column_)) return false;
            ChangeSymbolSprite(cell, wild);
            EachReelOf({cell}, [&](SlotReel& reel, const auto& rows) {
                reel.CreateObjectOnSymbols(rows, breakSymbolParticle_);
            });
            return true;
        });
        co_await NextFrame();
    }
    EndSymbolChange();
}

}  // namespace Kd521
