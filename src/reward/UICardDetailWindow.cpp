/*
 * Fetches a card's texts from the server, then opens a window filled from that answer and from the
 * card's own table data. Both public openers go through CreateWindow, which sets the window's
 * state before Setting and SetReward use it. The caller's final action is wrapped so that the
 * close button and the closing itself can both reach it, yet it runs a single time. The flag
 * closeWindow_ decides whether the buttons close the window or leave that to the action's owner.
 */
#include "reward/UICardDetailWindow.h"

#include "core/MsgSetterForUILabel.h"
#include "data/GameDataManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/player/WhoPlays.h"
#include "data/reward/CardObtainDataManager.h"
#include "data/social/FacebookGameManager.h"
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "reward/UICardReward.h"
#include "reward/UICollectionCardImage.h"
#include "reward/UIFavoriteCardConfirmWindow.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(UICardDetailWindow)

namespace {

std::string GameText(const std::string& id) {
    return MsgManager::GetText(id);
}

}  // namespace

// ---- Opening

void UICardDetailWindow::CreateUI(const CardDataParam& card, const Callback<>& finalAction, bool closeWindow,
                                  bool isCardGet, std::int32_t nestingPanelNo,
                                  bool enableFavoriteChangeButton) {
    CreateWindow(card, finalAction, closeWindow, isCardGet, nestingPanelNo, enableFavoriteChangeButton);
}

Task<void> UICardDetailWindow::CreateUIAsync(CardDataParam card, bool closeWindow, bool isCardGet,
                                             std::int32_t nestingPanelNo, bool enableFavoriteChangeButton) {
    const auto window =
        co_await CreateWindow(card, {}, closeWindow, isCardGet, nestingPanelNo, enableFavoriteChangeButton);
    if (window) co_await window->WaitUntilClosed();
}

Task<Ref<UICardDetailWindow>> UICardDetailWindow::CreateWindow(CardDataParam card, Callback<> finalAction,
                                                               bool closeWindow, bool isCardGet,
                                                               std::int32_t nestingPanelNo,
                                                               bool enableFavoriteChangeButton) {
    if (!card) card = CardDataParam();
    // The window opens after this answer, so a caller that must block presses meanwhile has to do
    // so before the call, as the card book does with its colliders.
    const GetCardInfoResponseParam info =
        co_await Work::cardDetail()->GetCardInfoFromServerAsync(card.cardID());
    // Closing the window and its close button share one action, which runs once.
    const Callback<> runOnce(
        [action = std::make_shared<Callback<>>(std::move(finalAction))] { std::exchange(*action, {})(); });
    // The copies of runOnce share one stored action, and a run empties the store first. With
    // closeWindow false, the close button runs the action, its owner closes the window, and the
    // close action then finds nothing left to run.
    const auto window = UICommonWindow::CreateUI<UICardDetailWindow>(
        WINDOW_NAME, {.nestingPanelNo = nestingPanelNo}, runOnce);
    if (!window) co_return nullptr;
    window->finalAction_ = runOnce;
    window->closeWindow_ = closeWindow;
    window->changeButton_->object().SetActive(enableFavoriteChangeButton);
    window->changeButton_->card = card;
    window->Setting(card, info, isCardGet);
    window->SetReward(card, info, isCardGet);
    co_return window;
}

// ---- What it shows

void UICardDetailWindow::Setting(const CardDataParam& card, const GetCardInfoResponseParam& info,
                                 bool isCardGet) {
    SetCardDetail(card, info);
    SceneObject &favorite = changeButton_->object(), &share = shareButton_->object();
    share.SetActive(isCardGet);
    // With the favourite button at x = -100 and the share button at x = 100, it lands at 0. A
    // second call on the same window would move it on to 50, so call Setting once per window.
    if (!isCardGet) favorite.SetPosition((favorite.position() + share.position()) / 2.0F);  // in the middle
    if (isCardGet) SetShareButton(card);
}

// Guests have nobody to share with: their button says OK.
void UICardDetailWindow::SetShareButton(const CardDataParam& card) {
    if (WhoPlays::IsFacebookAccountPlay())
        return shareButton_->AddDeleTemproaryTriggerEvent(
            [card] { FacebookGameManager::ShareGetCard(card, {}); });
    shareButtonMessageSetter_->SetMessageToUILabel("MSG_ID_GAME_COMMON_BTN_OK", MsgType::ID::MSG_TYPE_GAME);
    // The flag is read now, not at the press, so CreateWindow has to set it before it calls
    // Setting.
    if (closeWindow_)
        shareButton_->AddDeleTemproaryTriggerEvent({this, &UICardDetailWindow::Close});
    else
        shareButton_->AddDeleTemproaryTriggerEvent({this, &UICardDetailWindow::OnClickCustomCloseButton});
}

// What the server did not say, the table may know.
void UICardDetailWindow::SetCardDetail(const CardDataParam& card, const GetCardInfoResponseParam& info) {
    const auto known = [](const std::string& text, const std::string& otherwise) {
        return text.empty() ? otherwise : text;
    };
    const std::string element = known(info.element(), card.elementName());
    cardNameLabel_->SetText(
        known(info.name(), MsgManager::GetText(card.cardName(), MsgType::ID::MSG_TYPE_CARD)));
    tribalMessageSetter_->SetMessageToUILabel(
        "MSG_ID_GAME_CARD_DETAIL_CHARACTER_TRIBAL_" + known(info.tribal(), card.characterTribal()),
        MsgType::ID::MSG_TYPE_GAME);
    elementLabel_->SetText(GetElementName(element));
    elementIcon_->object().SetActive(!element.empty());
    std::string icon = "icon_" + element;
    // The text key takes the element as it stands, but the sprite name is in small letters: "Fire"
    // gives "icon_fire". Letters outside A to Z stay as they are.
    for (char& c : icon) c = 'A' <= c && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
    elementIcon_->SetSprite(icon);
    // Unlike the name, this text has no fallback in the table, so the label is blank when the
    // server sent none.
    flavorLabel_->SetText(info.flavour());
    UISpriteUtil::ChangeCardImageAsync(sprCard_, specialIcon_, card);
    UISpriteUtil::ChangeSprite(frame_, UICollectionCardImage::FrameOf(card),
                               UISpriteUtil::CHG_ATLAS_SPRITE_MODE::NOP);
    // The number is padded to four digits: 7 becomes 0007, while 12345 stays whole.
    bookNumberLabel_->SetText(
        fmt::format("{}{:04}", GameText("MSG_ID_GAME_CARD_DETAIL_NUMBER"), card.priority()));
    rarityLabel_->SetText(GetRarityStr(card.rarity()));
    obtainLabel_->SetText(card.obtainParam().GetObtainMessage(card.eventID(), card.obtainValue()));
}

std::string UICardDetailWindow::GetRarityStr(std::int32_t rarity) {
    std::string stars;
    // A rarity of 4 gives four full stars and two empty ones. The length is always MaxRarity
    // stars: 0 or less gives six empty ones, and more than 6 gives six full ones.
    for (std::int32_t star = 0; star < MaxRarity; ++star) stars += star < rarity ? "★" : "☆";
    return stars;
}

std::string UICardDetailWindow::GetElementName(const std::string& element) {
    return GameText("MSG_ID_GAME_ELEMENT_" + element);
}

void UICardDetailWindow::SetReward(const CardDataParam& card, const GetCardInfoResponseParam& info,
                                   bool isCardGet) {
    rewardButton_->cardID_ = card.cardID();
    rewardView_->SetReward(info.itemPackage());
    // A card just given counts through isCardGet, even if IsOwned does not say so yet. The result
    // has to be applied after rewardView_->SetReward, which changes the view's state itself.
    const bool isDue = info.itemPackage() && !info.rewarded() && (card.IsOwned() || isCardGet) &&
                       GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_GET_CARD_REWARD);
    isDue ? rewardView_->EnableView() : rewardView_->DisableView();
}

// ---- Closing

void UICardDetailWindow::OnClickCustomCloseButton() {
    closeWindow_ ? Close() : finalAction_();  // closing runs it, too
}

void UICardDetailWindow::OnRemove() {
    // Drops this copy without running it; the copy handed over as the close action still refers to
    // the shared one.
    finalAction_ = {};
    UICommonWindow::OnRemove();
}

}  // namespace Kd521
