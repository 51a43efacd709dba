/*
 * Runs the whole game without a window, on a device whose storage, tables and clock outlast each
 * run. TestDevice copies the server's tables and assets into a temporary folder, where tests may
 * change them, and ServerOptions points a game server at those copies. TestGame builds the game on
 * the device's client folder and notes which tables it downloads and which requests it sends.
 * Start leads into the running game, and Until and Tap drive it through Frame, which hands the
 * game's time back to the device. The destructor clears the state that would otherwise leak into
 * the next run of the same process.
 */
#include "TestGame.h"

#include <fstream>

#include "app/SystemMain.h"
#include "app/remote/RemoteContent.h"
#include "core/GlobalTimer.h"
#include "core/JsonList.h"
#include "core/SceneObjects.h"
#include "data/GlobalValueManager.h"
#include "data/Work.h"
#include "data/player/WorkFlag.h"
#include "data/social/FacebookManager.h"
#include "engine/TextTree.h"
#include "engine/art/Display.h"
#include "engine/device/CurlHttp.h"
#include "game/GameMain.h"
#include "game/GameSetup.h"
#include "net/GameHooks.h"
#include "net/UIErrorWindow.h"
#include "store/GamePurchaseManager.h"
#include "store/StoreIapManager.h"

namespace Kd521 {

// ---- The device

TestDevice::TestDevice() {
    // The initializer of a static local runs once in the process, so the first device pays for the
    // parsing and later ones skip it.
    [[maybe_unused]] static const bool isParsed = [] {  // what every game and its server read in their start
        for (const char* const place : {"/assets", "/server/assets", "/server/messages/eng"})
            ParseAhead(SOURCE_ROOT + std::string(place));
        return true;
    }();
    namespace fs = std::filesystem;
    for (const auto& [from, to] : {std::pair("data", tables), {"assets", assets}}) {
        fs::copy(fs::path(SOURCE_ROOT "/server") / from, to, fs::copy_options::recursive);
    }
    // The messages are linked, not copied, so writing to them would change the source. A relative
    // target would be resolved from the link's own folder, hence the absolute path.
    fs::create_directory_symlink(fs::absolute(SOURCE_ROOT "/server/messages"), folder / "messages");
}

std::string TestDevice::Table(const std::string& path) const {
    // A bucket of its own for each question would read a thousand files.
    static server::Bucket shipped(SOURCE_ROOT "/server/data");
    // A .json file in the device's folder wins; otherwise the shipped table is returned. The path
    // must name a table that exists in one of the two.
    std::ifstream file(tables / (path + ".json"));
    return file ? std::string(std::istreambuf_iterator(file), {}) : shipped.Find(path)->text;
}

void TestDevice::SetTable(const std::string& path, const std::string& json) const {
    // A table can also lie in path.rows. It is removed so that the new .json is the one form left.
    std::filesystem::remove_all(tables / (path + ".rows"));
    std::ofstream(tables / (path + ".json")) << json;
}

void TestDevice::ChangeTable(const std::string& path, std::string_view part, std::string_view text) const {
    std::string table = Table(path);
    // The assertion leaves this function with the table unchanged, so a part that no longer occurs
    // fails the test instead of passing unnoticed. Of several occurrences the first is replaced.
    ASSERT_TRUE(table.contains(part)) << part;
    SetTable(path, table.replace(table.find(part), part.size(), text));
}

void TestDevice::SetParam(const std::string& name, std::int64_t value) const {
    JsonList<JsonDictionary> rows(Table("game/gameParam"));
    for (auto row : rows) {
        // Only rows that exist are changed; a name without a row is not added.
        if (row.Get<std::string>("type") == name) row.Add("value", value);
    }
    SetTable("game/gameParam", rows.ToJSON());
}

void TestDevice::GreetNobody() {
    SetParam("TUTORIAL_STAGE_GUIDE_COUNT", 0);
    SetParam("ENABLE_DISPLAY_SLOT_FIRST_PLAY_GUIDE", 0);
    // TestGame::Start reads this, so it must be set before the run is started.
    isGreeted = false;
    SetTable("info/infoParam", "[]");
    SetTable("tutorial/tutorialInfoData", "[]");
    JsonList<JsonDictionary> updates(Table("updateInfo/updateInfoParam"));
    for (auto row : updates) row.Add("enabled", false);
    SetTable("updateInfo/updateInfoParam", updates.ToJSON());
}

// The clock holds a reference, so the device must outlive the server. It reads the time that Frame
// stores, which keeps the server on the game's time and not the computer's.
server::GameOptions ServerOptions(TestDevice& device) {
    return {.settings = device.settings,
            .data = device.tables,
            .assets = device.assets,
            .storage = device.folder.path() / "players.db",
            .clock = [&device] { return device.unixTime.load(); },
            .seed = 1};
}

// ---- A run of the game

namespace {

struct RecordingHttp : CurlHttp {
    RecordingHttp(const Clock& clock, std::vector<std::string>& downloads)
        : CurlHttp(clock), downloads(downloads) {}
    void Start(std::int64_t exchange, const HttpRequest& request) override {
        constexpr std::string_view BUCKET = "/json/android/default/";
        // The name lies between the bucket's path and the last dot:
        // "/json/android/default/game/gameParam.json" is noted as "game/gameParam". Other
        // addresses are passed on without a note.
        if (const auto at = request.url.find(BUCKET); at != std::string::npos) {
            downloads.push_back(
                request.url.substr(at + BUCKET.size(), request.url.rfind('.') - at - BUCKET.size()));
        }
        CurlHttp::Start(exchange, request);
    }
    std::vector<std::string>& downloads;
};

Game MakeGame(const TestDevice& device, std::vector<std::string>& downloads) {
    const AssetRoots assets =
        std::vector<std::filesystem::path>{SOURCE_ROOT "/assets", device.client / RemoteContent::FOLDER};
    Devices devices = MakeHeadlessDevices(
        {.assets = assets, .data = device.client, .utcTicks = TimeUtil::ToDateTime100Nano(device.unixTime)});
    // The recorder needs the clock of these devices, so it takes its place after they are made and
    // before they move into the game.
    devices.http = std::make_unique<RecordingHttp>(*devices.clock, downloads);
    return Game(std::move(devices), ScriptedDisplay(), assets, Game::Face::Headless);
}

}  // namespace

// Members are made in the order of their declaration, not of this list. downloads stands before
// game in the class, so the vector exists before RecordingHttp refers to it and is destroyed after
// it.
TestGame::TestGame(TestDevice& device) : device_(device), game(MakeGame(device, downloads)) {
    SetUpGame(game.devices(), device.settings, device.client, SOURCE_ROOT "/assets");
    gameHooks.requestSent = [this](GameRequestCode::ID code) {
        requests.push_back(GameRequestCode::ID_TO_NAME(code));
    };
    SafeCreateSceneObjectAndAddComponent<GameTime>(nullptr, "GameTime");
    SafeCreateSceneObjectAndAddComponent<GlobalValueManager>(nullptr, "GlobalValueManager");
    SafeCreateSceneObjectAndAddComponent<SystemMain>(nullptr, "SystemMain");
}

TestGame::~TestGame() {
    // A run that was not killed gets one more frame after Quit to act on it; a killed one gets
    // neither.
    if (!isKilled) {
        game.Quit();
        game.RunFrame();
    }
    // The scene goes first, while the shared data its objects may use still exists. That data is
    // static and would carry this player into the next run, and the hook holds a pointer to this
    // object.
    game.world().Quit();
    Work::Destroy();
    FacebookManager::Forget();
    StoreIapManager::Forget();
    GamePurchaseManager::Destroy();
    gameHooks = {};
}

void TestGame::Start() {
    Frame();
    if (LocalDataManager::IsFirstPlay()) GameMain::OnSelectAccount();
    ASSERT_TRUE(Until(&GameMain::IsRun));
    if (!device_.isGreeted) Work::flag()->SetFlag(UserFlagID::ID::USER_FLAG_TUT_WELCOME, true);
}

void TestGame::Frame() {
    eachFrame();
    // On a machine that is busy with other tests an answer can take longer than the game itself would wait.
    game.devices().http->WaitForAnswers(std::chrono::seconds(15));
    game.RunFrame();
    // Stored after each frame, so the next run on this device starts where this one stopped.
    device_.unixTime = TimeUtil::unixTime();
}

bool TestGame::Until(const std::function<bool()>& holds) {
    // At 30 frames a second these are 60 seconds. The condition is tested before each frame, so
    // one that holds already costs none. A tap on an error window takes two more frames within the
    // same round.
    constexpr int FRAMES = 60 * 30;
    for (int i = 0; i < FRAMES && !holds(); ++i) {
        Frame();
        if (retries && UIErrorWindow::IsOpen()) Tap("ui_000_045");
    }
    // The last frame may have fulfilled the condition after the loop's final test.
    if (holds()) return true;
    std::string open;
    if (const ObjectRef root = game.world().Find("UI Root")) {
        for (const auto& board : root->children()) open += board->active() ? board->name() + " " : "";
    }
    fmt::print("[game] waited in vain; open: {}\n", open);
    return false;
}

Ref<SceneObject> TestGame::Find(std::string_view path) {
    std::size_t slash = path.find('/');
    auto object = game.world().Find(path.substr(0, slash));
    // For "window/ok" the world is asked for "window", then seven characters are cut off and "ok"
    // is sought below it. A part that is not found ends the search with an empty reference.
    while (object && slash != path.npos) {
        path.remove_prefix(slash + 1);
        slash = path.find('/');
        object = object->FindBelow(path.substr(0, slash));
    }
    return object;
}

void TestGame::Tap(std::string_view name) {
    const auto object = Find(name);
    ASSERT_TRUE(object) << name;
    const auto reach = game.screen().input().FindReach(*object);
    ASSERT_TRUE(reach.point) << reach.obstacle;
    using enum PlatformEvent::Kind;
    // Press and release come in separate frames, so the game sees the pointer down before it goes
    // up.
    for (const auto kind : {PointerDown, PointerUp}) {
        game.screen().display().Push({.kind = kind, .pointer = 0, .position = *reach.point});
        Frame();
    }
}

}  // namespace Kd521
