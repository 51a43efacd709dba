// Opens windows that show something only now and then, or only to players who have done something, with
// made-up records. Nothing of them reaches the server. What such a window hands out has been held back from
// the player's own wallet.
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
    static void OpenRankingScene();  // that comes before it
    static void OpenTournamentResult();

    static void OpenPuzzleBattle();
    static void OpenTrap();
    static void OpenProfile();  // the player's own, as the server knows it
    static void OpenNameEditor();
};

}  // namespace Kd521
