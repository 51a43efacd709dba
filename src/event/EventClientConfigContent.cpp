/*
 * Gives widgets the look of a stage event. SetClientConfig stores a look and calls
 * SetClientConfigContent, in which each kind of component applies it to its own widget. OnStart
 * calls FollowShownEvent, which finds the look of the event on display and sends it down the same
 * path. The title label and the machine's setter stand apart: they read the event or the lobby's
 * map once, when they start.
 */
#include "event/EventClientConfigContent.h"

#include "core/Collections.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/event/StageEventParam.h"
#include "data/event/WorkStageEvent.h"
#include "data/lobby/WorkSceneLobby.h"
#include "engine/FieldReader.h"
#include "event/EventTitle.h"

namespace Kd521 {

using Looks = StageEventClientConfigDataManager;

REGISTER_COMPONENT(UIEventColorBoard)
REGISTER_COMPONENT(UIEventColorButton)
REGISTER_COMPONENT(UIEventColorLabel)
REGISTER_COMPONENT(UIEventTitleLabel)
REGISTER_COMPONENT(UISlotClientConfigSetter)

void AbstractUIEventClientConfigContent::SetClientConfig(
    const StageEventClientConfigParam& clientConfigParam) {
    // Returning before the assignment keeps the earlier look, and a component that has none yet
    // can still follow the shown event.
    if (IsNullOrEmpty(clientConfigParam)) return;
    clientConfigParam_ = clientConfigParam;
    SetClientConfigContent();
}

void AbstractUIEventClientConfigContent::FollowShownEvent() {
    // The field starts as null and is set only by SetClientConfig, so a value here means that a
    // look came before OnStart. One that comes later simply replaces the event's.
    if (clientConfigParam_ || !Work::stageEvent()) return;
    const StageEventParam event = Work::stageEvent()->GetValidDisplayParam();
    if (!event.isEmpty()) SetClientConfig(Looks::GetStageEventClientConfigParam(event.eventID()));
}

// ---- Colours

void UIEventColorBoard::OnStart() {
    if (GetComponent<Sprite>()) FollowShownEvent();
}
void UIEventColorBoard::SetClientConfigContent() {
    if (const auto board = GetComponent<Sprite>()) board->SetColor(clientConfigParam_.windowColor());
}

void UIEventColorButton::OnStart() {
    if (GetComponentInChildren<Button_Box>(true)) FollowShownEvent();
}
void UIEventColorButton::SetClientConfigContent() {
    const std::string& name = clientConfigParam_.btnSprite();
    // Either name yields the pair: "aOn" gives off "aOff" and on "aOn", and "aOff" gives the same
    // two, since the Replace that finds nothing to change leaves the name as it is.
    const std::string off = MsgManager::Replace(name, "On", "Off"),
                      on = MsgManager::Replace(name, "Off", "On");
    if (const auto sprite = GetComponentInChildren<Sprite>(true)) sprite->SetSprite(name);
    if (const auto button = GetComponentInChildren<Button_Box>(true)) {
        // The names are changed in a copy and set back whole, so those not assigned here keep
        // their values.
        auto names = button->textureName();
        names.usually = off;
        names.push = names.press = on;
        button->set_textureName(names);
    }
}

void UIEventColorLabel::OnStart() {
    if (GetComponent<Label>()) FollowShownEvent();
}
void UIEventColorLabel::SetClientConfigContent() {
    const auto label = GetComponent<Label>();
    if (!label) return;
    TextStyle style = label->style();
    style.top = clientConfigParam_.labelGradientTopColor();
    style.bottom = clientConfigParam_.labelGradientBottomColor();
    label->SetStyle(style);
    label->SetColor(clientConfigParam_.labelColor());
}

void UIEventTitleLabel::OnStart() {
    const auto label = GetComponent<Label>();
    const StageEventParam event =
        Work::stageEvent() ? Work::stageEvent()->GetValidDisplayParam() : StageEventParam();
    if (label && !event.isEmpty()) label->SetText(EventTitle(event.eventID(), event.eventTitleTextID()));
}

// ---- The machine

void UISlotClientConfigSetter::OnStart() {
    if (!Work::lobby()) return;
    // The map's ID serves as the event's ID in this lookup; a map without a look leaves the
    // machine as it was built.
    const StageEventClientConfigParam look =
        Looks::GetStageEventClientConfigParam(Work::lobby()->lobbyMapID());
    if (look.isEmpty()) return;
    if (gaugeSprite_) gaugeSprite_->SetColor(look.gaugeColor());
    SetParticleColor(gaugeParticle_, look.itemParticleColor(), look.itemParticleColor2());
    // A boss battle colours three particles, of which only the attack has colours of its own;
    // items and rewards share the item colours. Other events have just the collected items to
    // colour.
    if (look.isBossBattle()) {
        SetParticleColor(battleAttackParticle_, look.attackParticleColor(), look.attackParticleColor2());
        SetParticleColor(battleItemParticle_, look.itemParticleColor(), look.itemParticleColor2());
        SetParticleColor(battleRewardParticle_, look.itemParticleColor(), look.itemParticleColor2());
    } else {
        SetParticleColor(collectItemParticle_, look.itemParticleColor(), look.itemParticleColor2());
    }
}

void UISlotClientConfigSetter::SetParticleColor(const Particle& particle, const Color& one,
                                                const Color& other) {
    if (particle) particle->SetColors(one, other);
}

}  // namespace Kd521
