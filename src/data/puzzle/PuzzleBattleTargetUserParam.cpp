/*
 * Builds the opponents whose pieces can be stolen, real or invented. CreateDummyParam draws a card
 * and a number of pieces and leaves the rest to CreateTargetUserParam, which fills the record and
 * draws the matching pieces. The count and the pieces are made together there, so they agree.
 * Records that come without pieces get theirs from progress() when first asked.
 */
#include "data/puzzle/PuzzleBattleTargetUserParam.h"

#include <limits>

#include "core/Luck.h"
#include "data/Work.h"
#include "data/puzzle/DummyUserName.h"
#include "data/puzzle/SlotPuzzleDataParam.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "data/reward/CardDataManager.h"

namespace Kd521 {
namespace {

std::int32_t DrawFrom1To(std::int32_t most) {
    // The lower bound of 1 keeps the draw valid for 0 or negative input, which then gives 1.
    return 1 + static_cast<std::int32_t>(DrawBelow(std::max(most, 1)));
}

}  // namespace

PuzzleProgressParam PuzzleBattleTargetUserParam::progress() const {
    if (const auto known = Get<PuzzleProgressParam>("progress")) return known;
    const PuzzleProgressParam drawn = CreateProgress(puzzleNum());
    // A const method cannot set its own field, so the write goes through a copy. This relies on
    // copies sharing one underlying record: the next line reads the value back from this object.
    PuzzleBattleTargetUserParam(*this).set_progress(drawn);
    return Get<PuzzleProgressParam>("progress");
}

PuzzleProgressParam PuzzleBattleTargetUserParam::CreateProgress(std::int32_t pieces) {
    constexpr std::int32_t SEEDS = 999;
    // The seed, from 1 to 999, decides which pieces these are. The sheet is the player's current
    // one, and there are no traps.
    return PuzzleProgressParam::CreatePuzzleProgress(Work::puzzleProgress()->GetCurrentPuzzle().puzzleID(),
                                                     DrawFrom1To(SEEDS), pieces, 0, 0);
}

// A random number of pieces: at least one, and never the whole sheet.
std::int32_t PuzzleBattleTargetUserParam::DrawPieces() {
    // If a sheet needs 9 pieces, this gives 1 to 8.
    return DrawFrom1To(Work::puzzleProgress()->GetCurrentPuzzle().requiredNum() - 1);
}

PuzzleBattleTargetUserParam PuzzleBattleTargetUserParam::CreateTargetUserParam(
    const std::string& name, const std::string& facebookID, const std::string& favoriteCardID,
    std::int32_t puzzleProgressNum, bool isDummyUser, const std::string& dummySpriteName,
    const std::string& searchID) {
    const std::int32_t pieces = puzzleProgressNum == 0 ? DrawPieces() : puzzleProgressNum;
    PuzzleBattleTargetUserParam target;
    // For an invented opponent the given name is ignored and a random first name stands in its
    // place.
    target.set_name(isDummyUser ? DummyUserName::GetDummyUserName(DummyUserName::NameType::FIRST_NAME)
                                : name);
    target.set_facebookID(facebookID);
    target.set_searchID(searchID.empty() ? " " : searchID);
    target.set_favoriteCardID(favoriteCardID);
    target.set_isDummyUser(isDummyUser);
    target.set_dummySpriteName(dummySpriteName);
    target.set_puzzleNum(pieces);
    target.set_progress(CreateProgress(pieces));
    target.set_revenged(false);
    // The largest possible time marks a record that has no theft time of its own.
    target.set_time(std::numeric_limits<std::int64_t>::max());
    return target;
}

PuzzleBattleTargetUserParam PuzzleBattleTargetUserParam::CreateDummyParam(const std::string& name,
                                                                          const std::string& facebookID,
                                                                          bool isDummyUser,
                                                                          const std::string& dummySpriteName,
                                                                          const std::string& searchID) {
    const auto& cards = CardDataManager::GetAllCardList();
    // The empty list needs its own case, because DrawFrom1To(0) still gives 1 and would lead to
    // index 0. Otherwise the draw less 1 covers every index, for 5 cards 0 to 4.
    const std::string card =
        cards.empty()
            ? ""
            : cards[static_cast<std::size_t>(DrawFrom1To(static_cast<std::int32_t>(cards.size())) - 1)]
                  .cardID();
    return CreateTargetUserParam(name, facebookID, card, DrawPieces(), isDummyUser, dummySpriteName,
                                 searchID);
}

}  // namespace Kd521
