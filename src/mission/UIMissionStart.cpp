/*
 * Shows the banner at the start of a mission and after a failed one, and settles what follows.
 * AddMe prepares the banner, FrameUpdate watches time and spins, and CloseWindow starts the exit
 * animation, at whose end Uninit clears up. From there End runs the final action and, after a
 * failure, leads to the lobby. If the player has got more spins in the meantime, the machine is
 * revived instead. The mission's text, limit and progress come from the stage's shared work data.
 */
#include "mission/UIMissionStart.h"

#include "app/sound/SoundManager.h"
#include "bonus/Presentation.h"
#include "core/ColorUtil.h"
#include "core/GlobalTimer.h"
#include "core/SoundNames.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/widget/numbers/UICountDownTimer.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIMissionStart)

void UIMissionStart::AddMe(MISSION_STATE state, Callback<> finalAction) {
    const auto banner = FetchPresentation<UIMissionStart>();
    if (banner && !banner->IsCanCreate()) return;
    if (banner) banner->CreateModel(std::string(BASE_PATH) + MY_PATH, true, true);
    // With nothing to show, what should follow the banner happens at once, so the game does not
    // wait for it.
    if (!banner || !banner->thisModel()) return End(state, finalAction);
    banner->missionState_ = state;
    banner->finalAction_ = std::move(finalAction);
    // The banner is fetched and may carry marks of its last showing. A closed mark left over would
    // make CloseWindow do nothing.
    banner->isWindowClosed_ = banner->isContinued_ = false;
    banner->curStopTime_ = 0;
    banner->Init();
}

bool UIMissionStart::IsShown() {
    const auto banner = FetchPresentation<UIMissionStart>();
    return banner && banner->IsCanPlay();
}

// ---- The content

void UIMissionStart::Init() {
    UIBoardBase_Varn::Init();
    // Uninit takes this layer off again, so the two have to stay paired.
    ControlManager::instance()->PushLayer();
    SetMissionContent();
    if (missionState_ == MISSION_STATE::FAIL) {
        SetTitleMessage("MSG_ID_GAME_MISSION_TITLE_FAILED", "#AF92FF", "#525DB4");
        SetTitleSprite("mission_failed");
        SoundManager::Play("BGM_MISSION_FAIL01");
    } else {
        SetTitleMessage("MSG_ID_GAME_MISSION_TITLE_START", "#D2E2EB", "#88A2B5");
        SetTitleSprite("mission_start");
        SoundManager::Play(SEName::MissionStart01);
    }
    // More spins help only where spins were the limit; other failures get the plain banner that a
    // tap closes.
    const bool canContinue =
        missionState_ == MISSION_STATE::FAIL && Work::slotStageInfo()->isSpinRestrictionMission();
    SafeFindChildren(thisModel(), "continue")->SetActive(canContinue);
    // Returns before the full-screen button is set up, which would otherwise close the offer on a
    // tap anywhere.
    if (canContinue) return OfferToContinue();
    const auto screen = SafeGetComponentInChildren<Button>(thisModel(), "fullscreen_button");
    ControlManager::instance()->AddButton(screen);
    screen->SetDeleTriggerEvent(Callback<>(this, &UIMissionStart::CloseWindow));
}

void UIMissionStart::SetMissionContent() {
    const auto& stage = Work::slotStageInfo();
    SafeGetComponentInChildren<Label>(thisModel(), "text_label_01")->SetText(stage->txtMission());
    SafeGetComponentInChildren<Label>(thisModel(), "text_label_02")->SetText(stage->GetLimitText());
    SafeGetComponentInChildren<Sprite>(thisModel(), "missionIcon")->SetSprite(stage->missionIconSpriteName());
    SafeGetComponentInChildren<Sprite>(thisModel(), "s_UiLvGage")->SetFill(stage->CurProgressPercent() / 100);
}

void UIMissionStart::SetTitleMessage(const char* messageID, std::string_view top, std::string_view bottom) {
    for (const auto& [name, message] :
         {std::pair("text_mission", "MSG_ID_GAME_MISSION_TITLE_MISSION"), {"text_comp", messageID}}) {
        const auto title = SafeGetComponentInChildren<Label>(thisModel(), name);
        title->SetText(MsgManager::GetText(message));
        // The style is copied, given two new colours and set back, so the rest of it stays as it
        // was designed.
        TextStyle style = title->style();
        style.top = ColorUtil::ToColor(top);
        style.bottom = ColorUtil::ToColor(bottom);
        title->SetStyle(style);
    }
}

// The second ornament is the first one turned over.
void UIMissionStart::SetTitleSprite(const std::string& spriteBaseName) {
    for (const char* name : {"acce01", "acce02"})
        SafeGetComponentInChildren<Sprite>(thisModel(), name)->SetSprite(spriteBaseName + "01");
}

// Taps beside the buttons do nothing: the player has to decide.
void UIMissionStart::OfferToContinue() {
    const ObjectRef offer = SafeFindChildren(thisModel(), "continue");
    for (const auto& button : offer->GetComponentsInChildren<Button>(true))
        ControlManager::instance()->AddButton(button);
    SafeGetComponentInChildren<Button>(offer, "menu_plate")
        ->SetDeleTriggerEvent(Callback<>(this, &UIMissionStart::CloseWindow));
    // The offer stays when its clock has run out.
    if (const auto timer = offer->GetComponentInChildren<UICountDownTimer>(true)) timer->StartCountDown({});
}

// ---- The end

void UIMissionStart::FrameUpdate() {
    if (!thisModel()) return;
    // Unscaled time keeps the banner's wait independent of the game's speed.
    curStopTime_ += GlobalTimer::unscaledDeltaTime();
    // The start banner goes by itself after AUTO_SKIP_TIME, while a failure waits for the player
    // or for new spins.
    const bool isOver = missionState_ != MISSION_STATE::FAIL && curStopTime_ >= AUTO_SKIP_TIME;
    // Once set, the mark stays for this showing, even if the spins are no longer there when Uninit
    // runs.
    isContinued_ |= CanRecoverFromFail();
    if (isOver || isContinued_) CloseWindow();
}

bool UIMissionStart::CanRecoverFromFail() const {
    const auto& stage = Work::slotStageInfo();
    return missionState_ == MISSION_STATE::FAIL && stage->isSpinRestrictionMission() && stage->hasSpinsLeft();
}

void UIMissionStart::CloseWindow() {
    // The order matters: while the banner cannot play yet, the closed mark is not set, and a later
    // call can still close it.
    if (!IsCanPlay() || std::exchange(isWindowClosed_, true)) return;
    const auto shown = GetAnimator(thisModel());
    // Registered before the exit begins, so that its end is not missed.
    NotifyOnEnter<DeleNotify1>(shown, {this, &UIMissionStart::Uninit});
    EnableWithSetBool(shown, "exit", true);
}

// When the server does not sell the spins after all, the mission fails again with the next spin.
void UIMissionStart::Uninit() {
    // Asked before missionState_ is cleared, because CanRecoverFromFail reads it. Spins that
    // arrive during the exit still count.
    const bool goesOn = isContinued_ || CanRecoverFromFail();
    // State and action are moved into locals, since End needs them after the banner has been
    // cleared.
    const MISSION_STATE state = std::exchange(missionState_, MISSION_STATE::NONE);
    const Callback<> finalAction = std::exchange(finalAction_, {});
    ControlManager::instance()->PopLayer();
    Finish(true);
    // The final action belongs to a mission that has really ended; one that goes on does not run
    // it.
    if (!goesOn) return End(state, finalAction);
    if (const auto& machine = Work::slot()->slotHandler()) machine->ResurrectFromMissionFailed();
}

void UIMissionStart::End(MISSION_STATE state, const Callback<>& finalAction) {
    finalAction();
    // Only a failure at a running machine leads to the lobby. The final action has already run by
    // then in either case.
    if (state != MISSION_STATE::FAIL || Work::slot()->GetMachineState() == SlotMachineState::ID::NULL_)
        return;
    Work::slot()->ChangeToLobbySceneAfterPlayEnd(SlotMissionEndState::ID::TIME_OUT);
}

}  // namespace Kd521
