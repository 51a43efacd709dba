/*
 * Opens a celebration window for a finished sheet and, when its grade is PUZZLE_GOLD, a second one
 * for the whole puzzle once the first has closed. Each window sets up its text, fireworks and
 * music in UpdateInit and then waits for a tap on the full-screen button. The tap leads to
 * CloseWindow, which plays the exit animation and closes the window when that animation notifies
 * it. The caller's onClose is handed along this chain, so after a golden sheet it is left to the
 * second window.
 */
#include "puzzle/UIPuzzleComplete.h"

#include "app/resource/ResourceManager.h"
#include "app/sound/SoundManager.h"
#include "core/SortingLayerName.h"
#include "core/SoundNames.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/gift/WorkGift.h"
#include "data/puzzle/SlotPuzzleDataParam.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "data/reward/CardDataManager.h"
#include "engine/FieldReader.h"
#include "engine/ui/Drawable.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "reward/UICollectionCardImage.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/window/BoardManager.h"
#include "ui/window/DeleNotify.h"

namespace Kd521 {

REGISTER_COMPONENT(UIPuzzleComplete)
REGISTER_COMPONENT(UIAllPuzzleComplete)

BoardOptions UIPuzzleComplete::Options() {
    constexpr std::int32_t PANELS = 10'500;
    return {.parentDirectory = PARENT, .nestingPanelNo = PANELS};
}

void UIPuzzleComplete::CreateUI(PuzzleGradeType::ID grade, const Callback<>& onClose) {
    const auto goOn = [grade, onClose] {
        if (grade == PuzzleGradeType::ID::PUZZLE_GOLD)
            UIAllPuzzleComplete::CreateUI(onClose);
        else
            onClose();
    };
    const auto window = UICommonWindow::CreateUI<UIPuzzleComplete>(WINDOW_NAME, Options(), goOn);
    if (!window) return;
    // The grade arrives only after the window exists. UpdateInit reads it for the text and the
    // sheet, so it must not run before this line.
    window->grade_ = grade;
    window->SetSEType(SE_TYPE::NONE);
}

void UIPuzzleComplete::UpdateInit() {
    UICommonWindow::UpdateInit();
    ShowMessage("MSG_ID_GAME_PUZZLE_COMPLETE_" + PuzzleGradeType::GetPuzzleShortName(grade_, true));
    // UIAllPuzzleComplete leaves grade_ at NULL_, so its window gets neither the metal icon nor
    // the card.
    if (grade_ != PuzzleGradeType::ID::NULL_) ShowSheet();
    CreateFirework();
    SoundManager::Play(BGMName::MissionComplete);
    if (const auto screen = SafeGetComponentInChildren<Button>(&object(), "fullscreen_button"))
        screen->SetDeleTemproaryTriggerEvent({this, &UIPuzzleComplete::CloseWindow});
}

void UIPuzzleComplete::ShowMessage(const std::string& messageID) {
    const auto label = SafeGetComponentInChildren<Label>(&object(), "text_mission");
    if (label) label->SetText(MsgManager::GetText(messageID));
}

void UIPuzzleComplete::ShowSheet() {
    if (const auto icon = SafeGetComponent<Sprite>(SafeFindChildren(&object(), "icon")))
        icon->SetSprite(PuzzleGradeType::GetPuzzleSpriteName(grade_));
    const auto reward = SafeFindChildren(&object(), "reward");
    const auto card = CardDataManager::GetCard(Work::puzzleProgress()->GetCurrentPuzzle(true).itemID());
    // The card is shown, and the gifts are updated, only when the current puzzle names a card that
    // the player does not own yet.
    if (!reward || card.isEmpty() || card.IsOwned()) return;
    reward->SetActive(true);
    reward->GetComponentInChildren<UICollectionCardImage>(true)->SetCard(card);
    Work::gift()->UpdateReceivedGift();
}

void UIPuzzleComplete::CreateFirework() {
    const ObjectRef firework = ResourceManager::CreateObject(std::string("Scene/") + FIREWORK, &object());
    if (!firework) return;
    firework->SetPosition(FIREWORK_POS);
    for (const auto& particles : firework->GetComponentsInChildren<Drawable>(true))
        particles->SetSortingLayer(std::string(SortingLayerName::GameWaku));
}

// Without an animation the window closes at once.
void UIPuzzleComplete::CloseWindow() {
    // A second tap during the exit animation finds the flag set and does nothing.
    if (std::exchange(isWindowClosed_, true)) return;
    const auto animator = GetAnimator(SafeFindChildren(&object(), "all"));
    const auto notify = animator ? animator->Behaviour<DeleNotify1>() : nullptr;
    if (!notify) return Close();
    // The darkness fades with what is in front of it, unless the next celebration follows at once.
    if (grade_ != PuzzleGradeType::ID::PUZZLE_GOLD) BoardManager::ReplaceMask(&object());
    // Hooked up before the animation starts, so that the notification cannot be missed and leave
    // the window open.
    notify->SetEnterTemporaryNotify({this, &UIPuzzleComplete::Close});
    animator->Play(ANIM_LOOP);
    animator->SetBool(ANIM_CLOSE, true);
}

// ---- The whole puzzle

void UIAllPuzzleComplete::CreateUI(const Callback<>& onClose) {
    const auto window = UICommonWindow::CreateUI<UIAllPuzzleComplete>(WINDOW_NAME, Options(), onClose);
    if (window) window->SetSEType(SE_TYPE::NONE);
}

void UIAllPuzzleComplete::UpdateInit() {
    UIPuzzleComplete::UpdateInit();
    // Has to follow the base call, which has already filled the same label with a text for the
    // unset grade.
    ShowMessage("MSG_ID_GAME_PUZZLE_COMPLETE_ALL");
    CreateFirework();
    SoundManager::Play(BGMName::MissionComplete, {.isForcePlay = true});
}

}  // namespace Kd521
