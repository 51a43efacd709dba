/*
 * Shows the board with its fireworks and music, waits for a tap, and then runs the caller's
 * callback. AddMe creates the model and stores the callback, Init fills in the text and hooks up
 * the full-screen button, CloseWindow starts the exit animation, and Uninit cleans up when the
 * animator reports back. The control layer pushed in Init is popped in Uninit, so the two must
 * stay paired.
 */
#include "mission/UIAllMissionComplete.h"

#include "app/resource/ResourceManager.h"
#include "app/sound/SoundManager.h"
#include "bonus/Presentation.h"
#include "core/SoundNames.h"
#include "data/MsgManager.h"
#include "engine/FieldReader.h"
#include "engine/ui/Drawable.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIAllMissionComplete)

void UIAllMissionComplete::AddMe(const Callback<>& callback) {
    const auto banner = FetchPresentation<UIAllMissionComplete>();
    if (banner && !banner->IsCanCreate()) return;
    if (banner) banner->CreateModel(std::string(BASE_PATH) + MY_PATH, true, true);
    if (!banner || !banner->thisModel()) return callback();
    // Stored before Init, which makes the board tappable and so able to end.
    banner->finalAction_ = callback;
    banner->Init();
}

void UIAllMissionComplete::Init() {
    UIBoardBase_Varn::Init();
    ControlManager::instance()->PushLayer();
    const auto screen = SafeGetComponentInChildren<Button>(thisModel(), "fullscreen_button");
    ControlManager::instance()->AddButton(screen);
    screen->SetDeleTriggerEvent(Callback<>(this, &UIAllMissionComplete::CloseWindow));
    if (const auto text = SafeGetComponentInChildren<Label>(thisModel(), "text_mission"))
        text->SetText(MsgManager::GetText("MSG_ID_GAME_MISSION_ALL_COMPLETE"));
    if (const auto icon = SafeGetComponentInChildren<Sprite>(thisModel(), "icon")) {
        // The trophy is on the sheet that all screens share, like the ribbon.
        icon->SetAtlas(SafeGetComponentInChildren<Sprite>(thisModel(), "ribbon")->atlas());
        icon->SetSprite("icon_trophy");
    }
    AddFireworks();
    // In place of the lobby's music, which the map plays again afterwards.
    SoundManager::Play(BGMName::MissionComplete,
                       {.mixerGroupName = std::string(SoundManager::BGM_GROUP_USUALLY)});
}

void UIAllMissionComplete::AddFireworks() const {
    const ObjectRef fireworks = ResourceManager::CreateObject(std::string(BASE_PATH) + FIREWORK, thisModel());
    if (!fireworks) return;
    for (const auto& rocket : fireworks->GetComponentsInChildren<Drawable>(true)) {
        rocket->SetSortingLayer(BASE_PANEL_LAYER);
        rocket->SetSortingOrder(2);
    }
}

void UIAllMissionComplete::CloseWindow() {
    // The order matters: a tap before the board can play must not use up the flag, or no later tap
    // would close it.
    if (!IsCanPlay() || std::exchange(isWindowClosed_, true)) return;
    LeaveMask();  // the darkness fades with what is in front of it
    const auto shown = GetAnimator(thisModel());
    // Registered before the switch to exit, so that the notice cannot be missed.
    NotifyOnEnter<DeleNotify1>(shown, {this, &UIAllMissionComplete::Uninit});
    EnableWithSetBool(shown, "exit", true);
}

void UIAllMissionComplete::Uninit() {
    // Taken out before Destroy and run last, so the callback starts when the layer is popped and
    // the board has finished.
    const Callback<> finalAction = std::exchange(finalAction_, {});
    ControlManager::instance()->PopLayer();
    Finish(false);
    Destroy();
    finalAction();
}

}  // namespace Kd521
