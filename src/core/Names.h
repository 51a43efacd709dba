// The game's namespaces, each of which sees the engine and all the others but the debug menu without a word,
// as if they were one:
//
//     PjSystem      the framework: records, cipher, singletons, step state, time
//     Kd521         this game
//     Kd384         code that an earlier game brought along
//     Kd384varn     windows and buttons
//     KD384corwen   the debug menu
//     Kestrune      platform utilities
//
// A header opens the namespace of its class and writes names plainly. Only where two namespaces use one name
// is it written in full; the nearer one wins inside its own namespace. Tests and programs say "using
// namespace PjSystem;".
#pragma once

namespace engine {}
namespace PjSystem {}
namespace Kd521 {}
namespace Kd384 {}
namespace Kd384varn {}
namespace KD384corwen {}
namespace Kestrune {}

namespace PjSystem {
using namespace engine;
using namespace Kd521;
using namespace Kd384;
using namespace Kd384varn;
using namespace Kestrune;
}  // namespace PjSystem

namespace Kd521 {
using namespace PjSystem;
}
namespace Kd384 {
using namespace PjSystem;
}
namespace Kd384varn {
using namespace PjSystem;
}
namespace KD384corwen {
using namespace PjSystem;
}
namespace Kestrune {
using namespace PjSystem;
}
