/*
 * Runs the part of a bonus game that its variants share, from start to payout. OnStart takes the
 * current result from the stage and hands it to Init, which opens play. Once a derived game calls
 * OnGameOver, routines and window callbacks lead through grade and amount to GameEnd, which books
 * the chips. Leaving the screen is a separate step, LeaveScreen, which runs the finish event.
 * GiveUp skips the show and goes straight to booking and leaving. resultWinChips_ carries the win
 * along both paths, so it has to be set before GameEnd.
 */
#include "bonus/BonusGame.h"

#include "app/scene/GameSceneTransition.h"
#include "app/scene/SceneTransitionManager.h"
#include "bonus/OpenCardButton.h"
#include "bonus/Presentation.h"
#include "bonus/UIGameOver.h"
#include "bonus/UIMegaBonus.h"
#include "core/rules/BonusGames.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/config/WorkConfig.h"
#include "data/event/WorkQuickTournament.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkChip.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"
#include "net/GameHooks.h"
#include "slot/SlotSound.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(BonusGame)

// What reports of failures tell of the running game.
ANSWER_HOOKS(BonusGame) {
    // Without a running game the report stays empty; with one whose results are not set,
    // pickResult is an empty string.
    gameHooks.bonusGame = [] {
        JsonConverter report;
        const auto game = SafeGetComponentInChildren<BonusGame>(Base_Varn::uiRoot(), true);
        if (!game) return report;
        report.Add("gameFlow", std::string(EnumName(game->gameFlow())));
        report.Add("effectFlow", std::string(EnumName(game->effectFlow())));
        report.Add("pickResult", game->pickResults() ? game->pickResults().ToJSON() : "");
        return report;
    };
}

namespace {

constexpr float BONUS_MUSIC_FADE = 0.3F;

std::string ShortAmount(std::int64_t chips) {
    return MsgManager::ToSIPrefixStr(chips, BonusGame::NOMAL_DIGIT, 1, false, true);
}

}  // namespace

MiniGameParam BonusGame::minigame() {
    return Work::slotStageInfo()->machine().miniGame();
}

// The bet is divided before it is multiplied, so whole-number division drops the rest: a bet of
// 1250 goes in as 12, and one below 100 as 0. Types other than MULTI and NORMAL leave the label as
// it is.
void BonusGame::ScoreDescriptionItem::SetScore(const PickCardsParam& param, std::int64_t bet) {
    const auto defines = param.defines();
    const PickCardDefineParam define = defines ? defines.Get(scoreName_) : nullptr;
    if (!define || !label_) return;
    if (define.type() == PickCardType::ID::MULTI) label_->SetText(MsgManager::GetMultiStr(define.value()));
    if (define.type() == PickCardType::ID::NORMAL)
        label_->SetText(ShortAmount(rules::Multiplied(bet / REWARD_DIV, define.value())));
}

// ---- The start

void BonusGame::OnStart() {
    if (!Work::instance()) return;
    const auto& stage = Work::slotStageInfo();
    if (stage->sound()) stage->sound()->PlayBonusBGM(BONUS_MUSIC_FADE);
    // The result is fetched before the list is consumed, so that Init gets the one that was
    // current on entry.
    const PickCardsResultParam result = stage->slotResults()->curBonusResult();
    stage->slotResults()->ConsumeBonusResultList();
    Init(result, stage->curNomalBetPrice, stage->chipOffsetHandler(), stage->onBonusGameEnd);
}

// The base neither stores nor reads the result; a derived game that reveals it has to fill
// pickResults_ itself. Setting PLAY is what makes canOpenCard true.
void BonusGame::Init(PickCardsResultParam result, std::int64_t bet,
                     std::shared_ptr<ChipOffsetHandler> chipOffsetHandler, Callback<> finishEvent) {
    set_thisModel(&object());
    AddMissPanel(thisModel());
    bet_ = bet;
    finishEvent_ = std::move(finishEvent);
    chipOffsetHandler_ = std::move(chipOffsetHandler);
    gameFlow_ = MINI_GAME_FLOW::PLAY;
}

// The win is worked out from bet_, which therefore has to be set first. A machine without a game
// gives 0 chips, but the way back is the same.
void BonusGame::GiveUp(const PickCardsResultParam& result) {
    gameFlow_ = MINI_GAME_FLOW::RESULT;
    const MiniGameParam game = minigame();
    const std::int64_t chips =
        game ? rules::BonusWin(rules::ReadBonusRules(ToJsonValue(game)), result.results().ToVector(), bet_)
             : 0;
    GameSceneTransition::SetReady();
    StartRoutine(GoBack(chips));
}

// No other scene can be asked for before this one is open.
Routine BonusGame::GoBack(std::int64_t chips) {
    while (SceneTransitionManager::IsRun()) co_await NextFrame();
    resultWinChips_ = chips;
    // The qualified name bypasses overrides, which would call LeaveScreen themselves and make the
    // game leave twice. Nothing is awaited after this call, because GameEnd stops the game's
    // routines.
    BonusGame::GameEnd();
    LeaveScreen();
}

void BonusGame::Setting() {
    // The setting is remembered as it was at the start: GameStart decides by it, and GameEnd
    // compares with it. So this has to run before GameStart, and ticking the box later does not
    // start the automatic player in this game.
    initAutoSkip_ = Work::config()->isAutoSkipBonusGame;
    StartRoutine(CreateAutoPlayCheckBoxCor());
}

void BonusGame::GameStart() {
    if (initAutoSkip_) autoSkipCoroutine_ = StartRoutine(AutoSelectCoroutine());
}

// The base picks nothing and only lets one frame pass; games that can play by themselves override
// it.
Routine BonusGame::AutoSelectCoroutine() {
    co_await NextFrame();
}

Routine BonusGame::BonusGameStartEffectCoroutine(Callback<> callback) {
    // One pass of the animation ends at a normalized time of 1. Without an animator the callback
    // runs at once.
    const auto shown = GetAnimator(&object());
    while (shown && shown->normalizedTime() < 1) co_await NextFrame();
    callback();
}

// ---- Faces of cards

void BonusGame::SetNumberFront(const PickCardDefineParam& define, const Ref<OpenCardButton>& button,
                               bool isSelected) {
    SetCardFrontState(button, ShortAmount(rules::CardChips(define.value(), bet_)), SE_ATARI, true, true,
                      isSelected);
}

void BonusGame::SetMultiFront(const PickCardDefineParam& define, const Ref<OpenCardButton>& button,
                              bool isSelected) {
    SetCardFrontState(button, MsgManager::GetMultiStr(define.value()), SE_ATARI, true, true, isSelected);
}

void BonusGame::SetWrongFront(const Ref<OpenCardButton>& button) {
    // The last argument is false even for a picked card, so a wrong card does not get the VALID
    // trigger.
    SetCardFrontState(button, "", SE_HAZURE, true, false, false);
}

void BonusGame::SetCardFrontState(const Ref<OpenCardButton>& button, const std::string& text,
                                  const std::string& soundID, bool backActive, bool textActive,
                                  bool isValid) {
    if (!button) return;
    button->SetText(text);
    button->SetHitSe(soundID);
    SafeSetActive(button->cardBackObj(), backActive);
    SafeSetActive(button->cardNumberObj(), textActive);
    if (isValid) EnableWithSetTrigger(GetAnimator(&button->object()), ANIM_VALID);
}

// ---- The end

BonusGame::BONUS_RESULT_MESSAGE BonusGame::GetResultMessage() const {
    // The best grade is asked first, so when several of these functions say yes, the highest wins.
    if (IsAwesome()) return BONUS_RESULT_MESSAGE::AWESOME;
    if (IsGreat()) return BONUS_RESULT_MESSAGE::GREAT;
    return IsGood() ? BONUS_RESULT_MESSAGE::GOOD : BONUS_RESULT_MESSAGE::FINISH;
}

void BonusGame::OnGameOver() {
    gameFlow_ = MINI_GAME_FLOW::RESULT;
    bonusResultMessage_ = GetResultMessage();
    // Kept in the field as well as passed on, since GameEnd reads the field and takes no argument.
    resultWinChips_ = GetResultChip();
    StartRoutine(DisplayGameResult(resultWinChips_));
}

Routine BonusGame::DisplayGameResult(std::int64_t resultChips) {
    co_await GameSeconds(RESULT_WAIT_TIME);
    ResultPerformance();
    co_await GameSeconds(GAMEOVER_WAIT_TIME);
    DisplayGrade(resultChips);
}

void BonusGame::DisplayGrade(std::int64_t resultChips) {
    if (const auto& sound = Work::slotStageInfo()->sound()) sound->BGMClean();
    effectFlow_ = EFFECT_FLOW::DISPLAY_MESSAGE;
    UIGameOver::AddMe(bonusResultMessage_, Callback<>(this, [resultChips](BonusGame& self) {
                          if (self.alive()) self.StartRoutine(self.DisplayMegaBonus(resultChips));
                      }));
}

Routine BonusGame::DisplayMegaBonus(std::int64_t resultChips) {
    effectFlow_ = EFFECT_FLOW::DISPLAY_SCORE;
    UIMegaBonus::AddMe(resultChips, Callback<>(this, [](BonusGame& self) { self.GameEnd(); }));
    co_return;
}

// When the spin was reported before the game, the wallet has the win already, and only stops hiding it.
void BonusGame::GameEnd() {
    // END is set first, because from then on SetAutoSkip saves the setting itself. Up to here a
    // change is saved once, and only if it differs from the start: switching on and off again
    // saves nothing.
    effectFlow_ = EFFECT_FLOW::END;
    const auto& stage = Work::slotStageInfo();
    stage->bonusWinChip = resultWinChips_;
    if (!Work::chip()->ReleaseActingBuffer(stage->bonusWinBuffer)) {
        chipOffsetHandler_->Win(resultWinChips_);
        Work::QuickTournament()->AddPlayerScore(resultWinChips_);
    }
    if (Work::config()->isAutoSkipBonusGame != initAutoSkip_) GameConnectionManager::SaveCurConfig({});
    StopAllRoutines();
}

void BonusGame::LeaveScreen(bool isFinishedFirst) {
    const Callback<> leave(this, [isFinishedFirst](BonusGame& self) {
        // Moving the event out makes it run at most once, and the local copy outlives OnRemove,
        // which clears the field.
        const Callback<> finish = std::exchange(self.finishEvent_, {});
        if (isFinishedFirst) finish();
        self.DestroyThisModel();
        if (!isFinishedFirst) finish();
    });
    const auto shown = SafeGetComponent<Animator>(thisModel());
    // With no animator, or no state that can report its exit, nothing would ever call back, so the
    // game leaves at once. Otherwise the notification is registered before the trigger is set, so
    // that the exit can't be missed.
    if (!shown || !shown->Behaviour<DeleNotify1>()) return leave();
    NotifyOnExit<DeleNotify1>(shown, leave);
    EnableWithSetTrigger(shown, "Out");
}

// ---- The box that lets the next game play by itself

Routine BonusGame::CreateAutoPlayCheckBoxCor() {
    const auto opening = GetComponent<Animator>();
    // The box appears only after the opening animation has had its full length. GAME_PLAY is set
    // even if the template has no box.
    if (opening) co_await GameSeconds(static_cast<float>(opening->length()));
    CreateAutoPlayCheckBox(CHECKBOX, CHECKBOX_CHECK, CHECKBOX_RECT, CHECKBOX_LABEL);
    effectFlow_ = EFFECT_FLOW::GAME_PLAY;
}

void BonusGame::CreateAutoPlayCheckBox(const std::string& box, const std::string& check,
                                       const std::string& rect, const std::string& label) {
    const ObjectRef found = SafeFindChildren(&object(), box);
    if (!found) return;
    found->SetActive(true);
    const ObjectRef mark = SafeFindChildren(found, check);
    // Reads the setting anew at each call, so the same function serves for the first display and
    // after each click.
    const auto showMark = [mark] {
        if (mark) mark->SetActive(Work::config()->isAutoSkipBonusGame);
    };
    showMark();
    if (const auto button = SafeGetComponentInChildren<Button>(found, rect)) {
        button->SetDeleTriggerEvent(Callback<>(this, [showMark](BonusGame& self) {
            self.SetAutoSkip(!Work::config()->isAutoSkipBonusGame);
            showMark();
        }));
    }
    if (const auto text = SafeGetComponentInChildren<Label>(found, label)) {
        text->SetText(MsgManager::GetText("MSG_ID_GAME_BTN_AUTO_SKIP_BONUS"));
    }
}

void BonusGame::SetAutoSkip(bool isAutoSkip) {
    Work::config()->isAutoSkipBonusGame = isAutoSkip;
    if (effectFlow_ == EFFECT_FLOW::END) GameConnectionManager::SaveCurConfig({});  // GameEnd has run already
}

}  // namespace Kd521
