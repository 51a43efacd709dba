// A thousand evenings with the game: somebody who taps whatever there is, on any day, with the wallet of any
// player, over a bad line, and whose phone dies now and then.
//
//     build/play/bin/evenings 1 1000   # plays the evenings 1 to 1000; a single number tells of that one
//
// A number is a seed: it brings the same evening each time. After every part of one the player wants to be
// back in a lobby that can be used, with all that was owned and reached, as the server holds it and as a new
// login shows it; whatever is wrong ends the evening with its last taps, and the files stay in
// $TMPDIR/evenings/NUMBER for a look at them. $TMPDIR/evenings/reached.txt lists the scenes, machines, bonus
// games, windows and requests that each part has reached; so many parts have met each:
//
//     sort $TMPDIR/evenings/reached.txt | uniq -c
#include <fcntl.h>
#include <malloc.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <charconv>
#include <csignal>
#include <cstdio>
#include <deque>
#include <fstream>
#include <random>
#include <set>

#include "app/remote/RemoteContent.h"
#include "app/scene/SceneTransitionManager.h"
#include "data/GameDataManager.h"
#include "data/Work.h"
#include "data/event/WorkQuickTournament.h"
#include "data/event/WorkStageEvent.h"
#include "data/gift/WorkGift.h"
#include "data/gift/WorkSpecialGift.h"
#include "data/lobby/DicAreaDataManager.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/player/WorkUserInfo.h"
#include "data/reward/CardDataManager.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "data/store/WorkVipPoint.h"
#include "engine/Game.h"
#include "engine/TextTree.h"
#include "engine/art/Display.h"
#include "engine/art/Renderer.h"
#include "engine/device/ServiceDesk.h"
#include "engine/device/Storage.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "game/GameMain.h"
#include "game/GameSetup.h"
#include "mission/UIAllMissionComplete.h"
#include "net/GameConnectionManager.h"
#include "net/GameHooks.h"
#include "net/UIErrorWindow.h"
#include "server/Days.h"
#include "server/GameServer.h"
#include "store/GamePurchaseManager.h"
#include "tests/Beliefs.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/window/BoardManager.h"
#include "ui/window/Button.h"

namespace fs = std::filesystem;
using namespace engine;
using namespace Kd521;

namespace {

const fs::path ROOT = PROJECT_FOLDER;
constexpr std::int64_t SECOND = Clock::TICKS_PER_SECOND, DAY = 24 * 60 * 60 * SECOND;

constexpr const char *MEMORIES = "memories.txt", *CHIPS = "chips.txt";
constexpr std::string_view PASSING[] = {"films", "flag", "gift", "pieces", "prize", "roulette", "stage of"};

std::int64_t LastStage() {
    return GameDataManager::GetParam(GameParamType::ID::NORMAL_LOBBY_STAGE_COUNT);
}

bool IsVerbose() {
    return std::getenv("VERBOSE");
}

// What is wrong with an evening.
struct Trouble : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Outlives the process that plays, whatever ends it.
struct Diary {
    std::int64_t utcTicks = 0;
    bool isLineSlow = false;
    bool isEager = false;  // taps much of what is new in its first frame
    std::int32_t taps = 0;
    char trouble[8000] = "";
    char lastTaps[6000] = "";
    std::int64_t memory = 0;  // bytes in use in the lobby, at the most

    void Write(const std::string& text) { std::snprintf(trouble, sizeof(trouble), "%s", text.c_str()); }
};

class Luck {
public:
    explicit Luck(std::uint32_t seed) : numbers_(seed) {}

    // From 0 up to, but not including, the end.
    std::int64_t Pick(std::int64_t end) {
        return static_cast<std::int64_t>(numbers_() % static_cast<std::uint64_t>(end));
    }
    bool OneIn(std::int64_t times) { return Pick(times) == 0; }
    template <class List>
    const auto& Of(const List& list) {
        return list[static_cast<std::size_t>(Pick(static_cast<std::int64_t>(std::size(list))))];
    }

private:
    std::mt19937 numbers_;
};

// Every answer takes its own time, from a moment to some seconds, so that some overtake others. It is the
// game's time: an evening stays the same on a busy machine.
class SlowHttp : public Http {
public:
    SlowHttp(const Clock& clock, std::unique_ptr<Http> http, std::uint32_t seed)
        : Http(clock), clock_(clock), http_(std::move(http)), luck_(seed) {}

    void WaitForAnswers(std::chrono::milliseconds patience) override { http_->WaitForAnswers(patience); }

protected:
    void Start(std::int64_t exchange, const HttpRequest& request) override {
        const double seconds = static_cast<double>(luck_.Pick(luck_.OneIn(8) ? 5000 : 700)) / 1000;
        const double due = clock_.unscaledTime() + seconds;
        underWay_[exchange] = http_->Send(request, [=, this](HttpAnswer answer) {
            underWay_.erase(exchange);
            late_[exchange] = {due, std::move(answer)};
        });
    }
    void Stop(std::int64_t exchange) override {
        if (const auto sent = underWay_.extract(exchange)) http_->Abort(sent.mapped());
        late_.erase(exchange);
    }
    void Transfer() override {
        http_->Poll();
        std::erase_if(late_, [this](auto& entry) {
            auto& [exchange, answer] = entry;
            const bool isDue = clock_.unscaledTime() >= answer.first;
            if (isDue) Finish(exchange, std::move(answer.second));
            return isDue;
        });
    }

private:
    const Clock& clock_;
    const std::unique_ptr<Http> http_;
    Luck luck_;
    std::map<std::int64_t, std::int64_t> underWay_;
    std::map<std::int64_t, std::pair<double, HttpAnswer>> late_;
};

// --- the game of one session ---

class Session {
public:
    Session(const fs::path& folder, std::uint32_t seed, Diary& diary, bool canBeAnotherPhone = true)
        : diary_(diary),
          luck_(seed),
          seed_(static_cast<std::int32_t>(seed)),
          folder_(folder),
          game_(MakeGame()),
          server_(ServerOptions()) {
        ServerSettings settings = Settings();
        settings.UseServer(server_.address());
        SetUpGame(game_.devices(), std::move(settings), folder_ / "client", ROOT / "assets");
        gameHooks.requestSent = [this](GameRequestCode::ID code) {
            requests_ += std::string(GameRequestCode::ID_TO_NAME(code)) + " ";
            Reach("request", GameRequestCode::ID_TO_NAME(code));
        };
        SubscribeLog([this](const LogEntry& entry) {
            if (entry.level >= LogLevel::Error && !entry.text.contains("RemoteContentError"))
                errors_ += entry.text + "\n" + entry.trace + "\n";
        });
        // Another phone: a guest begins anew, a friend on the social network is known there, too.
        if (canBeAnotherPhone && luck_.OneIn(12)) {
            for (const char* const entry : {"localDataRelease", "sociallogin"})
                game_.devices().storage->Remove(entry);
        }
        if (!game_.OpenScene("Scene/StartUp")) throw Trouble("there is no first scene");
    }

    Luck& luck() { return luck_; }
    server::GameService& server() { return server_.game(); }
    bool ended() const { return game_.ended(); }

    // Into the lobby for the first time.
    void Start() {
        const char* const account = luck_.OneIn(4) ? "facebook" : "guest";
        for (std::int32_t i = 0; i < 300 && !ended(); ++i) {
            Frames(10);
            if (SceneTransitionManager::IsLobbyScene() && !SceneTransitionManager::IsRun()) return;
            for (const char* const name : {account, "ui_000_045"}) {
                if (TapNamed(name)) break;
            }
        }
        if (!ended()) Fail("the game does not start");
    }

    // From a quiet lobby to where evenings are spent: a machine with lucky spins, a mission, the map of an
    // event.
    void GoSomewhere() {
        if (!IsInQuietLobby()) return;
        if (luck_.OneIn(3) && GoOnPlaying()) return;
        switch (luck_.Pick(5)) {
            case 0: {
                const std::string machine = luck_.Of(SlotMachineDataManager::GetAllEnableFreePlaySlotIDs());
                server().OpenMachine(machine);
                server().DealSpins(LuckySpins(SlotMachineDataManager::GetSlotMachineParam(machine)));
                return GoToMachine(machine);
            }
            case 1:
            case 2:
            case 3: {
                const std::int64_t HP[] = {1, 20, 1000};
                if (const std::int64_t first = FirstEventStage())
                    server().SendBoss(
                        {fmt::format("BOSS_{:04}", first + luck_.Pick(7)), luck_.Of(HP), 1 + luck_.Pick(9)});
                return GoToStage(SomeStage());
            }
            default: {
                const std::string event = Work::stageEvent()->GetValidParam().eventID();
                Note("(to the map " + event + ")");
                if (!event.empty()) Work::lobby()->ChangeLobbyType(event, LobbyType::EventLobby);
            }
        }
    }

    void GoToMachine(const std::string& machine) {
        Note("(to " + machine + ")");
        UIWaitForOrderWindow::CreateUI(false, true);
        Work::slotStageInfo()->StartFreePlayMode(machine);
        Work::lobby()->ChangeGameSceneDirect(machine, {});
    }

    // Enters a stage by what is known of it, like the map. Without a machine, any of its missions is played,
    // perhaps with lucky spins.
    void GoToStage(const std::string& id, const std::string& machine = "") {
        Note("(to " + id + " " + machine + ")");
        const auto& stage = Work::slotStageInfo();
        const auto enter = [=, this](const GetStageInfoResponseParam& info) {
            const SlotStageParam param = info ? info.stageParam() : nullptr;
            if (!param || param.missions().empty()) return;
            const SlotStageMissionParam mission =
                machine.empty() ? luck_.Of(param.missions().ToVector()) : info.GetMissionParam(machine);
            const std::int32_t index = info.GetMissionIndex(mission.slotID());
            if (machine.empty() && luck_.OneIn(2))
                server().DealSpins(LuckySpins(SlotMachineDataManager::GetSlotMachineParam(mission.slotID())));
            DicAreaDataManager::LoadEventAreaDataFromServerAsync(param.areaID());
            Work::lobby()->set_lobbyMapID(param.areaID());
            stage->StartMissionPlayMode(param, mission, nullptr, index);
            stage->SetCachedProgressToProperty(id, mission.slotID());
            UIWaitForOrderWindow::CreateUI(false, true);
            Work::lobby()->ChangeGameSceneDirect(mission.slotID(), {});
        };
        const GetStageInfoResponseParam known = stage->GetStageInfoParamFromCache(id);
        if (!known.isEmpty()) return enter(known);
        stage->GetStageInfoParamFromServer(
            id, [enter](const GetStageInfoResponseParam& info) { EnterLater(enter, info); });
    }

    // The overlay of the question closes after its answer, and would close that of the change of scene with
    // it.
    static Task<void> EnterLater(std::function<void(const GetStageInfoResponseParam&)> enter,
                                 GetStageInfoResponseParam info) {
        co_await NextFrame();
        enter(info);
    }

    // Goes on at a machine where the server remembers a play. False without one.
    bool GoOnPlaying() {
        std::string machine, stage;
        {
            auto play = memory().Query(
                "SELECT slot, stage FROM play WHERE account = (SELECT id FROM account WHERE search_id = ?)",
                Work::userInfo()->searchID());
            while ((machine.empty() || luck_.OneIn(2)) && play.Next())
                machine = play.Text(0), stage = play.Text(1);
        }
        if (machine.empty()) return false;
        stage.empty() ? GoToMachine(machine) : GoToStage(stage, machine);
        return true;
    }

    // Operations that the server may refuse now and then. Players who are not let in, or whose spins are
    // refused, cannot go on; and spins are refused where the server still takes a gem that is not there.
    static const std::vector<std::string>& Refusable() {
        static const std::vector<std::string> names = [] {
            std::vector<std::string> found;
            for (const server::Topic& topic : server::AllTopics()) {
                for (const server::Operation& operation : topic.operations) {
                    const std::string& name = operation.name;
                    const bool isNeeded = name.contains("LOGIN") || name == "CREATE_ACCOUNT" ||
                                          name == "BET_CHANGE" || name == "PLAY_UPDATE" ||
                                          name == "PLAY_END" ||
                                          name == "ENABLE_SCALE_MISSION_PROGRESS_WITH_GEM_EVERY_SPIN";
                    if (!isNeeded && operation.whom != server::Operation::For::Developers)
                        found.push_back(name);
                }
            }
            return found;
        }();
        return names;
    }

    // Each operation by itself: what comes after a refused call is served.
    void RefuseSome() {
        static const char* const REFUSALS[] = {"error:11:2", "error:11:4"};
        Note("(refusals)");
        wasRefused_ = true;
        for (const std::string& operation : Refusable()) {
            const char* const refusal = luck_.Of(REFUSALS);
            server().Fail(operation, refusal, static_cast<std::int32_t>(1 + luck_.Pick(3)));
        }
    }

    // Taps at random for some minutes, over a bad connection and with services that fail.
    void Play(std::int32_t taps) {
        static const char* const FAULTS[] = {"none", "none", "cut", "http500", "lost", "error"};
        if (luck_.OneIn(4)) {
            RefuseSome();
        } else {
            const char* const fault = luck_.Of(FAULTS);
            server().Fail("ALL", fault, static_cast<std::int32_t>(4 + luck_.Pick(12)));
        }
        isEager_ = diary_.isEager;
        for (std::int32_t i = 0; i < taps && !ended(); ++i) {
            if (luck_.OneIn(15)) Surprise();
            const bool isAtMachine = SceneTransitionManager::IsSlotScene();
            if (isAtMachine && luck_.OneIn(5)) CheckMachine();
            if (isAtMachine && luck_.OneIn(5) && PullLever()) {
                Frames(luck_.OneIn(4) ? luck_.Pick(600) : luck_.Pick(12));
                continue;
            }
            if (isAtMachine && !luck_.OneIn(3) && TapNamed("button", "spin")) {
                constexpr std::int64_t SPIN = 150;
                Frames(luck_.Pick(SPIN));
                continue;
            }
            TapAnything();
            Frames(luck_.OneIn(6) ? luck_.Pick(200) : luck_.Pick(12));
        }
        isEager_ = false;
        server().Fail("ALL", "none");
        for (const std::string& operation : Refusable()) server().Fail(operation, "none");
    }

    // Back to a lobby with nothing in front of it, by what can be tapped, within minutes.
    void FindLobby() {
        constexpr std::int32_t PATIENCE = 800, LONG = 40;
        for (std::int32_t i = 0; i < PATIENCE && !ended(); ++i) {
            Frames(i < LONG ? 20 : 45);
            // A map shows the way before it greets, and an open lobby may be about to enter a new day.
            std::int32_t quiet = 0;
            while (quiet < 4 && IsInQuietLobby()) {
                ++quiet;
                Frames(40);
            }
            if (quiet == 4 && IsInQuietLobby())
                return server().DealSpins("[]");  // those left would not fit other machines
            static const char* const WAYS_BACK[] = {"ui_000_045", "CloseButton",       "close",   "ok",
                                                    "home",       "fullscreen_button", "collect", "button"};
            bool tapped = false;
            // What has not led back for so long will not: then anything else, more often.
            if (!luck_.OneIn(i < PATIENCE / 4 ? 6 : 2)) {
                for (const char* const name : WAYS_BACK) {
                    if ((tapped = TapNamed(name))) break;
                }
            }
            if (!tapped && luck_.OneIn(2)) TapAnything();  // some things take their time, such as free spins
        }
        if (!ended()) Fail("no way back to the lobby");
    }

    // Between two spins, once the server has heard of all: what the player sees there is what it holds. Some
    // things take a moment to be shown.
    void CheckMachine() {
        constexpr std::int32_t PATIENCE = 300, MOMENT = 30;
        const auto waitForPause = [&](std::int32_t frames) {
            const auto isPause = [] { return IsBetweenSpins() && !GameConnectionManager::IsConnecting(); };
            for (; frames > 0 && !isPause() && !ended(); --frames) Frames(1);
            return !ended() && isPause();
        };
        if (wasRefused_ || !waitForPause(PATIENCE)) return;
        Work::slot()->RequestPlayUpdate(true, {});
        std::string differences = "not compared";
        for (std::int32_t tries = 0; tries < 3 && !differences.empty(); ++tries) {
            if (tries > 0) Frames(MOMENT);
            const bool isHere = waitForPause(tries == 0 ? PATIENCE : 1);
            if (!isHere || Work::slotStageInfo()->addedSpinNumSinceLastPlayUpdate > 0) return;  // it spins on
            differences = Differences(AtMachine(memory(), UnixMilliseconds()));
        }
        if (!differences.empty()) Fail("at the machine: " + differences);
    }

    // Keeps what a new login on the same data must show again.
    void KeepMemories() {
        if (wasRefused_) return;
        HearAll();
        const bool isPassing = IsPassing();
        std::ofstream file(folder_ / MEMORIES);
        for (const auto& [what, value] : WhatLasts()) {
            const auto isOfThem = [&](std::string_view start) { return what.starts_with(start); };
            if (!isPassing || std::ranges::none_of(PASSING, isOfThem)) file << what << '\t' << value << '\n';
        }
    }
    void CheckMemories() {
        Frames(150);
        if (!ended()) HearAll();
        if (ended()) return;
        const Memories now = WhatLasts();
        std::ifstream file(folder_ / MEMORIES);
        std::string what, before, differences;
        std::set<std::string> known;
        while (std::getline(file, what, '\t') && std::getline(file, before)) {
            known.insert(what);
            const auto found = now.find(what);
            if (found == now.end() || found->second != before)
                differences += fmt::format("{}: {}, now {}\n", what, before,
                                           found == now.end() ? "nothing" : found->second);
        }
        if (!differences.empty()) Fail("a new login has forgotten: " + differences);
        // A new login may show nothing else, but for gifts that friends have sent meanwhile; a stage 0 is
        // none. If the films are missing in the file, KeepMemories has left out all that is PASSING.
        const bool isPassing = !known.contains("films RewardedAd001");
        for (const auto& [name, value] : now) {
            const auto isOfThem = [&](std::string_view start) { return name.starts_with(start); };
            if (!known.contains(name) && !name.starts_with("gift") && value != "0" &&
                (!isPassing || std::ranges::none_of(PASSING, isOfThem)))
                differences += fmt::format("{}: {}\n", name, value);
        }
        if (!differences.empty()) Fail("only a new login knows: " + differences);
    }

    // While the phone sleeps, or midnight comes around the next login, days and events end, gifts expire, and
    // thieves come. The game hears of it later. And the roulette may fall due just before the next login.
    bool IsPassing() {
        constexpr std::int64_t SOON = 5 * server::MINUTE;
        return hasSlept_ || (UnixMilliseconds() + SOON) % server::DAY < 2 * SOON;
    }

    // Keeps the chips that the player sees between two spins, just before the phone dies. The server may not
    // have heard of the last ones.
    void KeepChips() {
        constexpr std::int32_t PATIENCE = 300;
        for (std::int32_t i = 0; i < PATIENCE && !ended() && !IsBetweenSpins(); ++i) Frames(1);
        if (ended() || !IsBetweenSpins() || wasRefused_) return;
        // A new day brings some, so do friends who follow what the player has shared, and a purchase or
        // another call that was under way, such as for the roulette. And each login brings one of the prizes
        // that wait. Reported spins bring nothing twice.
        const bool hasMore =
            memory()
                .Query(
                    "SELECT 1 FROM account WHERE search_id = ? AND"
                    " id IN (SELECT account FROM share UNION SELECT account FROM special_gift)",
                    Work::userInfo()->searchID())
                .Next();
        const std::string call = GameConnectionManager::GetCurrentConnectionStr();
        const bool isUnderWay = !GamePurchaseManager::isStandby() || (!call.empty() && call != "PLAY_UPDATE");
        std::ofstream(folder_ / CHIPS) << ChipsAtMachine() << ' ' << (hasMore || IsPassing() || isUnderWay);
    }
    void CheckChips() {
        std::int64_t before = 0;
        bool canHaveMore = false;
        if (!(std::ifstream(folder_ / CHIPS) >> before >> canHaveMore)) return;
        const JsonConverter user(server().User());
        const std::int64_t now = user.Get<std::int64_t>("freeChip") + user.Get<std::int64_t>("purchasedChip");
        if (now < before || (now > before && !canHaveMore))
            Fail(fmt::format("the player had {} chips when the phone died, and now {}", before, now));
    }

    // Waits until every call has its answer, also over a slow connection.
    void HearAll() {
        constexpr std::int32_t PATIENCE = 900;
        AskForAll();
        Frames(60);
        const auto isWaiting = [&] {
            return GameConnectionManager::IsConnecting() || game_.devices().http->openCount() > 0;
        };
        for (std::int32_t i = 0; i < PATIENCE && isWaiting(); ++i) Frames(1);
    }

    void CheckWallets() {
        const JsonConverter user(server().User());
        const auto owned = [&](const char* free, const char* purchased) {
            return user.Get<std::int64_t>(free) + user.Get<std::int64_t>(purchased);
        };
        // Chips of friends wait for their window, like a gift; what a link has brought waits for the next
        // lobby, as does the result of a ranking that a link has led to, and the prize of a tournament for
        // the next machine.
        std::int64_t waiting =
            Work::chip()->GetActingBuffer(WorkGift::FROM_FRIENDS) +
            Work::chip()->GetActingBuffer(WorkGift::FROM_FRIENDS_BONUS) +
            Work::chip()->GetActingBuffer(std::to_string(Work::QuickTournament()->RewardRankingID())) +
            Work::chip()->GetActingBuffer(WorkSpecialGift::RANKING);
        if (!Work::lobby()->specialGifts().empty())
            waiting += Work::chip()->GetActingBuffer(WorkSpecialGift::CHIPS);
        const struct {
            const char* name;
            std::int64_t client, server, shown;
        } wallets[] = {
            {"chips", Work::chip()->Total(), owned("freeChip", "purchasedChip"),
             Work::chip()->TotalSubtractedBuffer() + waiting},
            {"gems", Work::gem()->Total(), owned("freeGem", "purchasedGem"),
             Work::gem()->TotalSubtractedBuffer()},
            {"VIP points", Work::vipPoint()->Total(), owned("freeVip", "vip"),
             Work::vipPoint()->TotalSubtractedBuffer()},
        };
        for (const auto& wallet : wallets) {
            if (wallet.client != wallet.server || wallet.shown != wallet.server) {
                Fail(fmt::format("{}: the server counts {}, the client {} and shows {}{}", wallet.name,
                                 wallet.server, wallet.client, wallet.shown,
                                 Held(*Work::chip()) + Held(*Work::gem()) + Held(*Work::vipPoint())));
            }
        }
        const std::string differences = Differences(InLobby(memory(), UnixMilliseconds()));
        if (!differences.empty() && !wasRefused_) Fail("in the lobby: " + differences);
        const std::string wrong = Differences(InHeader());
        if (!wrong.empty()) Fail("in the lobby: " + wrong);
        for (const auto code :
             {GameRequestCode::ID::SEND_CLIENT_SLOT_LOG, GameRequestCode::ID::SEND_CLIENT_EXCEPTION_LOG}) {
            for (const auto& log : server().Logs(static_cast<std::int32_t>(code))) {
                // An asset on a bad line, or of an event that has ended meanwhile: its address lacks the
                // event's name.
                if (!log.contains("RemoteContentError") && !log.contains("no such asset: /"))
                    Fail("the client has reported: " + log.substr(0, 3000));
            }
        }
    }

    void CheckMemory() {
        std::int64_t objects = 0;
        for (const Scene* scene : game_.world().scenes()) {
            for (const auto& root : scene->roots()) {
                if (root) root->Walk([&](SceneObject&) { return ++objects, true; });
            }
        }
        const auto info = mallinfo2();
        const auto bytes = static_cast<std::int64_t>(info.uordblks + info.hblkhd);
        diary_.memory = std::max(diary_.memory, bytes);
        if (IsVerbose()) fmt::print("    {} objects, {:.1f} MB\n", objects, static_cast<double>(bytes) / 1e6);
    }

    void Quit() {
        game_.Quit();
        game_.RunFrame();
    }

    void Frames(std::int64_t count) {
        for (; count > 0 && !ended(); --count) {
            // Answers arrive with the next frame, however busy the machine is: else a minute of the game's
            // time could pass before them.
            game_.devices().http->WaitForAnswers(std::chrono::minutes(1));
            game_.RunFrame();
            diary_.utcTicks = game_.world().clock().utcTicks();
            NoteReached();
            if (!errors_.empty()) Fail(errors_);
            const std::string differences = Differences(OnReels());
            if (!differences.empty()) Fail("on the reels: " + differences);
            if (isEager_) TapWhatIsNew();
        }
    }

    [[noreturn]] void Fail(std::string what) {
        SetLogEcho(false);
        errors_.clear();
        const std::string open = OpenBoards();
        game_.screen().Draw();
        game_.screen().display().renderer().Read().WritePng((folder_ / "last.png").string());
        throw Trouble(
            fmt::format("{}\nscene {}, open: {}", what, SceneTransitionManager::GetNowSceneName(), open));
    }

private:
    ServerSettings Settings() const { return ServerSettings::Load(folder_ / "server/settings.json"); }

    Game MakeGame() const {
        const AssetRoots assets = std::vector{ROOT / "assets", folder_ / "client" / RemoteContent::FOLDER};
        Devices devices = MakeHeadlessDevices(
            {.assets = assets, .data = folder_ / "client", .seed = seed_, .utcTicks = diary_.utcTicks});
        if (diary_.isLineSlow)
            devices.http = std::make_unique<SlowHttp>(*devices.clock, std::move(devices.http), seed_);
        return Game(std::move(devices), ScriptedDisplay(), assets, Game::Face::Headless);
    }

    server::GameOptions ServerOptions() {
        const Clock& clock = game_.world().clock();
        return {.settings = Settings(),
                .data = ROOT / "server/data",
                .assets = ROOT / "server/assets",
                .storage = folder_ / "server/players.db",
                .clock = [&clock] { return (clock.utcTicks() - Clock::UNIX_EPOCH_TICKS) / (SECOND / 1000); },
                .seed = seed_};
    }

    void Reach(const char* kind, std::string_view name) {
        if (name.empty() || !reached_.insert(fmt::format("{} {}", kind, name)).second) return;
        std::ofstream(folder_.parent_path() / "reached.txt", std::ios::app)
            << fmt::format("{} {}\n", kind, name);
    }
    void NoteReached() {
        const std::string scene = SceneTransitionManager::GetNowSceneName();
        Reach("scene", scene);
        if (Work::instance() && SceneTransitionManager::IsSlotScene())
            Reach("machine", Work::slotStageInfo()->curSlotID());
        if (Work::instance() && scene == "BonusGame") Reach("bonus game", Work::slotStageInfo()->curSlotID());
        const auto root = game_.world().Find("UI Root");
        for (std::size_t i = 0; root && i < root->childCount(); ++i) {
            if (root->child(i)->active() && BoardManager::IsOpen(root->child(i)->name()))
                Reach("window", root->child(i)->name());
        }
    }

    std::string OpenBoards() {
        std::string open;
        if (const auto root = game_.world().Find("UI Root")) {
            for (const auto& board : root->children())
                open += board->active() && BoardManager::IsOpen(board->name()) ? board->name() + " " : "";
        }
        return open;
    }

    bool IsInQuietLobby() {
        return SceneTransitionManager::IsLobbyScene() && !SceneTransitionManager::IsRun() &&
               BoardManager::GetOpeningWindowCount() == 0 && !UIErrorWindow::IsOpen() &&
               !UIWaitForOrderWindow::IsOpen() && game_.devices().http->openCount() == 0 &&
               game_.world().FindComponents<UIAllMissionComplete>().empty();
    }

    // The names under which a wallet keeps back what the player has been given.
    static std::string Held(const ActingBuffers& wallet) {
        struct Opened : ActingBuffers {
            using ActingBuffers::buffers_;
        };
        std::string names;
        for (const auto& [name, amount] : wallet.*&Opened::buffers_)
            names += fmt::format(", {} held for {}", amount, name);
        return names;
    }

    // The number of the running event's first stage, and of its first boss; 0 without an event.
    static std::int64_t FirstEventStage() {
        const StageEventParam event = Work::stageEvent()->GetValidParam();
        return event.isEmpty() ? 0 : std::stoll(event.startEventStageID().substr(1));
    }
    // A stage of the quest or the event that is not cleared yet, or a challenge.
    std::string SomeStage() {
        const bool hasClearedAll = Work::userInfo()->stage() >= LastStage();
        if (hasClearedAll ? !luck_.OneIn(3) : luck_.OneIn(8)) return fmt::format("X{:05}", 1 + luck_.Pick(3));
        const std::int64_t first = FirstEventStage();
        if (first == 0 || luck_.OneIn(3))
            return fmt::format("S{:05}", Work::userInfo()->stage() + 1 + luck_.Pick(40));
        const std::int64_t cleared =
            Work::userInfo()->GetStage(Work::stageEvent()->GetValidParam().eventID());
        return fmt::format("E{:05}", first + std::max<std::int64_t>(cleared, luck_.Pick(10)));
    }

    // Spins that bring free spins, a bonus game or a large win. Plain symbols have the usual numbers.
    std::string LuckySpins(const SlotMachineParam& machine) {
        constexpr std::int32_t BONUS = 0, FREE_SPIN = 1, FIRST_PLAIN = 7, PLAIN = 4, SPINS = 8;
        const SlotReelSchemaParam shape = machine.reels().Get(WorkSlotStageInfo::defaultReelName).schema();
        if (!machine.miniGame()) return "[]";
        const auto symbols = machine.symbols().extend();
        std::string spins;
        for (std::int32_t spin = 0; spin < SPINS; ++spin) {
            std::vector<std::int64_t> grid;
            for (std::int32_t cell = 0; cell < shape.row() * shape.column(); ++cell)
                grid.push_back(FIRST_PLAIN + luck_.Pick(PLAIN));
            const std::int64_t luck = spin == 0 && luck_.OneIn(2) ? BONUS : luck_.Pick(4);
            if (luck == BONUS || luck == FREE_SPIN)
                grid[0] = grid[2] = grid[4] = symbols.Get(luck == BONUS ? "BONUS" : "SCATTER").id();
            const std::string payout =
                luck == 2 ? fmt::format(R"(, "payout": {})", 500 * (1 + luck_.Pick(40))) : "";
            spins += fmt::format(R"({}{{"reels": [[{}]]{}}})", spins.empty() ? "" : ", ",
                                 fmt::join(grid, ", "), payout);
        }
        return "[" + spins + "]";
    }

    // --- fingers ---

    void Note(const std::string& what) {
        ++diary_.taps;
        if (IsVerbose()) {
            std::string held;
            if (Work::instance()) held = Held(*Work::chip()) + Held(*Work::gem()) + Held(*Work::vipPoint());
            fmt::print("{:8.1f} {} {}: {} {}{}\n", game_.world().clock().unscaledTime(),
                       SceneTransitionManager::GetNowSceneName(), OpenBoards(), what,
                       std::exchange(requests_, ""), held);
        }
        taps_.push_back(what);
        if (taps_.size() > 60) taps_.pop_front();
        std::string text;
        for (const auto& tap : taps_) text += tap + " ";
        std::snprintf(diary_.lastTaps, sizeof(diary_.lastTaps), "%s", text.c_str());
    }
    void Push(PlatformEvent event) { game_.screen().display().Push(std::move(event)); }

    static std::string NameOf(const SceneObject& object) {
        return (object.parent() ? object.parent()->name() + "/" : "") + object.name();
    }

    void Touch(const SceneObject& object, Vec2 place) {
        using Kind = PlatformEvent::Kind;
        Note(NameOf(object));
        ++tapped_[NameOf(object)];
        Push({.kind = Kind::PointerDown, .pointer = 0, .position = place});
        if (!luck_.OneIn(20)) Frames(1);
        if (luck_.OneIn(12)) {
            const Vec2 way{luck_.Pick(800) - 400, luck_.Pick(600) - 300};
            for (std::int32_t i = 1; i <= 4; ++i) {
                Push({.kind = Kind::PointerMove,
                      .pointer = 0,
                      .position = place + way * (static_cast<float>(i) / 4)});
                Frames(1);
            }
            place += way;
        }
        Push({.kind = Kind::PointerUp, .pointer = 0, .position = place});
        Frames(1);
    }

    // A button that everybody can see to be locked, or that belongs to a window behind another one.
    static bool IsGrey(const BoxCollider& collider) {
        const auto button = collider.GetComponent<Button>();
        return button && (button->IsProhibited() || (button->board() && !button->isActiveBoard()));
    }

    // Chooses by the names first, so that a list of a hundred rows is no more likely than the button beside
    // it. What is new is more tempting than what is known.
    void TapAnything() {
        std::map<std::string, std::vector<Ref<BoxCollider>>> places;
        for (const auto& collider : game_.world().FindComponents<BoxCollider>()) {
            // Players soon know that covers do nothing, and who plays does not want home.
            static const std::string_view COVERS[] = {"mask", "Mask", "cover", "home"};
            if (IsGrey(*collider) && !luck_.OneIn(20)) continue;
            const std::string& name = collider->object().name();
            if (std::ranges::find(COVERS, name) == std::end(COVERS) || luck_.OneIn(10))
                places[name].push_back(collider);
        }
        Ref<BoxCollider> first;
        Vec2 place;
        for (std::int32_t tries = 0; tries < 15 && !places.empty(); ++tries) {
            const auto some = std::next(places.begin(), luck_.Pick(static_cast<std::int64_t>(places.size())));
            const Ref<BoxCollider> collider = luck_.Of(some->second);
            const auto reach = game_.screen().input().FindReach(collider->object());
            if (!reach.point) continue;
            if (first && tapped_[NameOf(first->object())] <= tapped_[NameOf(collider->object())]) break;
            const bool isSecond = first.wasSet();
            first = collider;
            place = *reach.point;
            if (isSecond) break;
        }
        if (first) Touch(first->object(), place);
    }

    // Taps one of the controls that change how a machine plays.
    bool PullLever() {
        static const std::pair<const char*, const char*> LEVERS[] = {
            {"toggle", "gem_every_spin"},
            {"toggle", "summon"},
            {"call_boss", ""},
            {"button", "increase_button"},
            {"button", "max_button"},
            {"button", "decrease_button"},
            {"button", "auto"},
            {"button", "fast"},
            {"extend_free_spin", ""},
            {"increase_button", ""},
            {"use_higher_max_bet_btn", ""},
            {"decrease_button03", ""},
        };
        const auto& [name, parent] = luck_.Of(LEVERS);
        return TapNamed(name, parent);
    }

    // In the very frame in which it can be tapped for the first time.
    void TapWhatIsNew() {
        std::set<const SceneObject*> here;
        std::vector<Ref<BoxCollider>> fresh;
        for (const auto& collider : game_.world().FindComponents<BoxCollider>()) {
            here.insert(&collider->object());
            if (!seen_.contains(&collider->object())) fresh.push_back(collider);
        }
        seen_ = std::move(here);
        if (fresh.empty() || luck_.OneIn(3)) return;
        const Ref<BoxCollider> collider = luck_.Of(fresh);
        const auto reach = game_.screen().input().FindReach(collider->object());
        if (!reach.point) return;
        isEager_ = false;  // for the frames of the tap
        Touch(collider->object(), *reach.point);
        isEager_ = true;
    }

    bool TapNamed(std::string_view name, std::string_view parent = "") {
        for (const auto& collider : game_.world().FindComponents<BoxCollider>()) {
            if (collider->object().name() != name) continue;
            if (!parent.empty() && collider->object().parent()->name() != parent) continue;
            if (IsGrey(*collider)) continue;
            const auto reach = game_.screen().input().FindReach(collider->object());
            if (!reach.point) continue;
            Touch(collider->object(), *reach.point);
            return true;
        }
        return false;
    }

    // What happens beside the taps.
    void Surprise() {
        static const std::pair<const char*, const char*> ANSWERS[] = {
            {"store", "UserCancelled"}, {"store", "PaymentDeclined"},
            {"store", "Unknown"},       {"ads", "Skipped"},
            {"ads", "Failed"},          {"ads", "NoFill"},
            {"ads", "Ready"},           {"social", "Cancelled"},
            {"social", "Failed"},       {"sociallogin", "Refused"},
            {"graph", "Failed"},        {"keyboard", "Cancelled"},
            {"keyboard", "Done Ruby"},  {"keyboard", "Done "},
            {"signin", "Cancelled"},
        };
        using Kind = PlatformEvent::Kind;
        switch (luck_.Pick(7)) {
            case 6: {
                const std::int64_t hours = luck_.OneIn(3) ? 24 * luck_.Pick(10) : luck_.Pick(12);
                Note(fmt::format("(sleeps {} h)", hours));
                hasSlept_ = true;
                Push({.kind = Kind::Pause, .on = true});
                Frames(1);
                auto& clock = dynamic_cast<ManualClock&>(game_.world().clock());
                clock.SetUtcTicks(clock.utcTicks() + (60 * hours + luck_.Pick(60)) * 60 * SECOND);
                Push({.kind = Kind::Pause});
                return Frames(1);
            }
            case 5:
                Note("link");
                Push({.kind = Kind::Pause, .on = true});
                Push({.kind = Kind::Link, .text = "game://gift?itemID=WELCOME"});
                Push({.kind = Kind::Pause});
                return Frames(1);
            case 0:
                Note("Space");
                Push({.kind = Kind::KeyDown, .text = "Space"});
                Push({.kind = Kind::KeyUp, .text = "Space"});
                return Frames(1);
            case 1:
                Note("pause");
                Push({.kind = Kind::Pause, .on = true});
                Push({.kind = Kind::Pause});
                return Frames(1);
            case 2: {
                const auto& selected = game_.screen().input().selected();
                if (!selected || !selected->GetComponent<TextInput>()) return;
                Note("text");
                Push({.kind = Kind::Text, .text = luck_.OneIn(2) ? "Ruby" : "[ff0000]12345678901234567890"});
                return Frames(1);
            }
            default: {
                const auto& [service, answer] = luck_.Of(ANSWERS);
                Note(fmt::format("({} {})", service, answer));
                game_.devices().desk->Script(service, answer);
            }
        }
    }

    server::Database& memory() {  // the server's
        if (!memory_) memory_.emplace(folder_ / "server/players.db");
        return *memory_;
    }
    std::int64_t UnixMilliseconds() {
        return (game_.world().clock().utcTicks() - Clock::UNIX_EPOCH_TICKS) / (SECOND / 1000);
    }

    Diary& diary_;
    Luck luck_;
    const std::int32_t seed_;
    const fs::path folder_;
    Game game_;
    server::GameServer server_;
    std::optional<server::Database> memory_;
    bool wasRefused_ = false;  // something that the client believes
    bool hasSlept_ = false;
    std::deque<std::string> taps_;
    std::string requests_;  // since the last tap
    std::string errors_;
    std::set<std::string> reached_;
    std::map<std::string, std::int32_t> tapped_;  // how often
    bool isEager_ = false;
    std::set<const SceneObject*> seen_;  // what could be tapped in the last frame
};

// --- an evening ---

// Who plays: somebody new, or who has come some way.
void MakePlayer(Session& session) {
    Luck& luck = session.luck();
    server::GameService& server = session.server();
    server.Set("welcomed", 1);
    const std::int64_t stage = luck.OneIn(6) ? LastStage() : luck.Pick(40);
    server.Set("stage", stage);
    // With the cards that lie on the way.
    const auto giveCards = [&](const std::string& map, std::int64_t cleared) {
        for (const CardDataParam& card : CardDataManager::GetAllCardList()) {
            const bool isForStage =
                map == WorkUserInfo::NORMAL_MAP || card.obtainType() == CardObtainType::ID::EVENT_STAGE;
            if (isForStage && card.eventID() == map && card.obtainValue() <= cleared)
                server.Set(card.cardID(), 1);
        }
    };
    giveCards(WorkUserInfo::NORMAL_MAP, stage);
    server.Set("level", 1 + luck.Pick(60));
    const std::int64_t CHIPS[] = {0, 500'000, 40'000'000, 3'000'000'000, 900'000'000'000};
    server.Set("chips", luck.Of(CHIPS));
    server.Set("gems", luck.OneIn(3) ? 0 : luck.Pick(2000));
    server.Set("vip", luck.OneIn(2) ? 0 : luck.Pick(200'000));
    const StageEventParam event = Work::stageEvent()->GetValidParam();
    if (luck.OneIn(2)) {
        const std::int64_t cleared = luck.Pick(10);
        server.Set("event_stage", cleared);
        giveCards(event.eventID(), cleared);
    }
    if (event.isEmpty()) return;
    // Nobody owns items of an event that is not on.
    if (luck.OneIn(2)) server.Set(event.itemID(), luck.Pick(900));
    if (luck.OneIn(2)) server.Set("pieces", luck.Pick(9));
}

// In a process of its own, as on a phone. `part` counts from 0.
void PlayPart(const fs::path& folder, std::uint32_t seed, std::int32_t part, bool isLast, Diary& diary) {
    Session session(folder, seed * 16 + static_cast<std::uint32_t>(part), diary);
    Luck& luck = session.luck();
    session.Start();
    if (part == 0 && seed % 4 != 0) {
        MakePlayer(session);
        _exit(EXIT_SUCCESS);  // and comes back as somebody else
    }
    for (std::int64_t rounds = 1 + luck.Pick(3); rounds > 0 && !session.ended(); --rounds) {
        if (luck.OneIn(2)) {
            session.FindLobby();
            session.GoSomewhere();
        }
        session.Play(static_cast<std::int32_t>(30 + luck.Pick(120)));
        if (!isLast && luck.OneIn(4)) {  // the battery
            if (!luck.OneIn(3)) session.KeepChips();
            _exit(EXIT_SUCCESS);
        }
        session.FindLobby();
        if (session.ended()) break;
        session.CheckWallets();
        session.CheckMemory();
    }
    if (session.ended()) return;
    session.KeepMemories();
    session.Quit();
}

// The player comes back at once and finds everything as it was.
void LookAgain(const fs::path& folder, std::uint32_t seed, Diary& diary) {
    Session session(folder, seed, diary, false);
    session.Start();
    session.CheckChips();
    if (fs::exists(folder / MEMORIES)) session.CheckMemories();
    if (!session.ended()) session.Quit();
}

// Runs a part in a process of its own. False when it ends in trouble.
bool RunAlone(Diary& diary, const std::function<void()>& part) {
    std::fflush(stdout);
    const pid_t child = fork();
    if (child == 0) {
        constexpr unsigned LONGEST = 300;  // seconds, on a busy machine
        alarm(LONGEST);
        try {
            part();
        } catch (const std::exception& error) {
            diary.Write(error.what());
            _exit(EXIT_FAILURE);
        }
        std::exit(EXIT_SUCCESS);
    }
    int status = 0;
    waitpid(child, &status, 0);
    if (WIFSIGNALED(status))
        diary.Write(WTERMSIG(status) == SIGALRM ? "it hangs"
                                                : fmt::format("it has crashed: signal {}", WTERMSIG(status)));
    return status == 0;
}

bool PlayEvening(std::uint32_t seed, Diary& diary) {
    const fs::path folder = fs::temp_directory_path() / "evenings" / std::to_string(seed);
    fs::remove_all(folder);
    for (const char* const part : {"client", "server"}) fs::create_directories(folder / part);

    Luck luck(seed);
    constexpr std::int64_t FIRST_DAY = 639'255'968'000'000'000;
    diary = {};
    diary.isLineSlow = seed % 3 == 0;
    diary.isEager = seed % 4 == 2;
    diary.utcTicks = FIRST_DAY + luck.Pick(400 * 24 * 60) * 60 * SECOND;
    const std::int32_t parts = static_cast<std::int32_t>(2 + luck.Pick(3));
    for (std::int32_t part = 0; part < parts; ++part) {
        const bool isLast = part + 1 == parts;
        const bool isGood = RunAlone(diary, [&] { PlayPart(folder, seed, part, isLast, diary); }) &&
                            ((!fs::exists(folder / MEMORIES) && !fs::exists(folder / CHIPS)) ||
                             RunAlone(diary, [&] { LookAgain(folder, seed, diary); }));
        for (const char* const file : {MEMORIES, CHIPS}) fs::remove(folder / file);
        if (!isGood) {
            fmt::print("evening {}, part {}: {}\nlast taps: {}\n", seed, part, diary.trouble, diary.lastTaps);
            return false;
        }
        const std::int64_t days = luck.OneIn(5) ? 60 : 10;
        if (luck.OneIn(2)) {
            diary.utcTicks += luck.Pick(60) * 60 * SECOND;
        } else {
            diary.utcTicks += luck.Pick(days) * DAY;
            diary.utcTicks += luck.Pick(DAY);
        }
    }
    fs::remove_all(folder);
    return true;
}

}  // namespace

int main(int argc, char** argv) {
    const auto number = [&](int index, std::uint32_t usual) {
        if (index >= argc) return usual;
        const std::string_view text = argv[index];
        std::from_chars(text.data(), text.data() + text.size(), usual);
        return usual;
    };
    const std::uint32_t first = number(1, 1), last = number(2, first);
    if (last < first) {
        fmt::print(stderr, "there are no evenings from {} to {}\n", first, last);
        return EXIT_FAILURE;
    }
    std::setvbuf(stdout, nullptr, _IOLBF, 0);  // parts end without a farewell
    SetLogEcho(IsVerbose());

    auto& diary =
        *new (mmap(nullptr, sizeof(Diary), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) Diary;
    for (const char* const folder : {"assets", "server/assets", "server/messages/eng"})
        ParseAhead(ROOT / folder);
    std::int32_t failed = 0;
    std::int64_t taps = 0, memory = 0;
    for (std::uint32_t seed = first; seed <= last; ++seed) {
        failed += !PlayEvening(seed, diary);
        taps += diary.taps;
        memory = std::max(memory, diary.memory);
    }
    fmt::print("{} evenings, {} taps, {} with trouble; up to {} MB in the lobby\n", last - first + 1, taps,
               failed, memory / 1'000'000);
    return failed ? EXIT_FAILURE : EXIT_SUCCESS;
}
