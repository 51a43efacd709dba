/*
 * Gets players' faces by URL and keeps one shared face for guests. The list of IDs under way lets
 * a second request for the same player be turned down until the first is answered.
 */
#include "social/FacebookIconManager.h"

#include "app/resource/ResourceManager.h"
#include "engine/Game.h"
#include "engine/device/SocialNetwork.h"

namespace Kd521 {

void FacebookIconManager::GetFBIcon(const std::string& url, const std::string& facebookID,
                                    const OnConnect& onConnect, const OnFailure& onFailure) {
    // Without an instance neither callback runs.
    if (instance()) instance()->GetFBIconInstance(url, facebookID, onConnect, onFailure);
}

// `onConnect` hears of an error when there is no answer; an empty picture may be better next time.
void FacebookIconManager::GetFBIconInstance(const std::string& url, const std::string& facebookID,
                                            const OnConnect& onConnect, const OnFailure& onFailure) {
    // Guests have no ID. Their face may still be null while it loads, yet that is not reported as
    // an error.
    if (facebookID.empty()) return onConnect(GetGuestIcon(), false);
    if (std::ranges::count(connectingFBIDList_, facebookID) > 0) return onFailure(nullptr);
    if (url.empty()) return onConnect(nullptr, true);
    // Listed before the request goes out, so the answer finds the ID to remove.
    connectingFBIDList_.push_back(facebookID);
    Game::current().devices().social->GetPicture(
        url, [self = Ref(this), facebookID, onConnect](const std::optional<Bitmap>& face) {
            // Removed before onConnect runs, so that callback may ask for the same face again.
            std::erase(self->connectingFBIDList_, facebookID);
            const bool hasFace = face && !face->empty();
            onConnect(hasFace ? std::make_shared<const Bitmap>(*face) : nullptr, !face);
        });
}

void FacebookIconManager::InitGuestIcon() {
    if (!instance() || instance()->guestIconTextire_) return;
    ResourceManager::Load(GUEST_ICON_PATH, [](const EventBase&) {
        // The manager may be gone by the time the file has loaded.
        if (!instance()) return;
        Face face = ResourceManager::GetRes<Bitmap>(GUEST_ICON_PATH);
        instance()->guestIconTextire_ = face;
    });
}

FacebookIconManager::Face FacebookIconManager::GetGuestIcon() {
    if (!instance()) return std::make_shared<const Bitmap>(1, 1);
    Face& face = instance()->guestIconTextire_;
    if (!face && ResourceManager::IsExist(GUEST_ICON_PATH)) {
        face = ResourceManager::GetRes<Bitmap>(GUEST_ICON_PATH);
        if (!face) face = std::make_shared<const Bitmap>(1, 1);  // the file is no picture
    }
    // Starts the load and usually returns null; a later call finds the file.
    if (!face) InitGuestIcon();
    return face;
}

}  // namespace Kd521
