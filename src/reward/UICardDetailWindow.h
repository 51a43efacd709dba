// One card in full: its picture, what is told of it, its place in the book, and its reward.
#pragma once

#include "data/reward/CardDataParam.h"
#include "data/reward/WorkCardDetail.h"
#include "ui/window/UICommonWindow.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace Kd521 {

class MsgSetterForUILabel;
class UICardDetailRewardView;
class UIFavoriteCardConfirmButton;
class UIGetCardRewardButton;

class UICardDetailWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "CardDetail";
    static constexpr std::int32_t NESTING_PANEL = 100;  // where it usually opens
    static constexpr std::int32_t MaxRarity = 6;

    // Asks the server for the texts first; without them it opens with what the table says. `isCardGet` is for
    // a card that the player has just been given. The action runs once, when the window is done with, or
    // cannot be opened.
    static void CreateUI(const CardDataParam& card, const Callback<>& finalAction = {},
                         bool closeWindow = true, bool isCardGet = false,
                         std::int32_t nestingPanelNo = NESTING_PANEL,
                         bool enableFavoriteChangeButton = false);
    static Task<void> CreateUIAsync(CardDataParam card, bool closeWindow, bool isCardGet,
                                    std::int32_t nestingPanelNo, bool enableFavoriteChangeButton);

    static std::string GetRarityStr(std::int32_t rarity);
    static std::string GetElementName(const std::string& element);

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void OnClickCustomCloseButton() override;
    void OnRemove() override;

private:
    static Task<Ref<UICardDetailWindow>> CreateWindow(CardDataParam card, Callback<> finalAction,
                                                      bool closeWindow, bool isCardGet,
                                                      std::int32_t nestingPanelNo,
                                                      bool enableFavoriteChangeButton);
    void Setting(const CardDataParam& card, const GetCardInfoResponseParam& info, bool isCardGet);
    void SetShareButton(const CardDataParam& card);
    void SetCardDetail(const CardDataParam& card, const GetCardInfoResponseParam& info);
    void SetReward(const CardDataParam& card, const GetCardInfoResponseParam& info, bool isCardGet);

    Ref<Sprite> sprCard_, specialIcon_, elementIcon_, frame_;
    Ref<Label> cardNameLabel_, flavorLabel_, rarityLabel_, elementLabel_, bookNumberLabel_, obtainLabel_;
    Ref<MsgSetterForUILabel> tribalMessageSetter_, shareButtonMessageSetter_;
    Ref<UIFavoriteCardConfirmButton> changeButton_;
    Ref<UICardDetailRewardView> rewardView_;
    Ref<UIGetCardRewardButton> rewardButton_;
    Ref<Button> shareButton_;

    Callback<> finalAction_;
    // If false, the close button only runs the final action, whose owner closes the window.
    bool closeWindow_ = true;

    TEMPLATE_FIELDS(UICardDetailWindow, sprCard_, specialIcon_, elementIcon_, frame_, cardNameLabel_,
                    flavorLabel_, rarityLabel_, elementLabel_, bookNumberLabel_, obtainLabel_,
                    tribalMessageSetter_, shareButtonMessageSetter_, changeButton_, rewardView_,
                    rewardButton_, shareButton_)
};

}  // namespace Kd521
