#include "TestGame.h"

#include <fstream>

#include "app/SystemMain.h"
#include "core/GlobalTimer.h"
#include "data/AtlasTypeDataManager.h"
#include "data/FlagDataManager.h"
#include "data/GameDataManager.h"
#include "data/GameHookAnswers.h"
#include "data/GlobalValueManager.h"
#include "data/MsgManager.h"
#include "data/PreloadDataManager.h"
#include "data/RankDataManager.h"
#include "data/SoundDataManager.h"
#include "data/UserAccountWork.h"
#include "data/Work.h"
#include "data/WorkConfig.h"
#include "net/AsyncNetworkManager.h"
#include "net/GameConnectionManager.h"
#include "net/GameHooks.h"
#include "net/GameNetConfig.h"
#include "net/SystemNetManager.h"
#include "social/FacebookGameManager.h"
#include "social/FacebookManager.h"
#include "store/VIPDataManager.h"

namespace Kd521 {

using PjSystem::SystemMain;
using PjSystem::TimeUtil;

// ---- The device

TestDevice::TestDevice() {
    std::filesystem::copy(SOURCE_ROOT "/server/data", tables, std::filesystem::copy_options::recursive);
}

void TestDevice::SetTable(const std::string& path, const std::string& json) const {
    std::ofstream(tables / (path + ".json")) << json;
}

server::GameOptions ServerOptions(TestDevice& device) {
    return {.settings = device.settings,
            .data = device.tables,
            .storage = device.folder.path() / "players.db",
            .clock = [&device] { return device.unixTime.load(); },
            .seed = 1};
}

// ---- A run of the game

TestGame::TestGame(TestDevice& device) : device_(device) {
    clock_.SetUtcTicks(TimeUtil::ToDateTime100Nano(device.unixTime));
    GameNetConfig::Use(device.settings);
    LocalDataManager::Use(device.storage, device.settings.local_data_key);
    FacebookManager::Use(network_);
    gameHooks = {};
    gameHooks.http = &http_;
    AnswerGameHooks();
    SystemMain::SetGuestPlay();

    Add<PjSystem::GameTime>();
    Add<SystemNetManager>();
    Add<GameConnectionManager>();
    Add<AsyncNetworkManager>();
    Add<GlobalValueManager>();
}

TestGame::~TestGame() {
    Work::Destroy();
    world_.Quit();
    gameHooks = {};
}

void TestGame::RecordingHttp::Start(std::int64_t exchange, const engine::HttpRequest& request) {
    constexpr std::string_view BUCKET = "/json/android/default/";
    if (const auto at = request.url.find(BUCKET); at != std::string::npos) {
        game.downloads.push_back(
            request.url.substr(at + BUCKET.size(), request.url.rfind('.') - at - BUCKET.size()));
    }
    CurlHttp::Start(exchange, request);
}

void TestGame::Step() {
    eachFrame();
    http_.WaitForAnswers(std::chrono::seconds(2));
    http_.Poll();
    desk.Poll();
    Frame();
    device_.unixTime = TimeUtil::unixTime();
}

bool TestGame::Until(const std::function<bool()>& holds) {
    constexpr int FRAMES = 60 * 30;
    for (int i = 0; i < FRAMES && !holds(); ++i) Step();
    return holds();
}

// ---- The start of the game

void TestGame::LogIn() {
    Work::Create();
    const auto hasDomain = [] { return FacebookGameManager::isShareIconDomainComplete(); };
    for (bool isAnswered = false; !hasDomain(); isAnswered = false) {
        FacebookGameManager::Init([&] { isAnswered = true; }, [&] { isAnswered = true; });
        ASSERT_TRUE(Until([&] { return isAnswered; }));
    }

    const auto& account = Work::account();
    while (!account->isLoginComplete()) {
        if (SystemMain::accountType() == UserAccountType::ID::NEW_GUEST_ACCOUNT)
            account->CreateGuestAccount();
        else
            account->LoginGuestAccount();
        ASSERT_TRUE(Until([&] { return !account->onLogin(); }));
    }
}

void TestGame::LoadTables() {
    bool hasConfig = false;
    GameConnectionManager::GetConfig(UserAccountWork::GetFacebookInfo(), [&](GameResponseParam answer) {
        if (!answer.isError()) Work::config()->Init(answer.result<UserConfigParam>());
        hasConfig = true;
    });
    Add<JsonIndexDataManager>();
    ASSERT_TRUE(Until([] { return JsonIndexDataManager::IsComplete(); }));

    std::vector<engine::Ref<ParamDataManager>> managers = {
        Add<SoundDataManager>(),    Add<GameDataManager>(), Add<FlagDataManager>(),
        Add<RankDataManager>(),     Add<VIPDataManager>(),  Add<PreloadDataManager>(),
        Add<AtlasTypeDataManager>()};
    ASSERT_TRUE(Until([&] { return hasConfig; }));
    managers.push_back(Add<MsgManager>());
    ASSERT_TRUE(Until([&] {
        return std::ranges::all_of(managers, [](const auto& manager) { return manager->isComplete(); });
    }));
    LocalDataManager::SaveJsonCaches();
}

void TestGame::LoadUser() {
    bool isReady = false, hasUser = false;
    GlobalValueManager::instance()->StartRoutine(Work::InitByData([&] { isReady = true; }));
    ASSERT_TRUE(Until([&] { return isReady; }));
    GameConnectionManager::GetMyData([&](GameResponseParam answer) {
        if (!answer.isError()) GlobalValueManager::SetUserData(answer.result<UserDataParam>());
        hasUser = true;
    });
    ASSERT_TRUE(Until([&] { return hasUser; }));
}

}  // namespace Kd521
