/*
 * Shows one symbol and manages what is laid over it: a win animation, a change effect and any
 * further objects. All of these are copies placed on effectLayer_ by CreateOnLayer. The win
 * animation and the change effect are made at the first start, merely hidden by their Stop methods
 * and destroyed by their End methods. While the win animation shows, the symbol itself is
 * inactive, and StopAnimation brings it back. Animations of addressable machines load
 * asynchronously, with animationRequest_ telling whether a finished load is still wanted.
 */
#include "slot/reels/SlotSymbol.h"

#include "app/remote/AddressUtility.h"
#include "app/remote/AddressableAssetsLoader.h"
#include "app/resource/ResourceManager.h"
#include "core/WidgetExtension.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/ui/TextureWidget.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

// Later initialisers read symbol_, not the moved-from parameter, so symbol_ must stay declared
// before sprite_ and loadedAssetsReleaser_.
SlotSymbol::SlotSymbol(ObjectRef symbol, ObjectRef effectLayer, const SlotBasicParam& basic)
    : symbol_(std::move(symbol)),
      sprite_(symbol_->GetComponentInChildren<Sprite>(true)),
      effectLayer_(std::move(effectLayer)),
      isAddressable_(basic.isAddressable()),
      symbolPath_(AddressUtility::GetSymbolAnimationAddress(
          basic, StageEventClientConfigDataManager::GetValidStageEventClientConfigParam())),
      changeEffectPath_(GetChangeEffectPath(basic)),
      loadedAssetsReleaser_(*symbol_) {}

std::string SlotSymbol::GetChangeEffectPath(const SlotBasicParam& basic) {
    const std::string path = MsgManager::Replace(CHANGE_EFFECT_LOCATION, "$PATH$", basic.slotName());
    return MsgManager::Replace(path, "$SLOT_NAME$", basic.slotShortName());
}

// ---- Its look

const std::string& SlotSymbol::spriteName() const {
    // Returned by reference, so the empty name has to outlive the call.
    static const std::string NONE;
    return sprite_.wasSet() ? sprite_->sprite() : NONE;
}

void SlotSymbol::ChangeSprite(const std::string& sprite) {
    MakePixelPerfect(sprite_, sprite);
}

void SlotSymbol::ChangeSprite(const std::string& sprite, bool isFacebookIcon, bool useDummyIcon) {
    if (!isFacebookIcon) ChangeSprite(sprite);
}

// ---- Its win animation

void SlotSymbol::StartAnimation() {
    if (isAddressable_)
        StartAddressableAnimationAsync();
    else
        ShowAnimation(MsgManager::Replace(symbolPath_, "$SYMBOL_NAME$", spriteName()));
}

void SlotSymbol::ShowAnimation(const std::string& address) {
    // A copy that was only stopped is shown again whatever the address says. After a change of
    // sprite, EndAnimation must come first if the new picture is to get its own animation.
    if (!symbolAnimation_) symbolAnimation_ = CreateOnLayer(ResourceManager::GetRes<SceneObject>(address));
    if (symbolAnimation_) ShowAnimation();
}

void SlotSymbol::ShowAnimation() {
    symbolAnimation_->SetActive(true);
    HideBehindAnimation();
}

void SlotSymbol::HideBehindAnimation() {
    symbol_->SetActive(false);
    symbolAnimTime_ = AnimUtil::GetCurrentAnimationClipLength(GetAnimator(symbolAnimation_));
}

Task<void> SlotSymbol::StartAddressableAnimationAsync() {
    const std::string address = MsgManager::ReplaceName(symbolPath_, spriteName());
    if (address.empty()) co_return;
    // If this is request 1 and StopAnimation raises the number to 2 during the load, the finished
    // load finds 1 against 2 and shows nothing.
    const std::int32_t request = ++animationRequest_;
    if (!symbolAnimation_) {
        const auto form = co_await AddressableAssetsLoader::LoadAssetAsync<SceneObject>(address);
        if (!form) co_return;
        // Registered before the check below, so that an asset which arrives too late is still
        // known to the releaser.
        loadedAssetsReleaser_.AddOrUpdateAssetCount(address, form);
        // The animation was stopped or started anew meanwhile, or the symbol has gone.
        if (!symbol_ || request != animationRequest_) co_return;
        symbolAnimation_ = CreateOnLayer(form);
    }
    ShowAnimation();
}

void SlotSymbol::StartAnimation(const ObjectRef& animationForm) {
    if (!animationForm) return;
    // Besides removing the old copy, this raises animationRequest_, so a load still under way
    // cannot replace the new one.
    EndAnimation();
    symbolAnimation_ = CreateOnLayer(animationForm);
    for (const auto& picture : symbolAnimation_->GetComponentsInChildren<TextureWidget>(true))
        picture->SetColor(WHITE);
    for (const auto& sprite : symbolAnimation_->GetComponentsInChildren<Sprite>(true))
        sprite->SetEnabled(true);
    if (const auto animator = GetAnimator(symbolAnimation_)) animator->SetEnabled(true);
    HideBehindAnimation();
}

void SlotSymbol::StopAnimation() {
    // Comes before the early return because a load may be running while there is no animation yet.
    ++animationRequest_;
    if (!symbolAnimation_) return;
    symbolAnimation_->SetActive(false);
    symbol_->SetActive(true);
}

void SlotSymbol::EndAnimation() {
    StopAnimation();
    SafeDestroy(symbolAnimation_);
    symbolAnimation_ = nullptr;
}

// ---- The effect under which it changes

void SlotSymbol::StartChangeEffect() {
    if (!symbolChangeEffect_) {
        const SlotBasicParam machine = Work::slotStageInfo()->machine().basic();
        const bool isDownloaded = machine && machine.isAddressable() && !machine.isBattleSlot();
        symbolChangeEffect_ =
            CreateOnLayer(isDownloaded ? Work::slot()->SymbolChangeForm()
                                       : ResourceManager::GetRes<SceneObject>(changeEffectPath_));
    }
    if (!symbolChangeEffect_) return;
    // The effect is kept between starts while the symbol may have moved, so it is placed anew each
    // time.
    symbolChangeEffect_->SetWorldPosition(symbol_->worldPosition());
    symbolChangeEffect_->SetActive(true);
}

void SlotSymbol::StopChangeEffect() {
    if (symbolChangeEffect_) symbolChangeEffect_->SetActive(false);
}

void SlotSymbol::EndChangeEffect() {
    SafeDestroy(symbolChangeEffect_);
    symbolChangeEffect_ = nullptr;
}

// ---- Other things over it

void SlotSymbol::CreateObjectOnSymbol(const ObjectRef& form) {
    const ObjectRef created = CreateOnLayer(form);
    if (!created) return;
    created->SetActive(true);
    createdSymbolEffectList_.push_back(created);
}

void SlotSymbol::DeleteCreatedObjects() {
    std::ranges::for_each(createdSymbolEffectList_, &SafeDestroy);
    createdSymbolEffectList_.clear();
}

ObjectRef SlotSymbol::CreateOnLayer(const ObjectRef& form) const {
    if (!form) return nullptr;
    const ObjectRef copy = World::current().Copy(*form, effectLayer_.get());
    // The place is taken once. If the symbol moves later, this class does not move created objects
    // or a win animation after it.
    copy->SetWorldPosition(symbol_->worldPosition());
    return copy;
}

// ---- Falling

bool SlotSymbol::SymbolMove(Vec3 acceleration, double time, Vec3 distance) {
    // `time` counts from the start of the fall, not from the last frame. With an acceleration of
    // -200 and a distance of -100, one second gives exactly -100 and still returns false; 1.5
    // seconds would give -225, so the symbol is held at -100 and the result is true.
    const Vec3 way = acceleration * static_cast<float>(time * time / 2);
    // Only lengths are compared, so acceleration and distance must point the same way.
    const bool hasArrived = glm::length(way) > glm::length(distance);
    set_localPosition(moveStartPosition_ + (hasArrived ? distance : way));
    return hasArrived;
}

}  // namespace Kd521
