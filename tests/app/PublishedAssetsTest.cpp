// Built-in and downloaded assets side by side, from the local server to the screen and the loudspeakers.
#include <gmock/gmock.h>

#include <fstream>

#include "app/resource/FileListManager.h"
#include "app/resource/ResourceManager.h"
#include "app/sound/SoundManager.h"
#include "app/sound/SoundNames.h"
#include "core/FileManager.h"
#include "core/GlobalTimer.h"
#include "engine/Templates.h"
#include "engine/sound/SoundLibrary.h"
#include "net/GameRequestCode.h"
#include "tests/data/TestGame.h"
#include "ui/widget/UISpriteUtil.h"

using namespace PjSystem;
namespace fs = std::filesystem;

namespace {

class PublishedAssets : public testing::Test {
protected:
    PublishedAssets() {
        Publish("RemoteCommonAssets/EventBannerAtlas.svg", R"(
            <svg xmlns="http://www.w3.org/2000/svg" width="9" height="9">
                <svg id="banner" width="9" height="9"/>
            </svg>)");
        Publish("Sound/BGM/parade.yaml", "beats: 4\ntracks: [ { play: flute, notes: \"C5:1 E5 G5 E5\" } ]");
        device.SetTable("Sound/SoundParam", R"([
            {"name": "BGM_LOBBY_HOME01", "type": 0, "group": "BGM_USUALLY", "filename": "BGM_LOBBY_HOME01.ogg"},
            {"name": "PARADE", "type": 0, "group": "BGM", "filename": "parade.ogg", "isAddressable": true}])");
        FileManager::Configure({.persistent = home, .data = ASSETS, .password = "p"});
        device.settings.UseServer(server.address());
    }
    void Publish(const std::string& name, std::string_view text) const {
        fs::create_directories((published / name).parent_path());
        std::ofstream(published / name) << text;
    }
    server::GameOptions Options() {
        server::GameOptions options = ServerOptions(device);
        options.assets = published;
        return options;
    }

    const fs::path ASSETS = SOURCE_ROOT "/assets";
    TestDevice device;
    const fs::path home = device.folder.path() / "home", published = device.folder.path() / "published";
    server::GameServer server{Options()};
};

TEST_F(PublishedAssets, ArePlayedAndShownUntilTheyAreTakenAway) {
    for (const bool isThere : {true, false}) {
        if (!isThere) {
            fs::remove(published / "RemoteCommonAssets/EventBannerAtlas.svg");
            fs::remove_all(home);
        }
        const AssetRoots roots{std::vector{ASSETS, home / RemoteContent::FOLDER}};
        ManualClock clock(Clock::UNIX_EPOCH_TICKS);
        Templates templates(roots);
        SoundLibrary library(roots);
        RecordedSound sound(clock);
        TestGame game(device);
        game.eachFrame = [&] {
            clock.BeginFrame();
            sound.Poll();
        };
        game.Start();
        game.Add<GlobalTimer>();
        game.Add<FileListManager>();
        game.Add<ResourceManager>();
        game.Add<SoundManager>();

        LogCatcher log;
        const auto banner = game.Add<Sprite>();
        const auto atlas = UISpriteUtil::ChangeAddressAtlasAsync(banner, "RemoteCommonAssets/EventBannerAtlas", false);
        SoundManager::Play(BGMName::HomeLobby);
        SoundManager::Play("PARADE");
        std::vector<std::string> played;
        EXPECT_TRUE(game.Until([&] {
            for (auto& name : sound.TakePlayed()) played.push_back(std::move(name));
            return played.size() == 2 && atlas.done();
        }));
        EXPECT_THAT(played, testing::ElementsAre("Sound/BGM/BGM_LOBBY_HOME01.ogg", "Sound/BGM/parade.ogg"));
        UISpriteUtil::ChangeSprite(banner, "banner", UISpriteUtil::CHG_ATLAS_SPRITE_MODE::CHG_ORIGINAL_SIZE);
        EXPECT_EQ(banner->info() != nullptr, isThere);

        const auto reports = [&] {
            return server.game().Logs(static_cast<std::int32_t>(GameRequestCode::ID::SEND_CLIENT_EXCEPTION_LOG));
        };
        if (!isThere) EXPECT_TRUE(game.Until([&] { return !reports().empty(); }));
        std::int32_t frames = 0;
        game.Until([&] { return ++frames > 60; });  // a second report would have come by then
        EXPECT_EQ(reports().size(), isThere ? 0U : 1U);
        if (!isThere) EXPECT_THAT(reports().at(0), testing::HasSubstr("RemoteCommonAssets/EventBannerAtlas"));
    }
}

}  // namespace
