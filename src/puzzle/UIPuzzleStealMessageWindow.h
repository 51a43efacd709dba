// Tells whether the player has stolen the piece. It closes by itself after a while.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "net/EventCallType.h"
#include "ui/widget/lists/UIViewHandler.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIPuzzleStealMessageWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "PuzzleStealMessageWindow";
    static constexpr const char* WINDOW_LOCATOR = "window_locator";
    static constexpr float WINDOW_WIDTH = 640, WINDOW_HEIGHT = 380;
    static constexpr const char* BUTTON_LOCATOR = "button_locator";
    static constexpr std::int32_t AUTO_CLOSE_DEFAULT = 10, AUTO_CLOSE_FAST = 3;  // seconds

    // The piece is shown when it was won. The callback runs also when the window cannot be opened.
    static Task<void> CreateUI(bool isSuccess, Ref<Sprite> pieceSprite, bool isAutoSelect,
                               Callback<> callback, EventCallType::ID eventCallType);

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void Reset() override;

private:
    void Show(bool isSuccess, const Ref<Sprite>& piece);

    Ref<UIViewHandler> viewHandler_;
    Ref<UIView> successView_, failureView_;
    Ref<Label> labelText_;
    Ref<Sprite> pieceSprite_;

    TEMPLATE_FIELDS(UIPuzzleStealMessageWindow, viewHandler_, successView_, failureView_, labelText_,
                    pieceSprite_)
};

}  // namespace Kd521
