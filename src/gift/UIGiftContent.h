// The rows of the gift box.
#pragma once

#include "core/MsgSetterForUILabel.h"
#include "core/SceneObjects.h"
#include "data/gift/ReceivedGiftParam.h"
#include "engine/ui/Sprite.h"
#include "ui/window/Button.h"

namespace Kd521 {

// Common part of both kinds of rows. Derived classes decide how the amount is written by
// overriding SetItemCount.
class UIGiftContent : public SceneObjectBase {
public:
    // Not virtual: the derived classes hide it with their own version, so it must be called on the
    // concrete row type to get the complete row.
    void InitContent(const ReceivedGiftParam& gift);

protected:
    // Called at the end of InitContent; this base version leaves the count label untouched.
    virtual void SetItemCount(const ReceivedGiftParam& gift) {}
    void ShowCount(const ReceivedGiftParam& gift, const std::string& amount);  // a card shows its name

private:
    static std::string TitleOf(const ReceivedGiftParam& gift);
    void ShowIcon(const ReceivedGiftParam& gift);

    Ref<Label> titleLabel_, itemCountLabel_;
    ObjectRef chipIcon_, gemIcon_, cardIcon_;
    // Given a picture only if the gift is a card.
    Ref<Sprite> cardSprite_, cardSpecialIcon_;

    TEMPLATE_FIELDS(UIGiftContent, titleLabel_, itemCountLabel_, chipIcon_, gemIcon_, cardIcon_, cardSprite_,
                    cardSpecialIcon_)
};

// Row of a gift that can still be collected; the callback given to InitContent runs when its
// button is pressed.
class UICollectGiftContent : public UIGiftContent {
public:
    void InitContent(const ReceivedGiftParam& gift, const Callback<>& collect);

protected:
    void SetItemCount(const ReceivedGiftParam& gift) override;

private:
    void ShowExpiration(const ReceivedGiftParam& gift);

    Ref<Button> button_;
    ObjectRef dragScrollObj_;  // a drag that begins on the button scrolls the list
    Ref<MsgSetterForUILabel> expirationMsgSetter_;

    TEMPLATE_FIELDS(UICollectGiftContent, button_, dragScrollObj_, expirationMsgSetter_)
};

// Row of a gift that was received or has expired, without a button.
class UIHistoryGiftContent : public UIGiftContent {
public:
    void InitContent(const ReceivedGiftParam& gift);

protected:
    void SetItemCount(const ReceivedGiftParam& gift) override;

private:
    Ref<Label> giftDateLabel_, statusLabel_;
    Ref<MsgSetterForUILabel> statusMsgSetter_;

    TEMPLATE_FIELDS(UIHistoryGiftContent, giftDateLabel_, statusLabel_, statusMsgSetter_)
};

}  // namespace Kd521
