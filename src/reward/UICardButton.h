// A card that can be pressed while its face is shown.
#pragma once

#include "engine/ui/PointerListener.h"
#include "reward/UICollectionCardImage.h"

namespace engine {
class Animator;
class BoxCollider;
}

namespace Kd384varn {
class Button;
}

namespace Kd521 {

class UICardButton : public UICollectionCardImage, public engine::PointerListener {
public:
    const engine::Ref<engine::BoxCollider>& GetCollider() const { return collider_; }
    void SetOnClick(engine::Callback<> onClick);  // one more

    void SetBackImage() override;
    void OnHover(bool isHover) override;

protected:
    void OnCreate() override;

private:
    engine::Ref<Kd384varn::Button> button_;
    engine::Ref<engine::BoxCollider> collider_;
    engine::Ref<engine::Animator> hoverAnime_;

    TEMPLATE_FIELDS(UICardButton, button_, collider_, hoverAnime_)
};

}  // namespace Kd521
