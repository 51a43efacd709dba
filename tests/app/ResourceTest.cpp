/*
 * Checks how resource files are listed, loaded, shared between callers, unloaded and turned into
 * objects. The tests write small files, hand lists of addresses to Start, and then run frames,
 * because a file that is not there yet reaches its callers in a later frame and not inside the
 * call. The fixture's Load appends every outcome to told, so a test can check how many callers
 * heard back as well as what they heard. The last test does without the fixture and loads what the
 * real assets list.
 */
#include "app/resource/AtlasExtension.h"
#include "app/resource/ResourceList.h"
#include "app/resource/ResourceLoader.h"
#include "app/scene/GameSceneTransition.h"
#include "engine/Game.h"
#include "engine/art/Atlas.h"
#include "engine/art/Display.h"
#include "tests/app/AssetTest.h"

using namespace PjSystem;

namespace {

class ResourceTest : public AssetTest {
protected:
    // Loads, and writes down what becomes of it: "a.prefab there", "b.prefab missing".
    void Load(const std::string& url,
              void (*load)(const std::string&, EventBase::EventCB) = &ResourceManager::Load) {
        // The callback keeps this and may run some frames after the call, so told has to be a
        // member and not a local of the caller.
        load(url, [this](const EventBase& event) {
            const auto data = Cast<ResourceData>(event.target);
            // Neither complete nor failed means that the load was ended before it had a result, as
            // UnLoad does below.
            told.push_back(data->urlOrg() + (data->isComplete() ? " there"
                                             : data->isError()  ? " missing"
                                                                : " gone"));
        });
    }
    // One entry per call of Load, not per file: two callers of one address leave two entries.
    std::vector<std::string> told;
};

TEST_F(ResourceTest, ReadsTheListsOfFiles) {
    EXPECT_FALSE(FileListManager::IsComplete());
    // The first list holds the files that can be downloaded, the second is the total list.
    // Scene/B/A.png stands in the second alone, so the check against the download list must not
    // find it.
    Start({"Scene/A/one.prefab", "Sound/SE/x.ogg"},
          {"Scene/A/one.prefab", "Scene/A/one.png", "Scene/AB/Prefab/two.png", "Scene/B/A.png"});
    EXPECT_TRUE(ResourceManager::IsComplete());
    // Backslashes count as slashes and the extension is ignored, so a question for x.wav is
    // answered by the entry x.ogg.
    EXPECT_TRUE(FileListManager::IsExistDownloadFileList("Sound\\SE\\x.wav"));
    EXPECT_FALSE(FileListManager::IsExistDownloadFileList("Scene/B/A.png"));
    // Folders whose name contains the scene's, and the first of two entries with one path.
    EXPECT_THAT(FileListManager::CreateSceneFileListFromTotalList("A"),
                testing::ElementsAre("Scene/A/one.prefab", "Scene/AB/Prefab/two.png"));
}

// Five files and six callers, as a.prefab is asked for twice. The first frame finishes a to d,
// which makes 4 + 1 = 5 calls; e has to wait for a free place and brings the sixth.
TEST_F(ResourceTest, LoadsFourAtATimeAndTellsEachCallerOnce) {
    std::vector<std::string> names;
    for (const char* name : {"a", "b", "c", "d", "e"}) {
        Write(fmt::format("Scene/{}.yaml", name), "name: x");
        names.push_back(fmt::format("Scene/{}.prefab", name));
    }
    Start(names);
    for (const auto& name : names) Load(name);
    Load("Scene/a.prefab");
    // Even a small file is not handed over inside the call that asks for it.
    EXPECT_TRUE(told.empty());

    Frame();
    EXPECT_EQ(told.size(), 5U);  // four files, one of them with two callers
    // The callers are told one frame before IsExist says yes, so code that is told must not rely
    // on IsExist within the same frame.
    EXPECT_FALSE(ResourceManager::IsExist("Scene/a.prefab"));
    Frame();
    EXPECT_TRUE(ResourceManager::IsExist("Scene/a.prefab"));
    // The fifth file may still be under way or already be done at this point; both are right.
    EXPECT_TRUE(ResourceManager::IsLoading("Scene/e.prefab") || told.size() == 6U);
    EXPECT_TRUE(Until([] { return !ResourceManager::IsLoading(""); }));
    EXPECT_EQ(told.size(), 6U);

    // For a file that is there the callback runs within the call, so told grows from 6 to 7
    // without a frame.
    Load("Scene/b.prefab");  // is there already
    EXPECT_EQ(told.size(), 7U);
    const auto copy = ResourceManager::CreateObject("Scene/b.prefab", nullptr);
    ASSERT_TRUE(copy);
    // Asking for the wrong type gives null, not a failure: b.prefab is a template and no atlas.
    EXPECT_FALSE(ResourceManager::GetRes<Atlas>("Scene/b.prefab"));
}

TEST_F(ResourceTest, KnowsTemplatesAtlasesSoundsPicturesAndTextsByTheirAddresses) {
    // The address keeps its old extension while the file on disk has another: a .prefab is read
    // from .yaml as a template or from .svg as an atlas, a .png from .svg as a picture, and an
    // .ogg from .yaml as a sound.
    Write("Scene/A/window.yaml", "name: x");
    Write("Scene/A/icons.svg", ATLAS);
    Write("Scene/A/picture.svg", ATLAS);
    Write("Scene/A/text.json", "{}");
    Write("Sound/SE/x.yaml", BEEP);
    Write("AssetBundles/Scene/A/large.yaml", "name: x");
    const std::vector<std::string> names = {"Scene/A/window.prefab", "Scene/A/icons.prefab",
                                            "Scene/A/picture.png", "Scene/A/text.json", "Sound/SE/x.ogg"};
    Start(names);
    // The file lies under AssetBundles, yet it is asked for without that folder in its address.
    ResourceManager::Load("Scene/A/large.prefab");  // in no local list
    for (const auto& name : names) ResourceManager::Load(name);
    ASSERT_TRUE(Until([] { return !ResourceManager::IsLoading(""); }));
    EXPECT_TRUE(ResourceManager::GetRes<SceneObject>("Scene/A/large.prefab"));
    EXPECT_TRUE(ResourceManager::GetRes<SceneObject>("Scene/A/window.prefab"));
    EXPECT_TRUE(ResourceManager::GetRes<Atlas>("Scene/A/icons.prefab"));
    EXPECT_EQ(ResourceManager::GetRes<Bitmap>("Scene/A/picture.png")->width(), 9);
    EXPECT_EQ(*ResourceManager::GetRes<std::string>("Scene/A/text.json"), "{}");
    // The tolerance accepts any length from half a second to one and a half.
    EXPECT_NEAR(ResourceManager::GetResAudioClip("Sound/SE/x.ogg")->seconds(), 1, 0.5);
}

TEST_F(ResourceTest, GoesOnWithoutWhatIsMissing) {
    LogCatcher log;
    Start({});
    const auto list = Add<ResourceList>();
    // One missing template, one path that climbs out of its folder, one missing sound and one
    // missing picture. The list still has to reach its end, or a scene waiting for it would never
    // open.
    list->CreateList({"Scene/no.prefab", "Scene/../../secret.prefab", "Sound/SE/no.ogg", "Scene/no.png"});
    list->Load();
    // Joins the load the list has begun, so this address has two callers but a single report.
    Load("Scene/no.prefab");
    EXPECT_EQ(list->numLoading(), 4);
    EXPECT_TRUE(Until([&] { return list->isComplete(); }));

    // Who waits for a sound or a picture finds nothing in its place; anything else is reported, once.
    EXPECT_TRUE(ResourceManager::IsExist("Sound/SE/no.ogg"));
    EXPECT_FALSE(ResourceManager::GetResAudioClip("Sound/SE/no.ogg"));
    EXPECT_FALSE(ResourceManager::IsExist("Scene/no.prefab"));
    // A failed template is not kept, so asking again starts a new attempt, which fails again but
    // must not be reported a second time.
    Load("Scene/no.prefab");
    EXPECT_TRUE(Until([&] { return told.size() == 2; }));
    EXPECT_THAT(told, testing::Each("Scene/no.prefab missing"));
    // Gives the reports time to go out as requests before they are gathered from calls.
    Frames(10);
    std::vector<std::string> reported;
    for (const Call& call : calls) {
        if (call.code == GameRequestCode::ID::SEND_CLIENT_LOG) reported.push_back(call.param.ToJSON());
    }
    // Exactly two reports are expected, so the sound and the picture must not appear among them.
    EXPECT_THAT(reported, testing::UnorderedElementsAre(testing::HasSubstr("Scene/no.prefab"),
                                                        testing::HasSubstr("secret")));
}

TEST_F(ResourceTest, EndsALoadThatIsUnloaded) {
    Write("Scene/a.yaml", "name: x");
    Start({"Scene/a.prefab"});
    Load("Scene/a.prefab");
    // No frame has run yet, so the load is ended while still under way. Its caller is told all the
    // same, once, and nobody is left waiting.
    ResourceManager::UnLoad("Scene/a.prefab");
    EXPECT_FALSE(ResourceManager::IsLoading(""));
    Frames(3);
    EXPECT_FALSE(ResourceManager::IsExist("Scene/a.prefab"));
    EXPECT_THAT(told, testing::ElementsAre("Scene/a.prefab gone"));
}

TEST_F(ResourceTest, LoadsBehindUntilItIsNeeded) {
    Write("Scene/a.yaml", "name: x");
    Write("Scene/b.yaml", "name: x");
    Start({"Scene/a.prefab", "Scene/b.prefab"});
    Load("Scene/a.prefab", &ResourceManager::LoadBehind);
    Load("Scene/b.prefab", &ResourceManager::LoadBehind);
    // Loads in the background do not count as loading, so a screen that waits for loading to end
    // is not held up by them.
    EXPECT_FALSE(ResourceManager::IsLoading(""));
    // Asking in the ordinary way turns the background load into one that counts. The earlier
    // caller is kept, which is why b is told twice and a once.
    Load("Scene/b.prefab");
    EXPECT_TRUE(ResourceManager::IsLoading("Scene/b.prefab"));
    Frame();
    EXPECT_THAT(told, testing::UnorderedElementsAre("Scene/a.prefab there", "Scene/b.prefab there",
                                                    "Scene/b.prefab there"));
}

TEST_F(ResourceTest, CopiesSceneTemplatesInTheirPlace) {
    // The type supplies both the folder and the extension. Without a scene its folder drops out of
    // the path, and without a name the result is the folder alone, with no extension.
    EXPECT_EQ(ResourceLoader::GetSceneFullPath("Casino000", "Message/Notice", ResourceLoadType::PREFAB),
              "Scene/Casino000/Prefab/Message/Notice.prefab");
    EXPECT_EQ(ResourceLoader::GetSceneFullPath("", "a", ResourceLoadType::SOUND), "Scene/Sound/a.wav");
    EXPECT_EQ(ResourceLoader::GetSceneFullPath("S", "", ResourceLoadType::XML), "Scene/S/Xml/");

    Write("Scene/S/Prefab/a.yaml", "at: [3, 4]\nscale: 2");
    Start({"Scene/S/Prefab/a.prefab"});
    EXPECT_FALSE(ResourceLoader::CreateSceneObject("Scene/S/Prefab/a.prefab", nullptr));  // not loaded yet
    ResourceManager::Load("Scene/S/Prefab/a.prefab");
    Frames(3);
    const auto parent = world().Create("parent");
    // The parent stands at 100 so that a copy placed in world coordinates would show: the expected
    // 3 is relative to the parent.
    parent->SetPosition({100, 0, 0});
    const auto copy =
        ResourceLoader::CreateSceneObject("a", parent, "", Vec3(0), "S", ResourceLoadType::PREFAB);
    EXPECT_EQ(copy->name(), "a");
    EXPECT_EQ(copy->position(), Vec3(3, 4, 0));
    // A position other than zero replaces the template's, giving (1, 0, 0) and not the sum (4, 4,
    // 0). The scale of 2 still comes from the template.
    const auto moved = ResourceLoader::CreateSceneObject("Scene/S/Prefab/a.prefab", parent, "b", {1, 0, 0});
    EXPECT_EQ(moved->name(), "b");
    EXPECT_EQ(moved->position(), Vec3(1, 0, 0));
    EXPECT_EQ(moved->scale(), Vec3(2));
}

TEST_F(ResourceTest, PicksASpriteByTheBeginningOfItsName) {
    Write("Scene/cards.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9">
        <svg id="card" width="9" height="9"/><svg id="card_a" width="9" height="9"/>
        <svg id="rank_a" width="9" height="9"/><svg id="rank_b" width="9" height="9"/></svg>)");
    const auto atlas = Atlas::Load("Scene/cards");
    std::set<std::string> picked;
    // With two sprites drawn evenly, fifty draws miss one of them about once in 2^49 runs.
    for (int i = 0; i < 50; ++i) picked.insert(AtlasExtension::GetRandomSprite(*atlas, "rank"));
    EXPECT_THAT(picked, testing::ElementsAre("rank_a", "rank_b"));
    // Two names begin with card, but the one that matches in full is taken.
    EXPECT_EQ(AtlasExtension::GetRandomSprite(*atlas, "card"), "card");
    EXPECT_EQ(AtlasExtension::GetRandomSprite(*atlas, "other"), "");
}

TEST_F(ResourceTest, KeepsTheFilesOfTheLastGameScene) {
    using ID = Rododivi_Name_Type::ID;
    const std::string dragon = "Scene/Casino2DTorvaneDragon01/a.prefab",
                      hunter = "Scene/Casino2DHunter01/a.prefab", common = "Scene/Casino000/Prefab/a.prefab",
                      title = "Scene/Title/a.prefab";
    for (const auto& url : {dragon, hunter, common, title})
        Write(url.substr(0, url.size() - 6) + "yaml", "name: x");
    Start({dragon, hunter, common, title}, {dragon, hunter, common, title});
    // Asks for the scene and then loads its files, as a change of scene would.
    const auto enter = [](ID id) {
        GameSceneTransition::ReqNextScene(id, std::nullopt, true);
        for (const auto& url : GameSceneTransition::GetResList(id, false)) ResourceManager::Load(url);
    };

    enter(ID::SLOT_TDRAGON_01);
    EXPECT_THAT(GameSceneTransition::GetResList(ID::SLOT_TDRAGON_01, false),
                testing::ElementsAre(dragon, common));
    EXPECT_TRUE(Until([&] { return ResourceManager::IsExist(dragon); }));
    // The lobby between two games does not drop the game's files, so going back to the same game
    // finds them loaded.
    enter(ID::LOBBY);
    EXPECT_TRUE(ResourceManager::IsExist(dragon));
    // Another game does drop them. The common file is checked without a frame in between, so it
    // must have been kept and not loaded anew.
    enter(ID::SLOT_HUNTER_01);
    EXPECT_FALSE(ResourceManager::IsExist(dragon));
    EXPECT_TRUE(ResourceManager::IsExist(common));

    EXPECT_TRUE(GameSceneTransition::GetResList(ID::TITLE, false).empty());
    EXPECT_THAT(GameSceneTransition::GetResList(ID::TITLE, true), testing::ElementsAre(title, common));
}

// A scene that preloads a file which cannot be loaded reports it from every player's device.
TEST(SceneFiles, CanAllBeLoaded) {
    const AssetRoots assets{std::filesystem::path(SOURCE_ROOT "/assets")};
    Game game(MakeHeadlessDevices({.assets = assets}), ScriptedDisplay(), assets, Game::Face::Headless);
    // The lists are created first, and they must be complete before the addresses can be read from
    // them.
    SafeCreateSceneObjectAndAddComponent<FileListManager>(nullptr, "Manager");
    SafeCreateSceneObjectAndAddComponent<ResourceManager>(nullptr, "Manager");
    ASSERT_TRUE(FileListManager::IsComplete());
    const auto urls = FileListManager::CreateSceneFileListFromTotalList("");
    EXPECT_GT(urls.size(), 0U);
    for (const auto& url : urls) ResourceManager::Load(url);
    while (ResourceManager::IsLoading("")) game.RunFrame();
    for (const auto& url : urls) EXPECT_TRUE(ResourceManager::IsExist(url)) << url;
    // Quitting is followed by one more frame, so that the game can act on it before it is
    // destroyed.
    game.Quit();
    game.RunFrame();
}

}  // namespace
