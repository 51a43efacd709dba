/*
 * Lets the player step the scale of a spin's attack or collecting up and down, and shows the level
 * that results. The levels live in the models of the slot handler; a box only reads them frame by
 * frame and passes clicks on. On its first frame with a slot handler it binds its buttons, giving
 * each a step, a sound and a condition. From then on each button asks that condition itself and
 * locks or opens accordingly.
 */
#include "battle/UIScaleSelectBoxes.h"

#include "battle/ScaleSelectModels.h"
#include "core/SceneObjects.h"
#include "core/SoundNames.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIScaleAttackSelectButton)
REGISTER_COMPONENT(UIScaleAttackSelectButtonTutorial)
REGISTER_COMPONENT(UIScaleAttackSelectBox)
REGISTER_COMPONENT(UIScaleCollectSelectBox)
REGISTER_COMPONENT(ScaleBoxInitializer)

using Source = ButtonProhibitSource::ID;

// ---- One button

const Ref<Button>& UIScaleAttackSelectButton::button() {
    // Looked up at first use, so the setters below work whether or not OnStart has run.
    if (!button_) button_ = GetComponentInChildren<Button>(true);
    return button_;
}

void UIScaleAttackSelectButton::OnStart() {
    if (enableRegistButton_ && button()) button_->AddToControlList();
    // Only a default: a condition that a box has already set stays.
    if (!condition_) condition_ = [] { return true; };
}

void UIScaleAttackSelectButton::SetOnClickEvent(const Callback<>& event) {
    if (button()) button_->SetDeleTriggerEvent(event);
}
void UIScaleAttackSelectButton::SetSE(const std::string& id) {
    if (button()) button_->SetTriggerSoundList({id});
}
void UIScaleAttackSelectButton::DisableClick(Source source) {
    // With a source other than COMPONENT this lock outlasts the updates of each frame, since
    // SetUsable opens only its own.
    if (button()) button_->SetStateToProhibit(true, source);
}

bool UIScaleAttackSelectButton::CanSelect() const {
    return Work::slot()->GetMachineState() == SlotMachineState::ID::IDLE && condition_();
}

// Opens only its own lock: whoever else has locked the button must open it again.
void UIScaleAttackSelectButton::SetUsable(bool isUsable) {
    if (!button()) return;
    if (!isUsable) {
        // A button that is locked already is left alone, so the source of that lock is kept.
        if (!button_->IsProhibited()) button_->SetStateToProhibit(true, Source::COMPONENT);
    } else if (button_->IsProhibited() && button_->prohibitSource() == Source::COMPONENT) {
        button_->SetStateToNormal();
    }
}

void UIScaleAttackSelectButton::UpdateButtonState() {
    // Without a condition CanSelect would call an empty function, which throws.
    if (!Work::instance() || !Work::slot()->HasSlotHandler() || !condition_) return;
    const auto& stage = Work::slotStageInfo();
    SetUsable(CanSelect() && !stage->IsEventTutorialStage() && !stage->IsInFreeSpinReel());
}

// Shared by all buttons of this kind: a click on one shuts the others too at their next update.
bool UIScaleAttackSelectButtonTutorial::playedTutorial_ = false;

void UIScaleAttackSelectButtonTutorial::OnStart() {
    playedTutorial_ = false;
    SetOnClickEvent({});  // what else a click does is up to the guide
    // Sets the default condition, which UpdateButtonState below needs, as this class does not
    // check for an empty one.
    UIScaleAttackSelectButton::OnStart();
    UpdateButtonState();  // before the first click: one on the wrong button would lock both
}

void UIScaleAttackSelectButtonTutorial::SetOnClickEvent(const Callback<>& event) {
    UIScaleAttackSelectButton::SetOnClickEvent([event] {
        event();
        playedTutorial_ = true;
    });
}

void UIScaleAttackSelectButtonTutorial::UpdateButtonState() {
    if (!Work::instance() || !Work::slot()->HasSlotHandler()) return;
    // Unlike the plain button, this one does not ask whether the stage is a tutorial, where the
    // plain one stays shut.
    SetUsable(isTutorialButton_ && !playedTutorial_ && CanSelect());
}

// ---- A box

void UIScaleSelectBox::BindButtons(const Steps& steps) {
    for (const auto& [name, sound, step, canStep] : steps) {
        const auto button = SafeGetComponentInChildren<UIScaleAttackSelectButton>(&object(), name);
        if (!button) continue;
        // The step is copied, as the list lasts only for this call. SetOnClickEvent is virtual, so
        // a tutorial button also notes that it has been clicked.
        button->SetOnClickEvent([step] {
            if (Work::slot()->HasSlotHandler()) step();  // not while the player leaves
        });
        button->SetEnableCondition(canStep);
        button->SetSE(sound);
        buttons_.push_back(button);
    }
}

void UIScaleSelectBox::DisableClick(Source source) {
    // Reaches nothing before the first bound frame, as the list is still empty then.
    for (const auto& button : buttons_) button->DisableClick(source);
}

void UIScaleSelectBox::FrameUpdate() {
    if (!Work::instance() || !Work::slot()->HasSlotHandler()) return;
    // Bound once only; a second time would put every button into the list again. The check above
    // must come first, since Bind's steps and GetLevel use the slot handler unchecked.
    if (!std::exchange(isBound_, true)) Bind();
    const Level level = GetLevel();
    if (const auto label = SafeGetComponentInChildren<MsgSetterForUILabel>(&object(), labelName()))
        label->SetNumParams({level.scale});
    UpdateIcon(level);
    UpdateGemBoard(level);
}

void UIScaleSelectBox::UpdateIcon(const Level& level) {
    const ObjectRef icon = SafeFindChildren(&object(), "icon");
    if (!icon) return;
    // The maximum counts as at least 1, which keeps the division from zero. Scale 5 of 10 gives a
    // share of 0.5 and so an icon size of 0.7 + 0.5 * 1.8 = 1.6.
    const float share = static_cast<float>(level.scale) / static_cast<float>(std::max(level.maxScale, 1));
    icon->SetScale(Vec3(std::lerp(minIconSize_, maxIconSize_, std::clamp(share, 0.F, 1.F))));
}

void UIScaleSelectBox::UpdateGemBoard(const Level& level) {
    const ObjectRef board = SafeFindChildren(&object(), "gem_per_spin");
    if (!board) return;
    const auto text = [](const char* id) { return MsgManager::GetText(id); };
    const bool isTutorial = Work::slotStageInfo()->IsEventTutorialStage();
    board->SetActive(isTutorial || level.gem != 0);
    // A level can have a price that the next spin does not pay: with gem 5 and consumedGem 0 the
    // board still names 5, and the line shows with it. In the tutorial the text says free instead,
    // without the line.
    SafeSetActive(SafeFindChildren(&object(), "delete_line"), !isTutorial && level.consumedGem == 0);
    if (const auto label = SafeGetComponentInChildren<Label>(&object(), "gem_cnt_label")) {
        label->SetText(isTutorial ? text("MSG_ID_GAME_SLOT_FREE")
                                  : fmt::format("{} / {}", level.gem, text("MSG_ID_GAME_BTN_SPIN")));
    }
}

// ---- Attacking

void UIScaleAttackSelectBox::Bind() {
    // Fetched anew at each click or check, as the buttons keep these functions for long and a
    // stored reference could outlive its slot handler.
    const auto model = []() -> ScaleAttackSelectModel& {
        return Work::slot()->slotHandler()->scaleAttackSelectModel();
    };
    const auto canDecrease = [=] { return model().CanDecrease(); };
    const auto canIncrease = [=] { return model().CanIncrease(); };
    // The jumps to either end share the conditions of the single steps: where no step down is
    // left, the minimum is already reached.
    BindButtons({{"decrease_button", SEName::BetDown01, [=] { model().DecreaseIndex(); }, canDecrease},
                 {"increase_button", SEName::BetUp01, [=] { model().IncreaseIndex(); }, canIncrease},
                 {"min_button", SEName::BetDown01, [=] { model().SetMinIndex(); }, canDecrease},
                 {"max_button", SEName::BetUp01, [=] { model().SetMaxIndex(); }, canIncrease}});
}

UIScaleSelectBox::Level UIScaleAttackSelectBox::GetLevel() const {
    const ScaleAttackSelectModel& model = Work::slot()->slotHandler()->scaleAttackSelectModel();
    // The values go by position into Level, whose first three have the same type, so a swap would
    // compile unnoticed.
    return {model.current().scale(), model.maxScale(), model.current().gem(), model.GetConsumedGem()};
}

void UIScaleAttackSelectBox::UpdateButtonState() {
    // Brings the locks up to date at once, without waiting for each button's own next frame.
    for (const auto& button : buttons_) button->UpdateButtonState();
}

// ---- Collecting

void UIScaleCollectSelectBox::Bind() {
    const auto model = []() -> ScaleCollectSelectModel& {
        return Work::slot()->slotHandler()->scaleCollectSelectModel();
    };
    BindButtons({{"decrease_button", SEName::BetDown01, [=] { model().DecreaseIndex(); },
                  [=] { return model().CanDecrease(); }},
                 {"increase_button", SEName::BetUp01, [=] { model().IncreaseIndex(); },
                  [=] { return model().CanIncrease(); }}});
}

UIScaleSelectBox::Level UIScaleCollectSelectBox::GetLevel() const {
    const ScaleCollectSelectModel& model = Work::slot()->slotHandler()->scaleCollectSelectModel();
    return {model.current().scale(), model.maxScale(), model.current().gem(), model.GetConsumedGem()};
}

// ---- Which box

void ScaleBoxInitializer::OnStart() {
    if (!Work::instance()) return;
    const auto& stage = Work::slotStageInfo();
    // Each box follows its own question, so a mission of neither kind hides both. Asked once, at
    // the start.
    if (attackBox_) attackBox_->SetActive(stage->IsDestroyBossMission());
    if (collectBox_) collectBox_->SetActive(stage->IsItemSymbolCollectMission());
}

}  // namespace Kd521
