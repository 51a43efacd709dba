/*
 * Plays a bingo game whose outcome is fixed before the first press. SetUpSheet fills the sheet and
 * asks it for a list of balls that leads to the wanted number of lines; each press then takes the
 * front ball from that list. A press goes from PickOneBall through the button's turn to
 * OnStopRoulette and StrikeCoroutine, and WaitForPick either opens the next pick or ends the game.
 * gameFlow_ keeps presses out in between. The ball list is shared with the label that counts what
 * is left, so it is changed in place and not replaced.
 */
#include "bonus/BingoGame.h"

#include "app/scene/GameSceneTransition.h"
#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "core/rules/BonusGames.h"
#include "data/MsgManager.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "engine/ui/BoxCollider.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(BingoButton)
REGISTER_COMPONENT(BingoRoulette)
REGISTER_COMPONENT(BingoLeftLabel)
REGISTER_COMPONENT(BingoRewardTable)
REGISTER_COMPONENT(BingoGame)

namespace {

std::string LinesText(const char* id, std::size_t number) {
    return MsgManager::ReplaceNum(MsgManager::GetText(id), number);
}

}  // namespace

// ---- The button

void BingoButton::OnTurnOver(const std::string& scoreName, bool isSelected) {
    onTurnOverEvent_(this, scoreName, isSelected);
}

void BingoButton::OnTurnEnd(const std::string& scoreName, bool isSelected, const ScoreNames& names) {
    // The base class finishes the turn first; only then is the used mark cleared, so that one
    // button serves for all balls.
    OpenCardButton::OnTurnEnd(scoreName, isSelected, names);
    ResetButton();
}

// ---- The roulette

void BingoRoulette::SetupValue(std::int32_t min, std::int32_t max, std::vector<std::int32_t> sheetValues) {
    SetValueRange(min, max);
    SetBingoSheetValueList(std::move(sheetValues));
    // A new sheet starts with no ball drawn, so numbers of an earlier round can run again.
    consumedValueList_.clear();
}

void BingoRoulette::SetValueRange(std::int32_t min, std::int32_t max) {
    minValue_ = min;
    maxValue_ = max;
}

void BingoRoulette::StartRoulette() {
    // A loop that still runs is stopped first, or two of them would write to the same label.
    rouletteCoroutine_.Stop();
    rouletteCoroutine_ = StartRoutine(RouletteCoroutine());
}

Routine BingoRoulette::RouletteCoroutine() {
    constexpr float INTERVAL = 0.05F;
    if (const auto animator = GetAnimator(&object())) animator->Play("nt");
    if (valueLabel) valueLabel->object().SetActive(true);
    while (true) {
        // Collected anew for each step, twenty times a second, so a ball that has been drawn does
        // not run past again. When no number is left the routine ends and the last one stays.
        std::vector<std::int32_t> left;
        for (std::int32_t value = minValue_; value < maxValue_; ++value) {
            if (std::ranges::find(consumedValueList_, value) == consumedValueList_.end())
                left.push_back(value);
        }
        if (left.empty()) co_return;
        SetValue(left[static_cast<std::size_t>(
            Game::current().devices().random->Range(0, static_cast<std::int32_t>(left.size())))]);
        co_await GameSeconds(INTERVAL);
    }
}

void BingoRoulette::StopRoulette(std::int32_t value) {
    // A roulette that is not running ignores the call: the value is neither shown nor recorded.
    // Clearing the handle below is what makes a second stop fall out here.
    if (!rouletteCoroutine_) return;
    rouletteCoroutine_.Stop();
    rouletteCoroutine_ = nullptr;
    // The ball comes from the caller and replaces whatever number was just running; chance in the
    // loop has no part in the result.
    SetValue(value);
    consumedValueList_.push_back(value);
    if (const auto animator = GetAnimator(&object())) animator->Play("click");
}

void BingoRoulette::SetValue(std::int32_t value) {
    // The colour tells only whether the number is on the sheet. It changes with the running
    // numbers too, not just with the drawn ball.
    const bool isHit = std::ranges::find(bingoSheetValueList_, value) != bingoSheetValueList_.end();
    if (valueLabel) valueLabel->SetText(std::to_string(value));
    if (bg) bg->SetColor(isHit ? hitColor : missColor);
}

void BingoRoulette::PlayBingoStartAnimation() {
    EnableWithSetTrigger(GetAnimator(&object()), "OUT");
}

Routine BingoRoulette::MissAnimationCoroutine(Callback<> callback) {
    constexpr float PAUSE = 0.2F;
    if (const auto animator = GetAnimator(&object())) {
        animator->Play("miss");
        // Waits for the length of the clip and a little more before the callback. Without an
        // animator the callback runs at once. StrikeCoroutine gives an empty callback and awaits
        // the routine itself.
        co_await GameSeconds(AnimUtil::GetAnimationMotionLength(animator, "hst01_bonusgame_roulette_miss") +
                             PAUSE);
    }
    callback();
}

// ---- Beside the sheet

void BingoLeftLabel::FrameUpdate() {
    // The list belongs to the game and shrinks with each ball, so comparing sizes is enough to
    // notice a draw. shown_ is empty at first, so that even a count of 0 is written once.
    if (!pickValueList_ || shown_ == pickValueList_->size()) return;
    shown_ = pickValueList_->size();
    const std::string text = LinesText(BingoGameConstant::LeftMessageID, *shown_);
    // The last ball, and none, are shown in the warning colour.
    if (const auto label = object().GetComponentInChildren<Label>(true))
        label->SetText(*shown_ <= 1 ? MsgManager::AddWarningColor(text) : text);
}

void BingoRewardTable::CreateRewardTable() {
    BonusGameRewardTable::CreateRewardTable();
    for (std::size_t row = 1; row <= locatorList_.size(); ++row) {
        const auto title = SafeGetComponentInChildren<Label>(locatorList_[row - 1], "Title");
        if (!title) continue;
        // The last row skips a number: with seven rows the titles count 1 to 6 and then 8.
        const bool isLast = row > 1 && row == locatorList_.size();
        title->SetText(row == 1 ? LinesText(BingoGameConstant::LineMessageID, row)
                                : LinesText(BingoGameConstant::LinesMessageID, isLast ? row + 1 : row));
    }
}

void BingoRewardTable::SetCursor(std::int32_t lineCount) {
    constexpr float WAY = 0.5F;
    // Eight lines on a table of seven rows give row 7, the one titled 8. With no line the cursor
    // stays where it is.
    const auto row = std::min<std::ptrdiff_t>(lineCount, std::ssize(locatorList_));
    if (row >= 1)
        StartRoutine(MoveCursorCoroutine(locatorList_[static_cast<std::size_t>(row - 1)]->position(), WAY));
}

// ---- The start

void BingoGame::Init(PickCardsResultParam result, std::int64_t bet,
                     std::shared_ptr<ChipOffsetHandler> chipOffsetHandler, Callback<> finishEvent) {
    const MiniGameParam game = minigame();
    const JsonConverter param = game ? game.param() : nullptr;
    gameParam_ = param ? param.ToSubClass<PickCardsParam>() : PickCardsParam();
    BonusGame::Init(result, bet, std::move(chipOffsetHandler), std::move(finishEvent));
    pickResults_ = result;
    // Sheet, roulette and button are used without further tests from here on, and GetResultChip
    // takes the first result name without asking whether there is one. A game that lacks any of
    // these is given up before Setting touches them.
    if (!bingoSheet_ || !roulette_ || !rouletteButton_ || result.results().empty()) return GiveUp(result);
    Setting();
    SetResult(result, Callback<>(this, [](BingoGame& self) {
                  if (self.alive()) self.StartGame();
              }));
}

void BingoGame::Setting() {
    BonusGame::Setting();
    // In a game that plays itself the player cannot press the button; AutoSelectCoroutine calls
    // PickOneBall directly.
    if (const auto touch = rouletteButton_->GetComponent<BoxCollider>()) touch->SetEnabled(!initAutoSkip_);
    rouletteButton_->Init();
    rouletteButton_->SetOnPressEvent(Callback<Ref<OpenCardButton>>(
        this, [](BingoGame& self, const auto& button) { self.PickOneBall(button); }));
    rouletteButton_->SetCheckCanPlayBonusGameEvent(
        [self = Ref(this)] { return self && self->canOpenCard(); });
    // The name that arrives here is the ball's number as text, as PickOneBall gave it to TurnOver.
    rouletteButton_->SetOnTurnEndEvent(Callback<std::string, bool, OpenCardButton::ScoreNames>(
        this, [](BingoGame& self, const std::string& name, bool, const auto&) {
            if (self.alive()) self.OnStopRoulette(name);
        }));
}

void BingoGame::SetResult(PickCardsResultParam result, Callback<> callback) {
    StartRoutine(SetUpSheet(std::move(result), std::move(callback)));
}

Routine BingoGame::SetUpSheet(PickCardsResultParam result, Callback<> callback) {
    constexpr std::int32_t CELLS = 9;  // balls and free cells together
    // Set before WantedLines reads it, since SetResult can also be called with a result other than
    // that of Init.
    pickResults_ = result;
    while (!bingoSheet_->isComplete()) co_await NextFrame();
    // The order matters: the numbers must be on the sheet before balls can be chosen to fit them,
    // and the roulette needs both the range and the numbers for its colours. With 3 free cells, 9
    // - 3 = 6 balls are drawn.
    bingoSheet_->InitCells(freeCellCount_, minCellValue_, maxCellValue_);
    *resultValueList_ = bingoSheet_->CreateScoreValueList(WantedLines(), CELLS - freeCellCount_,
                                                          minCellValue_, maxCellValue_);
    roulette_->SetupValue(minCellValue_, maxCellValue_, bingoSheet_->hitValueList());
    if (const auto left = SafeGetComponentInChildren<BingoLeftLabel>(&object(), "PicksLeftLabel"))
        left->SetPickValueList(resultValueList_);
    callback();
}

// "NORMAL03" stands for three lines, and "NORMAL07" for all eight: seven cannot be made.
std::int32_t BingoGame::WantedLines() const {
    constexpr std::int32_t IMPOSSIBLE = 7, ALL = 8;
    const std::string name = pickResults_.results().empty() ? "" : pickResults_.results().front();
    // Any other name wants no line, and the sheet then looks for balls that make as few as
    // possible.
    if (!name.starts_with(CARD_NAME_NORMAL)) return 0;
    const std::int32_t lines = std::atoi(name.c_str() + std::strlen(CARD_NAME_NORMAL));
    return lines == IMPOSSIBLE ? ALL : lines;
}

void BingoGame::StartGame() {
    GameSceneTransition::SetReady();
    gameFlow_ = MINI_GAME_FLOW::READY;  // nobody can press before the game has opened
    StartRoutine(BonusGameStartEffectCoroutine(Callback<>(this, [](BingoGame& self) {
        if (!self.alive()) return;
        // PLAY is set before GameStart, which starts the roulette only if canOpenCard agrees.
        self.gameFlow_ = MINI_GAME_FLOW::PLAY;
        self.GameStart();
    })));
}

void BingoGame::GameStart() {
    BonusGame::GameStart();
    if (hand && !initAutoSkip_) hand->SetActive(true);
    if (canOpenCard()) roulette_->StartRoulette();
}

// ---- A ball

std::int32_t BingoGame::DequeueValue() {
    // The list must not be empty; PickOneBall tests that. Erasing in place lets the label beside
    // the sheet see the new count.
    const std::int32_t value = resultValueList_->front();
    resultValueList_->erase(resultValueList_->begin());
    return value;
}

void BingoGame::PickOneBall(const Ref<OpenCardButton>& button) {
    if (resultValueList_->empty()) return;
    const std::int32_t value = DequeueValue();
    // Holds back further presses until WaitForPick sets PLAY again, after the strike and its
    // effects.
    gameFlow_ = MINI_GAME_FLOW::READY;
    if (hand) hand->SetActive(false);
    roulette_->StopRoulette(value);
    // Must follow the line that sets READY, which would otherwise overwrite RESULT. The ball is
    // already out of the list, so the last one is recognised here, before its strike is seen.
    CheckGameOver();
    button->TurnOver(std::to_string(value), true);
}

void BingoGame::CheckGameOver() {
    if (IsGameOver()) gameFlow_ = MINI_GAME_FLOW::RESULT;
}

void BingoGame::OnStopRoulette(const std::string& scoreName) {
    StartRoutine(StrikeCoroutine(std::atoi(scoreName.c_str())));
}

ObjectRef BingoGame::ShowOnCell(const char* effect, const Ref<BingoCell>& cell) {
    const ObjectRef form = SafeFindChildren(&object(), effect), layer = SafeFindChildren(&object(), "Effect");
    if (!form || !layer) return nullptr;
    const ObjectRef shown = AddCopy(*form, layer);
    // The cell is a copy placed in a locator, so its own position and that of its parent are
    // added. Without the form or the layer nothing is shown and null is returned.
    shown->SetPosition(cell->object().position() + cell->object().parent()->position());
    shown->SetActive(true);
    return shown;
}

Routine BingoGame::StrikeCoroutine(std::int32_t value) {
    constexpr float AXE_STAYS = 1, HIT_STAYS = 0.3F;
    // The cell counts as struck at once, but its picture changes only with UpdateCells, when the
    // axe has landed. This call also renews the list of completed lines that is read further down.
    bingoSheet_->ApplyValue(value);
    if (const auto cell = bingoSheet_->GetHitCell(value)) {
        const ObjectRef axe = ShowOnCell("AxeEffect", cell);
        co_await GameSeconds(AnimUtil::GetCurrentAnimationClipLength(GetAnimator(axe)) + AXE_STAYS);
        SoundManager::Play(SEName::Vanish01);
        bingoSheet_->UpdateCells();
        const ObjectRef hit = ShowOnCell("HitEffect", cell);
        SafeDestroy(axe);
        co_await GameSeconds(HIT_STAYS);
        SafeDestroy(hit);
        if (!bingoSheet_->curBingoLineEffectList().empty()) co_await BingoCoroutine();
    } else {
        // A ball that is not on the sheet completes no line, so only the roulette's miss is
        // played.
        SoundManager::Play(SE_HAZURE);
        co_await roulette_->MissAnimationCoroutine({});
    }
    WaitForPick();
}

Routine BingoGame::BingoCoroutine() {
    constexpr float BEFORE = 0.5F, LINES = 1.5F, BANNER = 1, AFTERWARDS = 0.3F;
    // The steps add up to 0.5 + 1.5 + 1 + 0.3 = 3.3 seconds, during which no ball can be drawn.
    co_await GameSeconds(BEFORE);
    bingoSheet_->PlayBingoEffect();
    co_await GameSeconds(LINES);
    const auto banner = GetAnimator(bingoEffect_);
    if (bingoEffect_) bingoEffect_->SetActive(true);
    if (banner) banner->Play("in");
    SoundManager::Play(SEName::LevelUp01);
    if (const auto table = SafeGetComponentInChildren<BingoRewardTable>(&object(), "RewardsTable"))
        table->SetCursor(bingoLineCount());
    co_await GameSeconds(BANNER);
    if (banner) banner->Play("out");
    co_await GameSeconds(AFTERWARDS);
}

void BingoGame::WaitForPick() {
    // Asked only after the effects, so the last strike is seen to its end before the game closes.
    if (IsGameOver()) return OnGameOver();
    gameFlow_ = MINI_GAME_FLOW::PLAY;
    if (hand && !initAutoSkip_) hand->SetActive(true);
    roulette_->StartRoulette();
}

Routine BingoGame::AutoSelectCoroutine() {
    constexpr float INTERVAL = 0.2F;
    while (!resultValueList_->empty()) {
        // False while a strike runs, so the loop idles frame by frame and picks the next ball 0.2
        // seconds after the game is open again. The end itself is left to WaitForPick.
        if (canOpenCard()) {
            co_await GameSeconds(INTERVAL);
            PickOneBall(rouletteButton_);
        } else {
            co_await NextFrame();
        }
    }
}

// ---- The end

std::int64_t BingoGame::GetResultChip() const {
    // The prize follows the server's result name and the bet; the lines on the sheet are not
    // counted for it. A name without a definition pays 0.
    const auto defines = gameParam_.defines();
    const PickCardDefineParam define = defines ? defines.Get(pickResults_.results().front()) : nullptr;
    return define ? rules::CardChips(define.value(), bet_) : 0;
}

void BingoGame::GameEnd() {
    BonusGame::GameEnd();
    bingoSheet_->PlayGameEndAnimation();
    LeaveScreen(true);
}

}  // namespace Kd521
