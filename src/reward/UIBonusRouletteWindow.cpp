/*
 * Takes a player through the bonus roulette, from the request for a spin to the collected chips,
 * and once more if a respin is bought. The server's answer comes first; StartSpin keeps it in
 * curSpinResponse_ and starts one routine for each ring. From then on rltState leads: UpdateStay
 * looks at it in each frame and runs the stop button, the counts and the collect button in the
 * order of the STATE values. The first spin's prize stays in an acting buffer named WINDOW_NAME
 * until CollectChips or OnRemove releases it. Answers may outlive the window, hence the alive()
 * checks.
 */
#include "reward/UIBonusRouletteWindow.h"

#include "app/scene/SceneTransitionManager.h"
#include "app/sound/SoundManager.h"
#include "core/CommonMessageID.h"
#include "core/GameConfig.h"
#include "core/MathUtil.h"
#include "core/SoundNames.h"
#include "data/GlobalValueManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/mission/WorkDailyMission.h"
#include "data/player/WhoPlays.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/social/FacebookGameManager.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkVipPoint.h"
#include "engine/FieldReader.h"
#include "engine/ui/Screen.h"
#include "mission/UIDailyMissionCompleteWindow.h"
#include "net/GameConnectionManager.h"
#include "net/ServerErrorWindow.h"
#include "reward/UIBonusRouletteFrameEffect1.h"
#include "reward/UIBonusRouletteRespinButton.h"
#include "store/UIChipStoreWindow.h"
#include "store/UIChipsLabel.h"
#include "ui/dialog/UISimpleMessageWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/widget/motion/WidgetTime.h"
#include "ui/widget/numbers/Number.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIBonusRouletteWindow)

using PieceType = BonusRouletteParamData::TYPE;

// ---- Opening

void UIBonusRouletteWindow::CreateUI(Callback<> onClose) {
    UICommonWindow::CreateUI<UIBonusRouletteWindow>(
        WINDOW_NAME, {.foregroundParticle = true, .nestingPanelNo = 1}, std::move(onClose));
}

void UIBonusRouletteWindow::OnStart() {
    // These four times are taken once, at opening, and serve only SendCanNotPlayLog, which sets
    // the client's clock beside the server's.
    const UserTimeBonusParam bonus = Work::timeBonus()->Get(rouletteID_);
    serverTime_ = bonus.NextBonus100NanoTicks();
    clientTime_ = TimeUtil::utcTicks();
    necessaryTime_ = bonus.GetNecessary100NanoTicks();
    elapsedTime_ = bonus.GetElapsed100NanoTicks();

    shareUI_->SetActive(WhoPlays::IsFacebookAccountPlay());
    gemLabel_->set_playSE(!Work::slot()->HasSlotHandler());
    btnRltStop_->SetDeleTriggerEvent({this, &UIBonusRouletteWindow::OnClickStopButton});
    btnCollect_->SetDeleTriggerEvent({this, &UIBonusRouletteWindow::OnClickCollectButton});
    shareCheckBtn_->SetDeleTriggerEvent({this, &UIBonusRouletteWindow::OnClickShareCheckButton});
    // Leaving by the close button is barred until OfferRespin enables it, after the first prize
    // has been collected.
    if (closeButton()) closeButton()->Disable(true);
    canStartRespin = false;
    respinBtn_->Init(BonusRouletteDataManager::GetBonusRouletteParam(rouletteID_).respinParam(),
                     {this, &UIBonusRouletteWindow::BeforeRespinRequest},
                     {this, &UIBonusRouletteWindow::AfterRespinRequest});
    respinBtn_->object().SetActive(false);
    UICommonWindow::OnStart();
}

void UIBonusRouletteWindow::UpdateInit() {
    InitScoreValue();
    locCollectBtn_->SetActive(false);
    btnCollect_->SetReleaseSoundList({SEName::Collect01});
    // The amount before the prize is added; CollectChips counts up from here.
    totalChips_ = Work::chip()->GetChipInCurrentScene();
    chipLabel_->InitText(totalChips_);
    gemLabel_->Init();
    gemBuyRoot->SetActive(false);
    ReadySpin();
    UICommonWindow::UpdateInit();
}

// Runs at opening and again in StartSpin, so that a respin does not begin with the figures of the
// spin before it.
void UIBonusRouletteWindow::InitScoreValue() {
    for (const auto& label : {labelBaseBonus_, labelVIPBonus_, labelTotalBonus_}) label->SetText("0");
    bonusReward_ = vipBonus_ = totalReward_ = 0;
    bonusScale_ = 1;
}

// ---- Asking for the spin

void UIBonusRouletteWindow::ReadySpin() {
    InitSpinLogParams();
    btnRltStop_->Disable(true);
    SetupPiece(false);
    StartRoutine(LightSpinProc());
    UIWaitForOrderWindow::CreateUI();
    // The callbacks do not test the window themselves: part of each handler's work, such as
    // closing the wait dialog, has to be done even when the window has gone.
    const auto self = Ref(this);
    GameConnectionManager::CollectBonus(
        [self](BonusRouletteResponse answer) { self->OnSuccessCollectBonus(answer); },
        [self](BonusRouletteResponse answer) { self->OnFailureCollectBonus(answer); },
        [self] { self->OnErrorCollectBonus(); });
    Work::dailyMission()->AddProgressNum(DailyMissionType::PLAY_BONUS_ROULETTE);
}

// The next bonus time and the user data are stored before the alive() test, because they matter to
// the rest of the game whether or not this window is still there.
void UIBonusRouletteWindow::OnSuccessCollectBonus(const BonusRouletteResponse& response) {
    UIWaitForOrderWindow::CloseUI();
    Work::timeBonus()->Set(response.nextTimeBonus(), response.now());
    GlobalValueManager::SetUserData(response.user());
    if (!alive()) return;  // the player has left, and sees the chips at once
    // Held back before the rings start, or the player could read the prize from the chip count
    // while they still turn.
    if (response.HasResult())
        Work::chip()->RegistActingBuffer(WINDOW_NAME,
                                         response.rouletteResult().GetTotalReward(GetVipParam()));
    StartSpin(response, ClientLogCode::ID::NO_BONUS_ROULETTE_RESULTS);
}

// The answer can be null here, and then the stored bonus time stays as it was. The window closes
// only once the message has been dismissed.
void UIBonusRouletteWindow::OnFailureCollectBonus(const BonusRouletteResponse& response) {
    UIWaitForOrderWindow::CloseUI();
    if (response) Work::timeBonus()->Set(response.nextTimeBonus(), response.now());
    SendCanNotPlayLog();
    if (!alive()) return;
    UISimpleMessageWindow::CreateUIFromMsgID({.text = "MSG_ID_GAME_ROULETTE_CANNOT_PLAY",
                                              .onClose = {this, &UIBonusRouletteWindow::Close},
                                              .eventCallType = EventCallType::ID::ON_DESTROY});
}

void UIBonusRouletteWindow::OnErrorCollectBonus() {
    SendCanNotPlayLog();
    UIWaitForOrderWindow::CloseUI();
    if (alive()) Close();
}

// Looked up anew on each call. The amount held back and the total shown later both come from
// GetTotalReward with this rank, so they agree as long as the rank does not change in between.
VIPRankParamData UIBonusRouletteWindow::GetVipParam() {
    return VIPDataManager::GetRankParam(Work::vipPoint()->TotalSubtractedBuffer());
}

// ---- The spin

void UIBonusRouletteWindow::StartSpin(BonusRouletteResponse response, ClientLogCode::ID clientLogCode) {
    // Shared by the first spin and the respin; clientLogCode tells them apart in the error dialog.
    // Both early returns come before any member is changed, so after an error UpdateStay finds
    // either no response or the END state of the spin before, and does nothing more with it.
    if (!response || !response.HasResult()) return TellOfError(clientLogCode);
    const BonusRouletteSpinResultParam result = response.rouletteResult();
    const auto roulette = BonusRouletteDataManager::GetBonusRouletteParam(rouletteID_);
    const auto scale = roulette.GetRouletteParam(PieceType::SCALE, result.scale().winName());
    const auto reward = roulette.GetRouletteParam(PieceType::REWARD, result.baseReward().winName());
    // A ring without the piece would never stop.
    if (!scale || !reward || !SafeFindChildren(locInnerFrame_, scale.locName()) ||
        !SafeFindChildren(locOuterFrame_, reward.locName())) {
        return TellOfError(clientLogCode);
    }

    // A response that is not null lets UpdateStay go past its early return, so the state has to be
    // put back to SETUP along with it.
    curSpinResponse_ = response;
    rltState.set_step(STATE::SETUP);
    for (const auto& hidden :
         {gemBuyRoot, locCollectBtn_, ObjectRef(&respinBtn_->object()), locFinishEffect_}) {
        hidden->SetActive(false);
    }
    InitScoreValue();
    time_ = 0;
    scaleResult_ = result.scale().value();
    rewardResult_ = result.baseReward().value();
    // Must come before the routines start: it sets stopBtnLock_ to 2, one for each ring that has
    // yet to reach full speed.
    SetupStopButton();
    // The inner ring has pieces of 45 degrees, 8 to a turn, and the outer ring pieces of 30
    // degrees, 12 to a turn; they turn in opposite directions. The last value of each Ring is the
    // state in which it may stop. The member pointer tells the routine which of the two flow
    // strings is its own.
    StartRoutine(SpinProc({locInnerFrame_, locInnerEffect_, 45, true, STATE::INNER_SPIN}, scale.locName(),
                          &UIBonusRouletteWindow::innerSpinProcFlow_));
    StartRoutine(SpinProc({locOuterFrame_, locOuterEffect_, 30, false, STATE::OUTER_SPIN}, reward.locName(),
                          &UIBonusRouletteWindow::outerSpinProcFlow_));
}

void UIBonusRouletteWindow::TellOfError(ClientLogCode::ID clientLogCode) {
    const std::string code = std::to_string(static_cast<std::int32_t>(clientLogCode));
    const auto dialog = UIErrorWindow::CreateUIOneButton(
        true, ServerErrorWindow::ErrorTitle(), ServerErrorWindow::ErrorText(code),
        MsgManager::GetText(CommonMessageID::ButtonOK), {this, &UIBonusRouletteWindow::Close});
    // Without the dialog there is no OK button to press, and the close button may still be
    // disabled, so the window closes by itself.
    if (!dialog) Close();
}

// Writes the labels of both rings from the roulette's data. A respin multiplies only the scale
// pieces: with a respinMultiplier of 2, a piece of value 3 reads "6X", while the reward pieces
// keep their text. This changes what is displayed, not the result, which StartSpin takes from the
// server's answer.
void UIBonusRouletteWindow::SetupPiece(bool isRespin) {
    const auto roulette = BonusRouletteDataManager::GetBonusRouletteParam(rouletteID_);
    const std::int64_t multiplier =
        isRespin && !roulette.IsNull() ? roulette.respinParam().respinMultiplier() : 1;
    for (const BonusRouletteParamData& piece : roulette.paramList()) {
        const bool isScale = piece.type() == PieceType::SCALE;
        const ObjectRef place = SafeFindChildren(isScale ? locInnerFrame_ : locOuterFrame_, piece.locName());
        const std::string text = isScale ? std::to_string(piece.value() * multiplier) + "X"
                                         : MsgManager::ToSIPrefixStr(piece.value(), 4, 0, true, true);
        // Two labels carry the same text, so both must be set together; one that a piece lacks is
        // passed over.
        for (const char* const name : {"score_label", "score_labelBase"}) {
            if (const auto label = SafeGetComponent<Label>(SafeFindChildren(place, name)))
                label->SetText(text);
        }
        SafeSetActive(SafeFindChildren(place, "s_kirakira"), piece.isRare());
    }
}

// PopUpCollectButton hid the button at the end of the last spin, so it is shown again here, but it
// cannot be pressed until UpdateStay sees the lock at 0.
void UIBonusRouletteWindow::SetupStopButton() {
    btnRltStop_->object().SetActive(true);
    btnRltStop_->Disable(true);
    stopBtnLock_ = INIT_STOP_BTN_LOCK;
}

void UIBonusRouletteWindow::OnClickStopButton() {
    // OUTER_SPIN is the stop state given to the outer ring, so a press lets that ring stop first;
    // the inner one has to wait for INNER_SPIN.
    rltState.set_step(STATE::OUTER_SPIN);
    hasClickedStop_ = true;
    clickStop100NanoTicks_ = TimeUtil::utcTicks();
}

// ---- Each frame

void UIBonusRouletteWindow::UpdateStay() {
    // Runs from the request, not from the start of the rings, since InitSpinLogParams sets it to
    // 0.
    spinTime_ += UnscaledDeltaTime();
    if (spinTime_ >= WAIT_FOR_SENDLOG && !hasSentPlayLog_) SendSpinningBonusRouletteLongTimeLog();
    // No answer has been accepted yet, so there is no spin to lead.
    if (!curSpinResponse_) return;

    // Both rings are at full speed. Leaving SETUP in the same step keeps this block from running
    // again in the next frame.
    if (rltState.IsStep(STATE::SETUP) && stopBtnLock_ == 0) {
        rltState.set_step(STATE::WAIT_STOP_BTN_PUSH);
        isChangedStopButtonEnable_ = true;
        btnRltStop_->Enable();
    }
    if (rltState.IsStep(STATE::OUTER_SPIN) || rltState.IsStep(STATE::INNER_SPIN) ||
        rltState.IsStep(STATE::COUNT_UP_BASE))
        ShowBaseBonus();
    // These tests are not joined by else: when one count ends, the next state is handled in the
    // same frame. A single press can therefore finish the VIP count and the total count together.
    if (rltState.IsStep(STATE::COUNT_UP_VIP)) CountUpVip();
    if (rltState.IsStep(STATE::COUNT_UP_TOTAL)) CountUpTotal();
    if (rltState.IsStep(STATE::COLLECT_BTN_POPUP)) PopUpCollectButton();
}

bool UIBonusRouletteWindow::IsPressed() {
    const auto& touches = Screen::current().input().state().touches();
    return std::ranges::any_of(touches, [](const auto& touch) { return touch.isNew(); });
}

// Counts from 0 to the rank's bonus plus 100 within COUNTUP_TIMELIMIT. With a loginBonus of 20 the
// goal is 120, and after half a second the label reads "60%". A press jumps to the end.
void UIBonusRouletteWindow::CountUpVip() {
    time_ += UnscaledDeltaTime();
    const float percent = GetVipParam().loginBonus() + 100;
    vipBonus_ = static_cast<std::int64_t>(percent * std::min(time_ / COUNTUP_TIMELIMIT, 1.0F));
    labelVIPBonus_->SetText(std::to_string(vipBonus_) + "%");
    if (time_ < COUNTUP_TIMELIMIT && !IsPressed()) return;
    // Set once more because a press can end the count early. The label prints the float, so a goal
    // of 112.5 shows "112.5%" while vipBonus_ keeps 112.
    vipBonus_ = static_cast<std::int64_t>(percent);
    labelVIPBonus_->SetText(fmt::format("{}%", percent));
    // CountUpTotal uses the same clock and must find it at 0.
    time_ = 0;
    StepForward();
    // Needed before CountUpTotal runs, which may be in this very frame. CollectChips pays out the
    // labels from this value as well.
    totalReward_ = curSpinResponse_.rouletteResult().GetTotalReward(GetVipParam());
}

void UIBonusRouletteWindow::CountUpTotal() {
    time_ += UnscaledDeltaTime();
    const float share = std::min(time_ / COUNTUP_TIMELIMIT, 1.0F);
    // For a total of 5000, a quarter of a second gives a share of 0.25 and the text "1,250".
    labelTotalBonus_->SetText(MsgManager::ToCommaSeparatedStr(MathUtil::LerpDecimal(0, totalReward_, share)));
    if (time_ < COUNTUP_TIMELIMIT && !IsPressed()) return;
    labelTotalBonus_->SetText(MsgManager::ToCommaSeparatedStr(totalReward_));
    time_ = 0;
    StepForward();
    SoundManager::Stop(SEName::Score01, SoundManager::DefaultSEFadeTime);
}

void UIBonusRouletteWindow::PopUpCollectButton() {
    btnRltStop_->object().SetActive(false);
    locCollectBtn_->SetActive(true);
    btnCollect_->Enable();
    shareUI_->SetActive(WhoPlays::IsFacebookAccountPlay());
    locFinishEffect_->SetActive(true);
    SoundManager::Play(SEName::Welcome03);
    // UpdateStay has no branch for END, so the button pops up and the sound plays just once for a
    // spin.
    rltState.set_step(STATE::END);
}

// ---- Collecting

void UIBonusRouletteWindow::OnClickShareCheckButton() {
    // The sprite's visibility is itself the player's choice; OnClickCollectButton reads it from
    // there, and no other flag is kept.
    shareCheckSpr_->object().SetActive(!shareCheckSpr_->object().activeSelf());
}

void UIBonusRouletteWindow::OnClickCollectButton() {
    // Sharing can take a while, so the window is tested again when its turn comes. The same
    // callback serves both ways, with sharing and without.
    const Callback<> collect = [self = Ref(this)] {
        if (self) self->CollectChips([self] { self->OnCollectChipsAsync(); });
    };
    if (!shareCheckSpr_->object().activeSelf() || !WhoPlays::IsFacebookAccountPlay()) return collect();
    UIWaitForOrderWindow::CreateUI();
    // The callback receives no outcome, so the chips are collected however the sharing went.
    // Collecting waits until the wait dialog is destroyed.
    FacebookGameManager::ShareBonusRoulette(rewardResult_, scaleResult_, vipBonus_, totalReward_, [collect] {
        GameConnectionManager::CloseWaitForOrder(collect, EventCallType::ID::ON_DESTROY);
    });
}

void UIBonusRouletteWindow::CollectChips(const Callback<>& afterCollect) {
    SoundManager::Play(SEName::Collect01);
    // The held chips are released before the slot is notified about the chip count.
    Work::chip()->ReleaseActingBuffer(WINDOW_NAME);
    Work::slot()->NotifyChipWarning();
    Work::slot()->AddBufferToFreeSpinningChip(totalReward_);
    // A second press would add totalReward_ to the displayed chips again.
    btnCollect_->Disable(true);
    // Set before the log entry is made, because the entry copies the flag as it stands.
    hasClickedCollect_ = true;
    bonusRoulettePlayLogList_.Add(GetSpinningBonusRouletteLongTimeLog());
    // Two labels move at the same pace: with 10,000 chips and a prize of 5,000, the chip label
    // climbs to 15,000 while the total falls from 5,000 to 0. The falling one carries
    // afterCollect, which leads on to OnCollectChipsAsync.
    totalChips_ += totalReward_;
    chipLabel_->SetChips(totalChips_, CHIP_COLLECT_DURATION);
    const auto counter = labelTotalBonus_->GetComponent<Number>();
    counter->InitText(totalReward_);
    counter->SetChips(0, CHIP_COLLECT_DURATION, afterCollect, true);
}

Task<void> UIBonusRouletteWindow::OnCollectChipsAsync() {
    co_await UIDailyMissionCompleteWindow::CreateUIsIfNeededAsync(true);
    // The player may have left while the mission windows were open.
    if (!alive()) co_return;
    // Replaces the sum worked out in this window with the real count, which can differ if chips
    // came from elsewhere in the meantime.
    chipLabel_->InitText(Work::chip()->GetChipInCurrentScene());
    // Only one respin is offered: after it, the window closes.
    isRespin_ ? Close() : OfferRespin();
}

// ---- Another spin

void UIBonusRouletteWindow::OfferRespin() {
    // The prize has gone to the player: its labels begin at 0 again.
    for (const auto& label : {labelBaseBonus_, labelVIPBonus_}) label->SetText("0");
    StopPieceBlinkEffect();
    locFinishEffect_->SetActive(false);
    if (closeButton()) closeButton()->Enable();
    closeTween_->object().SetActive(true);
    closeTween_->PlayForward();
    closeTween_->Rewind();
    SoundManager::Play(SEName::WindowOpen);
    respinBtn_->object().SetActive(true);
    respinTween_->PlayForward();
    respinTween_->Rewind();
    gemBuyRoot->SetActive(true);
    if (const auto effect = GetComponent<UIBonusRouletteFrameEffect1>()) effect->StartEffect();
    // The scale pieces now show their multiplied values, so the player sees what a respin offers
    // before paying for it.
    SetupPiece(true);
    locCollectBtn_->SetActive(false);
    shareUI_->SetActive(false);
}

void UIBonusRouletteWindow::BeforeRespinRequest() {
    hasClickedCollect_ = true;
    // The entry has to be made before InitSpinLogParams below clears the flags and flow strings
    // that it reads.
    bonusRoulettePlayLogList_.Add(GetSpinningBonusRouletteLongTimeLog());
    // AfterRespinRequest starts the rings only when this is set.
    canStartRespin = true;
    InitSpinLogParams();
    btnCollect_->Disable(true);
    gemBuyRoot->SetActive(false);
}

// Puts the offer away before the rings turn again. The response may be null or lack a result;
// StartSpin handles that with its error dialog.
void UIBonusRouletteWindow::AfterRespinRequest(BonusRouletteResponse response) {
    if (!alive()) return;
    respinBtn_->object().SetActive(false);
    shareUI_->SetActive(WhoPlays::IsFacebookAccountPlay());
    closeTween_->object().SetActive(false);
    if (canStartRespin) StartRespin(response);
}

void UIBonusRouletteWindow::StartRespin(const BonusRouletteResponse& response) {
    // Set ahead of the spin, as the reports record it and OnCollectChipsAsync uses it to close
    // instead of making another offer.
    isRespin_ = true;
    StartSpin(response, ClientLogCode::ID::NO_BONUS_ROULETTE_RESPIN_RESULTS);
    Work::dailyMission()->AddProgressNum(DailyMissionType::PLAY_BONUS_ROULETTE);
}

// Reached through TEMPLATE_OPERATIONS in the header, not by a call in this class, so a new name
// has to be given there too.
void UIBonusRouletteWindow::OpenGemStore() {
    UIGemStoreWindow::CreateUI(ShopSaleStatus::Unknown, {}, false);
}

// ---- Closing

void UIBonusRouletteWindow::UpdateClose() {
    if (BoardManager::GetMessageParam(WINDOW_NAME)) {
        for (const char* const part : {"ui_loginBonus_000", "ui_loginBonus_001"}) {
            EnableWithSetBool(GetAnimator(SafeFindChildren(&object(), part)), "out", true);
        }
    }
    UICommonWindow::UpdateClose();
}

// However it ends, nothing stays held back and nothing goes on sounding.
void UIBonusRouletteWindow::OnRemove() {
    // After a normal collect the buffer has already been released under this name; the call counts
    // when the window goes before that. Work::chip() itself may be null by now.
    if (Work::chip()) Work::chip()->ReleaseActingBuffer(WINDOW_NAME);
    for (const char* const sound : {SEName::Score01, SEName::Roulette06, SEName::Roulette07}) {
        SoundManager::Stop(sound, SoundManager::DefaultSEFadeTime);
    }
    UICommonWindow::OnRemove();
}

// ---- Reports

void UIBonusRouletteWindow::InitSpinLogParams() {
    outerSpinProcFlow_.clear();
    innerSpinProcFlow_.clear();
    clickStop100NanoTicks_ = 0;
    spinTime_ = 0;
    hasSentPlayLog_ = isChangedStopButtonEnable_ = hasClickedStop_ = isRouletteStopped_ = hasClickedCollect_ =
        false;
}

void UIBonusRouletteWindow::SendCanNotPlayLog() {
    CanNotPlayBonusRouletteLogParam log;
    log.set_serverEnableTime(TimeUtil::ToDateTime(serverTime_).ToString());
    log.set_clientCurTime(TimeUtil::ToDateTime(clientTime_).ToString());
    log.set_necessaryTime(TimeUtil::ToStrHMS(necessaryTime_));
    log.set_elapsedTime(TimeUtil::ToStrHMS(elapsedTime_));
    GameConnectionManager::SendClientLog(ClientLogCode::ID::CAN_NOT_PLAY_BONUS_ROULETTE, log);
}

// Called once in a spin, when spinTime_ reaches 30 seconds; the flag is set first, so there is no
// second look. A stop pressed at 12 seconds is 18 seconds old by then and is reported if the rings
// still turn; one pressed at 20 seconds is only 10 seconds old and is not.
void UIBonusRouletteWindow::SendSpinningBonusRouletteLongTimeLog() {
    constexpr std::int64_t TOO_LONG = 15;
    hasSentPlayLog_ = true;
    if (isRouletteStopped_ || rltState.IsStep(STATE::INNER_SPIN) || !hasClickedStop_) return;
    if (TimeUtil::ToSecond(TimeUtil::GetElapsed100NanoTicks(clickStop100NanoTicks_)) < TOO_LONG) return;
    bonusRoulettePlayLogList_.Add(GetSpinningBonusRouletteLongTimeLog());
    GameConnectionManager::SendClientLog(ClientLogCode::ID::SPINNING_BONUS_ROULETTE_LONG_TIME,
                                         bonusRoulettePlayLogList_);
}

SpinningBonusRouletteLongTimeLogParam UIBonusRouletteWindow::GetSpinningBonusRouletteLongTimeLog() const {
    SpinningBonusRouletteLongTimeLogParam log;
    log.set_version(GameConfig::GAME_VERSION_NUM);
    log.set_isRespin(isRespin_);
    log.set_outerSpinFlow(outerSpinProcFlow_);
    log.set_innerSpinFlow(innerSpinProcFlow_);
    log.set_isChangedStopButtonEnable(isChangedStopButtonEnable_);
    log.set_hasClickedStop(hasClickedStop_);
    // Before a press the tick value is 0, and the time elapsed since then would mean nothing.
    if (hasClickedStop_)
        log.set_elapseTimeAfterClickStop(
            TimeUtil::ToStrHMS(TimeUtil::GetElapsed100NanoTicks(clickStop100NanoTicks_)));
    log.set_isRouletteStopped(isRouletteStopped_);
    log.set_hasClickedCollect(hasClickedCollect_);
    // Reel, machine state and mission exist only while a slot is being played; the roulette can
    // also be opened elsewhere.
    if (SceneTransitionManager::IsSlotScene()) {
        const auto& play = Work::slotStageInfo();
        log.set_slotState(SlotMachineState::ID_TO_NAME(Work::slot()->GetMachineState()));
        log.set_reel(play->curReelName());
        if (play->isMissionPlayMode())
            log.set_missionType(SlotMissionType::ID_TO_NAME(play->curMissionType()));
    }
    JsonConverter result;
    // Before an answer has been accepted the result stays empty. The "user" entry is left out, so
    // the player's data does not go into the log.
    if (curSpinResponse_) {
        for (const auto& [key, value] : curSpinResponse_) {
            if (key != "user") result.Add(key, value);
        }
    }
    log.set_result(result);
    return log;
}

}  // namespace Kd521
