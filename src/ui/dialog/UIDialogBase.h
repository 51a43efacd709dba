// The base of windows that anybody opens with one call. Each kind is open once at a time: a second call while
// one is open does nothing.
#pragma once

#include "core/SceneObjects.h"
#include "ui/window/UIBoardBase.h"

namespace Kd384 {

class UIDialogBase : public UIBoardBase {
public:
    // Shows a copy of whoever says the text, if there is somebody.
    static void CreateCharacterIfNeeded(const ObjectRef& locator, const ObjectRef& charactor);

protected:
    // The window leaves by the animation of its template, or at once without one.
    void UpdateClose() override;

    // The text, or the message of that id when the text is empty.
    static std::string TextOr(const std::string& text, std::string_view msgID);
};

}  // namespace Kd384
