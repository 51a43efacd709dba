// The face of a player. A face that was seen before is there at once; players without one show that of all
// guests.
//
//     icon_->Init(player->facebookID(), 66, 66);
#pragma once

#include "engine/ui/TextureWidget.h"
#include "social/FacebookIconManager.h"
#include "ui/window/UIBase.h"

namespace Kd521 {

class UIFacebookIcon : public UIBase {
public:
    using Face = FacebookIconManager::Face;

    // Icons are big from this width on; big and small ones are kept apart.
    static constexpr std::int32_t ICON_SIZE_BIG = 100;
    static constexpr std::int32_t TRY_MAX = 3;

    void Init(const std::string& facebookID);  // in the size of the texture
    void Init(const std::string& facebookID, std::int32_t width, std::int32_t height);
    void Init(const std::string& facebookID, std::int32_t width, std::int32_t height, std::int32_t depth,
              bool isDepthNotSet = false);
    // Ignores `picURL`: the address is made from the id.
    void Init(const std::string& facebookID, const std::string& picURL, std::int32_t width,
              std::int32_t height, std::int32_t depth, bool isDepthNotSet);
    // Loads the face from `picURL`.
    void Init(const std::string& facebookID, const std::string& picURL, std::int32_t width,
              std::int32_t height, bool isDepthNotSet);
    // The old face stays until the new one is there.
    void ChangeIcon(const std::string& facebookID);

    virtual void SetPicture(const Face& face);  // without a face the icon stops looking for one

    bool isBigIcon() const { return width_ >= ICON_SIZE_BIG; }
    bool isGuestIcon() const { return facebookID_.empty(); }
    bool isCreatedPic() const { return isCreatedPic_; }  // nothing more is to be expected
    void set_isCreatedPic(bool isCreated) { isCreatedPic_ = isCreated; }
    const std::string& FacebookID() const { return facebookID_; }
    void set_FacebookID(std::string id) { facebookID_ = std::move(id); }
    const Ref<TextureWidget>& Texture();

protected:
    void FrameUpdate() override { Load(); }
    void OnRemove() override;

private:
    void Begin(const std::string& facebookID, std::string picURL);
    void SetSize(std::int32_t width, std::int32_t height);
    std::string MakeURL(const std::string& facebookID) const;
    void Load();
    void LoadGuest();
    Face FindKept() const;
    void TryLoad();
    void OnAnswer(const std::string& facebookID, const Face& face, bool isError);
    void Keep(const std::string& facebookID, const Face& face) const;
    void Show(const Face& face);

    std::string picURL_;
    Ref<TextureWidget> texture_;
    std::string facebookID_;
    std::optional<std::string> shownID_;  // whose face it shows; none for the template's own picture
    std::int32_t width_ = 130;
    std::int32_t height_ = 130;
    std::int32_t depth_ = 0;
    std::int32_t tryCount_ = 0;
    bool isDepthNotSet_ = true;
    bool isCreatedPic_ = false;
    bool isLoading_ = false;
};

}  // namespace Kd521
