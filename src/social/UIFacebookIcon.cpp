#include "social/UIFacebookIcon.h"

#include "engine/FieldReader.h"
#include "engine/Game.h"

namespace Kd521 {

REGISTER_COMPONENT(UIFacebookIcon)

void UIFacebookIcon::Init(const std::string& facebookID, std::int32_t width, std::int32_t height,
                          std::int32_t depth, bool isDepthNotSet) {
    auto picture = GetComponent<TextureWidget>();
    if (!picture) picture = object().AddComponent<TextureWidget>();
    picture->SetSize({width, height});
    if (!isDepthNotSet) picture->SetDepth(depth);
    if (facebookID == facebookID_ && isCreatedPic_) return;

    facebookID_ = facebookID;
    isCreatedPic_ = false;
    picture->SetImage(nullptr);
    if (facebookID.empty()) return;
    const std::string address = fmt::format("/{}/picture?width={}&height={}", facebookID, width, height);
    const Ref<UIFacebookIcon> icon(this);
    engine::Game::current().devices().social->GetPicture(address, [=](const std::optional<Bitmap>& face) {
        if (!icon || !face || icon->facebookID_ != facebookID) return;
        icon->isCreatedPic_ = true;
        picture->SetImage(std::make_shared<Bitmap>(*face));
    });
}

}  // namespace Kd521
