#include "config/UIConfigWindow.h"

#include "app/scene/GameSceneTransition.h"
#include "app/scene/SceneUtil.h"
#include "data/GlobalValueManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/config/WorkConfig.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/slot/WorkSlot.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIConfigWindow)
REGISTER_COMPONENT(UIConfigButton)

namespace {

// Applies the language and the graphics, which wait until the window closes.
void TakeOverChoices(WorkConfig& config) {
    config.set_langType(config.tempLangType);
    config.isGraphicLow = config.tempGraphicLowSetting;
}

}  // namespace

void UIConfigWindow::UpdateInit() {
    const auto& config = Work::config();
    config->canSaveConfig = false;
    config->tempLangType = config->langType();
    config->tempGraphicLowSetting = config->isGraphicLow;

    ConfigContentGenerator(rows_, uiGridObject_, scrollView_).CreateAllConfigItems();
    uiGridObject_->Reposition();
    scrollView_->ResetPosition();
    scrollView_->UpdateBars();
    UICommonWindow::UpdateInit();
}

void UIConfigWindow::ForceCloseWindow() {
    if (BoardManager::IsOpen(WINDOW_NAME)) {
        BoardManager::GetMessageParam(WINDOW_NAME)
            ->obj->GetComponent<UIConfigWindow>()
            ->UICommonWindow::UpdateClose();
    }
}

void UIConfigWindow::UpdateClose() {
    if (!std::exchange(Work::config()->canSaveConfig, false)) return UICommonWindow::UpdateClose();
    step_.set_step(STEP::NOP);
    SaveAsync();
}

// What the player has set counts until the next restart, whatever the server answers.
Task<void> UIConfigWindow::SaveAsync() {
    const Ref<WorkConfig> config = Work::config();
    const bool isOtherLanguage = config->tempLangType != config->langType();
    const bool isOtherGraphic = config->tempGraphicLowSetting != config->isGraphicLow;
    TakeOverChoices(*config);

    const auto isAnswered = std::make_shared<bool>(false);
    GameConnectionManager::SaveCurConfigWithWaitForOrder(
        [isAnswered](GameResponseParam) { *isAnswered = true; });
    co_await Until([isAnswered] { return *isAnswered; }).With(&object());

    const bool isInLobby = SceneUtil::IsLobbyScene(GlobalValueManager::instance()->GetSceneID());
    if ((isOtherLanguage && isInLobby) || isOtherGraphic)
        co_await ReloadAsync();
    else
        UICommonWindow::UpdateClose();
}

// Reads the texts again and enters the lobby anew, so that the whole screen follows the change.
Task<void> UIConfigWindow::ReloadAsync() {
    UIWaitForOrderWindow::CreateUI();
    MsgManager::ReloadDic();
    co_await Until(&MsgManager::IsComplete);
    Work::lobby()->ChangeLobbyType(Work::lobby()->lobbyMapID(), Work::lobby()->CurrentLobbyType());
    UICommonWindow::UpdateClose();
}

// Saves the changes of a window that goes without being closed: a mission that ends behind it leads on to
// another scene, and some rows start the game anew. At the end of the game there is no connection for it.
void UIConfigWindow::OnRemove() {
    if (Work::instance() && GameConnectionManager::instance() &&
        std::exchange(Work::config()->canSaveConfig, false)) {
        TakeOverChoices(*Work::config());
        GameConnectionManager::SaveCurConfig({});
    }
    UICommonWindow::OnRemove();
}

void UIConfigButton::OnClickButton() {
    constexpr float NOMAL_VOL = 1;
    constexpr float ZERO_VOL = 0;
    const Ref<WorkSlot> slot = Work::slot();
    slot->ProhibitSlotButton();
    slot->SetVolume(NOMAL_VOL, ZERO_VOL);
    UIConfigWindow::CreateUI([slot] {
        if (GameSceneTransition::nowSceneName() != "SlotScene") return;
        slot->UpdateSlotButton();
        slot->SetVolume(NOMAL_VOL, NOMAL_VOL);
    });
}

}  // namespace Kd521
