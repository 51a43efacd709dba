/*
 * Fills the ladder with the prizes of the current bonus game at the present bet, and slides the
 * cursor along it. OnStart builds the rows if Work exists. MoveCursorCoroutine works apart from
 * the rows: its caller supplies the end position.
 */
#include "bonus/BonusGameRewardTable.h"

#include "bonus/BonusGame.h"
#include "core/Step.h"
#include "core/rules/BonusGames.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(BonusGameRewardTable)

void BonusGameRewardTable::OnCreate() {
    if (!cursor_) cursor_ = SafeFindChildren(&object(), "Cursor");
}

void BonusGameRewardTable::OnStart() {
    if (Work::instance()) CreateRewardTable();
}

// Prizes are percent of the bet, but this table shows whole bets: the rest of a hundred is dropped.
void BonusGameRewardTable::CreateRewardTable() {
    locatorList_.clear();
    const MiniGameParam game = BonusGame::minigame();
    const JsonConverter param = game ? game.param() : nullptr;
    const auto defines = param ? param.ToSubClass<PickCardsParam>().defines() : nullptr;
    // Rows and prizes are counted together from 01, and the first number that lacks its row or its
    // prize ends the table. With ScoreFrame01 to 05 but prizes up to NORMAL04, four rows are
    // filled.
    for (std::int32_t n = 1; defines; ++n) {
        const ObjectRef row = SafeFindChildren(&object(), fmt::format("ScoreFrame{:02}", n));
        const PickCardDefineParam define = defines.Get(fmt::format("NORMAL{:02}", n));
        if (!row || !define || define.isEmpty()) return;
        if (const auto label = SafeGetComponentInChildren<Label>(row, "Label")) {
            label->SetText(
                MsgManager::ToSIPrefixStr(rules::Multiplied(Work::slotStageInfo()->curNomalBetPrice,
                                                            define.value() / BonusGame::REWARD_DIV),
                                          BonusGame::NOMAL_DIGIT, 1, false, true));
        }
        locatorList_.push_back(row);
    }
}

Routine BonusGameRewardTable::MoveCursorCoroutine(Vec3 endPos, float time) {
    if (!cursor_) co_return;
    const Vec3 start = cursor_->position();
    cursor_->SetActive(true);
    for (float elapsed = 0; elapsed < time;) {
        elapsed += FrameDeltaTime();
        // Clamped so that a long frame cannot overshoot: with a time of 0.5 and 0.6 elapsed, the
        // cursor stands at endPos. A time of 0 skips the loop, so nothing is divided by it.
        cursor_->SetPosition(start + (endPos - start) / time * std::clamp(elapsed, 0.0F, time));
        co_await NextFrame();
    }
    cursor_->SetPosition(endPos);
}

}  // namespace Kd521
