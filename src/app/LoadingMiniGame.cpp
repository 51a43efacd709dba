/*
 * Runs the catching game as one coroutine, Play. Until GameOver clears isGameProc_, each frame
 * moves the number on the board and may spawn petals. Petals and effects come from two pools and
 * report back through OnScoreDestroyed and OnEffectEnded, which return them. After that Play
 * clears the screen, counts the caught chips over to the player, sends the score if there is an
 * end action, and closes the game by destroying its parts.
 */
#include "app/LoadingMiniGame.h"

#include "app/scene/TipViewer.h"
#include "core/GlobalTimer.h"
#include "core/MathUtil.h"
#include "core/SceneObjects.h"
#include "data/GlobalValueManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/store/WorkChip.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd384 {

REGISTER_COMPONENT(LoadingMiniGame)

namespace {

constexpr float BOARD_HEIGHT = 294;  // while the game runs; then the board comes to the middle

Random& Luck() {
    return *Game::current().devices().random;
}

}  // namespace

// ---- The pools

// The last free object always stays in the pool: a new copy is taken instead.
template <class T>
Ref<T> LoadingMiniGame::Pool<T>::Take(const Ref<SceneObject>& form, const Ref<SceneObject>& parent) {
    Ref<T> item;
    if (free.size() > 1) {
        item = free.front();
        free.erase(free.begin());
    } else {
        item = AddCopy(*form, parent)->template GetComponent<T>();
    }
    used.push_back(item);
    return item;
}

template <class T>
void LoadingMiniGame::Pool<T>::Return(const Ref<T>& item) {
    item->object().SetActive(false);
    // The argument must not refer to an entry of the used list itself, as that entry is erased
    // before item is read again below.
    std::erase(used, item);
    free.push_back(item);
}

template <class T>
void LoadingMiniGame::Pool<T>::Destroy() {
    for (const auto* list : {&free, &used}) {
        for (const Ref<T>& item : *list) item->object().Destroy();
    }
    free.clear();
    used.clear();
}

// ---- The game

void LoadingMiniGame::GameStart(Ref<TipViewer> tipViewer, std::function<void()> endAction) {
    object().SetActive(true);
    spawnTimer_ = scoreTimer_ = 0;
    boardScore_ = totalScore_ = 0;
    tipViewer_ = std::move(tipViewer);
    endAction_ = std::move(endAction);
    labelScoreBoard_ = scoreBoardObject_->GetComponentInChildren<CanvasText>(true);
    isGameProc_ = true;
    gameCoroutine_ = Play();
    StartRoutine(gameCoroutine_);
}

void LoadingMiniGame::OnActivate() {
    // Hands over the stored routine and not a new Play(), so the score and the place in the game
    // are kept. One that has ended is left alone.
    if (!gameCoroutine_.ended()) StartRoutine(gameCoroutine_);
}

Routine LoadingMiniGame::Play() {
    SceneObject& board = *labelScoreBoard_->object().parent();
    interval_ = settings_->DrawInterval(Luck());
    labelScoreBoard_->SetText(std::to_string(boardScore_));
    SetLocalPositionY(&board, BOARD_HEIGHT);
    co_await Fade(1, 0);

    for (; isGameProc_; co_await NextFrame()) {
        UpdateScoreBoard();
        Spawn();
    }
    ShowScore(totalScore_);
    hintFade_->Play();
    // With isDestroyed set, OnScoreDestroyed only shows an effect: it adds no score and leaves the
    // petal in the used list, which the next line destroys.
    for (const auto& item : RefList<ClickableScoreItem>(items_.used)) OnScoreDestroyed(false, item, true);
    items_.Destroy();

    constexpr float SLIDE_AND_REST = 3;
    for (float time = 0; time <= SLIDE_AND_REST; time += GlobalTimer::unscaledDeltaTime()) {
        // The share stops at 1, so the board slides for one second, from 294 over 147 at half a
        // second to 0, and rests for the other two.
        SetLocalPositionY(&board, std::lerp(BOARD_HEIGHT, 0.F, std::min(time, 1.F)));
        co_await NextFrame();
    }
    // The three seconds above are longer than ClickEffectItem::TIME_LIMIT, so the last effects
    // have had their time.
    effects_.Destroy();
    if (totalScore_ != 0) co_await CountChips();

    co_await Until([] { return !GameConnectionManager::IsConnecting(); });
    if (tipViewer_) {
        tipViewer_->End();
        tipViewer_->DisabledLoadingIcon();
    }
    co_await Fade(0, 1);
    Close();
}

Routine LoadingMiniGame::Fade(float from, float to) {
    constexpr float FADE_TIME = 0.5F;
    for (float time = 0; time <= FADE_TIME;) {
        time += GlobalTimer::unscaledDeltaTime();
        // The loop ends only after a step beyond FADE_TIME, whose share is cut to 1, so the cover
        // ends exactly at the value of to.
        fadeObject_->SetAlpha(std::lerp(from, to, std::min(time / FADE_TIME, 1.F)));
        co_await NextFrame();
    }
}

void LoadingMiniGame::ShowScore(std::int64_t score) {
    labelScoreBoard_->SetText(MsgManager::ToCommaSeparatedStr(score));
}

// The number on the board catches up with the score every half second.
void LoadingMiniGame::UpdateScoreBoard() {
    constexpr float CATCH_UP_TIME = 0.5F;
    scoreTimer_ += GlobalTimer::unscaledDeltaTime();
    if (scoreTimer_ > CATCH_UP_TIME) {
        scoreTimer_ = 0;
        boardScore_ = totalScore_;
    }
    const float share = scoreTimer_ / CATCH_UP_TIME;
    // From 100 to 300 the board shows 200 after a quarter of a second. Past half a second
    // boardScore_ becomes 300 and the share starts at 0 again.
    ShowScore(static_cast<std::int64_t>(
        std::lerp(static_cast<float>(boardScore_), static_cast<float>(totalScore_), share)));
}

void LoadingMiniGame::Spawn() {
    spawnTimer_ += GlobalTimer::unscaledDeltaTime();
    if (spawnTimer_ < interval_) return;
    // Time beyond the interval is dropped, so a long frame brings one spawn and not several.
    spawnTimer_ = 0;
    interval_ = settings_->DrawInterval(Luck());
    const std::int32_t count = settings_->DrawCount(Luck());
    for (std::int32_t i = 0; i < count; ++i) {
        // When nothing is drawn, lane i stays empty and the other petals keep their lanes.
        const auto* kind = settings_->DrawItem(Luck());
        if (kind) items_.Take(clickableItemObject_, rootObject_)->Setup(*this, i, count, *kind);
    }
}

void LoadingMiniGame::OnScoreDestroyed(bool isClicked, const Ref<ClickableScoreItem>& item,
                                       bool isDestroyed) {
    // A caught petal gets an effect, scores and goes back to the pool; a landed one just goes
    // back; a destroyed one gets just the effect.
    if (isClicked || isDestroyed) {
        effects_.Take(clickEffectItemObject_, rootObject_)->Setup(*this, item->object().worldPosition());
    }
    if (isDestroyed) return;
    if (isClicked) {
        totalScore_ = std::min(totalScore_ + item->point(), MAX_SCORE);
        hintFade_->Play();
    }
    items_.Return(item);
}

void LoadingMiniGame::OnEffectEnded(const Ref<ClickEffectItem>& effect) {
    effects_.Return(effect);
}

// ---- The end

// Counts the chips on the board down, and those of the player up.
Routine LoadingMiniGame::CountChips() {
    constexpr float COUNTING_TIME = 2;
    const auto chips = [] { return Work::chip() ? Work::chip()->TotalSubtractedBuffer() : 0; };
    // The sum stops at the player's maximum: 900 chips and 200 caught with a maximum of 1000 end
    // at 1000.
    const std::int64_t last =
        Work::chip() ? std::min(chips() + totalScore_, Work::chip()->max()) : totalScore_;
    playerTotalChipsObject_->SetActive(true);
    const double start = CurrentFrameTime().game;
    for (float share = 0; share < 1;) {
        ShowChips(MathUtil::LerpDecimal(chips(), last, share));
        ShowScore(MathUtil::LerpDecimal(totalScore_, 0, share));
        co_await NextFrame();
        share = static_cast<float>(CurrentFrameTime().game - start) / COUNTING_TIME;
    }
    ShowChips(last);
    if (endAction_) SendScore();
    co_await RealSeconds(0.5);
    scoreBoardObject_->SetActive(false);
    co_await RealSeconds(1.5);
}

void LoadingMiniGame::ShowChips(std::int64_t sum) {
    playerTotalChipsNumberText_->SetText(MsgManager::ToCommaSeparatedStr(sum));
}

// Whoever starts the game again and again is paid less than was caught, and reads here what there is.
void LoadingMiniGame::SendScore() {
    // The answer may come when this object has gone, so self is checked before the text is
    // touched, while the user data is stored in either case. After an error the counted sum stays.
    GameConnectionManager::CollectChipResult(totalScore_, [self = Ref(this)](GameResponseParam answer) {
        if (answer.isError()) return;
        GlobalValueManager::SetUserData(answer.result<UserDataParam>());
        if (self && Work::chip()) self->ShowChips(Work::chip()->TotalSubtractedBuffer());
    });
}

void LoadingMiniGame::Close() {
    // The action is taken out of the member before it runs, so it cannot run a second time.
    if (endAction_) std::exchange(endAction_, nullptr)();
    for (const auto& part :
         {bgObjcet_, rootObject_, scoreBoardObject_, playerTotalChipsObject_, clickableItemObject_,
          clickEffectItemObject_, Ref<SceneObject>(&fadeObject_->object())}) {
        part->Destroy();
    }
    object().SetActive(false);
}

}  // namespace Kd384
