/*
 * Disguises the hidden wilds of a spin while the reels stop, then reveals them in two stages.
 * StartSpin stores the cells and the grid the player is to see, and draws the row of the centre
 * reel where the wild begins. GetSymbolName uses both as the reels come to rest. SymbolChange then
 * lets the wild grow, and once that is done starts a delayed fire strike for each cell on the
 * other reels. The state returns to STOP after the longest of these, while the grown wild and the
 * fire stay until EndSymbolChangeEffect.
 */
#include "slot/reels/SlotPanelROrevirIze01.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "ui/widget/motion/AnimationEventHandler.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(SlotPanelROrevirIze01)

using State = SlotPanelState::ID;

namespace {

constexpr const char* FIRST_WILD = "_wild01";
constexpr const char* WILD = "_wild02";
constexpr double MILLISECOND = 0.001;

Random& GameRandom() {
    return *Game::current().devices().random;
}

}  // namespace

// No hidden cell may show any of the machine's wild symbols: the one that grows is found by its sprite.
void SlotPanelROrevirIze01::Init(const std::string& reelName, const SlotMachineParam& machine,
                                 const std::vector<std::string>& emphasisList,
                                 const std::vector<std::string>& symbolChangeBlackList,
                                 bool playSymbolChange) {
    // Works on a copy, so the names that the caller bans stay banned and the wilds are added to
    // them.
    std::vector<std::string> blackList = symbolChangeBlackList;
    const auto symbols = machine.symbols();
    for (auto [name, value] : symbols.extend()) {
        const auto define = symbols.define().Get(symbols.extend().Get(name).define());
        if (define && !define.wild().empty()) blackList.emplace_back(name);
    }
    SlotPanel::Init(reelName, machine, emphasisList, blackList, playSymbolChange);
}

void SlotPanelROrevirIze01::StartSpin(std::optional<SlotGrid> symbols, bool isFast,
                                      std::int32_t reachStartReelNum, std::int32_t reachEndReelNum,
                                      bool playSymbolOpen, CellList dummySymbolList, SlotGrid dummyResult) {
    StartSpin(std::move(symbols), isFast, reachStartReelNum, reachEndReelNum);
    dummyResultList = std::move(dummyResult);
    SetMoveSymbolLists(dummySymbolList);
    // The cell list is moved away here, so SetMoveSymbolLists has to read it first.
    SetReveal(playSymbolOpen, std::move(dummySymbolList));
    // The sounds follow the grid that the player sees, not the result, so they don't give away the
    // hidden wilds. The member is read because the parameter has already been moved from.
    stopSEs_ = paramHandler().GetStopSEs(dummyResultList);
    // A cell is row * columns + reel: with 5 columns, row 1 gives 1 * 5 + 2 = 7. In a spin without
    // a reveal the index keeps its former value.
    if (playSymbolOpen) expandWildCellIndex = GameRandom().Range(0, row_) * column_ + CenterReelIndex;
}

// In a spin with a reveal the fillers go through the black list too, so that rolling symbols
// follow the same ban as the hidden cells. Of the hidden cells only the one where the wild begins
// stops as the first wild sprite, which the growing effect is later given by name.
std::string SlotPanelROrevirIze01::GetSymbolName(std::int32_t reelNumber, ReelState state) {
    const auto name = TakeStopSymbol(reelNumber, state);
    if (!name) {
        const std::string filler = GetDummySymbol(reelNumber);
        return canCurPlaySymbolChange_ ? HideInBlackList(reelNumber, filler) : filler;
    }
    if (!IsHiddenStopCell(reelNumber)) return *name;
    return StopCell(reelNumber) == expandWildCellIndex ? WildSprite(FIRST_WILD)
                                                       : HideInBlackList(reelNumber, *name);
}

// ---- The reveal

void SlotPanelROrevirIze01::SetSymbolChangeEffectTime() {
    changeEffectTime_ =
        AnimUtil::GetAnimationMotionLength(GetAnimator(symbolChangeAnimation), symbolChangeClipName());
}

void SlotPanelROrevirIze01::SymbolChange() {
    // Without hidden cells the reels go straight to STOP. Otherwise the reveal runs on unawaited
    // and has to set STOP itself at its end.
    if (changeSymbolList_.empty())
        SetState(State::STOP);
    else if (SetState(State::SYMBOL_CHANGING))
        SymbolChangeAsync();
}

Task<void> SlotPanelROrevirIze01::SymbolChangeAsync() {
    co_await expandWildEffect->CreateExpandWildEffectAsync(expandWildCellIndex / column_,
                                                           WildSprite(FIRST_WILD), "Hit0");
    // The panel may have been destroyed during the wait, so its members must not be touched before
    // this check.
    if (!alive()) co_return;
    createdFire = PlayFireParticleEffect();

    constexpr std::int32_t LONGEST_DELAY = 800;
    // Cells of the centre reel get a delay as well, though it goes unused, so that both lists
    // share one index.
    std::vector<std::int32_t> delays;
    while (delays.size() < changeSymbolList_.size()) delays.push_back(GameRandom().Range(0, LONGEST_DELAY));
    co_await PlaySymbolChangeEffectsWithoutCenterReelAsync(delays, changeSymbolList_);
}

ObjectRef SlotPanelROrevirIze01::PlayFireParticleEffect() {
    // Without a fire form this gives null, and the reveal goes on without the particles.
    return fireParticle ? World::current().Copy(*fireParticle, effectLayer().get()) : nullptr;
}

Task<void> SlotPanelROrevirIze01::PlaySymbolChangeEffectsWithoutCenterReelAsync(
    std::vector<std::int32_t> delayList, CellList changeSymbolList) {
    const SlotReelParam shape = paramHandler().GetReel("DEFAULT");
    std::int32_t longest = 0;
    for (std::size_t i = 0; i < changeSymbolList.size(); ++i) {
        const std::int32_t cell = changeSymbolList[i];
        // The remainder is the reel: with 5 columns cell 7 is on reel 2 and is left to the grown
        // wild. Skipped cells don't lengthen the wait below either.
        if (cell % column_ == CenterReelIndex || shape.IsInvalidCell(cell)) continue;
        DelaySymbolChangeAsync(cell, delayList.at(i));
        longest = std::max(longest, delayList[i]);
    }
    constexpr double AFTERWARDS = 1;
    // The strikes are not awaited, so this time has to cover them. With a longest delay of 700 ms
    // and an effect of 1.5 s it is 0.7 + 1.5 + 1 = 3.2 s. The last sprite changes 0.63 s after its
    // delay, which the extra second covers by itself.
    co_await GameSeconds(longest * MILLISECOND + changeEffectTime_ + AFTERWARDS);
    if (alive()) SetState(State::STOP);
}

Task<void> SlotPanelROrevirIze01::DelaySymbolChangeAsync(std::int32_t cellIndex, std::int32_t delay) {
    constexpr double FLIGHT = 0.63;  // until the fire ball strikes
    co_await GameSeconds(delay * MILLISECOND);
    if (!alive()) co_return;
    // The overload for a single cell plays no sound, so staggered strikes don't repeat the sound
    // of the whole list.
    SymbolChangeEffect(cellIndex);
    co_await GameSeconds(FLIGHT);
    if (alive()) ChangeSymbolSprite(cellIndex, WildSprite(WILD));
}

void SlotPanelROrevirIze01::EndSymbolChangeEffect() {
    SlotPanel::EndSymbolChangeEffect();
    if (expandWildEffect) expandWildEffect->ClearExpandWildEffect();
    SafeDestroy(createdFire);
}

// The wild on the centre reel covers its symbols, and moves in their place.
void SlotPanelROrevirIze01::SymbolAnimation(const CellList& cells, bool useFacebookIcon) {
    if (state() != State::STOP) return;
    if (expandWildEffect) expandWildEffect->SymbolAnimationIfNeeded();
    CellList uncovered = cells;
    // In a spin without a reveal nothing covers the centre reel, and its symbols play their own
    // win animations.
    if (canCurPlaySymbolChange_) {
        std::erase_if(uncovered, [this](std::int32_t cell) { return cell % column_ == CenterReelIndex; });
    }
    SlotPanel::SymbolAnimation(uncovered, useFacebookIcon);
}

// ---- The fire ball

// Lets a fire ball hiss when its animation says so.
class SymbolChangeSoundPlayerROrevirIze01 : public SceneObjectBase {
protected:
    void Reset() override { animationEventHandler = GetComponent<AnimationEventHandler>(); }
    void OnCreate() override {
        // Only the first such event makes a sound, even if the clip runs again, and the
        // subscription ends with this object.
        animationEventHandler->AnimationEventCalledAsObservable("FireBallSoundEvent01")
            .First()
            .Subscribe([](const std::string&) { SoundManager::Play(SEName::FireBall01); })
            .EndWith(*this);
    }

private:
    Ref<AnimationEventHandler> animationEventHandler;

    TEMPLATE_FIELDS(SymbolChangeSoundPlayerROrevirIze01, animationEventHandler)
};
REGISTER_COMPONENT(SymbolChangeSoundPlayerROrevirIze01)

}  // namespace Kd521
