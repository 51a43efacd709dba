// Not used by the game so far. A window that closes with a tap anywhere, once it has been open for a moment.
#pragma once

#include "ui/window/UIBoardBase.h"

namespace Kd384 {

class UIBoardBaseClickToClose : public UIBoardBase {
protected:
    void UpdateOpen() override;

    virtual bool IsCheckClickable() const;
    virtual void BackgroudClick() { Close(); }
    virtual float CloseInterval() const { return CLOSE_INTERVAL; }

    bool isClickEnabled = true;

private:
    Routine WatchClicks();

    float CLOSE_INTERVAL = 0.5F;  // seconds
    std::int64_t timeOpened = 0;  // UTC ticks

    TEMPLATE_FIELDS(UIBoardBaseClickToClose, CLOSE_INTERVAL, isClickEnabled)
};

}  // namespace Kd384
