// The controllers of machines with ways of their own: symbols that the reels point out, reveals, curtains. Each
// stands beside the panel in its machine's template.
#pragma once

#include "slot/scene/SlotHandler.h"

namespace Kd521 {

// Not open yet: so far all of them lead a play like any other machine.
class SlotHandlerRizozaz01 : public SlotHandler {};
class SlotHandlerRizozaz02 : public SlotHandler {};
class SlotHandlerBehemoth01 : public SlotHandler {};
class SlotHandlerROrevirIze01 : public SlotHandler {};
class SlotHandlerZizoRiv01 : public SlotHandler {};
class SlotHandlerDeziridaDoroveva01 : public SlotHandlerZizoRiv01 {};
class SlotHandlerFafnir01 : public SlotHandler {};
class SlotHandlerHunter01 : public SlotHandler {};
class SlotHandlerLeviathan01 : public SlotHandler {};
class SlotHandlerLordNether01 : public SlotHandler {};
class SlotHandlerLordSea01 : public SlotHandler {};
class SlotHandlerLordSky01 : public SlotHandler {};
class SlotHandlerLordSky02 : public SlotHandler {};
class SlotHandlerLordSun01 : public SlotHandler {};
class SlotHandlerTorvaneDragon01 : public SlotHandler {};
class SlotHandlerTorvaneNinja01 : public SlotHandler {};
class SlotHandlerZiriZeroda01 : public SlotHandlerTorvaneNinja01 {};
class SlotHandlerTorvanePirates01 : public SlotHandler {};
class SlotHandlerViduZazador01 : public SlotHandler {};

}  // namespace Kd521
