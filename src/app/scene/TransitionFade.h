// The screen that covers the game while the scene changes: it shows tips, and at the start of the game a
// little game. It stands in a scene of its own, which stays open.
#pragma once

#include <functional>

#include "app/LoadingMiniGame.h"
#include "app/scene/TipViewer.h"
#include "engine/ui/Canvas.h"

namespace PjSystem {

class TransitionFade : public Component {
public:
    // Covers the screen within `fadeTime` seconds. With `isWait` it stays covered until SetReady is called.
    // Nothing happens while an earlier fade still runs.
    void StartFade(float fadeTime, bool isWait);
    void SetReady() { isWait_ = false; }

    bool isRun() const { return fade_.running(); }
    bool isWaiting() const { return isWaiting_; }  // the screen is fully covered

    void SetLoadingIconActive(bool isSetActive);
    // Shows all texts in the player's language. This screen is made before that is known, and covers the login,
    // which tells it.
    void Translate();

    void StartMiniGame(std::function<void()> callback);
    void EndMiniGame();
    bool isMiniGameActive() const;

    // Hides the cover for as long as something else needs the screen. The fade runs on meanwhile.
    bool IsForceDisable() const { return isForceDisable_; }
    void SetForceDisable(bool isForceDisable);

protected:
    void OnCreate() override { Show(false); }

private:
    void Show(bool isShown);
    Routine Run(float fadeTime);
    Routine CoverAndUncover(float fadeTime);
    Routine Fade(float fadeTime, bool isIn);

    Ref<SceneObject> goRoot_;
    Ref<CanvasImage> spFade_;  // the cover
    Ref<SceneObject> goWord_;
    Ref<SceneObject> goIcon_;
    Ref<LoadingMiniGame> miniGame_;
    Ref<TipViewer> tipViewer_;

    RoutineHandle fade_;
    bool isWaiting_ = false;
    bool isWait_ = false;
    bool isShown_ = false;
    bool isForceDisable_ = false;

    TEMPLATE_FIELDS(TransitionFade, goRoot_, spFade_, goWord_, goIcon_, miniGame_, tipViewer_)
};

// Turns as long as something loads.
class TransitionIcon : public SceneObjectBase {
protected:
    void OnCreate() override { object().SetAngles(Vec3(0)); }
    void FrameUpdate() override;
};

}  // namespace PjSystem
