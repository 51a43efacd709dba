// The little game on the loading screen: petals with chips on them fall, the player catches them, and at the
// end the server pays them out.
#pragma once

#include <functional>

#include "app/ClickableScoreItem.h"
#include "app/scene/LoadingProgressBar.h"
#include "engine/motion/Tween.h"

namespace Kd384 {

class TipViewer;

class LoadingMiniGame : public SceneObjectBase {
public:
    static constexpr std::int64_t MAX_SCORE = 99'999'999;

    // The game can be played once. At its end the tips stop and `endAction` runs; without an action the
    // caught chips are not paid out.
    void GameStart(Ref<TipViewer> tipViewer = {}, std::function<void()> endAction = {});
    void GameOver() { isGameProc_ = false; }
    bool isActive() const { return object().activeSelf(); }

    const LoadingMiniGameSettings& settings() const { return *settings_; }
    const Ref<LoadingProgressBar>& loadingProgressBar() const { return progressBarObject_; }

    // --- what petals and effects report ---
    // The petal was caught, has fallen to the ground, or is destroyed with the end of the game.
    void OnScoreDestroyed(bool isClicked, const Ref<ClickableScoreItem>& item, bool isDestroyed);
    void OnEffectEnded(const Ref<ClickEffectItem>& effect);

protected:
    void OnCreate() override { fadeObject_->object().SetActive(true); }
    void OnActivate() override;

private:
    // Objects that are used again: the hidden ones, and those on the screen.
    template <class T>
    struct Pool {
        RefList<T> free;
        RefList<T> used;

        Ref<T> Take(const Ref<SceneObject>& form, const Ref<SceneObject>& parent);
        void Return(const Ref<T>& item);
        void Destroy();
    };

    Routine Play();
    Routine Fade(float from, float to);
    Routine CountChips();
    void UpdateScoreBoard();
    void Spawn();
    void ShowScore(std::int64_t score);
    void ShowChips(std::int64_t sum);
    void SendScore();
    void Close();

    // --- set in the scene ---
    Ref<LoadingMiniGameSettings> settings_;
    Ref<SceneObject> scoreBoardObject_;
    Ref<CanvasImage> fadeObject_;  // covers the game
    Ref<LoadingProgressBar> progressBarObject_;
    Ref<SceneObject> bgObjcet_;
    Ref<SceneObject> playerTotalChipsObject_;
    Ref<CanvasText> playerTotalChipsNumberText_;
    Ref<SceneObject> clickableItemObject_;
    Ref<SceneObject> clickEffectItemObject_;
    Ref<SceneObject> rootObject_;  // the parent of petals and effects
    Ref<AlphaTween> hintFade_;     // takes away what tells the player to catch petals

    // --- the game ---
    bool isGameProc_ = false;
    std::int64_t boardScore_ = 0;  // from which the board counts up to totalScore_
    std::int64_t totalScore_ = 0;
    float spawnTimer_ = 0;
    float scoreTimer_ = 0;
    float interval_ = 0;  // until the next spawn
    Pool<ClickableScoreItem> items_;
    Pool<ClickEffectItem> effects_;
    Ref<CanvasText> labelScoreBoard_;
    Ref<TipViewer> tipViewer_;
    std::function<void()> endAction_;
    Routine gameCoroutine_;  // started again when the hidden screen is shown again

    TEMPLATE_FIELDS(LoadingMiniGame, settings_, scoreBoardObject_, fadeObject_, progressBarObject_, bgObjcet_,
                    playerTotalChipsObject_, playerTotalChipsNumberText_, clickableItemObject_,
                    clickEffectItemObject_, rootObject_, hintFade_)
};

}  // namespace Kd384
