/*
 * Edits UTF-8 text and shows it with a caret in a label. Selecting the field starts the writing
 * and deselecting ends it; in between come typed text, drafts still being composed, and keys. The
 * player's edits go through `Replace`, which fits them to the limit and hands the result to
 * `SetText`, where the label is renewed and listeners are told. `caret_` is a byte offset into
 * `text_`, while `draft_` is shown at the caret without being part of `text_`, so places in the
 * label and in the text can differ.
 */
#include "engine/ui/TextInput.h"

#include "engine/FieldReader.h"
#include "engine/World.h"
#include "engine/art/Display.h"
#include "engine/art/Text.h"
#include "engine/ui/Screen.h"

namespace engine {

REGISTER_COMPONENT(TextInput)

namespace {

bool IsCtrlHeld() {
    const InputState& keys = Screen::current().input().state();
    return keys.IsHeld("Left Ctrl") || keys.IsHeld("Right Ctrl");
}

// The nearest borders of characters to the left and to the right of a caret.
std::size_t BorderBefore(std::string_view text, std::size_t caret) {
    // For a one-byte letter followed by a two-byte one, a caret at 3 goes to 1, and from there to
    // 0.
    const std::vector<std::size_t> starts = CharacterStarts(text);
    const auto here = std::ranges::lower_bound(starts, caret);
    return here == starts.begin() ? 0 : *std::prev(here);
}
std::size_t BorderBehind(std::string_view text, std::size_t caret) {
    const std::vector<std::size_t> starts = CharacterStarts(text);
    const auto next = std::ranges::upper_bound(starts, caret);
    return next == starts.end() ? text.size() : *next;
}

}  // namespace

// Counts as UTF-16 does: continuation bytes add nothing, and a character of four bytes adds 2, so
// "a", "é" and an emoji make 4.
std::int32_t TextInput::LengthOf(std::string_view text) {
    std::int32_t count = 0;
    for (const char letter : text) {
        const auto byte = static_cast<unsigned char>(letter);
        if (byte < 0x80 || byte >= 0xC0) count += byte >= 0xF0 ? 2 : 1;
    }
    return count;
}

const Ref<Label>& TextInput::label() {
    if (!label_) label_ = GetComponentInChildren<Label>(true);
    return label_;
}

void TextInput::OnStart() {
    if (label()) {
        TextStyle style = label_->style();
        style.colorCodes = false;  // a colour code that a player writes is only letters
        label_->SetStyle(style);
    }
    ShowText();
}

std::string TextInput::Fitting(std::string text, std::int32_t taken) const {
    const std::int32_t room = std::max(maxLength_ - taken, 0);
    if (maxLength_ <= 0 || LengthOf(text) <= room) return text;
    const std::vector<std::size_t> starts = CharacterStarts(text);
    // With a limit of 5 and 3 taken, "abc" has room for 2 and is cut at byte 2. The first start
    // has a length of 0 before it and is never beyond, so there is always one to go back to.
    const auto beyond = std::ranges::find_if(
        starts, [&](std::size_t end) { return LengthOf(std::string_view(text).substr(0, end)) > room; });
    text.resize(*std::prev(beyond));
    return text;
}

void TextInput::SetText(std::string text) {
    text = Fitting(std::move(text), 0);
    if (text == text_) return;
    text_ = std::move(text);
    // The new text may be shorter, or have the middle of a character at the old offset; the loop
    // steps back over continuation bytes.
    caret_ = std::min(caret_, text_.size());
    while (caret_ < text_.size() && (static_cast<unsigned char>(text_[caret_]) & 0xC0) == 0x80) --caret_;
    ShowText();
    onChange_.Run();
}

void TextInput::SetHint(std::string hint) {
    hint_ = std::move(hint);
    ShowText();
}

void TextInput::ShowText() {
    if (!label()) return;
    constexpr float HINT_ALPHA = 0.5F;
    const bool hint = text_.empty() && !writing_;
    std::string text = hint ? hint_ : text_;
    if (!draft_.empty()) text.insert(caret_, draft_);
    label_->SetText(text);
    label_->SetAlpha(hint && !hint_.empty() ? HINT_ALPHA : 1);
}

// --- writing ---

void TextInput::OnSelect(bool selected) {
    if (!selected) return EndWriting();
    writing_ = true;
    caret_ = text_.size();
    ShowText();
    if (!label() || !Screen::exists()) return;
    Screen::current().display().StartTyping(PlacementOf(label_->object()).Cover(label_->box()));
}

void TextInput::EndWriting() {
    if (!writing_) return;
    // Passed as a copy, since `OnText` clears `draft_` before it uses its argument. It comes
    // before `writing_` is reset, so the draft becomes text while the field still counts as being
    // written in.
    if (!draft_.empty()) OnText(std::string(draft_));  // as it stands
    writing_ = false;
    isAllSelected_ = false;
    if (Screen::exists()) Screen::current().display().StopTyping();
    ShowText();
    // `AfterUpdate` no longer does this once the writing has ended, and the caret would stay
    // visible.
    ShowCaret();
    onEnd_.Run();
}

void TextInput::OnPress(bool pressed) {
    isAllSelected_ = false;
    if (!pressed || !label() || text_.empty() || !Screen::exists()) return;
    const Rect box = label_->box();
    const auto point = PlacementOf(label_->object()).Back(Screen::current().input().position());
    if (!point) return;
    const Text& shown = label_->layout();
    const std::size_t character = shown.CharacterAt({point->x - box.x, box.y + box.height - point->y});
    // An offset into the shown text. With "abcd", the caret at 2 and a draft "xy", the label shows
    // "abxycd"; a press before the "d" gives 5, from which the draft's 2 bytes are taken to get 3.
    // A press inside the draft ends at the caret.
    std::size_t place = CharacterStarts(shown.plain())[character];
    // The label also shows what is still composed, which moves along with the caret.
    if (place > caret_) place -= std::min(place - caret_, draft_.size());
    caret_ = std::min(place, text_.size());
    if (!draft_.empty()) ShowText();
}

void TextInput::OnText(const std::string& text) {
    if (draft_.empty() && IsCtrlHeld()) return;  // with Ctrl, letters that are not Latin come all the same
    draft_.clear();
    isAllSelected_ ? Replace(0, text_.size(), text) : Replace(caret_, caret_, text);
}

void TextInput::OnDraft(const std::string& text) {
    // The first composed letters replace the selected text; `Replace` also ends the selection, so
    // later drafts delete nothing more.
    if (isAllSelected_ && !text.empty()) Replace(0, text_.size(), "");
    draft_ = text;
    ShowText();
}

void TextInput::OnKey(const std::string& key) {
    if (key == "A" && IsCtrlHeld()) return SelectAll();
    if (isAllSelected_ && (key == "Backspace" || key == "Delete")) return Replace(0, text_.size(), "");
    if (key == "Return" || key == "Keypad Enter") {
        if (!singleLine_) return Replace(caret_, caret_, "\n");
        Screen::current().input().Select(nullptr);
        onReturn_.Run();
    } else if (key == "Backspace") {
        if (caret_ > 0) Replace(BorderBefore(text_, caret_), caret_, "");
    } else if (key == "Delete") {
        if (caret_ < text_.size()) Replace(caret_, BorderBehind(text_, caret_), "");
    } else if (key == "Left") {
        // With everything selected, Left goes to the beginning and Right to the end instead of one
        // character on.
        caret_ = std::exchange(isAllSelected_, false) ? 0 : BorderBefore(text_, caret_);
    } else if (key == "Right") {
        caret_ = std::exchange(isAllSelected_, false) ? text_.size() : BorderBehind(text_, caret_);
    } else if (key == "Home" || key == "End") {
        isAllSelected_ = false;
        caret_ = key == "Home" ? 0 : text_.size();
    }
}

// Replaces the bytes from one to another; the caret comes behind the new ones. Of a text that is too long its
// beginning is taken: input methods send a long one in parts, of which a later one must not find room where
// an earlier one found none.
void TextInput::Replace(std::size_t from, std::size_t to, const std::string& text) {
    std::string before = text_.substr(0, from);
    const std::string after = text_.substr(to);
    // With a limit of 5, "xyz" put behind the "a" of "abc" has room for 2: the text becomes
    // "axybc" and the caret 3.
    const std::string added = Fitting(text, LengthOf(before) + LengthOf(after));
    if (added.empty() && !text.empty()) return ShowText();  // without what was composed
    before += added;
    caret_ = before.size();
    isAllSelected_ = false;
    SetText(before + after);
}

void TextInput::AfterUpdate() {
    if (writing_) ShowCaret();
}

void TextInput::ShowCaret() {
    constexpr double BLINK = 0.5;
    constexpr float WIDTH = 3;
    constexpr float SELECTED_ALPHA = 0.3F;
    // The widget is made when writing first needs it. Once it exists, the method goes on without
    // writing, too, in order to hide it.
    if (!label() || (!writing_ && !caretWidget_)) return;
    if (!caretWidget_) {
        caretWidget_ = World::current().Create("caret", &label_->object())->AddComponent<TextureWidget>();
        caretWidget_->object().SetIdentity();
        caretWidget_->SetPlain(true);
        caretWidget_->SetPivot(Pivot::TopLeft);
        caretWidget_->SetDepth(label_->depth() + 1);
    }
    const double now = World::current().clock().unscaledTime();
    // Visible in the first half of each second of real time: at 12.3 yes, at 12.7 no. A selection
    // does not blink.
    caretWidget_->object().SetActive(writing_ && (isAllSelected_ || std::fmod(now, 2 * BLINK) < BLINK));
    const Text& text = label_->layout();
    const std::vector<std::size_t> starts = CharacterStarts(text.plain());
    const auto place = std::ranges::lower_bound(starts, isAllSelected_ ? 0 : caret_ + draft_.size());
    Rect caret = text.CaretAt(static_cast<std::size_t>(place - starts.begin()));
    caret.width = WIDTH;
    caret.height = std::max(caret.height, label_->fontSize());
    if (isAllSelected_) {
        const Rect end = text.CaretAt(text.characters());
        // One line is marked from its first caret place to its last, several lines over the
        // label's whole width.
        const float left = text.lines() > 1 ? 0 : std::min(caret.x, end.x);
        caret = {left, caret.y, text.lines() > 1 ? label_->box().width : std::abs(end.x - caret.x),
                 end.y - caret.y + caret.height};
    }
    const Color letters = label_->color() * label_->style().bottom;
    caretWidget_->SetColor(letters.WithAlpha(isAllSelected_ ? SELECTED_ALPHA : 1));
    caretWidget_->SetSize({caret.width, caret.height});
    const Rect box = label_->box();
    // The layout counts y down from the top, the label's box up from the bottom.
    caretWidget_->object().SetPosition({box.x + caret.x, box.y + box.height - caret.y, 0});
}

}  // namespace engine
