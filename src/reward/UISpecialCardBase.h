// The view of a special card with what it does, under a lock while the player does not have it. A subclass
// chooses the card before `Init`, and says when it is locked:
//
//     void UIStoreCard::Init(const CardDataParam& card) {
//         SetSpecialCard(card);
//         UISpecialCardBase::Init();
//     }
#pragma once

#include "data/reward/CardDataParam.h"
#include "data/reward/SpecialCardDataParam.h"
#include "engine/Fields.h"
#include "engine/Geometry.h"
#include "ui/widget/lists/UIPartsBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace Kd521 {

class MsgSetterForUILabel;
class UICollectionCardImage;

class UISpecialCardBase : public UIPartsBase {
public:
    const CardDataParam& cardParam() const { return cardParam_; }  // none before there is one
    const SpecialCardDataParam& specialCardParam() const { return specialCardParam_; }

    void Init() override;  // nothing without a card
    void SetActiveLabelColor(const Color& labelColor, const Color& borderColor);

protected:
    virtual bool CanUpdate() const = 0;
    virtual bool CanDisplayLockView() const = 0;

    void Reset() override;
    void PartsUpdate() override;

    void SetSpecialCard(const CardDataParam& card);  // and the special card that it is
    void SetCardClip(const SpecialCardDataParam& param);
    void UpdateLockView();
    void UpdateLabelColor();

    Ref<MsgSetterForUILabel> abilityMsgSetter_;
    Ref<SceneObject> lockView_;
    Ref<SceneObject> waitingView_;  // over the lock while the card waits in the gift box

private:
    CardDataParam cardParam_{nullptr};
    SpecialCardDataParam specialCardParam_;
    Color labelColor_ = WHITE;  // of a card that the player has
    Color borderColor_ = BLACK;

    Ref<UICollectionCardImage> collectionCardImage_;
    Ref<Sprite> cardSprite_;
    Ref<Label> abilityLabel_;
    bool clipping_ = false;  // shows the part of the picture that the special card names

    TEMPLATE_FIELDS(UISpecialCardBase, abilityMsgSetter_, lockView_, waitingView_, collectionCardImage_,
                    cardSprite_, abilityLabel_, clipping_)
};

}  // namespace Kd521
