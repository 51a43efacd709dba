/*
 * Carries out what the tools of the debug menu offer: restarting, sending logs, throwing, and
 * changing frame rate, language, lobby map and game speed. Initialize ties the buttons to their
 * actions, while SetActive prepares a tool when it is shown and, for frame rate and speed, returns
 * to the default. The settings live in the game's clock, the Game object and MsgManager, which the
 * overlay windows change too, so neither side can count on its last choice still being in force.
 */
#include "debug/DebugTools.h"

#include "app/SystemMain.h"
#include "app/link/ExternalLink.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/lobby/LobbyBannerDataManager.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "debug/AppInfo.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "net/GameConnectionManager.h"
#include "ui/dialog/UIWaitForOrderWindow.h"

namespace Kd521::DebugTools {

REGISTER_COMPONENT(DebugAppRestarter)
REGISTER_COMPONENT(DebugClientLogSender)
REGISTER_COMPONENT(DebugExceptionThrower)
REGISTER_COMPONENT(DebugFPSChanger)
REGISTER_COMPONENT(DebugLanguageChanger)
REGISTER_COMPONENT(DebugLobbyMapChanger)
REGISTER_COMPONENT(DebugTimeScaleChanger)
REGISTER_COMPONENT(DebugBonusGameSelector)
REGISTER_COMPONENT(DebugFacebookShare)
REGISTER_COMPONENT(DebugPurchaseStatusChecker)
REGISTER_COMPONENT(DebugSlotMissionSelector)
REGISTER_COMPONENT(DebugSlotMissionProgressCheater)

// ---- Restart

void DebugAppRestarter::Initialize() {
    OnClick(RestartButton, *this, [this] { Restart(false); });
    OnClick(RestartWithoutLoginButton, *this, [this] { Restart(true); });
}

void DebugAppRestarter::Restart(bool needReLogin) {
    // The account type is passed on unchanged, so the restart keeps the present kind of account.
    SystemMain::ReStart(needReLogin, SystemMain::accountType(), false);
    CloseWindow();
}

// Clearing the flag brings back the overlay's column of buttons. The object is destroyed last, as
// this component belongs to it.
void DebugAppRestarter::CloseWindow() {
    if (UIWaitForOrderWindow::IsOpen()) UIWaitForOrderWindow::CloseUI();
    AppInfo::set_isDebugInvisible(false);
    object().Destroy();
}

// ---- Reports

void DebugClientLogSender::SendTestLog() {
    // The order of the tests matters: the stage info is asked only once a slot handler is known to
    // exist. What decides is the mission to destroy a boss; in all other cases, the lobby
    // included, the login log is sent.
    const bool isBattle =
        Work::slot() && Work::slot()->HasSlotHandler() && Work::slotStageInfo()->IsDestroyBossMission();
    if (isBattle) {
        Work::slot()->slotHandler()->SendClientLog(ClientLogCode::ID::TEST, JsonConverter());
    } else {
        GameConnectionManager::SendLoginLog(SystemMain::loginLogParam());
    }
}

void DebugExceptionThrower::Initialize() {
    // Nothing here catches the exception, so it leaves the click handler and reaches whatever
    // handles errors above it.
    OnClick(ThrowButton, *this, [] { throw StateError("DEBUG EXCEPTION"); });
}

// ---- Frame rate

void DebugFPSChanger::Initialize() {
    // The table dies with this method, so the handlers copy rate and text; the text pointers stay
    // valid because they point to literals. ZeroFPSButton sets 1 and not 0, so frames still come
    // and another button can be pressed.
    const struct {
        Ref<CanvasButton> button;
        std::int32_t fps;
        const char* text;
    } RATES[] = {{DefaultFPSButton, 60, "60FPS (Default)"},
                 {HalfFPSButton, 30, "30FPS"},
                 {QuarterFPSButton, 15, "15FPS"},
                 {FiveFPSButton, 5, "5 FPS"},
                 {ZeroFPSButton, 1, "1 FPS"}};
    for (const auto& [button, fps, text] : RATES)
        OnClick(button, *this, [this, fps, text] { SetFPS(fps, text); });
}

void DebugFPSChanger::SetFPS(std::int32_t fps, const std::string& text) {
    Game::current().SetTargetFrameRate(fps);
    if (TextMesh) TextMesh->SetText(text);
}

void DebugFPSChanger::SetActive(bool isActive) {
    DebugToolBase::SetActive(isActive);
    // Showing the tool always returns to 60, whatever was chosen before; hiding it leaves the rate
    // alone.
    if (isActive) SetFPS(60, "60FPS (Default)");
}

// ---- Language

void DebugLanguageChanger::InitializeDropdown() {
    if (!LanguageDropdown) return;
    std::vector<std::string> names;
    // The options are the enumerator names themselves, because DropdownValueChanged turns the
    // chosen text back into a LanguageType by name.
    for (const auto& member : EnumMembers<LanguageType>()) names.emplace_back(member.name);
    LanguageDropdown->AddOptions(names);
    LanguageDropdown->onChange().Add({this, &DebugLanguageChanger::DropdownValueChanged});
}

void DebugLanguageChanger::DropdownValueChanged() {
    // A text that names no enumerator falls back to English.
    OpenWindow(EnumFromName<LanguageType>(LanguageDropdown->chosen()).value_or(LanguageType::English));
}

void DebugLanguageChanger::OpenWindow(LanguageType languageType) {
    using enum LangType::ID;
    // The number of a LanguageType is used as the index, so this list has to keep the order of
    // that enum: value 1 gives MSG_LANG_TYPE_ESP. A value past the end gives English, and so does
    // a negative one, which becomes huge as a size_t.
    static constexpr LangType::ID LANGUAGES[] = {
        MSG_LANG_TYPE_ENG, MSG_LANG_TYPE_ESP, MSG_LANG_TYPE_FRE, MSG_LANG_TYPE_GER, MSG_LANG_TYPE_ITA,
        MSG_LANG_TYPE_ARA, MSG_LANG_TYPE_PRT, MSG_LANG_TYPE_RUS, MSG_LANG_TYPE_DUT, MSG_LANG_TYPE_HIN,
        MSG_LANG_TYPE_IND, MSG_LANG_TYPE_DNK, MSG_LANG_TYPE_FIN, MSG_LANG_TYPE_NOR, MSG_LANG_TYPE_SWE};
    if (!MsgManager::instance()) return;
    const auto index = static_cast<std::size_t>(languageType);
    MsgManager::instance()->set_DebugLangType(index < std::size(LANGUAGES) ? LANGUAGES[index]
                                                                           : MSG_LANG_TYPE_ENG);
}

void DebugLanguageChanger::SetActive(bool isActive) {
    // The dropdown goes back to its first entry both when the tool is shown and when it is hidden.
    if (LanguageDropdown) LanguageDropdown->SetValue(0);
    DebugToolBase::SetActive(isActive);
}

// ---- Lobby map

void DebugLobbyMapChanger::SetActive(bool isActive) {
    // The dropdown is filled on the first showing and not again, as a second run would add the
    // events and the listener twice. Hiding the tool before that does not use up the flag, since
    // isActive is tested first.
    if (isActive && !std::exchange(isFilled_, true)) InitializeDropdown();
    DebugToolBase::SetActive(isActive);
}

void DebugLobbyMapChanger::InitializeDropdown() {
    if (!LobbySelectDropdown) return;
    std::vector<std::string> events;
    for (const auto& banner : LobbyBannerDataManager::GetStageEventBannerParams())
        events.push_back(banner.eventID());
    LobbySelectDropdown->AddOptions(events);
    LobbySelectDropdown->onChange().Add({this, &DebugLobbyMapChanger::DropdownValueChanged});
}

void DebugLobbyMapChanger::DropdownValueChanged() {
    // Entry 0 leaves the map as it is; from entry 1 on, the text of the option is taken as the
    // event ID.
    if (LobbySelectDropdown->value() > 0) ChangeMap(LobbySelectDropdown->chosen());
}

void DebugLobbyMapChanger::ChangeMap(const std::string& eventID) {
    // Does nothing without lobby data. The lobby type is derived from the event, so the two always
    // match.
    if (Work::lobby()) Work::lobby()->ChangeLobbyType(eventID, LobbyUtil::GetNextLobbyType(eventID));
}

// ---- Time

void DebugTimeScaleChanger::Initialize() {
    using enum TimeScale;
    // The buttons only change the property, and this subscription passes the value on to the clock
    // and the text.
    TimeScaleReactiveProperty.Subscribe([this](TimeScale value) { SetTimeScale(value); }).EndWith(*this);
    OnClick(StopButton, *this, [this] { TimeScaleReactiveProperty = Stop; });
    OnClick(PlayButton, *this, [this] { TimeScaleReactiveProperty = Default; });
    OnClick(SlowButton, *this, [this] { Step(-1); });
    OnClick(FastButton, *this, [this] { Step(1); });
    // Windows that stop game time set it to the usual pace when they close: the chosen pace comes back then.
    Watch(*this, [] { return World::current().clock().timeScale(); })
        .Subscribe([this](double scale) {
            // SetTimeScale is called directly, since the property still holds the chosen value.
            // This cannot go round in circles: the call sets a scale other than 1, which fails the
            // test the next time.
            if (scale == 1 && TimeScaleReactiveProperty != Default) SetTimeScale(TimeScaleReactiveProperty);
        })
        .EndWith(*this);
}

void DebugTimeScaleChanger::Step(std::int32_t steps) {
    const TimeScale now = TimeScaleReactiveProperty;
    // Slower and faster have no effect while time is stopped; Play leads out of it.
    if (now == TimeScale::Stop) return;
    // The step is taken on the enumerator's number, so VerySlow to Fastest have to be consecutive
    // and in rising order. At either end a further step changes nothing, so Slow never leads to
    // Stop.
    TimeScaleReactiveProperty = std::clamp(static_cast<TimeScale>(static_cast<std::int32_t>(now) + steps),
                                           TimeScale::VerySlow, TimeScale::Fastest);
}

void DebugTimeScaleChanger::SetTimeScale(TimeScale value) {
    using enum TimeScale;
    static constexpr struct {
        TimeScale value;
        double scale;
        const char* text;
    } SCALES[] = {{Stop, 0, "STOP (0%)"},          {VerySlow, 0.25, "Very Slow (25%)"},
                  {Slow, 0.5, "Slow (50%)"},       {Default, 1, "Default (100%)"},
                  {Fast, 2, "Fast (200%)"},        {VeryFast, 4, "VeryFast (400%)"},
                  {Fastest, 10, "Fastest (1000%)"}};
    const auto* const row = std::ranges::find(SCALES, value, [](const auto& one) { return one.value; });
    const bool isKnown = row != std::end(SCALES);
    // A value without a row leaves the clock as it is and empties the text.
    if (isKnown) World::current().clock().SetTimeScale(row->scale);
    if (TextMesh) TextMesh->SetText(isKnown ? row->text : "");
}

void DebugTimeScaleChanger::SetActive(bool isActive) {
    DebugToolBase::SetActive(isActive);
    // The chosen speed does not survive a new showing of the tool. Going through the property
    // keeps the watcher in Initialize from bringing the old speed back.
    if (isActive) TimeScaleReactiveProperty = TimeScale::Default;
}

// ---- The player's page

void DebugLink::OpenUserPage() {
    // Nothing is opened when the address text is empty or the user data is not there. The search
    // ID is appended at the very end, so the address has to be one that an ID can complete.
    if (!*USER_PAGE || !Work::userInfo()) return;
    ExternalLink::OpenURL(MsgManager::ReplaceName(USER_PAGE, std::string()) + Work::userInfo()->searchID());
}

}  // namespace Kd521::DebugTools
