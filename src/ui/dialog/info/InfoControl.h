// Keeps the screen dark and out of reach while several windows come one after another. It has nothing to show
// itself.
#pragma once

#include "ui/dialog/UIDialogBase.h"

namespace Kd521 {

class InfoControl : public UIDialogBase {
public:
    static void Start() { Start("InfoControl"); }
    static void End() { End("InfoControl"); }

protected:
    static void Start(const std::string& board);
    static void End(const std::string& board);

    void SECall() override {}
};

// The same for notices.
class NoticeControl : public InfoControl {
public:
    static void Start() { InfoControl::Start("NoticeControl"); }
    static void End() { InfoControl::End("NoticeControl"); }
};

}  // namespace Kd521
