/*
 * Chooses a label's text and fills it: the typed text if enabled, else the message, then numbers,
 * then names, and last SetMessage, which a subclass can override. The setters for parameters store
 * their values and run this whole path again, so they can be called in either order.
 */
#include "core/MsgSetterForUILabel.h"

#include "core/MsgText.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(MsgSetterForUILabel)

void MsgSetterForUILabel::OnCreate() {
    uiLabel_ = GetComponent<Label>();
    if (!uiLabel_) return;
    uiLabel_->SetFit(TextFit::Shrink);
    // Set at once, so that no frame shows the template's own text. A message with placeholders waits for its
    // numbers and names.
    if (!MsgText::GetText(msgID_, msgType_).contains("$$")) SetMessageToUILabel();
}

void MsgSetterForUILabel::SetMessageToUILabel() {
    SetMessageToUILabel(msgID_, msgType_);
}

void MsgSetterForUILabel::SetMessageToUILabel(std::string msgID, MsgType::ID msgType) {
    // The id comes by value, so the overload without parameters can pass msgID_ itself without
    // moving a string onto itself.
    msgID_ = std::move(msgID);
    msgType_ = msgType;
    std::string text = enableDirectInput_ ? TypedText() : std::string();
    if (text.empty()) text = MsgText::GetText(msgID_, msgType_);
    if (text.empty()) return;
    // Numbers go first, so a name that happens to contain a number's placeholder is left as it is.
    if (!numParams_.empty()) text = MsgText::ReplaceNum(text, numParams_);
    if (!nameParams_.empty()) text = MsgText::ReplaceName(text, nameParams_);
    SetMessage(text);
}

void MsgSetterForUILabel::SetNumParams(std::vector<std::int32_t> numbers) {
    numParams_ = std::move(numbers);
    SetMessageToUILabel();
}

void MsgSetterForUILabel::SetNameParams(std::vector<std::string> names) {
    nameParams_ = std::move(names);
    SetMessageToUILabel();
}

void MsgSetterForUILabel::SetMessage(const std::string& text) {
    if (uiLabel_) uiLabel_->SetText(text);
}

std::string MsgSetterForUILabel::TypedText() const {
    // By language; there is none for Japanese and Arabic.
    const std::string* const texts[] = {nullptr,  nullptr,  &engMsg_, &espMsg_, &freMsg_, &gerMsg_,
                                        &itaMsg_, nullptr,  &prtMsg_, &rusMsg_, &dutMsg_, &hinMsg_,
                                        &indMsg_, &dnkMsg_, &finMsg_, &norMsg_, &sweMsg_};
    // The value of the language is the index, so the table has to keep the order of LangType::ID.
    // An empty result makes the caller fall back to the message.
    const auto language = static_cast<std::size_t>(MsgText::currentLangType());
    return language < std::size(texts) && texts[language] ? *texts[language] : std::string();
}

}  // namespace Kd521
