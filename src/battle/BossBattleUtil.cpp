/*
 * Gives the views of a boss their shared texts, colours and piece icons, and switches an object by
 * the kind of mission. The helpers keep no state: name, level and grade come from the boss that is
 * passed in, while the kind of piece comes from the player's current puzzle. The component asks at
 * its start and again with its frame updates, so it needs no signal when the stage is ready.
 */
#include "battle/BossBattleUtil.h"

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/puzzle/SlotPuzzleDataParam.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(DieIfNotDestroyBossMission)

Color BossBattleUtil::GetGradeColor(BossGradeType::ID grade) {
    switch (grade) {
        case BossGradeType::ID::MIDDLE:
            return Color::Rgb(0xFF8000);
        case BossGradeType::ID::STRONG:
            return Color::Rgb(0xFF0000);
        case BossGradeType::ID::RARE:
            return Color::Rgb(0xFFEB04);
        case BossGradeType::ID::PIECE:
            return Color::Rgb(0x00FFFF);
        // A grade without a case of its own is also shown in white.
        default:
            return WHITE;
    }
}

std::string BossBattleUtil::GetLevelText(const CurrentBossStatusResponseParam& boss) {
    return fmt::format("{} {}", MsgManager::GetText("MSG_ID_GAME_COMMON_LEVEL"), boss.level());
}

void BossBattleUtil::ShowNameAndLevel(const CurrentBossDataParam& boss, const Ref<Label>& name,
                                      const Ref<Label>& level) {
    const Color color = GetGradeColor(boss.commonData.GetGradeType());
    const auto show = [&](const Ref<Label>& label, const std::string& text) {
        if (!label) return;
        label->SetText(text);
        label->SetColor(color);
    };
    // In the player's language, if there is such a message.
    show(name, MsgManager::SafeGetText("MSG_ID_GAME_" + boss.commonData.bossID(), boss.commonData.name()));
    show(level, GetLevelText(boss.currentData));
}

void BossBattleUtil::SetActivePieceIcon(const BossDataParam& boss, const ObjectRef& pieceIcon,
                                        const ObjectRef& goldPiece, const ObjectRef& silverPiece,
                                        const ObjectRef& bronzePiece) {
    if (!pieceIcon) return;
    pieceIcon->SetActive(boss.IsPuzzleBoss());
    // For other bosses the three piece objects keep the state they had.
    if (!boss.IsPuzzleBoss()) return;
    const PuzzleGradeType::ID current = Work::puzzleProgress()->GetCurrentPuzzle().grade();
    // At most one of the three is shown; a puzzle of another grade hides them all.
    SafeSetActive(goldPiece, current == PuzzleGradeType::ID::PUZZLE_GOLD);
    SafeSetActive(silverPiece, current == PuzzleGradeType::ID::PUZZLE_SILVER);
    SafeSetActive(bronzePiece, current == PuzzleGradeType::ID::PUZZLE_BRONZE);
}

void DieIfNotDestroyBossMission::DoIt() {
    // Until a slot handler exists the object stays as it is, and a later update asks again.
    if (!Work::instance() || !Work::slot()->HasSlotHandler()) return;
    object().SetActive(Work::slotStageInfo()->IsDestroyBossMission());
}

}  // namespace Kd521
