/*
 * Fills in what simple dialogs share. It gives the button a text but no handler, so the subclass
 * must add its own.
 */
#include "ui/dialog/UISimpleDialog.h"

#include "engine/FieldReader.h"

namespace Kd384 {

REGISTER_COMPONENT(UISimpleDialog)

void UISimpleDialog::Fill(const std::string& text, const std::string& btnText, const ObjectRef& charactor,
                          SE_TYPE seType) {
    textLabel_->SetText(text);
    button_->Text(TextOr(btnText, "MSG_ID_GAME_COMMON_BTN_OK"));
    CreateCharacterIfNeeded(characterLocator_, charactor);
    SetSEType(seType);
}

}  // namespace Kd384
