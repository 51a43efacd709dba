#include "data/puzzle/PuzzleBattleTargetUserParam.h"

#include <limits>

namespace Kd521 {

PuzzleProgressParam PuzzleBattleTargetUserParam::progress() const {
    const auto known = Get<PuzzleProgressParam>("progress");
    return known ? known : PuzzleProgressParam();
}

PuzzleBattleTargetUserParam PuzzleBattleTargetUserParam::CreateTargetUserParam(
    const std::string& name, const std::string& facebookID, const std::string& favoriteCardID,
    std::int32_t puzzleProgressNum, bool isDummyUser, const std::string& dummySpriteName,
    const std::string& searchID) {
    PuzzleBattleTargetUserParam target;
    target.set_name(name);
    target.set_facebookID(facebookID);
    target.set_searchID(searchID.empty() ? " " : searchID);
    target.set_favoriteCardID(favoriteCardID);
    target.set_isDummyUser(isDummyUser);
    target.set_dummySpriteName(dummySpriteName);
    target.set_puzzleNum(puzzleProgressNum);
    target.set_revenged(false);
    target.set_time(std::numeric_limits<std::int64_t>::max());
    return target;
}

}  // namespace Kd521
