/*
 * Asks the player to confirm a new favourite card and reports the choice. The window shows the old
 * and the new card side by side, and CreateUIAsync waits until it closes before returning the
 * result. That result starts as cancelled with the old card, and only a save replaces it.
 * Confirming either stores the card locally and closes at once, or also sends it to the server and
 * closes after the answer. The button opens the window in the second way and watches the player's
 * record to keep its text current.
 */
#include "reward/UIFavoriteCardConfirmWindow.h"

#include "core/MsgSetterForUILabel.h"
#include "data/Work.h"
#include "data/player/WorkUserInfo.h"
#include "data/reward/CardDataManager.h"
#include "engine/FieldReader.h"
#include "event/UIUserContent.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "reward/UICollectionCardImage.h"
#include "ui/dialog/OpenAsync.h"
#include "ui/dialog/UIWaitForOrderWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(UIFavoriteCardConfirmWindow)
REGISTER_COMPONENT(UIFavoriteCardConfirmButton)

void UIFavoriteCardConfirmButton::OnStart() {
    UICommonButton::OnStart();
    Watch(*this, [this] {
        // The card is read at each evaluation, so it may be set after OnStart. Without user info
        // or a card the result is false, and the text offers the change.
        return Work::userInfo() && card && !card.IsNull() &&
               Work::userInfo()->favoriteCardID() == card.cardID();
    }).Subscribe([this](bool isFavorite) {
        if (const auto text = GetComponentInChildren<MsgSetterForUILabel>())
            text->SetMessageToUILabel(
                isFavorite ? "MSG_ID_GAME_CARD_FAVORITE" : "MSG_ID_GAME_CARD_FAVORITE_CHANGE",
                MsgType::ID::MSG_TYPE_GAME);
    });
}

void UIFavoriteCardConfirmButton::OnClickButton() {
    if (card && !card.IsNull()) UIFavoriteCardConfirmWindow::CreateUI(card, true);
}

void UIFavoriteCardConfirmWindow::CreateUI(const CardDataParam& card, bool canServerSave) {
    CreateUIAsync(card, canServerSave);
}

Task<UIFavoriteCardConfirmWindow::Result> UIFavoriteCardConfirmWindow::CreateUIAsync(CardDataParam card,
                                                                                     bool canServerSave) {
    constexpr std::int32_t NESTING_PANEL = 200;
    // Read before the wait, so that it is the favourite from the time of the call.
    const std::string before = Work::userInfo()->favoriteCardID();
    const auto window =
        co_await OpenAsync<UIFavoriteCardConfirmWindow>(WINDOW_NAME, {.nestingPanelNo = NESTING_PANEL});
    // A window that did not open counts as cancelled, and the favourite stays as it was.
    if (!window) co_return Result{before, true};
    window->InitCommonParts(card, before, canServerSave);
    co_await window->WaitUntilClosed();
    co_return window->result_;
}

void UIFavoriteCardConfirmWindow::InitCommonParts(const CardDataParam& card, const std::string& beforeCardID,
                                                  bool canServerSave) {
    const std::string cardID = card ? card.cardID() : "";
    // Set before the buttons are wired: closing without a save returns exactly this.
    result_ = {beforeCardID, true};
    beforeCard_->SetCard(CardDataManager::GetCard(beforeCardID));
    afterCard_->SetCard(card);
    const WorkUserInfo& user = *Work::userInfo();
    // Both rows get the same user data and differ only in the favourite card.
    for (const auto& [row, favorite] : {std::pair(beforeContent_, beforeCardID), {afterContent_, cardID}})
        row->InitUserContentAsync(user.UserName(), 0, 0, user.facebookID(), user.searchID(), favorite, false);

    cancelButton_->AddDeleTriggerEvent({this, &UIFavoriteCardConfirmWindow::Close});
    // The handler captures the ID and the flag by value because it runs long after this method has
    // returned.
    okButton_->AddDeleTriggerEvent(
        Callback<>(this, [cardID, canServerSave](UIFavoriteCardConfirmWindow& window) {
            // This path returns early because the window must stay open until the server has
            // answered.
            if (canServerSave) return window.ServerSaveAndClose(cardID);
            window.LocalSaveFavoriteCardID(cardID);
            window.Close();
        }));
}

void UIFavoriteCardConfirmWindow::LocalSaveFavoriteCardID(const std::string& cardID) {
    result_ = {cardID, false};
    Work::userInfo()->set_favoriteCardID(cardID);
}

void UIFavoriteCardConfirmWindow::ServerSaveAndClose(const std::string& cardID) {
    okButton_->Disable(true);  // one press saves once
    // The local record and the result are set before the request goes out, so the result is ready
    // whenever the window closes.
    LocalSaveFavoriteCardID(cardID);
    UIWaitForOrderWindow::CreateUI();
    GameConnectionManager::SaveUserFavoriteCard(cardID, [self = Ref(this)](const GameResponseParam&) {
        // Close is passed on as a callback, which ties the closing of this window to that of the
        // waiting window.
        GameConnectionManager::CloseWaitForOrder({self, &UIFavoriteCardConfirmWindow::Close});
    });
}

}  // namespace Kd521
