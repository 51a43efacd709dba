// Messages in the lobby's queue. All that they say stands in their rows.
#pragma once

#include "ui/dialog/info/InfoWindowBase.h"

namespace Kd521 {

class InfoWindow_StandardMessage : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;

protected:
    void UpdateInit() override;
    void UpdateRun() override;
    virtual void OnPushButton() {}
};

// Its button opens a page outside the game: the row's first parameter.
class InfoWindow_ExternalLinkMessage : public InfoWindow_StandardMessage {
public:
    using InfoWindow_StandardMessage::InfoWindow_StandardMessage;
    static bool IsValid(const InfoParamData& row);

protected:
    void OnPushButton() override;
};

// Tells that the game will end. Nothing opens this message yet.
class InfoWindow_EndSupport : public InfoWindow_StandardMessage {
public:
    using InfoWindow_StandardMessage::InfoWindow_StandardMessage;
    static bool IsValid(const InfoParamData& row);

protected:
    void OnPushButton() override;  // the player will not be told again
};

}  // namespace Kd521
