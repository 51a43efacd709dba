/*
 * Fills the grid of the settings window from the configuration table. An entry whose display
 * condition holds goes through a switch over its id, which picks the kind of row and binds it to a
 * setting, a window or a page. Rows are made in Add, which copies a template into the grid, fills
 * it and disables it where the lobby is needed. Switches and select boxes change the shared
 * WorkConfig through callbacks and raise canSaveConfig, which the window reads when it closes.
 * Language and graphics only reach temp fields, so the window has to fill these before it creates
 * the rows.
 */
#include "config/ConfigContentGenerator.h"

#include "app/SystemMain.h"
#include "app/link/ExternalLink.h"
#include "app/scene/GameSceneTransition.h"
#include "app/scene/SceneUtil.h"
#include "config/UIConfigWindow.h"
#include "core/CommonMessageID.h"
#include "data/GameDataManager.h"
#include "data/GlobalValueManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/config/WorkConfig.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/social/FacebookLoginManager.h"
#include "data/social/FacebookManager.h"
#include "data/social/WorkFriendList.h"
#include "engine/art/Display.h"
#include "engine/ui/Screen.h"
#include "mission/UIHowToPlayWindow.h"
#include "social/UIConnectToFacebookWindow.h"
#include "ui/dialog/UISimpleConfirmWindow.h"

namespace Kd521 {
namespace {

// A condition without a case hides its row, so a new kind in the table stays invisible until it is
// added here.
bool CanDisplay(ConfigDisplayConditionType::ID condition) {
    using enum ConfigDisplayConditionType::ID;
    switch (condition) {
        case NULL_:
        case SMART_PHONE:
            return true;
        case FACEBOOK:
            return SystemMain::IsFacebookAccountPlay();
        case GUEST:
            return SystemMain::IsGuestPlay();
        default:
            return false;
    }
}

// Without a GlobalValueManager the answer is false, and rows that need the lobby come out
// disabled.
bool IsInLobby() {
    return GlobalValueManager::instance() &&
           SceneUtil::IsLobbyScene(GlobalValueManager::instance()->GetSceneID());
}

void ClearJsonCache() {
    LocalDataManager::ClearJsonTextCache();
    // The forced close goes past the window's own UpdateClose, so the restart does not wait for
    // the server's answer to a save.
    UIConfigWindow::ForceCloseWindow();
    SystemMain::ReStart(false, SystemMain::accountType(), true);
}

void AskToClearJsonCache() {
    UISimpleConfirmWindow::CreateUI(
        {.text = MsgManager::GetText(CommonMessageID::BackToTitle), .onOK = &ClearJsonCache});
}

void AskForFriends() {
    FacebookPermissionActivateManager::LogInWithPublishPermissions({FacebookManager::PERMISSION_FRIENDS}, [] {
        // The lobby is looked up when the answer comes, not before the login, because the scene
        // may have changed in between.
        if (!Work::lobby()) return;
        if (GameSceneTransition::nowSceneName() == "CasinoLobby" && !Work::lobby()->isEventMap())
            Work::lobby()->IsFriendListUpdated = true;  // the friend list there asks the server itself
        else
            Work::friends()->ForceUpdateFriendListNoCallerAsync(true);
    });
}

}  // namespace

// The rows enter the grid in the order of the table. The caller has to reposition the grid
// afterwards.
void ConfigContentGenerator::CreateAllConfigItems() {
    for (const auto& [id, param] : ConfigDataManager::GetAllConfigParams()) {
        if (CanDisplay(param.condition())) CreateConfigItem(param);
    }
}

void ConfigContentGenerator::CreateConfigItem(const ConfigDataParam& param) {
    using enum ConfigName::ID;
    // The callbacks below keep their own reference to the settings, because they outlive this
    // generator, which UpdateInit creates as a temporary.
    const Ref<WorkConfig> config = Work::config();
    // Adds a switch for a setting that nothing else depends on.
    const auto add = [&](bool WorkConfig::* setting) {
        // Both captures are copies: setting is a parameter of add and is gone when the switch is
        // pressed.
        AddSwitch(param, (*config).*setting, [config, setting](bool isOn) { (*config).*setting = isOn; });
    };

    switch (param.configID()) {
        // --- sound ---
        case CONFIG_ID_VOL:
            // The cast drops the fraction so that the text can match an entry of the list: 50 as a
            // float becomes "50", whereas std::to_string on the float itself would give
            // "50.000000" and match none.
            return AddSelectBox(
                param, std::to_string(static_cast<std::int32_t>(config->masterVolume())),
                [config](const std::string& percent) { config->set_masterVolume(std::stof(percent)); });
        // The sound settings are reached through getters and setters, so add, which needs a
        // pointer to a bool member, cannot bind them.
        case CONFIG_ID_BGM:
            return AddSwitch(param, config->isEnableBGM(), {config, &WorkConfig::set_isEnableBGM});
        case CONFIG_ID_SE:
            return AddSwitch(param, config->isEnableSE(), {config, &WorkConfig::set_isEnableSE});

        // --- what the window applies when it closes ---
        case CONFIG_ID_LANGUAGE:
            // The list holds message ids, so the language is turned into one for the look-up and
            // back when chosen. Without a stored language the value-initialised id is used. On
            // closing, SaveAsync compares tempLangType with langType to see whether the texts must
            // be reloaded.
            return AddSelectBox(
                param, std::string(LangType::ID_TO_MESSAGE(config->langType().value_or(LangType::ID{}))),
                [config](const std::string& name) { config->tempLangType = LangType::MESSAGE_TO_ID(name); });
        case CONFIG_ID_GRAPHIC:
            return add(&WorkConfig::tempGraphicLowSetting);

        // --- the game ---
        case CONFIG_ID_AUTO_BIGWIN:
            return add(&WorkConfig::isAutoSkipBigWin);
        case CONFIG_ID_AUTO_BONUS:
            return add(&WorkConfig::isAutoSkipBonusGame);
        case CONFIG_ID_AUTO_STEAL:
            // With the flag off there is no row at all, unlike a row for the lobby only, which
            // appears but is disabled.
            if (GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_PUZZLE_AUTO_STEAL))
                add(&WorkConfig::isAutoSteal);
            return;
        case CONFIG_ID_SCREEN: {
            Display& display = Screen::current().display();
            // The present mode picks the entry shown first: param02 for full screen, param01
            // otherwise.
            return AddSelectBox(
                param, param.Get(display.isFullScreen() ? "param02" : "param01"),
                [&display](const std::string&) { display.SetFullScreen(!display.isFullScreen()); });
        }
        case CONFIG_ID_NOTICE_BONUS_ROULETTE:
            return add(&WorkConfig::enableBonusRouletteNotice);
        case CONFIG_ID_NOTICE_PIECE_STEAL:
            return add(&WorkConfig::enablePieceStealNotice);
        case CONFIG_ID_NOTICE_TRAP_BREAK:
            return add(&WorkConfig::enableTrapBreakNotice);

        // --- other windows and pages ---
        case CONFIG_ID_HOW_TO_PLAY:
            // Copies the view instead of capturing this, since the generator no longer exists when
            // the button is pressed.
            return AddButton(param, [view = scrollView_] { OpenHowToPlay(view); });
        case CONFIG_ID_SYNCHRONIZE_ACCOUNT:
            return AddButton(param, [] { UIConnectToFacebookWindow::CreateUI(); });
        case CONFIG_ID_CLEAR_JSON_CACHE:
            return AddButton(param, &AskToClearJsonCache);
        case CONFIG_ID_ACTIVE_FRIENDS:
            return AddButton(param, &AskForFriends);
        case CONFIG_ID_FANPAGE:
            return AddButton(param, &AppLink::OpenFanPage);
        case CONFIG_ID_FAQ:
            return AddButton(param, &AppLink::OpenFAQPage);
        case CONFIG_ID_PRIVACY_POLICY:
            return AddButton(param, &AppLink::OpenPrivacyPolicyPage);
        case CONFIG_ID_TERMS_AND_CONDITIONS:
            return AddButton(param, &AppLink::OpenTermsOfServicePage);
        case CONFIG_ID_SUPPORT:
            return AddButton(param, &AppLink::OpenSupportPage);
        case CONFIG_ID_COPYRIGHT:
            return AddButton(param, &AppLink::OpenCopyrightPage);
        case CONFIG_ID_RATE_US:
            return AddButton(param, &AppLink::OpenStorePage);
        default:
            // Titles are known by their type, not by an id. Any other entry whose id has no case
            // above gets no row.
            if (param.type() == ConfigItemType::ID::TITLE) Add<UIConfigTitle>(rows_.configTitle_, param);
    }
}

template <class T>
void ConfigContentGenerator::Add(const ObjectRef& row, const ConfigDataParam& param, auto&&... contents) {
    // The item is held as T and not as the base class, because Init is not virtual and takes
    // different arguments in each kind of row. The template must therefore carry the component T.
    const auto item = AddCopy(*row, &uiGridObject_->object())->template GetComponent<T>();
    item->Init(param, std::forward<decltype(contents)>(contents)...);
    // Has to follow Init: a disabled switch uses the value set there to decide which side stays
    // bright.
    if (param.lobbyOnly() && !IsInLobby()) item->Disable();
}

// Leaves canSaveConfig alone, as a press here changes no setting by itself.
void ConfigContentGenerator::AddButton(const ConfigDataParam& param, Callback<> onClick) {
    Add<UIConfigOneButton>(rows_.configOneButton_, param, std::move(onClick));
}

void ConfigContentGenerator::AddSwitch(const ConfigDataParam& param, bool value, Callback<bool> onChange) {
    Add<UIConfigTwoSelect>(rows_.configTwoSelect_, param, value, [onChange](bool isOn) {
        // Raised at each press and not lowered when the old value returns, so switching off and on
        // again still leads to a save.
        Work::config()->canSaveConfig = true;
        onChange(isOn);
    });
}

void ConfigContentGenerator::AddSelectBox(const ConfigDataParam& param, const std::string& value,
                                          OnSelect onChange) {
    Add<UIConfigSelectBox>(rows_.configSelectBox_, param, value, [onChange](const std::string& chosen) {
        Work::config()->canSaveConfig = true;
        onChange(chosen);
    });
}

void ConfigContentGenerator::OpenHowToPlay(const Ref<ScrollView>& view) {
    view->object().SetActive(false);
    UIHowToPlayWindow::CreateUIFromConfig([view] { view->object().SetActive(true); });
}

}  // namespace Kd521
