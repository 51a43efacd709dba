// Symbols that a spin has collected: they count for the mission, and fly from their cells to a counter or at
// a boss.
#include "data/Work.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "slot/scene/SlotHandler.h"

namespace Kd521 {
namespace {

using Place = Vec3 (SpinResultHandler::*)(std::int32_t cell) const;

// Turns cells into places, one entry for each collected symbol: symbols in cells 2 and 7 give two
// pairs of position and symbol. The caller passes the SpinResultHandler method that measures the
// position, so one loop serves world and local coordinates. An empty map gives an empty list.
CollectedSymbolHandler::CollectedSymbols WithPlaces(const SpinResultHandler& result,
                                                    const SymbolsByCell& symbols, Place place) {
    CollectedSymbolHandler::CollectedSymbols collected;
    for (const auto& [cell, symbol] : symbols) collected.emplace_back((result.*place)(cell), symbol);
    return collected;
}

}  // namespace

void SlotHandler::ConnectItemCounter() {
    // The generators all get the same total counter, so item symbols from normal and free spins
    // add up in one place.
    for (const auto& effect : object().GetComponentsInChildren<ItemSymbolCollectEffectGenerator>(true))
        effect->SetTotalItem(uiHandler()->uiTotalItem());
}

void SlotHandler::AddCollectedSymbol(bool isFreeSpin) {
    const SymbolsByCell& collected = spinResultHandler()->collectedSymbolDic();
    // Progress is the number of cells, so three collected symbols add 3. It is reported even when
    // it is 0; only the effect needs at least one symbol.
    missionHandler_->AddSymbolProgress(static_cast<std::int32_t>(collected.size()), isFreeSpin);
    if (!collected.empty()) LaunchCollectedSymbolEffect(isFreeSpin);
}

void SlotHandler::LaunchCollectedSymbolEffect(bool isFreeSpin) {
    // The mission decides the coordinates as well: the item effect works with world positions, the
    // normal symbol handler with local ones.
    if (Work::slotStageInfo()->IsItemSymbolCollectMission())
        LaunchCollectedItemSymbolEffect(isFreeSpin);
    else
        LaunchCollectedNormalSymbolEffect();
}

void SlotHandler::LaunchCollectedItemSymbolEffect(bool isFreeSpin) {
    const auto& effect = itemSymCollectEffect();
    // Without an effect only the show is lost, because AddCollectedSymbol has counted the progress
    // already.
    if (!effect) return;
    // The generator must know which reels are in use before it generates anything.
    effect->SetFreeSpinState(isFreeSpin);
    effect->Generate(GetCollectedSymbolWorldPosList());
}

void SlotHandler::LaunchCollectedNormalSymbolEffect() {
    if (const auto handler = symHandler()) handler->CreateCollectedSymbols(GetCollectedSymbolLocalPosList());
}

void SlotHandler::LaunchCollectedAttackSymbolEffect(bool isFreeSpin) {
    const auto& effect = attackSymCollectEffect();
    if (!effect) return;
    effect->SetFreeSpinState(isFreeSpin);
    // The count is passed apart from the places, because the special effect can make it differ
    // from the number of cells. It is the same number that BossBattleAttackCoroutine takes as
    // damage.
    effect->Generate(GetCollectedAttackSymbolWorldPosList(),
                     spinResultHandler()->collectedAttackSymbolNumWithSpecialEffect());
}

SlotHandler::CollectedSymbols SlotHandler::GetCollectedSymbolWorldPosList() {
    return WithPlaces(*spinResultHandler(), spinResultHandler()->collectedSymbolDic(),
                      &SpinResultHandler::GetSymbolWorldPosition);
}
SlotHandler::CollectedSymbols SlotHandler::GetCollectedSymbolLocalPosList() {
    return WithPlaces(*spinResultHandler(), spinResultHandler()->collectedSymbolDic(),
                      &SpinResultHandler::GetSymbolPosition);
}
SlotHandler::CollectedSymbols SlotHandler::GetCollectedAttackSymbolWorldPosList() {
    // Attack symbols have a map of their own, so they never count towards the symbol mission.
    return WithPlaces(*spinResultHandler(), spinResultHandler()->collectedAttackSymbolDic(),
                      &SpinResultHandler::GetSymbolWorldPosition);
}

}  // namespace Kd521
