/*
 * Switches one symbol between an ordinary sprite, a Facebook face and a dummy picture, and picks
 * the prefab that animates its win. ChangeSprite first sets which parts are visible, then chooses
 * the atlas, then fills the part that is shown. The fixed name lists in the header steer both
 * halves: a common name selects the shared atlas and also the shared animation path.
 */
#include "slot/reels/SlotSymbolTarget.h"

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

SlotSymbolTarget::SlotSymbolTarget(ObjectRef symbol, ObjectRef effectLayer, const SlotBasicParam& basic,
                                   Ref<Sprite> dummyTargetSpriteForm)
    : SlotSymbol(std::move(symbol), std::move(effectLayer), basic),
      targetObject_(SafeFindChildren(symbol_, "Target")),
      targetFBIcon_(symbol_->GetComponentInChildren<UIFacebookIcon>(true)),
      dummyTargetSprite_(SafeGetComponentInChildren<Sprite>(symbol_, "DummyIcon")),
      dummyTargetSpriteForm_(std::move(dummyTargetSpriteForm)),
      summon2xView_(SafeFindChildren(symbol_, "summon2x")) {
    // Set in the body because sprite_ belongs to the base class and cannot stand in this
    // initializer list.
    sprite_ = SafeGetComponentInChildren<Sprite>(symbol_, "Symbol");
    SafeSetActive(targetObject_, false);
    SafeSetActive(summon2xView_, false);
}

// ---- Its look

bool SlotSymbolTarget::IsCommon(std::string_view sprite) {
    return std::ranges::find(COMMON_SYMBOL_LIST, sprite) != std::end(COMMON_SYMBOL_LIST);
}

// A name counts when it contains an entry anywhere, so "bronzetrap" already matches through
// "trap". IsCommon is stricter and wants the whole name.
bool SlotSymbolTarget::ContainsSummonSymbolName(std::string_view sprite) {
    return std::ranges::any_of(SUMMON_SYMBOL_LIST,
                               [&](std::string_view name) { return sprite.contains(name); });
}

void SlotSymbolTarget::ChangeSprite(const std::string& sprite, bool isFacebookIcon, bool useDummyIcon) {
    SafeSetActive(dummyTargetSprite_, useDummyIcon);
    // The face gives way to the dummy picture, while their parent "Target" is on for both. With
    // isFacebookIcon and useDummyIcon both true, "Target" and the dummy are on, and the face and
    // the sprite are off.
    SafeSetActive(targetFBIcon_, isFacebookIcon && !useDummyIcon);
    SafeSetActive(targetObject_, isFacebookIcon);
    SafeSetActive(sprite_, !isFacebookIcon);
    const auto& play = Work::slot();
    SafeSetActive(summon2xView_,
                  ContainsSummonSymbolName(sprite) && play->IsInComeBossReel() && play->IsSummonBossMode());

    // A common name falls back to the default atlas as long as no common atlas is set.
    if (sprite_)
        sprite_->SetAtlas(IsCommon(sprite) && commonAtlas_ ? commonAtlas_ : play->DefaultSymbolAtlas());
    if (!isFacebookIcon) {
        // This is the one-argument overload that the using-declaration brings in from the base
        // class, so the call does not recurse.
        ChangeSprite(sprite);
    } else if (!useDummyIcon) {
        ReInitTargetFBIcon();
    } else if (dummyTargetSpriteForm_) {
        // Without a form the dummy keeps the picture it already has.
        UISpriteUtil::ChangeSprite(dummyTargetSprite_, dummyTargetSpriteForm_->sprite(),
                                   UISpriteUtil::CHG_ATLAS_SPRITE_MODE::CHG_ORIGINAL_SIZE);
    }
}

void SlotSymbolTarget::ReInitTargetFBIcon() {
    if (!targetFBIcon_) return;
    // The ID is read anew on each call, so calling this again picks up a changed target.
    const std::string target = Work::slotStageInfo()->slotResults()->curBossTargetFacebookID();
    targetFBIcon_->Init(target, ICON_SIZE, ICON_SIZE, 0, true);
}

// ---- Its win animation

void SlotSymbolTarget::StartAnimation() {
    const bool isCommon = IsCommon(spriteName());
    // Common symbols take the fixed prefab path even when the machine's own animations are
    // addressable: "miss" ends in "SymbolAnimation/miss.prefab".
    if (isAddressable_ && !isCommon)
        StartAddressableAnimationAsync();
    else
        ShowAnimation(MsgManager::Replace(isCommon ? COMMON_SYMBOL_PREFAB_PATH : symbolPath_, "$SYMBOL_NAME$",
                                          spriteName()));
}

void SlotSymbolTarget::StartAnimationFBIcon() {
    // The current sprite name plays no part here. A short name "abc" gives "abc_target", which is
    // put into symbolPath_.
    const std::string sprite = Work::slotStageInfo()->machine().basic().slotShortName() + "_target";
    ShowAnimation(MsgManager::Replace(symbolPath_, "$SYMBOL_NAME$", sprite));
}

}  // namespace Kd521
