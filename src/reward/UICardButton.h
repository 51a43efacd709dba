// A card that can be pressed while its face is shown.
#pragma once

#include "engine/ui/PointerListener.h"
#include "reward/UICollectionCardImage.h"

namespace engine {
class Animator;
class BoxCollider;
}  // namespace engine

namespace Kd384varn {
class Button;
}

namespace Kd521 {

class UICardButton : public UICollectionCardImage, public PointerListener {
public:
    const Ref<BoxCollider>& GetCollider() const { return collider_; }
    void SetOnClick(Callback<> onClick);  // adds one more action

    void SetBackImage() override;
    void OnHover(bool isHover) override;

protected:
    void OnCreate() override;

private:
    Ref<Button> button_;
    Ref<BoxCollider> collider_;
    Ref<Animator> hoverAnime_;

    TEMPLATE_FIELDS(UICardButton, button_, collider_, hoverAnime_)
};

}  // namespace Kd521
