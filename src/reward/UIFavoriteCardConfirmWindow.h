// Shows how others see the player with the present favourite card and with the new one, and asks which it
// shall be.
#pragma once

#include "data/reward/CardDataParam.h"
#include "ui/widget/buttons/UICommonButton.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UICollectionCardImage;
class UIUserContent;

class UIFavoriteCardConfirmWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "FavoriteCardConfirm";

    struct Result {
        std::string favoriteCardID;
        bool isCanceled = true;
    };

    // The player's record has the new card at once. With `canServerSave` the server hears of it too; else the
    // caller tells it. A null card means that there shall be no favourite.
    static void CreateUI(const CardDataParam& card, bool canServerSave);
    static Task<Result> CreateUIAsync(CardDataParam card, bool canServerSave);

    std::string windowName() const override { return WINDOW_NAME; }

private:
    void InitCommonParts(const CardDataParam& card, const std::string& beforeCardID, bool canServerSave);
    void ServerSaveAndClose(const std::string& cardID);
    void LocalSaveFavoriteCardID(const std::string& cardID);

    Result result_;

    Ref<UICollectionCardImage> beforeCard_, afterCard_;
    Ref<UIUserContent> beforeContent_, afterContent_;  // the player's row in a ranking
    Ref<Button> okButton_, cancelButton_;

    TEMPLATE_FIELDS(UIFavoriteCardConfirmWindow, beforeCard_, afterCard_, beforeContent_, afterContent_,
                    okButton_, cancelButton_)
};

// Offers the card that its window has set. While that card is the favourite, the button says so.
class UIFavoriteCardConfirmButton : public UICommonButton {
public:
    CardDataParam card{nullptr};

protected:
    void OnStart() override;
    void OnClickButton() override;
};

}  // namespace Kd521
