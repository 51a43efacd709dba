/*
 * Puts a special card on the screen, with its picture, its ability number and a lock.
 * `SetSpecialCard` stores the card and looks up the special card behind it, `Init` fills the view
 * once from both, and `PartsUpdate` then refreshes only the lock and the label colours, as long as
 * the subclass allows it through `CanUpdate`. Whether the card is locked is asked of
 * `CanDisplayLockView` afresh each time, so no lock state is stored here.
 */
#include "reward/UISpecialCardBase.h"

#include "core/MsgSetterForUILabel.h"
#include "data/Work.h"
#include "data/gift/WorkGift.h"
#include "data/reward/SpecialCardDataManager.h"
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "reward/SpecialEffectCardAbilityLabelColor.h"
#include "reward/UICollectionCardImage.h"

namespace Kd521 {

REGISTER_COMPONENT(SpecialEffectCardAbilityLabelColor)
REGISTER_COMPONENT(UISpecialCardBase)

void UISpecialCardBase::Reset() {
    collectionCardImage_ = GetComponentInChildren<UICollectionCardImage>(true);
    cardSprite_ = GetComponentInChildren<Sprite>(true);
}

void UISpecialCardBase::SetSpecialCard(const CardDataParam& card) {
    cardParam_ = card;
    specialCardParam_ = SpecialCardDataManager::GetSpecialCardFromCardID(card.cardID());
}

void UISpecialCardBase::Init() {
    // Leaves before the base `Init` as well, so a subclass has to call `SetSpecialCard` first.
    if (!cardParam_) return;
    SetSpecialCard(cardParam_);
    if (abilityMsgSetter_) abilityMsgSetter_->SetNumParams({specialCardParam_.num()});
    // A card whose number is 0 has no ability to tell, so its label is hidden.
    if (abilityLabel_) abilityLabel_->object().SetActive(specialCardParam_.num() != 0);
    if (collectionCardImage_) collectionCardImage_->SetCard(cardParam_);
    SetCardClip(specialCardParam_);
    UpdateLockView();
    UIPartsBase::Init();
}

void UISpecialCardBase::PartsUpdate() {
    if (!CanUpdate()) return;
    UpdateLockView();
    UpdateLabelColor();
}

void UISpecialCardBase::SetCardClip(const SpecialCardDataParam& param) {
    // Without `clipping_` the picture keeps the place and scale that the layout gave it.
    if (!cardSprite_ || !clipping_ || param.IsNull()) return;
    SceneObject& picture = cardSprite_->object();
    picture.SetPosition({param.clipOffsetX(), param.clipOffsetY(), picture.position().z});
    picture.SetScale({param.clipScaleX(), param.clipScaleY(), picture.scale().z});
}

void UISpecialCardBase::UpdateLockView() {
    const bool isLocked = CanDisplayLockView();
    if (lockView_) lockView_->SetActive(isLocked);
    // Needs both: a card in the gift box that is no longer locked shows neither view. `cardParam_`
    // is tested before its id is read, because `PartsUpdate` may come here without a card.
    if (waitingView_)
        waitingView_->SetActive(isLocked && cardParam_ && Work::gift()->ContainsCard(cardParam_.cardID()));
}

void UISpecialCardBase::SetActiveLabelColor(const Color& labelColor, const Color& borderColor) {
    labelColor_ = labelColor;
    borderColor_ = borderColor;
}

void UISpecialCardBase::UpdateLabelColor() {
    if (!abilityLabel_) return;
    const bool isLocked = CanDisplayLockView();
    const Color& border = isLocked ? BLACK : borderColor_;
    abilityLabel_->SetColor(isLocked ? WHITE : labelColor_);
    TextStyle style = abilityLabel_->style();
    // The style is set again only when the outline really changes, as on the step from locked to
    // unlocked.
    if (style.outlineColor == border) return;
    style.outlineColor = border;
    abilityLabel_->SetStyle(style);
}

}  // namespace Kd521
