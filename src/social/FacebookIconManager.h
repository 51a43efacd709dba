// Fetches the faces of players from the social network, one request for each of them at a time.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/SingletonSceneObject.h"
#include "engine/art/Bitmap.h"

namespace Kd521 {

class FacebookIconManager : public SingletonSceneObject<FacebookIconManager> {
public:
    using Face = std::shared_ptr<const Bitmap>;
    using OnConnect = std::function<void(const Face& face, bool isError)>;
    using OnFailure = std::function<void(const Face& none)>;

    static constexpr const char* GUEST_ICON_PATH = "Texture/UserIcon/GuestIcon.png";

    // `onFailure` runs at once while somebody else has asked for the same face: that answer will be kept.
    static void GetFBIcon(const std::string& url, const std::string& facebookID, const OnConnect& onConnect,
                          const OnFailure& onFailure);

    // The face that all guests share. None while it is loading.
    static void InitGuestIcon();
    static Face GetGuestIcon();

private:
    void GetFBIconInstance(const std::string& url, const std::string& facebookID, const OnConnect& onConnect,
                           const OnFailure& onFailure);

    std::vector<std::string> connectingFBIDList_;
    Face guestIconTextire_;
};

}  // namespace Kd521
