// Puzzles whose pieces are won from bosses, and stolen by other players.
#include "server/Operation.h"

namespace server {
namespace {

JsonValue GetPuzzle(Call&) {
    return Record({{"seedNum", 0}, {"num", 0}, {"sheet", 0}, {"bronzeTrapCount", 0}, {"goldTrapCount", 0}});
}

JsonValue GetEmptyList(Call&) {
    return Record({{"list", List()}});
}

}  // namespace

Topic PuzzleTopic() {
    return {{
        {70, "GET_USER_PUZZLE", GetPuzzle},
        {74, "GET_REVENGE_USER_LIST", GetEmptyList, Operation::Is::Transaction},
        {78, "GET_PIECE_STOLEN_HISTORY", GetEmptyList},
    }};
}

}  // namespace server
