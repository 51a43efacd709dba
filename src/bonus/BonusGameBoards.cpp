/*
 * Registers the board games as components; their grading is inline in the header, so nothing more
 * is needed here.
 */
#include "bonus/BonusGameBoards.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(BonusGameZiriZeroda01)
REGISTER_COMPONENT(BonusGameBehemoth01PuzzleGame)
REGISTER_COMPONENT(BonusGameLordSea01PuzzleGame)
REGISTER_COMPONENT(BonusGameLordSun01)
REGISTER_COMPONENT(BonusGameDeziridaDoroveva01)
REGISTER_COMPONENT(BonusGameViduZazador01)

}  // namespace Kd521
