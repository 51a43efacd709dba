// What the connection asks about the player, answered from the player's data. To be called once, at start-up.
#pragma once

namespace Kd521 {

void AnswerGameHooks();

}  // namespace Kd521
