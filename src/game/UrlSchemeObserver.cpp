#include "game/UrlSchemeObserver.h"

#include "app/link/UrlSchemeReceiver.h"
#include "data/Work.h"
#include "data/gift/WorkSpecialGift.h"
#include "engine/Game.h"
#include "game/GameMain.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

void UrlSchemeObserver::OnStart() {
    const auto onShown = [this](bool isShown) {
        if (isShown && GameMain::IsRun()) OnApplicationActive();
    };
    Game::current().shownChanged().Subscribe(onShown).EndWith(object());
    if (UrlSchemeReceiver::OpenFromUrlScheme()) UsedUrlList.insert(UrlSchemeReceiver::ID());
}

void UrlSchemeObserver::OnApplicationActive() {
    UrlSchemeReceiver::UpdateUrl();
    const bool hasID = !UrlSchemeReceiver::ItemId().empty() && !UrlSchemeReceiver::FeedId().empty();
    const bool isNamed = UrlSchemeReceiver::IsGift() || UrlSchemeReceiver::IsFeed();
    if (hasID && isNamed && !UsedUrlList.contains(UrlSchemeReceiver::ID())) SendRequest();
}

// The answer counts for the link that was sent: another one may have arrived meanwhile.
void UrlSchemeObserver::SendRequest() {
    const auto onAnswer = [self = Ref(this), id = UrlSchemeReceiver::ID()](GameResponseParam answer) {
        const auto result = answer.result<GetGiftLinkItemResponse>();
        // The link is sent again when the player comes back the next time.
        if (!result || !result.success()) return;
        self.get()->UsedUrlList.insert(id);
        if (Work::specialGift()) Work::specialGift()->ForceUpdateSpecialGifts({});
    };
    GameConnectionManager::GetGiftLinkItem(UrlSchemeReceiver::CreateParam(true), onAnswer);
}

}  // namespace Kd521
