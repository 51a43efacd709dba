// A window that is always ready and stands in front of everything: it says that something has gone wrong, and
// its button hides it again.
#pragma once

#include "core/SceneObjects.h"
#include "core/SingletonSceneObject.h"
#include "net/SystemWindow.h"

namespace Kd384 {

class UISystemWindowManager : public SingletonSceneObject<UISystemWindowManager> {
public:
    // The button only hides the window: trying again is up to the caller.
    static void OpenRetryWindow(const std::string& title, const std::string& text,
                                const std::string& button) {
        if (instance()) instance()->Open(title, text, button);
    }
    static void OpenErrorWindow(const std::string& title, const std::string& text,
                                const std::string& button) {
        OpenRetryWindow(title, text, button);
    }
    static void CloseWindow();

protected:
    void OnInitialize() override;

private:
    void Open(const std::string& title, const std::string& text, const std::string& button);

    ObjectRef systemWindow_;
    HiddenCanvas cover_;  // hides what covers a change of scene: it would be in front of the window
};

// Announces that the game's service has ended. There is no way on from here.
class UIEndSupportWindow {
public:
    static void CreateUI();
};

}  // namespace Kd384
