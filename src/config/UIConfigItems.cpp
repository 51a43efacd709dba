/*
 * Fills and drives the rows of the settings window. Reset finds the parts by name, Init fills them
 * from a table entry and connects the buttons, and Disable blocks a row; the derived versions call
 * that of the base class first, which handles icon and title. A press changes the row's own value,
 * redraws it through Show and then reports the value through onChange_. The buttons and the value
 * labels must be set before Init, which uses them untested.
 */
#include "config/UIConfigItems.h"

#include "data/MsgManager.h"
#include "engine/FieldReader.h"
#include "engine/ui/BoxCollider.h"

namespace Kd521 {

REGISTER_COMPONENT(UIConfigItemBase)
REGISTER_COMPONENT(UIConfigTitle)
REGISTER_COMPONENT(UIConfigOneButton)
REGISTER_COMPONENT(UIConfigTwoSelect)
REGISTER_COMPONENT(UIConfigSelectBox)

namespace {

std::string GameText(const std::string& msgID) {
    return MsgManager::GetText(msgID);
}

}  // namespace

void UIConfigItemBase::Reset() {
    icon = Find<Sprite>("icon");
    itemLabel = Find<Label>("item_label");
}

void UIConfigItemBase::Init(const ConfigDataParam& param) {
    // The title is a message id: as it stands it names the object, and translated it fills the
    // label.
    object().SetName(param.title());
    if (itemLabel) itemLabel->SetText(GameText(param.title()));
    if (!icon) return;
    icon->SetSprite(param.sprite());
    // Set both ways, so an entry with a sprite shows the icon even if the template has it switched
    // off.
    icon->object().SetActive(!param.sprite().empty());
}

void UIConfigItemBase::Disable() {
    constexpr float LIFT = 11;
    const ObjectRef reason = SafeFindChildren(&object(), "lobby_only");
    // Without this line in the template the title keeps its place, as it only moves to make room.
    // The move is relative, so call Disable once per row: a second call would shift the title by
    // 22 instead of 11.
    if (!reason) return;
    reason->SetActive(true);
    if (itemLabel) itemLabel->object().SetPosition(itemLabel->object().position() + Vec3(0, LIFT, 0));
}

// ---- One button

void UIConfigOneButton::Reset() {
    UIConfigItemBase::Reset();
    button = Find<Button_Box>("btn");
}

void UIConfigOneButton::Init(const ConfigDataParam& param, Callback<> onClick) {
    UIConfigItemBase::Init(param);
    button->AddDeleTriggerEvent(std::move(onClick));
}

void UIConfigOneButton::Disable() {
    UIConfigItemBase::Disable();
    button->Disable(true);
}

// ---- On or off

void UIConfigTwoSelect::Reset() {
    UIConfigItemBase::Reset();
    button = Find<Button_Box>("btn");
    spriteOn = Find<Sprite>("spr_on");
    spriteOff = Find<Sprite>("spr_off");
    labelOn = Find<Label>("label_on");
    labelOff = Find<Label>("label_off");
}

void UIConfigTwoSelect::Init(const ConfigDataParam& param, bool value, Callback<bool> onChange) {
    UIConfigItemBase::Init(param);
    labelOn->SetText(GameText("MSG_ID_GAME_SETTING_ON"));
    labelOff->SetText(GameText("MSG_ID_GAME_SETTING_OFF"));
    value_ = value;
    onChange_ = std::move(onChange);
    button->AddDeleTriggerEvent({this, &UIConfigTwoSelect::Flip});
    // Draws the first value without calling onChange_, so merely opening the window marks nothing
    // as changed.
    Show();
}

// One button serves both sides, so a press reverses the value instead of choosing a side.
void UIConfigTwoSelect::Flip() {
    value_ = !value_;
    Show();
    onChange_(value_);
}

void UIConfigTwoSelect::Show() {
    constexpr Color LIGHT_GRAY{0.8F, 0.8F, 0.8F, 1};
    const auto show = [&](const Ref<Sprite>& sprite, const Ref<Label>& label, bool isChosen) {
        sprite->SetSprite(isChosen ? SPRITENAME_ON : SPRITENAME_OFF);
        label->SetColor(isChosen ? WHITE : LIGHT_GRAY);
    };
    // Both sides are drawn from the same value, once negated, so exactly one of them looks chosen.
    show(spriteOn, labelOn, value_);
    show(spriteOff, labelOff, !value_);
}

// Greys the switch, but still shows whether it is on or off.
void UIConfigTwoSelect::Disable() {
    constexpr Color DARK_GRAY = Color::Rgb(0x646464), GRAY{0.5F, 0.5F, 0.5F, 1};
    UIConfigItemBase::Disable();
    button->Disable(true);
    button->GetComponent<BoxCollider>()->SetEnabled(false);
    for (const auto& sprite : {spriteOn, spriteOff}) {
        sprite->SetSprite(SPRITENAME_DISABLED);
        // Both sides now have the same sprite, so only the brightness tells them apart. With
        // value_ false, spriteOn gives true == false and turns dark, while spriteOff gives false
        // == false and stays white.
        sprite->SetColor((sprite == spriteOn) == value_ ? WHITE : DARK_GRAY);
    }
    for (const auto& label : {labelOn, labelOff}) {
        TextStyle style = label->style();
        style.bottom = GRAY;
        label->SetStyle(style);
    }
}

// ---- One of several

void UIConfigSelectBox::Reset() {
    UIConfigItemBase::Reset();
    buttonLeft = Find<Button_Box>("LButton");
    buttonRight = Find<Button_Box>("RButton");
    labelItem = Find<Label>("select_label");
}

void UIConfigSelectBox::Init(const ConfigDataParam& param, const std::string& value, OnChange onChange) {
    UIConfigItemBase::Init(param);
    itemList_ = param.GetListStrParam();
    // Numbers are kept as text too, so that look-up and callback work alike for both kinds of
    // list.
    for (const std::int32_t number : param.GetListNumParam()) itemList_.push_back(std::to_string(number));
    // The unit is for display only; the callback gets the bare number, which the volume row passes
    // to std::stof.
    if (param.type() == ConfigItemType::ID::SELECTBOX_NUM) unit_ = param.unit();
    loop_ = param.loop();
    onChange_ = std::move(onChange);

    const auto found = std::ranges::find(itemList_, value);
    // An empty list also gives 0, though it has no such index; Step and Show therefore test for
    // that first.
    value_ = found == itemList_.end() ? 0 : found - itemList_.begin();
    buttonLeft->AddDeleTriggerEvent({this, &UIConfigSelectBox::Left});
    buttonRight->AddDeleTriggerEvent({this, &UIConfigSelectBox::Right});
    Show();
}

void UIConfigSelectBox::Step(std::ptrdiff_t way) {
    if (itemList_.empty()) return;
    const std::ptrdiff_t count = std::ssize(itemList_);
    const std::ptrdiff_t next = value_ + way;
    // Adding count keeps the dividend from going negative: with 3 entries, left from 0 gives (-1 +
    // 3) % 3 = 2, whereas -1 % 3 would be -1. Without the loop, 0 stays 0 and 2 stays 2.
    value_ = loop_ ? (next + count) % count : std::clamp<std::ptrdiff_t>(next, 0, count - 1);
    Show();
    onChange_(itemList_[static_cast<std::size_t>(value_)]);
}

void UIConfigSelectBox::Show() {
    const std::string item = itemList_.empty() ? "" : itemList_[static_cast<std::size_t>(value_)];
    // Only the label gets the translated text; itemList_ keeps the id, which is what onChange_
    // reports.
    labelItem->SetText(item.contains(MSG_ID) ? GameText(item) : item + unit_);
}

void UIConfigSelectBox::Disable() {
    UIConfigItemBase::Disable();
    for (const auto& button : {buttonLeft, buttonRight}) button->Disable(true);
}

}  // namespace Kd521
