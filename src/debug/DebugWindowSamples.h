// Opens windows that show something only now and then, or only to players who have done something, with
// made-up records. The server knows nothing of them. Chips and gems that such a window hands out are the
// player's own: the counters hold them back until then.
#pragma once

namespace Kd521 {

class WindowSamples {
public:
    static void OpenCardStore();
    static void OpenExchangeStore();
    static void OpenItemCollection();
    static void OpenLevelUp();
    static void OpenVipLoginBonus();
    static void OpenVipRankUp();
    static void OpenMaintenanceNotice();

    static void OpenEventLeaderBoard();
    static void OpenEventRewards();
    static void OpenRankingResult();
    static void OpenRankingScene();  // the scene that comes before the result
    static void OpenTournamentResult();

    static void OpenPuzzleBattle();
    static void OpenTrap();
    static void OpenProfile();  // the player's own profile, from the server
    static void OpenNameEditor();
};

}  // namespace Kd521
