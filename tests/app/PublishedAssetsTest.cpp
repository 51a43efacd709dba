// Built-in and downloaded assets side by side, from the local server to the screen and the loudspeakers.
#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/JsonIndexDataManager.h"
#include "data/SoundDataManager.h"
#include "data/reward/CardDataManager.h"
#include "data/social/FacebookGameManager.h"
#include "engine/art/Atlas.h"
#include "net/GameResponseParam.h"
#include "server/GameServer.h"
#include "tests/app/AssetTest.h"
#include "ui/widget/pictures/UISpriteUtil.h"

using namespace PjSystem;

namespace {

// Runs the client against a real local server. The constructor keeps a strict order: tables and
// files first, then the server that offers them, then the settings and the domain that lead the
// client there, and last the managers that load the tables.
class PublishedAssets : public AssetTest {
protected:
    PublishedAssets() : AssetTest(Server::Real) {
        std::filesystem::create_directories(home.path() / "tables/Sound");
        std::ofstream(home.path() / "tables/Sound/SoundParam.json") << R"([
            {"name": "BGM_LOBBY_HOME01", "type": 0, "group": "BGM_USUALLY", "filename": "lobby.ogg"},
            {"name": "PARADE", "type": 0, "group": "BGM", "filename": "parade.ogg", "isAddressable": true}])";
        std::filesystem::create_directories(home.path() / "tables/card");
        // Three cases of a card: HERE is built in, THERE is downloaded and has an icon, and LOST
        // names an atlas that is not published.
        std::ofstream(home.path() / "tables/card/cardData.json") << R"([
            {"cardID": "HERE", "sprite": "dot", "atlas": "Land"},
            {"cardID": "THERE", "sprite": "dot", "atlas": "Sea", "isAddressable": 1, "specialIcon": "dot"},
            {"cardID": "LOST", "sprite": "dot", "atlas": "Sky", "isAddressable": 1}])";
        // Write makes a built-in file, Publish one that the client has to download. The sources
        // end in .svg and .yaml, though the game asks for them as .prefab and .ogg.
        Write("Scene/CasinoLobby/Prefab/Atlas/Land/card_LandAtlas.svg", ATLAS);
        Publish("CardAtlas/card_SeaAtlas.svg", ATLAS);
        Publish("RemoteCommonAssets/card_collection_001.svg", ATLAS);
        Write("Sound/BGM/lobby.yaml", BEEP);
        Publish("Sound/BGM/parade.yaml", BEEP);
        Publish("RemoteCommonAssets/EventBannerAtlas.svg", ATLAS);

        auto settings = ServerSettings::Load(home.path() / "settings.json");
        server::GameOptions options;
        options.settings = settings;
        options.data = home.path() / "tables";
        options.assets = home.path() / "published";
        options.storage = home.path() / "players.db";
        // Made here and not as a plain member, because its tables and assets have to be written
        // first. Its address is known only once it exists, so the client's settings get it
        // afterwards.
        server_ = std::make_unique<server::GameServer>(options);
        settings.UseServer(server_->address());
        GameNetConfig::Use(settings);
        LocalDataManager::Use(storage_, settings.localDataKey);
        // No login takes place in these tests, so the answer that tells the client the domain is
        // handed over directly.
        FacebookGameManager::OnGetShareIconDomain(
            GameResponseParam(fmt::format(R"({{"result": {{"domain": "{}/"}}}})", server_->address())));

        Start({"Sound/BGM/lobby.ogg", "Scene/CasinoLobby/Prefab/Atlas/Land/card_LandAtlas.prefab"});
        // Each manager has to be complete before the next is added: the index before the table of
        // sounds, and the table before the SoundManager that plays from it.
        const auto index = Add<JsonIndexDataManager>();
        EXPECT_TRUE(Until([&] { return index->isComplete(); }));
        const auto table = Add<SoundDataManager>();
        EXPECT_TRUE(Until([&] { return table->isComplete(); }));
        Add<SoundManager>();
    }

    // Plays the music, and tells whether the picture is shown.
    bool PlayAndShow() {
        const auto banner = Add<Sprite>();
        const auto atlas =
            UISpriteUtil::ChangeAddressAtlasAsync(banner, "RemoteCommonAssets/EventBannerAtlas", false);
        SoundManager::Play(BGMName::HomeLobby, {.isForcePlay = true});
        SoundManager::Play("PARADE", {.isForcePlay = true});
        std::vector<std::string> played;
        // The condition runs once per frame and collects what was played since the last one. The
        // list therefore lives outside it, as the two pieces may start in different frames.
        EXPECT_TRUE(Until([&] {
            for (auto& name : sound().TakePlayed()) played.push_back(std::move(name));
            return played.size() == 2 && atlas.done();
        }));
        EXPECT_THAT(played, testing::ElementsAre("Sound/BGM/lobby.ogg", "Sound/BGM/parade.ogg"));
        UISpriteUtil::ChangeSprite(banner, "dot", UISpriteUtil::CHG_ATLAS_SPRITE_MODE::NOP);
        // Gives the picture time to appear and a report time to reach the server before the caller
        // looks at either.
        Frames(60);
        return banner->info() != nullptr;
    }
    // Read from the server's own log, so a report counts once it has arrived and not when the
    // client sends it.
    std::vector<std::string> Reports() const {
        return server_->game().Logs(
            static_cast<std::int32_t>(GameRequestCode::ID::SEND_CLIENT_EXCEPTION_LOG));
    }

private:
    MemoryStorage storage_;
    std::unique_ptr<server::GameServer> server_;
};

TEST_F(PublishedAssets, ArePlayedAndShown) {
    EXPECT_TRUE(PlayAndShow());
    EXPECT_TRUE(Reports().empty());
}

TEST_F(PublishedAssets, AreReportedOnceWhenTheyHaveBeenTakenAway) {
    // The server is already running when the file goes. The music must still play, which
    // PlayAndShow checks itself, and the missing picture makes exactly one report.
    std::filesystem::remove(home.path() / "published/RemoteCommonAssets/EventBannerAtlas.svg");
    EXPECT_FALSE(PlayAndShow());
    EXPECT_THAT(Reports(), testing::ElementsAre(testing::HasSubstr("RemoteCommonAssets/EventBannerAtlas")));
}

TEST_F(PublishedAssets, ShowTheFacesOfCards) {
    const auto table = Add<CardDataManager>();
    EXPECT_TRUE(Until([&] { return table->isComplete(); }));
    // Has the built-in atlas at hand, so HERE can be shown quickly while THERE still waits for its
    // download.
    ResourceManager::Load(CardDataManager::GetCardAtlasPath("HERE"));
    Frames(10);

    const auto face = Add<Sprite>(), icon = Add<Sprite>();
    const auto show = [&](const char* id) {
        return UISpriteUtil::ChangeCardImageAsync(face, icon, CardDataManager::GetCard(id));
    };
    // Both are started on the same two sprites without waiting. The slower answer for THERE must
    // not replace the face or switch on the icon when it comes in after HERE.
    const auto late = show("THERE"), last = show("HERE");
    EXPECT_TRUE(Until([&] { return late.done() && last.done(); }));
    EXPECT_EQ(face->atlas()->name(), "card_LandAtlas") << "what was asked for last stays";
    EXPECT_FALSE(icon->object().active());

    // The order of the rows matters. LOST cannot get its own atlas, so the face keeps
    // card_SeaAtlas from the row before and still shows a picture, while the icon of THERE is
    // hidden again.
    const struct {
        const char* cardID;
        const char* atlas;
        bool hasIcon;
    } rows[] = {{"HERE", "card_LandAtlas", false},
                {"THERE", "card_SeaAtlas", true},
                {"LOST", "card_SeaAtlas", false}};
    for (const auto& row : rows) {
        const auto shown = show(row.cardID);
        EXPECT_TRUE(Until([&] { return shown.done(); }));
        EXPECT_EQ(face->atlas()->name(), row.atlas) << row.cardID;
        EXPECT_TRUE(face->info()) << row.cardID;
        EXPECT_EQ(icon->object().active(), row.hasIcon) << row.cardID;
    }
}

}  // namespace
