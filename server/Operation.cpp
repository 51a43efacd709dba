/*
 * Gathers the topics of the server into one ordered list and gives their hooks a way to fail
 * alone. RunApart() wraps a step in a savepoint inside the transaction of the call, so a fault
 * costs that step and not the whole answer. AllTopics() calls each topic's function anew and fixes
 * the order on which the hooks depend.
 */
#include "server/Operation.h"

#include "server/Report.h"

namespace server {

// Each topic stands in the file of its subject.
Topic AccountTopic();
Topic AdTopic();
Topic BattleTopic();
Topic BonusTopic();
Topic CardTopic();
Topic ClientLogTopic();
Topic DailyMissionTopic();
Topic DebugTopic();
Topic ExchangeTopic();
Topic FlagTopic();
Topic FriendTopic();
Topic GiftTopic();
Topic ItemTopic();
Topic LevelTopic();
Topic LoadingTopic();
Topic LoginBonusTopic();
Topic MasterDataTopic();
Topic MissionTopic();
Topic NoticeTopic();
Topic PlayTopic();
Topic ReplacedMachineTopic();
Topic ProfileTopic();
Topic PuzzleTopic();
Topic RankingTopic();
Topic ResidentTopic();
Topic RoomTopic();
Topic SettingsTopic();
Topic ShareTopic();
Topic SpecialGiftTopic();
Topic StageEventTopic();
Topic StoreTopic();
Topic TimeBonusTopic();
Topic TournamentTopic();
Topic UntoldTopic();

bool RunApart(Call& call, const std::function<void()>& step) {
    // The savepoint covers only the database, while the account is changed in memory, so it needs
    // a copy of its own.
    const Account before = call.account;
    call.world.database.Run("SAVEPOINT apart");
    std::string fault;
    try {
        step();
    } catch (const Refusal& refusal) {
        // A refusal is caught like any other fault: within a step it does not become the answer to
        // the client.
        fault = ToText(refusal);
    } catch (const std::exception& error) {
        fault = error.what();
    }
    if (!fault.empty()) {
        Report(
            fmt::format("left out of request {} of player {}: {}", call.code, call.account.searchID, fault));
        // Rolling back to a savepoint undoes the work since then but leaves the savepoint open.
        // That is why the release below runs after a fault as well as after a success.
        call.world.database.Run("ROLLBACK TO apart");
        call.account = before;
    }
    call.world.database.Run("RELEASE apart");
    return fault.empty();
}

std::vector<Topic> AllTopics() {
    // The place in this list decides when a topic's hooks run, so a new topic has to stand after
    // those whose results it reads and before those that read its own.
    return {
        AccountTopic(),
        ClientLogTopic(),
        DebugTopic(),
        FlagTopic(),
        MasterDataTopic(),
        NoticeTopic(),
        SettingsTopic(),
        LoadingTopic(),
        UntoldTopic(),  // before LoginBonusTopic, whose bonus it keeps
        LoginBonusTopic(),
        // Topics that change a spin.
        PlayTopic(),
        BonusTopic(),
        BattleTopic(),
        PuzzleTopic(),
        // Topics that count it.
        ReplacedMachineTopic(),  // before MissionTopic, which pays what was complete at a machine
        MissionTopic(),
        DailyMissionTopic(),
        LevelTopic(),
        StageEventTopic(),
        RankingTopic(),
        TournamentTopic(),
        RoomTopic(),
        // Topics about what players own and do besides.
        ResidentTopic(),
        ItemTopic(),
        CardTopic(),
        ExchangeTopic(),
        StoreTopic(),
        TimeBonusTopic(),
        AdTopic(),
        FriendTopic(),
        ProfileTopic(),
        ShareTopic(),
        GiftTopic(),
        SpecialGiftTopic(),
    };
}

}  // namespace server
