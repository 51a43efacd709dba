// The player's data and the master data against a scripted server and a bucket of a few lines.
#pragma once

#include "app/SystemMain.h"
#include "data/JsonIndexDataManager.h"
#include "data/Work.h"
#include "data/social/FacebookGameManager.h"
#include "data/social/FacebookManager.h"
#include "net/GameResponseParam.h"
#include "server/Bucket.h"
#include "tests/net/NetTest.h"

namespace Kd521 {

class DataTest : public NetTest {
protected:
    explicit DataTest(const AssetRoots& assets = std::filesystem::path(SOURCE_ROOT "/assets"))
        : NetTest(Server::Scripted, assets) {
        HookAnswers::Give();
        LocalDataManager::Use(storage, "0123456789abcdefghij");
        FacebookManager::Use(network);
        SystemMain::set_accountType(UserAccountType::ID::EXISTING_GUEST_ACCOUNT);
        FacebookGameManager::OnGetShareIconDomain(
            GameResponseParam(R"({"result": {"domain": "http://bucket/facebookData/"}})"));
        Work::Create();
    }
    ~DataTest() override {
        Work::Destroy();
        FacebookManager::Forget();
    }

    // Adds a table manager and the index before it, and waits for both.
    template <class T>
    Ref<T> Load() {
        if (!JsonIndexDataManager::instance()) Add<JsonIndexDataManager>();
        EXPECT_TRUE(Until([&] { return JsonIndexDataManager::IsComplete(); }));
        const Ref<T> manager = Add<T>();
        EXPECT_TRUE(Until([&] { return manager->isComplete(); }));
        return manager;
    }
    bool Until(const std::function<bool()>& holds) {
        for (int i = 0; i < 300 && !holds(); ++i) {
            desk.Poll();
            Frame();
        }
        return holds();
    }

    // A table as the local server has it.
    static std::string Shipped(const std::string& path) {
        static server::Bucket bucket(SOURCE_ROOT "/server/data");
        return bucket.Find(path)->text;
    }

    // The bucket: texts, or "cut", by table path. The index lists them all, with their texts as versions.
    std::map<std::string, std::string> tables;
    std::vector<std::string> downloads;

    MemoryStorage storage;
    ServiceDesk desk;
    LocalSocialNetwork network{desk, storage, clock(), {}};

private:
    std::optional<HttpAnswer> Answer(const HttpRequest& request) override {
        if (request.body) return NetTest::Answer(request);
        constexpr std::string_view ROOT = "http://bucket/json/android/default/";
        EXPECT_TRUE(request.url.starts_with(ROOT)) << request.url;
        downloads.push_back(request.url.substr(ROOT.size(), request.url.rfind('.') - ROOT.size()));
        const std::string& path = downloads.back();
        const std::string text =
            path == "jsonIndex/jsonIndex" && !tables.contains(path) ? Index() : tables[path];
        if (text == "cut") return HttpAnswer{HttpResult::ConnectionError, "no network", 0, {}};
        return HttpAnswer{.status = 200, .body = text};
    }
    std::string Index() const {
        JsonConverter index;
        for (const auto& [path, text] : tables) {
            JsonIndexParam entry;
            entry.set_hash(text);
            index.Add("Json/" + path, entry);
        }
        return index.ToJSON();
    }
};

}  // namespace Kd521
