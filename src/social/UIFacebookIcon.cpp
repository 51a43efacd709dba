/*
 * Shows a player's face, taken from those kept with the friend list or else requested from
 * FacebookIconManager. Init and ChangeIcon end in Begin, which resets the state; after that, Load
 * runs in each frame until isCreatedPic_ is set. Answers pass through OnAnswer to SetPicture,
 * which shows and keeps the face. Since an icon can be given to another player at any time,
 * facebookID_ says who is wanted and shownID_ whose face is on view.
 */
#include "social/UIFacebookIcon.h"

#include "data/Work.h"
#include "data/social/FacebookManager.h"
#include "data/social/WorkFriendList.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIFacebookIcon)

const Ref<TextureWidget>& UIFacebookIcon::Texture() {
    if (!texture_) texture_ = object().GetOrAddComponent<TextureWidget>();
    return texture_;
}

void UIFacebookIcon::OnRemove() {
    // Uses the field and not Texture(), which would add a widget to an object that is being
    // removed.
    if (texture_) texture_->SetImage(nullptr);
    UIBase::OnRemove();
}

// ---- Whose face

void UIFacebookIcon::Init(const std::string& facebookID) {
    const Vec2 size = Texture()->size();
    Init(facebookID, static_cast<std::int32_t>(size.x), static_cast<std::int32_t>(size.y));
}

void UIFacebookIcon::Init(const std::string& facebookID, std::int32_t width, std::int32_t height) {
    isDepthNotSet_ = true;
    // The size must be set before MakeURL, which reads it: a width of 66 asks for the normal
    // picture, 100 or more for the large one.
    SetSize(width, height);
    Begin(facebookID, MakeURL(facebookID));
}

void UIFacebookIcon::Init(const std::string& facebookID, std::int32_t width, std::int32_t height,
                          std::int32_t depth, bool isDepthNotSet) {
    depth_ = depth;
    isDepthNotSet_ = isDepthNotSet;
    SetSize(width, height);
    Begin(facebookID, MakeURL(facebookID));
}

void UIFacebookIcon::Init(const std::string& facebookID, const std::string&, std::int32_t width,
                          std::int32_t height, std::int32_t depth, bool isDepthNotSet) {
    Init(facebookID, width, height, depth, isDepthNotSet);
}

void UIFacebookIcon::Init(const std::string& facebookID, const std::string& picURL, std::int32_t width,
                          std::int32_t height, bool isDepthNotSet) {
    isDepthNotSet_ = isDepthNotSet;
    SetSize(width, height);
    Begin(facebookID, picURL);
}

void UIFacebookIcon::ChangeIcon(const std::string& facebookID) {
    isDepthNotSet_ = true;
    // The address uses the size of the last Init, or 130 by 130 if there was none.
    Begin(facebookID, MakeURL(facebookID));
}

void UIFacebookIcon::SetSize(std::int32_t width, std::int32_t height) {
    width_ = width;
    height_ = height;
}

std::string UIFacebookIcon::MakeURL(const std::string& facebookID) const {
    using enum FacebookManager::PictureType;
    return FacebookManager::GetPictureURL(facebookID, width_, height_, isBigIcon() ? Large : Normal);
}

void UIFacebookIcon::Begin(const std::string& facebookID, std::string picURL) {
    facebookID_ = facebookID;
    picURL_ = std::move(picURL);
    tryCount_ = 0;
    // Clearing isLoading_ lets the new player's request start while an older one is still on its
    // way; OnAnswer tells them apart by id.
    isCreatedPic_ = isLoading_ = false;
    isInit_ = true;
    Load();
}

// ---- Loading

void UIFacebookIcon::Load() {
    if (!isInit_) return;
    // Comes before the check of isCreatedPic_, because LoadGuest sets that flag even while it has
    // no picture yet and must still be called again.
    if (isGuestIcon()) return LoadGuest();
    if (isCreatedPic_ || isLoading_) return;
    if (const Face kept = FindKept())
        SetPicture(kept);
    else
        TryLoad();
}

// Looks again in each frame until the picture of guests is there.
void UIFacebookIcon::LoadGuest() {
    // Both conditions are needed: the flag is set before the picture is there, while shownID_
    // changes only when it is shown. An optional without a value equals no string, so a new icon
    // goes on.
    if (isCreatedPic_ && shownID_ == "") return;
    isCreatedPic_ = true;
    const Face face = FacebookIconManager::GetGuestIcon();
    if (!face) return;
    shownID_ = "";
    Show(face);
}

UIFacebookIcon::Face UIFacebookIcon::FindKept() const {
    const auto& friends = Work::friends();
    if (!friends) return nullptr;
    return isBigIcon() ? friends->GetBigFBIcon(facebookID_) : friends->GetSmallFBIcon(facebookID_);
}

void UIFacebookIcon::Keep(const std::string& facebookID, const Face& face) const {
    const auto& friends = Work::friends();
    if (!friends || !face) return;
    isBigIcon() ? friends->SafeAddBigFBIcon(facebookID, face) : friends->SafeAddSmallFBIcon(facebookID, face);
}

void UIFacebookIcon::TryLoad() {
    if (tryCount_ > TRY_MAX) return SetPicture(nullptr);
    ++tryCount_;
    if (!object().active()) return;
    isLoading_ = true;
    // The icon may be gone when the answer comes, so the callbacks test this Ref. The id is copied
    // as well, since facebookID_ may have changed by then.
    const Ref<UIFacebookIcon> self(this);
    FacebookIconManager::GetFBIcon(
        picURL_, facebookID_,
        [self, id = facebookID_](const Face& face, bool isError) {
            if (self) self->OnAnswer(id, face, isError);
        },
        [self](const Face&) {  // somebody else is asking: look again in the next frame
            if (!self) return;
            self->isLoading_ = false;
            // Gives the try back, so waiting for another's request does not use up the tries.
            --self->tryCount_;
        });
}

// The widget may show somebody else by now.
void UIFacebookIcon::OnAnswer(const std::string& facebookID, const Face& face, bool isError) {
    // A late face is still kept under its own id, where a later search can find it. isLoading_
    // stays untouched, as it belongs to the newer request.
    if (facebookID != facebookID_) return Keep(facebookID, face);
    isLoading_ = false;
    // An empty answer without an error is repeated after tries 1 and 2; after the third, tryCount_
    // is 3 and the search ends without a face. An error ends it at once.
    if (!isError && !face && tryCount_ < TRY_MAX) return;  // again in the next frame
    SetPicture(face);
}

void UIFacebookIcon::SetPicture(const Face& face) {
    isCreatedPic_ = true;
    if (face) {
        shownID_ = facebookID_;
        Show(face);
        Keep(facebookID_, face);
        if (!isDepthNotSet_) Texture()->SetDepth(depth_);
    } else if (shownID_ && *shownID_ != facebookID_) {
        Show(FacebookIconManager::GetGuestIcon());  // never the face of somebody else
        shownID_ = facebookID_;
    }
}

void UIFacebookIcon::Show(const Face& face) {
    const auto& texture = Texture();
    if (!texture) return;
    texture->SetImage(face);
    texture->SetSize({width_, height_});
    // White leaves the colours of the picture unchanged, and the present alpha is kept so that a
    // faded icon stays faded.
    texture->SetColor(WHITE.WithAlpha(texture->color().a));
}

}  // namespace Kd521
