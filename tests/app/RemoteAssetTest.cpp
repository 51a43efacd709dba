/*
 * Runs the loading of downloadable assets against a scripted server, from the catalogue through
 * the download to the release of what was loaded. Tests publish files into a folder of their own;
 * the fixture's Answer serves them, notes each download, and can be switched to silence, failures
 * or a wrong page. Loads are tasks that move on only while frames run, so a test starts one and
 * then waits with Await or steps frames itself. Failures are read back from the exception logs
 * that the client sends to the same server.
 */
#include "app/remote/AddressUtility.h"
#include "app/remote/AddressableAssetManager.h"
#include "app/remote/AddressableAssetsDownloader.h"
#include "app/remote/AddressableAssetsLoader.h"
#include "app/remote/AddressableAssetsUtility.h"
#include "app/remote/LoadedAddressableAssetsReleaser.h"
#include "core/CipherManager.h"
#include "data/social/FacebookGameManager.h"
#include "engine/art/Atlas.h"
#include "net/GameResponseParam.h"
#include "server/AssetBucket.h"
#include "tests/app/AssetTest.h"
#include "ui/widget/pictures/AutoSetAddressableImage.h"

using namespace PjSystem;
using Loader = AddressableAssetsLoader;

namespace {

// The server publishes a folder of this test.
class RemoteAssetTest : public AssetTest {
protected:
    RemoteAssetTest() {
        FacebookGameManager::OnGetShareIconDomain(
            GameResponseParam(R"({"result": {"domain": "http://bucket/facebookData/"}})"));
    }

    // Waits for the end of a task and gives its result.
    template <class T>
    T Await(Task<T> task) {
        // Runs frames until the task is done, within the limit of Until. A task that never ends
        // fails here first.
        EXPECT_TRUE(Until([&] { return task.done(); }));
        return task.result();
    }
    // What has been reported, by the keys of the assets.
    std::vector<std::string> Reported() const {
        std::vector<std::string> keys;
        for (const Call& call : calls) {
            if (call.code != GameRequestCode::ID::SEND_CLIENT_EXCEPTION_LOG) continue;
            // A report is a game request whose first log holds JSON text. The key in it is the
            // address or label that could not be had.
            const auto logs = call.param.As<SendClientLogRequestParam>().logs();
            keys.push_back(JsonConverter(logs[0]).Get<std::string>("key"));
        }
        return keys;
    }

    std::optional<HttpAnswer> Answer(const HttpRequest& request) override {
        // Requests with a body are calls to the game and go to the scripted answers; the others
        // are downloads. Each download is noted before anything else, so unanswered and failed
        // ones count too. After that silence goes before the page, the page before the failures,
        // and these before the published files.
        if (request.body) return NetTest::Answer(request);
        constexpr std::string_view ROOT = "http://bucket/assets/android/default/";
        EXPECT_TRUE(request.url.starts_with(ROOT)) << request.url;
        downloads.push_back(request.url.substr(ROOT.size()));
        // No value means that no answer comes, and the request stays open until the client gives
        // up.
        if (isSilent) return std::nullopt;
        if (!page.empty()) return HttpAnswer{.status = 200, .body = page};
        // The catalogue is spared, so the counter applies to the assets alone and a row gets
        // exactly the number of failures it names.
        if (failures > 0 && downloads.back() != "catalogue.json") {
            --failures;
            return failure;
        }
        const auto file = bucket_.Find(downloads.back());
        if (!file) return HttpAnswer{HttpResult::ProtocolError, "404", 404, {}};
        return HttpAnswer{.status = 200, .body = *file};
    }

    std::vector<std::string> downloads;
    std::int32_t failures = 0;  // of the next files
    HttpAnswer failure{HttpResult::ConnectionError, "cut", 0, {}};
    bool isSilent = false;
    std::string page;  // in place of every file

private:
    server::AssetBucket bucket_{home.path() / "published"};
};

TEST_F(RemoteAssetTest, DownloadsOnceAndLoadsFromTheDevice) {
    Publish("Theme/Common/Icons.svg", ATLAS);
    Publish("Theme/Common/Board.yaml",
            "name: board\nchildren: [ { use: Theme/Common/Part.prefab }, { use: Near.prefab } ]");
    Publish("Theme/Common/Part.yaml", "name: part");
    Publish("Theme/Common/Near.yaml", "name: near");
    Publish("Theme/Common/Sound/BGM/win.yaml", BEEP);
    EXPECT_TRUE(Await(Loader::LoadAssetAsync<Atlas>("Theme/Common/Icons")));
    const auto board = Await(Loader::LoadAssetAsync<SceneObject>("Theme/Common/Board"));
    ASSERT_TRUE(board);
    EXPECT_TRUE(board->FindBelow("part") && board->FindBelow("near"));  // came with it
    EXPECT_TRUE(Await(Loader::LoadAssetAsync<SoundClip>("Theme/Common/Sound/BGM/win")));
    // The catalogue and five files: Icons, Board, the two templates that Board uses, and the
    // sound. Near is named without a folder and is found beside Board.
    EXPECT_EQ(downloads.size(), 6U);

    EXPECT_TRUE(Await(Loader::LoadAssetAsync<Atlas>("Theme/Common/Icons")));
    // Nothing is left to download for this label, and the repeated load above came from the
    // device: the count stays at six.
    EXPECT_EQ(Await(AddressableAssetsDownloader::GetDownloadSizeAsync(std::string("ThemeCommonAssets"))), 0);
    EXPECT_EQ(downloads.size(), 6U);
    EXPECT_TRUE(Reported().empty());
}

TEST_F(RemoteAssetTest, TriesAgainWhatMayPass) {
    const std::string invalid = "InvalidAssetKeyError: Failed to receive data";
    // The key is unknown, so a retry cannot help, even though the text also speaks of a failure to
    // receive data.
    EXPECT_FALSE(AddressableAssetsUtility::IsRetriable(invalid, 1));
    // Up to three failures are overcome by a fourth try; four use up all tries. An empty or
    // altered file counts as a failure like a cut line or a 500, but a 404 is final after one try.
    const struct {
        HttpAnswer failure;
        std::int32_t failures;
        bool isLoaded;
    } rows[] = {
        {{HttpResult::ConnectionError, "cut", 0, {}}, 3, true},
        {{HttpResult::ConnectionError, "cut", 0, {}}, 4, false},
        {{.status = 200, .body = ""}, 1, true},
        {{.status = 200, .body = "something else"}, 3, true},
        {{HttpResult::ProtocolError, "500", 500, {}}, 3, true},
        {{HttpResult::ProtocolError, "404", 404, {}}, 1, false},
    };
    int number = 0;
    for (const auto& row : rows) {
        // An address of its own for each row, so that no file of an earlier row is already on the
        // device.
        const std::string address = fmt::format("CardAtlas/card_{}Atlas", ++number);
        Publish(address + ".svg", ATLAS);
        Await(AddressableAssetsUtility::InitializeAsync());
        failure = row.failure;
        failures = row.failures;
        EXPECT_EQ(static_cast<bool>(Await(Loader::LoadAssetAsync<Atlas>(address))), row.isLoaded) << address;
        EXPECT_FALSE(Loader::isLoading());
        // All planned failures were used up, which proves the number of tries: four in the second
        // row, one for the 404.
        EXPECT_EQ(failures, 0);
    }
}

TEST_F(RemoteAssetTest, TakesNoOtherPageForTheCatalogue) {
    Publish("Icons/a.svg", ATLAS);
    // Sent with status 200, so only the content tells that it is no catalogue. It must not be kept
    // either: once the page is gone, the same address loads.
    page = "<html>Log in to this network</html>";
    EXPECT_FALSE(Await(Loader::LoadAssetAsync<Atlas>("Icons/a")));
    page.clear();
    EXPECT_TRUE(Await(Loader::LoadAssetAsync<Atlas>("Icons/a")));
}

TEST_F(RemoteAssetTest, FollowsWhatIsPublishedWhileTheGameRuns) {
    const auto load = [this](const char* address) { return Await(Loader::LoadAssetAsync<Atlas>(address)); };
    Publish("Icons/used.svg", ATLAS);
    Publish("Icons/changed.svg", ATLAS);
    EXPECT_TRUE(load("Icons/used"));
    // The client still holds the catalogue from before this change, so what it knows of the file
    // no longer fits.
    Publish("Icons/changed.svg", std::string(ATLAS) + "<!-- new -->");
    Answer({.url = "http://bucket/assets/android/default/catalogue.json"});  // another player starts
    Frame(60);
    EXPECT_TRUE(load("Icons/changed"));
    Publish("Icons/late.svg", ATLAS);
    Frame(60);
    EXPECT_TRUE(load("Icons/late"));
    EXPECT_TRUE(Reported().empty());

    // What nobody publishes is not asked for each time.
    Frame(60);
    // Drops the earlier downloads, among them the direct call of Answer above, so that the check
    // below sees just the three loads.
    downloads.clear();
    for (int i = 0; i < 3; ++i) EXPECT_FALSE(load("Icons/never"));
    // Three loads of an unknown address look into a fresh catalogue once, and not once each.
    EXPECT_THAT(downloads, testing::ElementsAre("catalogue.json"));
}

TEST_F(RemoteAssetTest, WaitsOnceForASilentServer) {
    Publish("Icons/a.svg", ATLAS);
    Publish("Icons/b.svg", ATLAS);
    LogCatcher log;
    isSilent = true;
    const auto first = Loader::LoadAssetAsync<Atlas>("Icons/a");
    const auto second = Loader::LoadAssetAsync<Atlas>("Icons/b");
    // Three short frames send the request, one long frame lets its time run out, and thirty more
    // let both tasks end.
    Frames(3);
    Frame(NetworkConnection::TimeOutSeconds);
    Frames(30);
    EXPECT_TRUE(first.done() && second.done());
    // Both loads wait for the same catalogue request, so the silence costs the player one time-out
    // and not two.
    EXPECT_EQ(downloads.size(), 1U);

    isSilent = false;
    // After a minute the server is asked again; the failure is not remembered for good.
    Frame(60);
    EXPECT_TRUE(Await(Loader::LoadAssetAsync<Atlas>("Icons/a")));

    // On a slow line one file is not here in time, though others are.
    isSilent = true;
    const auto slow = Loader::LoadAssetAsync<Atlas>("Icons/b");
    Frames(3);
    // The two halves add up to the full time-out. Between them an answer about the domain comes in
    // and the server speaks again, and the load must succeed instead of being given up.
    Frame(NetworkConnection::TimeOutSeconds / 2);
    FacebookGameManager::OnDomainAnswer({});
    isSilent = false;
    Frame(NetworkConnection::TimeOutSeconds / 2);
    EXPECT_TRUE(Await(slow));
}

TEST_F(RemoteAssetTest, ReportsWhatCannotBeHadAndGoesOn) {
    Publish("Icons/Here.svg", ATLAS);
    Publish("Broken.yaml", "name: [");
    LogCatcher log;
    EXPECT_FALSE(Await(Loader::LoadAssetAsync<Atlas>("Nowhere")));
    EXPECT_FALSE(Await(Loader::LoadAssetAsync<SceneObject>("Broken")));
    // A label that may be missing is skipped without a report, while the downloader below does
    // report its unknown label.
    Await(AddressableAssetsUtility::DownloadAssetsWhenLabelExistsAsync("NoSuchLabel"));  // no word about it
    Await(AddressableAssetsDownloader::DownloadAssetsAsync({"NoLabel"}, "NoLabel"));
    Cancellation token;
    const auto cancelled = Loader::LoadAssetAsync<Atlas>("Icons/Here", token);
    // Cancelled before a frame has run. The load gives nothing and is reported under its key, but
    // the asset stays available, as the last line shows.
    token.Cancel();
    EXPECT_FALSE(Await(cancelled));
    // The reports are requests themselves and need some frames to go out.
    Frames(20);
    EXPECT_THAT(Reported(), testing::ElementsAre("Nowhere", "Broken", "NoLabel", "Icons/Here"));
    EXPECT_TRUE(Await(Loader::LoadAssetAsync<Atlas>("Icons/Here")));
}

TEST_F(RemoteAssetTest, WritesNothingOutsideItsFolder) {
    LogCatcher log;
    // A server that has been taken over lists a file outside.
    page = fmt::format(R"([{{"file": "../../evil.svg", "address": "evil", "hash": "{}"}}])",
                       CipherManager::GetHashStr(ATLAS));
    // The page first serves as the catalogue and then, replaced below, as the file. The hash fits
    // the content, so the path is the reason for the refusal. Two levels up from data/RemoteAssets
    // is the home folder, where the last check looks.
    Await(AddressableAssetsUtility::InitializeAsync());
    page = ATLAS;
    EXPECT_FALSE(Await(Loader::LoadAssetAsync<Atlas>("evil")));
    EXPECT_FALSE(std::filesystem::exists(home.path() / "evil.svg"));
}

TEST_F(RemoteAssetTest, LoadsOneAtATimeInOrder) {
    Publish("Icons/a.svg", ATLAS);
    Publish("Icons/b.svg", ATLAS);
    const auto first = Loader::LoadAssetAsync<Atlas>("Icons/a");
    const auto second = Loader::LoadAssetAsync<Atlas>("Icons/b");
    // A load begins with the next frame and not with the call.
    EXPECT_FALSE(Loader::isLoading());
    Frame();
    EXPECT_TRUE(Loader::isLoading());
    // While the first load runs, the second must not be done, and its file must not even have been
    // asked for.
    while (!first.done()) {
        EXPECT_FALSE(second.done());
        EXPECT_THAT(downloads, testing::Not(testing::Contains("Icons/b.svg")));
        Frame();
    }
    EXPECT_TRUE(Await(second));
}

TEST_F(RemoteAssetTest, KeepsATemplateUntilItsLastOwnerGoes) {
    Publish("board.yaml", "name: board");
    auto owner = world().Create("owner");
    auto other = world().Create("other");
    LoadedAddressableAssetsReleaser releaser(*owner);
    Ref<SceneObject> source;
    // The owner gets the same template twice, so its end has to give back both loads.
    for (int i = 0; i < 2; ++i) {
        source = Await(Loader::LoadAssetAsync<SceneObject>("board"));
        releaser.AddOrUpdateAssetCount("board", source);
    }
    const auto instance = Await(AddressableAssetsUtility::LoadAndInstantiateAsync(
        "board", {.parent = other, .position = Vec3(1, 2, 3)}));
    EXPECT_EQ(instance->position(), Vec3(1, 2, 3));

    owner->Destroy();
    Frame();
    // The owner's share is gone, but the instance still holds the template. When that is released
    // as well, the template is destroyed, and the Ref, which does not keep it alive, turns empty.
    EXPECT_TRUE(source);
    AddressableAssetsUnloader::ReleaseInstance(instance);
    Frame();
    EXPECT_FALSE(source);

    source = Await(Loader::LoadAssetAsync<SceneObject>("board"));
    EXPECT_TRUE(source);
    // With its owner gone the releaser has nobody to keep the template for and lets it go at once,
    // without waiting for a frame.
    releaser.AddOrUpdateAssetCount("board", source);  // for an owner who is gone
    EXPECT_FALSE(source);
}

TEST_F(RemoteAssetTest, LoadsForAnOwner) {
    Publish("Icons/a.svg", ATLAS);
    const auto owner = world().Create("owner");
    EXPECT_TRUE(Await(Loader::LoadForAsync<Atlas>(owner, "Icons/a")));
    EXPECT_EQ(RemoteContent::Service()->loadedCount(), 1u);

    const auto late = Loader::LoadForAsync<Atlas>(owner, "Icons/a");
    // The owner goes while the second load is under way. That load gives nothing, and the count
    // falls from one to zero, so neither load leaves anything behind.
    owner->Destroy();
    EXPECT_FALSE(Await(late));
    EXPECT_EQ(RemoteContent::Service()->loadedCount(), 0u);
}

TEST_F(RemoteAssetTest, ShowsTheFaceOfACardThatATemplateNames) {
    // Without an imageType the kind follows from the name: Puzzle_Boss_101 and Puzzle_Boss_201 are
    // different kinds of boss, Puzzle_3 is a piece, and another name is a card. A type that is
    // given wins over the name.
    const struct {
        const char* fields;
        AddressableImageType type;
    } rows[] = {
        {"spriteName: dot", AddressableImageType::Card},
        {"spriteName: Puzzle_Boss_101", AddressableImageType::PuzzleBoss},
        {"spriteName: Puzzle_Boss_201", AddressableImageType::NormalBoss},
        {"spriteName: Puzzle_3", AddressableImageType::PuzzlePiece},
        {"spriteName: Puzzle_3, imageType: Card", AddressableImageType::Card},
    };
    for (const auto& row : rows) {
        Write("Face.yaml",
              fmt::format("components: [ Sprite, AutoSetAddressableImage: {{ {} }} ]", row.fields));
        auto& templates = Game::current().templates();
        // Templates are kept once loaded; without this the next row would still see the file of
        // the row before.
        templates.Forget("Face");
        const auto face = templates.Load("Face")->GetComponent<AutoSetAddressableImage>();
        EXPECT_EQ(face->imageType(), row.type) << row.fields;
    }

    // With no atlas name to fill in, card_ and Atlas meet, which gives card_Atlas.
    Publish("CardAtlas/card_Atlas.svg", ATLAS);  // where a card leads that no table knows
    Write("Card.yaml", "components: [ Sprite, AutoSetAddressableImage: { spriteName: dot } ]");
    const auto card = Game::current().templates().Create("Card");
    const auto sprite = card->GetComponent<Sprite>();
    EXPECT_TRUE(Until([&] { return sprite->info() != nullptr; }));
    // The atlas belongs to the card, so destroying the card must release it.
    card->Destroy();
    Frame();
    EXPECT_EQ(RemoteContent::Service()->loadedCount(), 0U);
}

TEST_F(RemoteAssetTest, TellsHowFarADownloadIs) {
    Publish("LoadingScreen/halloween.svg", ATLAS);
    const auto manager = Ref(NewObject<AddressableAssetManager>());
    // A size that could not be had is noted as -1. A finished download adds 1 and a failed one
    // 100, so done reads 1 after the success and 101 after the failure that follows.
    std::vector<std::int64_t> sizes;
    int done = 0;
    manager->OnGetDLSizeCompletedAsObservable().Subscribe(
        [&](const auto& size) { sizes.push_back(size.value_or(-1)); });
    manager->OnDataDownloadCompletedAsObservable().Subscribe(
        [&](const auto& result) { done += result ? 1 : 100; });
    manager->GetDownloadSize({"LoadingScreen/halloween"});
    EXPECT_TRUE(Until([&] { return sizes.size() == 1; }));
    // The size is the length of the published file in bytes.
    EXPECT_EQ(sizes[0], std::string_view(ATLAS).size());
    manager->StartDataDownloading({"LoadingScreen/halloween"});
    // No frame has run since the start, so nothing has arrived yet. The value is a fraction, and 1
    // stands for the whole.
    EXPECT_EQ(manager->GetDownloadPercentComplete(), 0);
    EXPECT_TRUE(Until([&] { return done == 1; }));
    EXPECT_EQ(manager->GetDownloadPercentComplete(), 1);
    manager->StartDataDownloading({"Nowhere"});
    EXPECT_TRUE(Until([&] { return done == 101; }));
}

}  // namespace
