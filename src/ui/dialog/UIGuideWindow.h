// Points at something on the screen: all else is dark, a guide such as a speech bubble stands beside it, and
// a tap ends it.
//
//     UIGuideWindow::CreateUI({.guideWindowPath = BUBBLE, .pivot = map, .emphasisObj = stage,
//                              .message = "Tap the first stage!", .onClose = {this, &Map::GoOn}});
#pragma once

#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIGuideWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "GuideWindow";

    struct Content {
        std::string guideWindowPath = {};  // the guide's template
        ObjectRef pivot = {};              // the guide stands at the place of this object
        Vec3 offset = Vec3(0);
        ObjectRef emphasisObj = {};  // comes in front of the darkness
        std::string message = {};    // in place of the guide's own text
        SE_TYPE seType = SE_TYPE::DEFAULT;
        bool useBtn = false;  // only the button in the emphasised object ends it, else a tap anywhere
        Callback<> onClose = {};
    };
    // Gives none when the guide cannot be opened, or another one is open; then `onClose` has run.
    static ObjectRef CreateUI(const Content& content);
    // The guide has a button of its own; it closes a moment after the tap.
    static ObjectRef CreateUIButtonInWindow(const Content& content, bool useFullScreenButton,
                                            const Callback<>& onClick = {});

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void UpdateStay() override;
    void UpdateClose() override;

private:
    static Ref<UIGuideWindow> Open(const Content& content);
    void Emphasize(const ObjectRef& object);
    void UseButtonOf(const ObjectRef& object);
    void EnableButton();
    void Place();
    void OnTap() { Close(); }
    void OnClickButtonInWindow(const Callback<>& onClick);

    ObjectRef pivot_;
    Vec3 offset_{0};
    ObjectRef guide_;
    ObjectRef emphasisObject_;
    Ref<Button> button_;  // in the emphasised object; a click ends the guide
};

}  // namespace Kd521
