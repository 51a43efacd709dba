// The developers' tools, and with them every window of the game.
#include <gmock/gmock.h>

#include <fstream>

#include "ContactSheets.h"
#include "LabelFaults.h"
#include "OtherWindows.h"
#include "app/SystemMain.h"
#include "app/scene/SceneTransitionManager.h"
#include "core/CollisionLinker.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/config/WorkConfig.h"
#include "data/mission/WorkTutorial.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/social/UserProfileParam.h"
#include "data/store/WorkChip.h"
#include "debug/AppInfo.h"
#include "debug/DebugGameMenu.h"
#include "debug/DebugUIWindowViewer.h"
#include "engine/art/Display.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/UICamera.h"
#include "game/GameMain.h"
#include "net/GameConnectionManager.h"
#include "net/SystemWindow.h"
#include "tests/data/TestGame.h"
#include "ui/dialog/UISlotGuideWindow.h"
#include "ui/window/Base_Varn.h"
#include "ui/window/BoardManager.h"
#include "ui/window/UIBoardBase.h"

namespace Kd521 {
namespace {

using namespace DebugTools;

// Runs the whole game on a test device against a server of its own, to test the developers' tools
// and to walk through the windows in each offered language. DebugToolsTest starts the game and has
// the helpers that enter the lobby, run frames and close what is open. EveryWindowTest adds Visit,
// which opens a window, inspects it in two screen shapes and closes it. Visit collects faults in a
// set that is reported at the end, so one bad window doesn't hide the next.
class DebugToolsTest : public testing::Test {
protected:
    DebugToolsTest() {
        device.unixTime = 1'790'250'000'000;  // an event runs
        // The settings have to name the server before the game is built and started from this
        // device.
        device.settings.UseServer(server.address());
        run.emplace(device);
        run->Start();
    }

    // Static because it runs while the member server is being initialised. The tools' own requests
    // need allowsDebug.
    static server::GameOptions Options(TestDevice& device) {
        server::GameOptions options = ServerOptions(device);
        options.allowsDebug = true;
        return options;
    }
    // Writes the player's state into the server first and then restarts the client, which makes it
    // load that state. A failed ASSERT leaves this function but not the test that called it.
    void EnterLobby(std::int64_t stage = 12, std::int64_t gems = 500) {
        for (const auto& [key, value] :
             {std::pair("welcomed", std::int64_t{1}), {"stage", stage}, {"level", 12}, {"gems", gems}})
            server.game().Set(key, value);
        SystemMain::ReStart(true, UserAccountType::ID::EXISTING_GUEST_ACCOUNT, false);
        const auto isIn = [](Rododivi_Name_Type::ID scene) {
            return [scene] {
                return SceneTransitionManager::GetNowSceneID() == scene && !SceneTransitionManager::IsRun();
            };
        };
        // The scene must have settled, not just be named as the current one, before an account is
        // chosen.
        ASSERT_TRUE(run->Until(isIn(Rododivi_Name_Type::ID::RESTART)));
        GameMain::OnSelectAccount();
        ASSERT_TRUE(run->Until(isIn(Rododivi_Name_Type::ID::LOBBY)));
        // One greeting can follow another, so closing once is not enough.
        for (int i = 0; i < 8; ++i) {  // what greets the player
            Frames(40);
            CloseAll();
        }
        ASSERT_FALSE(IsAnythingOpen());
    }
    void LoadTools() {
        run->game.templates().LoadScene("Scene/Debug");
        Frames(3);
        menu = run->game.world().FindComponent<DebugMenuManager>();
        ASSERT_TRUE(menu);
    }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) run->Frame();
    }

    bool IsAnythingOpen() {
        World& world = run->game.world();
        return BoardManager::GetOpeningWindowCount() > 0 || world.FindComponent<SystemWindow>() ||
               IsPresenting();
    }
    bool IsPresenting() {
        const auto presentations = run->game.world().FindComponents<Base_Varn>();
        // A presentation's component may be there without a model, and it counts as running only
        // while it has one.
        return std::ranges::any_of(presentations,
                                   [](const auto& one) { return static_cast<bool>(one->thisModel()); });
    }
    // Closes windows as their close buttons do, and presentations by taps on the screen, as a player hurries
    // them.
    void CloseAll() {
        World& world = run->game.world();
        for (const auto& window : world.FindComponents<UIBoardBase>()) window->Close();
        for (const auto& window : world.FindComponents<SystemWindow>()) window->object().Destroy();
        // Closing takes time, so frames run until nothing is left, but at most 600. With a tap
        // every 15 frames a presentation gets up to 40 of them. A caller has to look at
        // IsAnythingOpen() afterwards, since running out of frames is not reported here.
        constexpr int FRAMES = 600;
        for (int frame = 0; frame < FRAMES && IsAnythingOpen(); ++frame) {
            if (frame % 15 == 0 && IsPresenting()) TouchMiddle();
            run->Frame();
        }
        Frames(2);
    }
    void TouchMiddle() {
        using enum PlatformEvent::Kind;
        // The point is the middle of a canvas of 1280 by 960, the shape that Visit has set last
        // when it calls CloseAll.
        for (const auto kind : {PointerDown, PointerUp})
            run->game.screen().display().Push({.kind = kind, .pointer = 0, .position = {640, 480}});
    }
    std::string WhatIsOpen() {
        std::string names;
        for (const auto& window : run->game.world().FindComponents<UIBoardBase>())
            names += " " + window->object().name();
        if (IsPresenting()) names += " a presentation";
        return names;
    }

    // The order matters: the server's options are made from device, and the game uses both.
    // Members are destroyed in reverse, so the game ends before its server and device.
    TestDevice device;
    server::GameServer server{Options(device)};
    std::optional<TestGame> run;
    Ref<DebugMenuManager> menu;
};

TEST_F(DebugToolsTest, TheMenuTakesTheTouchesAndGivesThemBack) {
    LoadTools();
    // A mask of layers: ~0U lets touches through to all of them, 0 to none.
    const auto layers = [] { return UICamera::Main()->eventLayers(); };
    Clock& clock = run->game.world().clock();
    EXPECT_EQ(run->Find("start/text")->GetComponent<Label>()->text(), "Start Debug");
    EXPECT_FALSE(run->Find("tools"));
    run->Tap("touches");
    EXPECT_EQ(layers(), ~0U) << "not before it is started";
    run->Tap("start");
    EXPECT_EQ(layers(), 0U);
    EXPECT_TRUE(run->Find("tools"));
    run->Tap("touches");
    EXPECT_EQ(layers(), ~0U);

    menu->DebugToolReactiveProperty = DebugType::FPSChanger;
    EXPECT_EQ(run->game.targetFrameRate(), 60);
    // Choosing another tool has to put away the one before it.
    menu->DebugToolReactiveProperty = DebugType::TimeScaleChanger;
    EXPECT_FALSE(run->Find("FPSChanger"));
    Frames(2);
    run->Tap("fast");
    EXPECT_EQ(clock.timeScale(), 2);
    // Something else stops the clock and sets it back to 1. The tool must then bring back its own
    // 2, which takes it a frame or more to notice.
    clock.SetTimeScale(0);
    Frames(2);
    clock.SetTimeScale(1);  // as a window that closes
    Frames(2);
    EXPECT_EQ(clock.timeScale(), 2);
    // After a stop the choice of a speed must not start the clock again; that is left to "play".
    run->Tap("stop");
    run->Tap("fast");
    EXPECT_EQ(clock.timeScale(), 0);
    run->Tap("play");

    using enum PlatformEvent::Kind;
    // Sends the key's way down only, so the key stays held until a KeyUp is pushed. That is how
    // Shift is still down when F comes the second time, which closes the menu.
    const auto press = [&](const char* key) {
        run->game.screen().display().Push({.kind = KeyDown, .text = key});
    };
    press("F");
    Frames(1);
    EXPECT_TRUE(run->Find("DebugMenu"));
    run->game.screen().display().Push({.kind = KeyUp, .text = "F"});
    press("Left Shift");
    press("F");
    Frames(3);
    EXPECT_FALSE(run->Find("DebugMenu"));
}

TEST_F(DebugToolsTest, ThePlayersDataFollowsTheServer) {
    LoadTools();
    menu->DebugToolReactiveProperty = DebugType::UserDataEditor;
    Frames(2);
    const auto input = run->Find("chips_input")->GetComponent<TextInput>();
    // Letters are dropped, while a minus sign may stand.
    input->SetText("x-");
    Frames(3);
    EXPECT_EQ(input->text(), "-");
    // The first tap on this button begins the editing and the second one, below, sends it.
    run->Tap("edit");
    run->Tap("chips_input");  // its "0" gives way to what is typed
    run->game.screen().display().Push({.kind = PlatformEvent::Kind::Text, .text = "500"});
    Frames(2);
    const std::int64_t before = Work::chip()->Free();
    // Forgets the requests of the start, so that the list holds just those of this edit: the
    // change and then the fetch of the new data.
    run->requests.clear();
    run->Tap("edit");
    EXPECT_TRUE(run->Until([&] { return Work::chip()->Free() == before + 500; }));
    EXPECT_THAT(run->requests, testing::ElementsAre("DEBUG_UPDATE", "GET_MY_DATA"));

    run->requests.clear();
    run->Tap("stage");
    run->Tap("time_bonus");
    // An empty list would also mean that nothing is connecting, so the wait asks for a first
    // request before it asks for quiet.
    EXPECT_TRUE(run->Until([&] { return !run->requests.empty() && !GameConnectionManager::IsConnecting(); }));
    EXPECT_THAT(run->requests, testing::ElementsAre("DEBUG_SAVE")) << "the stage is the client's own matter";
    EXPECT_EQ(Work::chip()->Free(), before + 500);
}

TEST_F(DebugToolsTest, TheOverlayLeadsToTheOlderMenu) {
    LoadTools();
    run->Tap("Deb");
    Frames(3);
    // Hides the fixture's menu of the same name; this is the older one, and the reference turns
    // false once its object is gone.
    const auto menu = run->game.world().FindComponent<KD384corwen::DebugGameMenu>();
    ASSERT_TRUE(menu);
    EXPECT_TRUE(AppInfo::isDebugInvisible());
    EXPECT_FALSE(run->Find("Spd")) << "it stands in the menu's place";
    for (const char* const page :
         {"Data Reset", "Player Data", "Flag Switch", "Time Cheat", "Slump Graph", "Memory Profiler",
          "Mission Select", "Mission Progress", "New Slot Play", "Bonus Game", "Share", "Spin Result",
          "Check Stage", "Change Map", "Restart"}) {
        run->Tap(page);
        Frames(2);
        EXPECT_TRUE(menu->target()) << page;
        run->Tap("Return Menu");
        Frames(2);
    }
    run->Tap("Close");
    Frames(3);
    EXPECT_FALSE(menu);
    EXPECT_TRUE(run->Find("Spd"));
}

TEST_F(DebugToolsTest, TheRatingLeadsOnFromTheViewer) {
    EnterLobby();
    WindowOpener::Open(UIWindowType::AreYouLoving);
    Frames(45);
    run->Tap("AreYouLoving/yes");
    // Both halves are needed: the second window has come and the first has gone.
    EXPECT_TRUE(run->Until([&] { return run->Find("AreYouLovingYes") && !run->Find("AreYouLoving"); }));
    CloseAll();
}

// Or a long evening would slow the game down.
TEST_F(DebugToolsTest, NoClosedWindowLeavesAnythingBehind) {
    EnterLobby();
    WindowsByName windows = OtherWindows();
    // emplace keeps an entry that is already there, so for a name in both lists the opener from
    // OtherWindows() stays.
    for (const auto& [type, open] : WindowOpener::All()) windows.emplace(EnumName(type), open);
    for (const auto& [name, open] : windows) {
        constexpr int TIMES = 5;
        std::size_t before = 0;
        // The first round is a rehearsal, as a window may load things that rightly stay. Five more
        // follow, and a window that leaves one object behind each time reaches before + 5 and
        // fails.
        for (int i = 0; i <= TIMES; ++i) {
            open();
            Frames(10);
            CloseAll();
            if (i > 0) continue;
            Frames(70);  // circles are looked for now and then
            before = memory::BuriedCount();
        }
        // What still runs may hold some of them for a few seconds.
        EXPECT_TRUE(run->Until([&] { return memory::BuriedCount() < before + TIMES; })) << name;
    }
}

// In every language that the game offers.
class EveryWindowTest : public DebugToolsTest, public testing::WithParamInterface<const char*> {
protected:
    void SetUp() override {
        // Language and name have to reach the server before EnterLobby restarts the client, which
        // then comes up with both. The assertion after it checks that the texts really changed.
        Work::config()->set_langType(LangType::EXT_TO_ID(GetParam()));
        GameConnectionManager::SaveCurConfigWithWaitForOrder({});
        EditUserNameParam name;
        name.set_newUserName(LONG_NAME);
        GameConnectionManager::EditUserName(JsonConverter(name), {});
        ASSERT_TRUE(run->Until([] { return !GameConnectionManager::IsConnecting(); }));
        EnterLobby();
        ASSERT_EQ(MsgManager::instance()->langType(), LangType::EXT_TO_ID(GetParam()));
        MakeFriends();
        server.game().Set("ITEM_CITEM_0013", 400);  // whose prizes wait in the gift box
    }

    void Visit(const std::string& name, const std::function<void()>& open) {
        constexpr std::pair<const char*, Vec2> SHAPES[] = {{"16:9", {1707, 960}}, {"4:3", {1280, 960}}};
        where = name + ": ";
        // Has to be taken before open(): the searches for faults get it as what already stood on
        // the screen.
        const auto behind = ShownParts(run->game.screen());
        open();
        // The predicate counts its own calls and gives up after 20, so a window that opens nothing
        // ends in empty and doesn't hold up the run.
        run->Until([&, frames = 0]() mutable { return IsAnythingOpen() || ++frames > 20; });
        if (!IsAnythingOpen()) empty.insert(name);
        Frames(45);
        // Notes the base classes along with a window's own class, so AddForgottenWindows doesn't
        // ask for a window of which just a derived one is opened.
        for (const auto& window : run->game.world().FindComponents<UICommonWindow>())
            for (const TypeInfo* type = TypeInfo::Of(*window); type; type = type->base) opened.insert(type);
        for (const auto& fault : FindMissingSprites(run->game.screen(), behind)) faults.insert(where + fault);
        // The last shape stays set, so the lists are scrolled and the window is closed at 4:3.
        for (const auto& [shape, canvas] : SHAPES) {
            run->game.screen().display().SetCanvas(canvas);
            Frames(2);
            for (const auto& fault : FindLabelFaults(run->game.screen(), behind))
                faults.insert(where + shape + ": " + fault);
            // The width keeps the two shapes in series of their own.
            if (IsAnythingOpen())
                pictures.Take(run->game.screen(), fmt::format("{}-{}", GetParam(), canvas.x));
        }
        AddPartsThatHoldTheirList();
        ScrollToEnds();
        for (const auto& fault : FindLabelFaults(run->game.screen(), behind))
            faults.insert(where + "at the end of its lists: " + fault);
        CloseAll();
        // What would not close is reported and then removed by force, or it would lie over the
        // windows visited next and be blamed on them.
        if (IsAnythingOpen()) {
            faults.insert(where + "stays open:" + WhatIsOpen());
            for (const auto& window : run->game.world().FindComponents<UIBoardBase>())
                window->object().Destroy();
            for (const auto& shown : run->game.world().FindComponents<UIBoardBase_Varn>())
                shown->Finish(false);
            Frames(5);
        }
        if (run->game.world().clock().timeScale() != 1) faults.insert(where + "holds the time");
    }

    // Wherever a finger lies on a row, on a button or on a sign, it can still move the list.
    void AddPartsThatHoldTheirList() {
        for (const auto& window : run->game.world().FindComponents<UIBoardBase>()) {
            for (const auto& list : window->object().GetComponentsInChildren<ScrollView>(false)) {
                for (const auto& part : list->object().GetComponentsInChildren<BoxCollider>(true)) {
                    // Either component is enough to pass for a part that lets its list move.
                    if (!part->GetComponent<CollisionLinker>() && !part->GetComponent<DragScroll>())
                        faults.insert(where + part->object().name() + " holds its list");
                }
            }
        }
    }

    void ScrollToEnds() {
        for (const auto& window : run->game.world().FindComponents<UIBoardBase>()) {
            for (const auto& list : window->object().GetComponentsInChildren<ScrollView>(false)) {
                const Vec2 size = list->extent().size();
                // Moves by the whole length of the content, which is further than the list can go,
                // and lets RestrictWithinBounds bring it back to its end.
                list->MoveBy({list->movesHorizontally() ? -size.x : 0, list->movesVertically() ? size.y : 0});
                list->RestrictWithinBounds(true);
            }
        }
        Frames(2);
    }

    // Except for presentations at a machine, signs without a text, and what the game does not open.
    void AddForgottenWindows() {
        const std::set<std::string_view> exceptions = {
            "UIBossCutIn",          "UIPuzzleComplete",          "UIAllPuzzleComplete",
            "UIWaitForOrderWindow", "UIWaitForOrderDebugWindow", "UISimpleChipCollectWindow",
            "UITopNWindow"};
        const TypeInfo* const window = TypeInfo::Find("UICommonWindow");
        // Climbs from each known type through its bases. A type counts as a window if the climb
        // meets UICommonWindow, and is then expected among the opened ones unless it is excepted.
        for (const TypeInfo* const type : TypeInfo::All()) {
            const TypeInfo* base = type;
            while (base && base != window) base = base->base;
            if (base && !opened.contains(type) && !exceptions.contains(type->name))
                faults.insert(type->name + " is missing in tests/debug/OtherWindows.cpp");
        }
    }

    std::set<std::string> faults, empty;
    std::set<const TypeInfo*> opened;
    std::string where;
    ContactSheets pictures;
};

TEST_P(EveryWindowTest, OpensIsReadableAndCloses) {
    for (const auto& fault : FindLabelFaults(run->game.screen(), {})) {
        // Where machines may lie.
        const bool isAtAnEdge = fault.starts_with("out of its window") || fault.starts_with("cut off");
        if (!isAtAnEdge) faults.insert("the lobby: " + fault);
    }
    // An error is put down to the window visited last, as where keeps its name until the next
    // Visit. The handler refers to this test and is therefore taken off again below.
    const auto log = SubscribeLog([&](const LogEntry& entry) {
        if (entry.level >= LogLevel::Error) faults.insert(where + entry.text);
    });
    for (const auto& member : EnumMembers<UIWindowType>()) {
        const auto type = static_cast<UIWindowType>(member.value);
        Visit(std::string(EnumName(type)), [type] { WindowOpener::Open(type); });
    }
    for (const auto& [name, open] : OtherWindows()) Visit(name, open);
    for (const auto& tutorial : EnumMembers<TutorialInfoType::ID>()) {
        const auto type = static_cast<TutorialInfoType::ID>(tutorial.value);
        // NULL_ is a member of the enum but stands for no tutorial.
        if (type != TutorialInfoType::ID::NULL_)
            Visit(std::string(tutorial.name), [type] { WorkTutorial::CreateTutorialWindow(type, {}); });
    }
    for (const auto& [id, machine] : SlotMachineDataManager::GetAllSlotMachineParam()) {
        if (machine.basic().isBattleSlot()) continue;
        const std::string name = machine.basic().slotName();
        // Capturing by reference is enough, because Visit calls the function before it returns.
        Visit("the guide of " + name, [&] { UISlotGuideWindow::CreateUI(name); });
    }
    // Changes the account for what follows, so the visits before it have seen the windows without
    // sharing.
    SystemMain::SetFacebookPlay();  // who can share what is won
    for (const auto type : {UIWindowType::BonusRoulette, UIWindowType::RankingResult})
        Visit(std::string(EnumName(type)) + ", to be shared", [type] { WindowOpener::Open(type); });
    // Stage 0 and no gems make some windows look different. The restart replaces the player's
    // state, so this comes after the visits that need the richer one.
    EnterLobby(0, 0);  // who has just begun
    for (const auto type :
         {UIWindowType::GemUseConfirmWindow, UIWindowType::LobbySlotsMenu, UIWindowType::SummonConfirmWindow})
        Visit(std::string(EnumName(type)) + ", for a beginner", [type] { WindowOpener::Open(type); });
    Visit("SelectFavoriteCardWindow, without cards", OtherWindows()["SelectFavoriteCardWindow"]);
    UnsubscribeLog(log);
    AddForgottenWindows();
    // The set holds a repeated fault once and lists the faults in order of their text.
    for (const auto& fault : faults) ADD_FAILURE() << fault;
    // The list must match exactly: a window that stops opening fails here, and so does one of
    // these that begins to open something.
    EXPECT_THAT(empty,
                testing::UnorderedElementsAre("SelectWindowBelow", "DebugPuzzleBossConfirm", "FiveOfAKind",
                                              "SpecialEffectCardInfo",  // open nothing
                                              "TUTO_WHITE_PUZZLE",      // no stage explains it alone
                                              "Fog", "WhiteOut"));      // curtains of machines
}

std::vector<const char*> ShownLanguages() {
    std::vector<const char*> languages;
    for (const std::string_view language : LangType::IDX_TO_EXT_TBL) {
        // Besides the empty entries of the table, two languages are left out.
        const bool isShown = !language.empty() && language != "jpn" && language != "ara";
        if (isShown) languages.push_back(language.data());
    }
    return languages;
}

// The language code becomes the end of the test's name, where googletest accepts just letters,
// digits and underscores.
INSTANTIATE_TEST_SUITE_P(In, EveryWindowTest, testing::ValuesIn(ShownLanguages()),
                         [](const auto& language) { return std::string(language.param); });

}  // namespace
}  // namespace Kd521
