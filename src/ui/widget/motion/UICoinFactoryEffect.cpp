/*
 * Flies coins along a curve to a coin icon, in a window of its own. The ways to open it all end in
 * CreateUI, which creates the window, stores the flight and hooks the callback to its closing.
 * UpdateInit then starts CoinFactoryProc, which starts a CoinProc for each coin, waits until they
 * are gone and asks for the close. The routines share the flight and the count of coins, and the
 * acting buffer named in the flight has to be released on each way out.
 */
#include "ui/widget/motion/UICoinFactoryEffect.h"

#include "data/Work.h"
#include "data/store/WorkChip.h"
#include "engine/ui/Panel.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/widget/motion/CurveMover.h"
#include "ui/widget/motion/WidgetTime.h"
#include "ui/widget/numbers/Number.h"
#include "ui/window/BoardManager.h"
#include "ui/window/DeleNotify.h"

namespace Kd521 {

namespace {

// An empty name means that the flight holds no buffer.
void Release(const std::string& bufferName) {
    if (Work::chip() && !bufferName.empty()) Work::chip()->ReleaseActingBuffer(bufferName);
}

Vec2 PlaceOf(const ObjectRef& object) {
    return Vec2(object->worldPosition());
}

// Destroys the object when its landing state is left, or now if it has none.
void DestroyAfterLanding(const ObjectRef& object) {
    const Ref<Animator> animator = GetAnimator(object);
    const Ref<DeleNotify1> landing = animator ? animator->Behaviour<DeleNotify1>() : nullptr;
    if (!landing) return object->Destroy();
    // The notice is set before the animator is told to leave, so the exit cannot be missed. It
    // holds the object itself, since this function has long returned by then.
    landing->SetExitTemporaryNotify([object] { object->Destroy(); });
    EnableWithSetBool(animator, "out", true);
}

}  // namespace

// ---- Opening

void UICoinFactoryEffect::CreateUI(CoinFlight flight, Callback<> callback, WIDGETLAYER layer) {
    // Without a window there is nothing that could release the buffer or call back later, so both
    // happen here and the caller is not left waiting.
    if (!BoardManager::CreateBoard(WINDOW_NAME, {.maskName = "", .nestingPanelNo = 0, .layer = layer})) {
        Release(flight.bufferName);
        return callback();
    }
    const ObjectRef& board = BoardManager::GetMessageParam(WINDOW_NAME)->obj;
    const auto effect = board->GetOrAddComponent<UICoinFactoryEffect>();
    // Has to be stored before UpdateInit runs, which reads the icon, the start and the interval
    // from it.
    effect->flight_ = std::move(flight);
    effect->onClose.AddOnce(std::move(callback));
}

void UICoinFactoryEffect::CreateUIWorldPosHasEndDelay(const std::string& bufferName, float effectDuration,
                                                      float endDelay, Vec2 startPos, Vec2 midPos,
                                                      const ObjectRef& endTrans, Callback<> callback) {
    CreateUI({.bufferName = bufferName,
              .sPos = startPos,
              .cPos = midPos,
              .coinIcon = endTrans,
              .effectDuration = effectDuration,
              .endDeley = endDelay},
             std::move(callback));
}

void UICoinFactoryEffect::CreateUIWorldPosHasEndDelay(const std::string& bufferName, float effectDuration,
                                                      float endDelay, const ObjectRef& startTrans,
                                                      const ObjectRef& midTrans, const ObjectRef& endTrans,
                                                      Callback<> callback) {
    CreateUIWorldPosHasEndDelay(bufferName, effectDuration, endDelay, PlaceOf(startTrans), PlaceOf(midTrans),
                                endTrans, std::move(callback));
}

void UICoinFactoryEffect::CreateUIWorldPos(const std::string& bufferName, float effectDuration,
                                           const ObjectRef& startTrans, const ObjectRef& endTrans,
                                           Callback<> callback) {
    // A fixed control point in world coordinates, for callers that name only a start and an end.
    // It does not depend on either of them.
    constexpr Vec2 BELOW{-0.2F, -0.8F};
    CreateUIWorldPosHasEndDelay(bufferName, effectDuration, 0, PlaceOf(startTrans), BELOW, endTrans,
                                std::move(callback));
}

void UICoinFactoryEffect::CreateUIWorldPos(const std::string& bufferName, float effectDuration,
                                           const ObjectRef& startTrans, const ObjectRef& centerTrans,
                                           const ObjectRef& endTrans, Callback<> callback) {
    CreateUIWorldPosHasEndDelay(bufferName, effectDuration, 0, startTrans, centerTrans, endTrans,
                                std::move(callback));
}

// ---- The window

void UICoinFactoryEffect::UpdateInit() {
    // Taken before the routine starts, because that lifts the label first and later looks for the
    // counter below it.
    if (flight_.coinIcon) coinLabel_ = flight_.coinIcon->parent();
    CreateMainCoin();
    StartRoutine(CoinFactoryProc());
    UIBoardBase::UpdateInit();
}

void UICoinFactoryEffect::UpdateClose() {
    const auto record = BoardManager::GetMessageParam(WINDOW_NAME);
    // The window is closed already, so there is nothing left to undo.
    if (!record || record->isNull()) return;
    // The label belongs to another part of the screen and has to be back in its old place before
    // this window goes.
    FloatCoinLabel(false);
    BoardManager::CloseBoard(WINDOW_NAME);
    UIBoardBase::UpdateClose();
}

void UICoinFactoryEffect::OnRemove() {
    // Covers a window that is removed before its routine has ended. Both calls do nothing if their
    // work is already done.
    ReleaseBuffer();
    FloatCoinLabel(false);
    UIBoardBase::OnRemove();
}

void UICoinFactoryEffect::ReleaseBuffer() {
    // Called from the routine and on removal; the flag lets only the first call through, so the
    // buffer is not released twice.
    if (!std::exchange(isReleased_, true)) Release(flight_.bufferName);
}

// Puts the coin label into a panel of its own while the coins fly, and takes it out again. The
// panel takes over the label's place among its siblings, and the label gets that place back, so
// the order in the parent stays as it was. Calls that ask for the present state change nothing.
void UICoinFactoryEffect::FloatCoinLabel(bool _isEnable) {
    if (!coinLabel_) return;
    if (_isEnable && !lifted_) {
        const std::size_t index = coinLabel_->siblingIndex();
        const auto panel = SafeCreateSceneObjectAndAddComponent<Panel>(coinLabel_->parent(), "");
        lifted_ = &panel->object();
        lifted_->SetSiblingIndex(index);
        coinLabel_->SetParent(lifted_.get());
        if (const auto own = GetComponent<Panel>()) {
            panel->SetSortingLayer(own->sortingLayer());
            panel->SetSortingOrder(own->sortingOrder());
            // One below this window's panel, on the same layer and order, so the coins pass in
            // front of the label.
            panel->SetDepth(own->depth() - 1);
        }
    } else if (!_isEnable && lifted_) {
        const std::size_t index = lifted_->siblingIndex();
        coinLabel_->SetParent(lifted_->parent());
        coinLabel_->SetSiblingIndex(index);
        lifted_->Destroy();
    }
}

// ---- The coins

Routine UICoinFactoryEffect::CoinFactoryProc() {
    FloatCoinLabel(true);
    co_await WaitUnscaled(flight_.deley);

    float sinceCoin = 0;
    // Makes coins for the length of the effect. The time since the last coin restarts at 0 and
    // drops what is left over, so there is at most one coin a frame: with an interval of 0.1 and
    // frames of 0.04 seconds a coin comes at 0.12, on each third frame.
    for (float passed = 0; passed <= flight_.effectDuration;) {
        // Released after the time of one flight, while further coins may still be on their way. An
        // effect shorter than that reaches the release after the loop instead.
        if (passed > flight_.moveDuration) ReleaseBuffer();
        passed += UnscaledDeltaTime();
        sinceCoin += UnscaledDeltaTime();
        if (flight_.createInterval > 0 && sinceCoin >= flight_.createInterval) {
            sinceCoin = 0;
            StartRoutine(CoinProc());
        }
        co_await NextFrame();
    }
    ReleaseBuffer();

    // The window stays until the counter below the label has no change pending. A missing or
    // inactive counter is not waited for, as it might hold the window open forever.
    const auto counter = SafeGetComponentInChildren<Kd384varn::Number>(coinLabel_);
    while (counter && counter->active() && counter->isDirty()) co_await NextFrame();
    // Sent off before the wait for the flying coins, so it can play its exit while they land. It
    // is not part of their count.
    DestroyMainCoin();
    while (totalCoin_ > 0) co_await NextFrame();
    co_await WaitUnscaled(flight_.endDeley);
    step_.set_step(STEP::CLOSE);
}

void UICoinFactoryEffect::CreateMainCoin() {
    mainCoin_ = object().FindBelow("MainCoin");
    if (!mainCoin_) return;
    // An interval of 0 or less makes no coins, and then the main coin is hidden as well.
    mainCoin_->SetActive(flight_.createInterval > 0);
    Place(mainCoin_, flight_.sPos);
}

void UICoinFactoryEffect::DestroyMainCoin() {
    // An inactive main coin is left alone and goes with the window.
    if (mainCoin_ && mainCoin_->active()) DestroyAfterLanding(mainCoin_);
}

Routine UICoinFactoryEffect::CoinProc() {
    constexpr std::int32_t IN_FRONT = 100000;
    const ObjectRef form = object().FindBelow("Coin");
    if (!form) co_return;
    const ObjectRef coin = World::current().Copy(*form, &object());
    coin->SetName("CoinEff");
    coin->SetActive(true);
    // All widgets of the coin move by the same amount, so their order among themselves stays.
    for (const auto& widget : coin->GetComponentsInChildren<Widget>(true))
        widget->SetDepth(widget->depth() + IN_FRONT);

    // Counted only once the coin exists, and counted down at the end of this routine, after its
    // destruction. CoinFactoryProc closes the window when the count is back at 0.
    ++totalCoin_;
    // The coin is checked on each round, as it may be destroyed during the wait. The last step
    // places it on the end and goes on without waiting another frame.
    for (float passed = 0; coin && passed < flight_.moveDuration;) {
        passed += UnscaledDeltaTime();
        Place(coin, CalcCurvePos(passed / flight_.moveDuration));
        if (passed < flight_.moveDuration) co_await NextFrame();
    }
    if (coin) DestroyAfterLanding(coin);
    while (coin) co_await NextFrame();
    --totalCoin_;
}

// Start and control point are fixed, but the end is asked of the icon each time, so coins in the
// air follow it. Without an icon they fly to the origin.
Vec2 UICoinFactoryEffect::CalcCurvePos(float t) const {
    const ObjectRef& icon = flight_.coinIcon;  // which may move meanwhile
    const Vec2 end = !icon ? Vec2(0) : flight_.isLocal ? Vec2(icon->position()) : PlaceOf(icon);
    return CurveMover::CurvePos(flight_.sPos, flight_.cPos, end, t);
}

// Only x and y change; the object keeps its own z, in the same space in which the flight gives its
// points.
void UICoinFactoryEffect::Place(const ObjectRef& object, Vec2 place) const {
    if (flight_.isLocal)
        object->SetPosition({place, object->position().z});
    else
        object->SetWorldPosition({place, object->worldPosition().z});
}

}  // namespace Kd521
