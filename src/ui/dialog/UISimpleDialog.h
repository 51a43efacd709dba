// What the simple message and the simple question have in common: a text, a green button, and somebody who
// says it.
#pragma once

#include "engine/ui/Label.h"
#include "ui/dialog/UIDialogBase.h"
#include "ui/window/Button.h"

namespace Kd384 {

class UISimpleDialog : public UIDialogBase {
protected:
    void Fill(const std::string& text, const std::string& btnText, const ObjectRef& charactor,
              SE_TYPE seType);

    Ref<Label> textLabel_;
    Ref<Button> button_;
    ObjectRef characterLocator_;

private:
    TEMPLATE_FIELDS(UISimpleDialog, textLabel_, button_, characterLocator_)
};

}  // namespace Kd384
