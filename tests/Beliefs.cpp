/*
 * Sets figures of the running client beside those in the server's database and hands them back as
 * lists of pairs. The Work singletons supply the client's side, while Memory looks up the player's
 * account and runs the queries for the other side. AtMachine and InLobby gather their lists
 * through the small Add helpers, which append to a list that the caller passes in. InHeader and
 * OnReels ask no database: they hold what is drawn against what the client has been told.
 * Differences turns such a list into a report, and WhatLasts takes a snapshot as text that can be
 * compared after another login.
 */
#include "tests/Beliefs.h"

#include "battle/BossBattleHandler.h"
#include "core/Collections.h"
#include "core/JsonText.h"
#include "data/Work.h"
#include "data/config/WorkConfig.h"
#include "data/event/WorkDailyGroupRanking.h"
#include "data/event/WorkEventGroupRanking.h"
#include "data/event/WorkQuickTournament.h"
#include "data/event/WorkStageEvent.h"
#include "data/gift/WorkGift.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/mission/WorkDailyMission.h"
#include "data/mission/WorkMissionProgress.h"
#include "data/player/FlagDataManager.h"
#include "data/player/WorkFlag.h"
#include "data/player/WorkUserInfo.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "data/reward/WorkExchangePrize.h"
#include "data/reward/WorkRewardedAd.h"
#include "data/reward/WorkTimeBonus.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "data/store/WorkItem.h"
#include "data/store/WorkPlayerLevel.h"
#include "data/store/WorkStackItemList.h"
#include "engine/World.h"
#include "server/Days.h"
#include "server/Record.h"
#include "slot/WorkSlotServerConnector.h"
#include "slot/reels/SlotPanel.h"
#include "slot/reels/SpinResultHandler.h"
#include "store/UIChipsLabel.h"
#include "store/UIPlayerLevelGauge.h"

using namespace Kd521;
using server::Database;
using server::DAY;
using server::Fields;

namespace {

// Asks the server's memory for the player.
class Memory {
public:
    // Looks the account up once, by the search ID that the client holds at this moment. An unknown
    // ID leaves the account at 0.
    explicit Memory(Database& database)
        : database_(database),
          account_(Number(
              database.Query("SELECT id FROM account WHERE search_id = ?", Work::userInfo()->searchID()))) {}

    // The question's first mark stands for the player.
    Database::Rows Ask(std::string_view sql, const auto&... values) {
        // Each query passed in has to name the account at its first mark; the values fill the
        // remaining marks in their order.
        return database_.Query(sql, account_, values...);
    }
    // A missing row reads as 0, so the client agrees with it only if it counts 0 as well.
    std::int64_t AskNumber(std::string_view sql, const auto&... values) {
        return Number(Ask(sql, values...));
    }

private:
    static std::int64_t Number(Database::Rows row) { return row.Next() ? row.Int(0) : 0; }

    Database& database_;
    const std::int64_t account_;
};

// Goes through the client's list, so a mission that only the server knows is not noticed. Dividing
// the time by DAY gives the number of the day, the same for each moment between two midnights.
void AddDailyMissions(Beliefs& beliefs, Memory& memory, std::int64_t now) {
    for (const auto& mission : Work::dailyMission()->GetDailyMissionProgressList()) {
        const std::int64_t known =
            memory.AskNumber("SELECT progress FROM daily_mission WHERE account = ? AND day = ? AND id = ?",
                             now / DAY, mission.dailyMissionID());
        // Only the client's count is capped: with 12 done of 10 required it goes in as 10, and the
        // server has to hold exactly 10 to agree.
        beliefs.push_back(
            {mission.dailyMissionID(), std::min(mission.progress(), mission.requiredNum()), known});
    }
}

void AddPlay(Beliefs& beliefs, Memory& memory, const std::string& slot, const std::string& stageID) {
    auto row =
        memory.Ask("SELECT state FROM play WHERE account = ? AND slot = ? AND stage = ?", slot, stageID);
    // The state is one JSON text per machine and stage, where an empty stage means free play.
    // Without a row the fields stay empty.
    const Fields play = row.Next() ? Fields(PjSystem::ReadJson(row.Text(0)).value()) : Fields();
    beliefs.push_back(
        {"free spins", Work::slot()->slotHandler()->leftFreeSpinCount(), play.Int("freeSpins")});
    // The server hears of the bet with the first spin. The client goes on counting after a play that has not
    // ended because its event has.
    const std::int64_t bet = play.Inner(play.Has("nextBet") ? "nextBet" : "bet").Int("price");
    // Both sides must have counted a play before their bets can be compared. Where the server
    // holds a bet for the next spin, that one was chosen above over the bet of the last.
    if (Work::slotServerConnector()->playUpdateNumber() > 0 && play.Int("number") > 0)
        beliefs.push_back({"bet", Work::slotStageInfo()->curNomalBetPrice, bet});
}

void AddMission(Beliefs& beliefs, Memory& memory, const std::string& slot, const std::string& stageID) {
    const auto& stage = *Work::slotStageInfo();
    // The column is joined into the text because a mark can stand only for a value, not for a
    // name. Pass nothing but fixed column names here.
    const auto ask = [&](const std::string& column) {
        return memory.AskNumber(
            "SELECT " + column + " FROM mission WHERE account = ? AND slot = ? AND stage = ?", slot, stageID);
    };
    beliefs.push_back({"progress", stage.CurProgressNum(), ask("amount")});
    beliefs.push_back({"bought spins", stage.curTotalExtendedSpinsLeft(), ask("extended_spins")});
    if (stage.isSpinRestrictionMission()) beliefs.push_back({"spins", stage.curSpinNum(), ask("spins")});
}

void AddBoss(Beliefs& beliefs, Memory& memory, const std::string& slot, const std::string& stageID) {
    auto row = memory.Ask("SELECT is_here, boss FROM battle WHERE account = ? AND slot = ? AND stage = ?",
                          slot, stageID);
    // Without a battle on record nothing is compared, not even whether the client shows a boss.
    if (!row.Next()) return;
    const auto& stage = *Work::slotStageInfo();
    beliefs.push_back({"a boss", stage.IsInBossBattle(), row.Int(0)});
    // Only the client's view decides here: without a battle of its own it has no figures to read,
    // and a disagreement is already in the list from the line above.
    if (!stage.IsInBossBattle()) return;
    const Fields boss(PjSystem::ReadJson(row.Text(1)).value());
    const auto battle = stage.bossBattleHandler();
    beliefs.push_back({"hit points", battle->hp(), boss.Int("hp")});
    // The displayed number is held against the same stored value, so the bar must have caught up
    // with the damage by the time of the comparison.
    beliefs.push_back({"shown hit points", battle->displayHP(), boss.Int("hp")});
    // The client counts down while the server counts up to a limit: with a limit of 9 and 2 spins
    // used, the client must show 7.
    beliefs.push_back(
        {"the boss's spins", battle->leftSpin(), boss.Int("spinLimit") - boss.Int("spinCount")});
}

void AddRankings(Beliefs& beliefs, Memory& memory, const std::string& event, std::int64_t now) {
    // Scores are stored per contest and number. The number is the day for DAY, the ranking's ID
    // for ROUND and the player's group for an event, so each caller has to pass the matching one.
    const auto add = [&](const char* what, const Ref<WorkRankUser>& player, const std::string& column,
                         const std::string& contest, std::int64_t number) {
        // The client may have no entry for the player in a ranking; then there is nothing to
        // compare.
        if (!player) return;
        const std::string sql =
            "SELECT " + column + " FROM ranking_score WHERE account = ? AND contest = ? AND number = ?";
        beliefs.push_back({what, player->rankScore(), memory.AskNumber(sql, contest, number)});
    };
    if (Work::ranking()->isTimeValid())
        add("wins of the day", Work::ranking()->workRankPlayer(), "won", "DAY", now / DAY);
    const auto& rounds = *Work::QuickTournament();
    if (event.empty() && rounds.IsInTerm())
        add("wins of the round", rounds.GetPlayer(rounds.GetCurrentPlayingRankingKeyParameter()), "won",
            "ROUND", rounds.PlayingRankingID());
    if (event.empty()) return;
    // Finds the group of this event that the player belongs to and that still runs. Without one
    // the number is 0, and the scores below are looked up under 0.
    const std::int64_t round = memory.AskNumber(
        "SELECT number FROM ranking_group JOIN ranking_member ON id = ranking"
        " WHERE account = ? AND contest = ? AND end > ?",
        event, now);
    const auto& rankings = *Work::eventGroupRanking();
    add("wins in the event", rankings.GetPlayer(event, "TOTAL_PAYOUT"), "won", event, round);
    add("items in the event", rankings.GetPlayer(event, "ITEM_COLLECT"), "items", event, round);
}

// The figures of a label, such as 1000 of "1,000", beside what they stand for.
template <class View>
void AddFigure(Beliefs& beliefs, const std::string& what, const char* label, std::int64_t known) {
    // Checks each view of the type. A scene without such a view adds nothing, so a missing header
    // does not count as a difference.
    for (const auto& view : engine::World::current().FindComponents<View>()) {
        const auto text = SafeGetComponentInChildren<engine::Label>(&view->object(), label);
        if (!text || !text->object().active()) continue;
        std::string digits = text->text();
        // Everything but digits goes, a minus sign and a decimal point too, so this suits only
        // labels that write out a whole number that is not negative. The unsigned char matters
        // because isdigit is undefined for negative values.
        std::erase_if(digits, [](unsigned char letter) { return !std::isdigit(letter); });
        // A label without any digit counts as -1, which no figure from zero upwards can match.
        beliefs.push_back({what + " on the screen", digits.empty() ? -1 : std::stoll(digits), known});
    }
}

}  // namespace

// Compares cell by cell, with the symbols of each reel sorted from the top.
Beliefs OnReels() {
    // This is asked after every frame, also before the game's data exists, hence the check of the
    // instance first.
    if (!Work::instance() || Work::slot()->GetMachineState() != SlotMachineState::ID::SPIN_FINISH) return {};
    const auto& machine = Work::slot()->slotHandler();
    if (machine->spinResultHandler()->isOnlyTargetSymbol()) return {};  // behind the face of a rival
    const auto panel = machine->GetComponent<SlotPanel>();
    SlotMachineParamHandler& symbols = panel->paramHandler();
    const SlotGrid dealt = Work::slotStageInfo()->slotResults()->lastSpinResultReel();
    const auto grownWild = panel->object().FindBelow("ExpandWild");  // over a whole reel
    Beliefs beliefs;
    for (std::size_t column = 0; column < panel->reels().size(); ++column) {
        auto reel = panel->reels()[column]->symbols();
        // Brings the symbols into the order of the rows, the highest position first, as the cell
        // numbers below need it.
        std::ranges::sort(reel, std::greater(), [](const auto& symbol) { return symbol->localPosition().y; });
        for (std::size_t row = 1; row < reel.size(); ++row) {  // the first one waits above the frame
            // The dealt grid runs row by row from the left. With 5 reels, the symbol at row 3 of
            // column 2 is cell (3 - 1) * 5 + 2 = 12.
            const std::size_t cell = (row - 1) * panel->reels().size() + column;
            const SlotSymbolExtendParam symbol = symbols.GetExtendSymbolParam(dealt.at(cell));
            // While a grown wild covers a reel, cells dealt a symbol taller than one row are left
            // out, on all reels.
            if (grownWild && symbol.vertical() > 1) continue;
            // Both sides are turned from sprite names into symbol IDs. A sprite on the reel that
            // has no ID becomes -1.
            beliefs.push_back({fmt::format("symbol {}", cell),
                               GetValueOrDefault(symbols.symbolIDs(), reel[row]->spriteName(), -1),
                               GetValueOrDefault(symbols.symbolIDs(), symbol.sprite())});
        }
    }
    return beliefs;
}

// Here the second number of each pair is the client's own figure, not the server's, so a
// difference means that a label lags behind its data.
Beliefs InHeader() {
    Beliefs beliefs;
    // A sum below zero is expected on the label as 0, since AddFigure cannot read a negative
    // number.
    AddFigure<UIChipsLabel>(beliefs, "chips", "sum",
                            std::max<std::int64_t>(Work::chip()->GetChipInCurrentScene(), 0));
    AddFigure<UIGemsLabel>(beliefs, "gems", "sum", Work::gem()->displayNum());
    AddFigure<UIPlayerLevelGauge>(beliefs, "level", "number",
                                  Work::PlayerLevel()->localLevelReactiveProperty().value());
    return beliefs;
}

// An empty text means that all agree; the callers test for just that.
std::string Differences(const Beliefs& beliefs) {
    std::string text;
    for (const Belief& belief : beliefs) {
        if (belief.client != belief.server)
            text +=
                fmt::format("{}: the player sees {}, it is {}\n", belief.what, belief.client, belief.server);
    }
    return text;
}

bool IsBetweenSpins() {
    // Outside a machine there may be no slot at all. The conditional yields a temporary here,
    // which the reference keeps alive to the end of the function.
    const auto& machine = Work::slot() ? Work::slot()->slotHandler() : nullptr;
    // Whoever comes back from a bonus game has seen no start effect that could close.
    return machine && machine->machineState() == SlotMachineState::ID::IDLE &&
           (machine->isClosedMissionStartEffect() || Work::slotStageInfo()->isReturnBonusGame);
}

// Adds the amounts held back in buffers to the balance without them, then the difference not yet
// settled. With 900 free to show, 100 held and a difference of -50, the result is 950.
std::int64_t ChipsAtMachine() {
    return Work::chip()->TotalSubtractedBuffer() + Work::chip()->GetTotalActingBuffer() +
           Work::slotStageInfo()->chipOffsetHandler()->difference();
}

Beliefs AtMachine(Database& database, std::int64_t now) {
    const auto& stage = *Work::slotStageInfo();
    const auto& gem = *Work::gem();
    // Free play goes by an empty stage, which is also how the server files such plays, so the same
    // pair of IDs finds the row in both modes.
    const std::string slot = stage.curSlotID(),
                      stageID = stage.isMissionPlayMode() ? stage.stageParam().stageID() : "";
    Memory memory(database);
    // The database keeps free and purchased amounts apart while the client's figure is one sum:
    // 300 free and 20 purchased gems must appear as 320.
    Beliefs beliefs = {
        {"gems", gem.TotalSubtractedBuffer() + gem.GetTotalActingBuffer(),
         memory.AskNumber("SELECT free_gems + purchased_gems FROM account WHERE id = ?")},
        {"level", Work::PlayerLevel()->serverLevel(),
         memory.AskNumber("SELECT level FROM account WHERE id = ?")},
        {"chips", ChipsAtMachine(),
         memory.AskNumber("SELECT free_chips + purchased_chips FROM account WHERE id = ?")},
    };
    for (Belief& belief : InHeader()) beliefs.push_back(std::move(belief));
    AddPlay(beliefs, memory, slot, stageID);
    if (stage.isMissionPlayMode()) AddMission(beliefs, memory, slot, stageID);
    if (stage.IsDestroyBossMission()) AddBoss(beliefs, memory, slot, stageID);
    AddDailyMissions(beliefs, memory, now);

    // Whoever plays on while an event ends is told soon.
    const StageEventParam event = Work::stageEvent()->GetValidParam();
    const std::string played = stageID.empty() ? "" : stage.stageParam().eventID();
    // Only the rankings and the event's items are skipped; what was gathered above is still
    // compared. A stage without an event passes on to the rankings of the day and the round.
    if (!played.empty() && played != event.eventID()) return beliefs;
    AddRankings(beliefs, memory, played, now);
    if (!event.isEmpty())
        beliefs.push_back(
            {"items", Work::item()->Get(event.itemID()).count(),
             memory.AskNumber("SELECT count FROM item WHERE account = ? AND id = ?", event.itemID())});
    return beliefs;
}

// Starts from the missions that the server has on record, so progress that only the client knows
// goes unnoticed.
Beliefs InLobby(Database& database, std::int64_t now) {
    Memory memory(database);
    Beliefs beliefs;
    AddDailyMissions(beliefs, memory, now);
    // Nobody comes to the stages of an event that has ended.
    const StageEventParam event = Work::stageEvent()->GetValidParam();
    // Comparing the IDs as text works because their numbers are padded to the same length: for an
    // event from E00010 to E00016, E00009 is over and E00012 is not.
    const auto isOver = [&](const std::string& stage) {
        return stage.starts_with('E') &&
               (stage < event.startEventStageID() || stage > event.endEventStageID());
    };
    // The columns are read by position below, so their order here must stay in step with those
    // numbers.
    auto row = memory.Ask("SELECT stage, slot, amount, extended_spins, spins FROM mission WHERE account = ?");
    while (row.Next()) {
        const auto progress = Work::missionProgress()->GetMissionProgressParam(row.Text(0), row.Text(1));
        if (!progress || isOver(row.Text(0))) continue;  // the game asks for it when the player comes there
        // Has to begin with the stage's ID, as the check for event missions below looks at its
        // first letter.
        const std::string mission = row.Text(0) + " " + row.Text(1);
        beliefs.push_back({"progress of " + mission, progress.progress(), row.Int(2)});
        beliefs.push_back({"bought spins of " + mission, progress.totalExtendedSpinsLeft(), row.Int(3)});
        // Missions of events have no limit of spins, and the sides count differently when a boss comes
        // between free spins.
        if (!mission.starts_with('E'))
            beliefs.push_back({"spins of " + mission, progress.spins(), row.Int(4)});
    }
    return beliefs;
}

// Only sends the questions. The answers come in later frames, so the caller has to let the game
// run until they are in before it calls WhatLasts.
void AskForAll() {
    Work::dailyMission()->GetServerDailyMissionListAsync(false);
    Work::exchangePrize()->InitUserExchangePrizeIfNeededAsync();
    Work::puzzleProgress()->UpdatePuzzleProgressAsync();
}

// The names and values are saved as lines with a tab between them and read back that way, so
// neither may contain a tab or a line break. The beginnings of some names, such as "flag" or
// "stage of", also decide what may be left out, so renaming one here changes that check.
Memories WhatLasts() {
    Memories memories;
    const auto add = [&](const std::string& what, const auto& value) {
        memories[what] = fmt::format("{}", value);
    };
    const auto& user = *Work::userInfo();
    add("name", user.UserName());
    add("favorites", user.favoriteCardID() + " " + user.favoriteSlotID());
    add("experience", Work::PlayerLevel()->localExpReactiveProperty().value());
    add("level", Work::PlayerLevel()->localLevelReactiveProperty().value());
    add("stage", user.stage());
    // Progress in an event outside its term is left out, since a later login need not bring it
    // again.
    for (const auto& [event, stage] : user.GetAllEventStageDic()) {
        if (Work::stageEvent()->GetStageEventParam(event).IsInValidTerm()) add("stage of " + event, stage);
    }
    // A card can stand in both lists, so its counts are appended rather than replaced: 1 card and
    // 2 rewards give "1 2 ".
    for (const JsonConverter& cards : {user.cards(), user.cardRewards()}) {
        if (!cards) continue;
        for (const auto& [card, count] : cards) memories[card] += PjSystem::WriteJson(count) + " ";
    }
    for (const auto& item : Work::stackItems()->haveStackItems()) {
        add("stacked " + item->id(), item->value());
        add(item->id(), Work::item()->Get(item->id()).count());
    }
    for (const auto& gift : Work::gift()->receivedGiftParams())  // in whatever language
        add("gift " + gift.id(), fmt::format("{} {}, until {}", gift.num(), gift.itemID(), gift.limit()));
    // The first of these flags goes off on the device alone, when a guide closes; the second one at midnight,
    // until the next login. The third one is the server's, which only a login tells.
    using enum UserFlagID::ID;
    const auto isFleeting = [](std::int64_t bit) {
        return bit == FlagDataManager::GetFlagBit(USER_FLAG_TUT_THIRD_STAGE) ||
               bit == FlagDataManager::GetFlagBit(USER_FLAG_CYCLE_CHANGE_IN_DATE) ||
               bit == FlagDataManager::GetFlagBit(USER_FLAG_DISPLAY_ARE_YOU_LOVING);
    };
    const auto flags = Work::flag()->GetUserFlagList();
    // Each element holds eight flags, the lowest bit first: flag 10 is bit 2 of element 1.
    for (std::size_t bit = 0; bit < 8 * flags.size(); ++bit) {
        const bool isOn = flags[bit / 8] >> bit % 8 & 1;
        // Only flags that are on are kept. One that goes off later shows up as a missing name, one
        // that comes on as a new name.
        if (isOn && !isFleeting(static_cast<std::int64_t>(bit))) add(fmt::format("flag {}", bit), "on");
    }
    add("settings", PjSystem::WriteJson(ToJsonValue(Work::config()->GetCurConfig())));
    add("push messages", Work::config()->isEnablePushNotification);
    const UserTimeBonusParam roulette = Work::timeBonus()->Get("LOGIN_RLT_DAILY");
    // A roulette that is ready is noted as 0, not by the time at which it became so; otherwise the
    // time of the next turn is kept.
    add("roulette", roulette.IsAvailableNow() ? 0 : roulette.NextBonusTime());
    for (const auto place : {AdsPlacementIds::RewardedAd001, AdsPlacementIds::RewardedAd002})
        add("films " + std::string(EnumName(place)),
            Work::rewardedAdStatus()->GetRewardedAdItem(place)->RemainCount.value());
    const PuzzleProgressParam puzzle = Work::puzzleProgress()->GetCurrentProgress();
    if (puzzle && Work::stageEvent()->IsInEvent())
        add("pieces " + puzzle.puzzleID(), fmt::format("{}, traps {} and {}", puzzle.num(),
                                                       puzzle.bronzeTrapCount(), puzzle.goldTrapCount()));
    for (const auto& prize : Work::exchangePrize()->GetAllUserExchangePrizeParams())
        add("prize " + prize.prizeID(), prize.exchangeCount());
    return memories;
}
