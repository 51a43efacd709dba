// What the device remembers, over restarts, sudden ends and damage.
#include "data/player/LocalDataManager.h"
#include "tests/engine/TestWorld.h"

namespace Kd521 {
namespace {

// Checks what LocalDataManager finds again after a restart, a save that was cut short, or damage
// to the stored records. StartAgain hands it the same storage anew, so whatever was not written is
// lost. Keep puts a text and its version into the caches, a save writes them, and the next start
// shows which of the two arrived.
constexpr const char* KEY = "0123456789abcdefghij";
constexpr const char* RANK_TABLE = "Json/player/rankTable";

// Ends in the middle of things: after so many writes nothing is stored any more.
class MortalStorage : public MemoryStorage {
public:
    // With writesLeft at 2 two writes succeed and the third fails. Failed attempts count down too,
    // so a test sets the number again before each save.
    bool Write(std::string_view name, std::string_view text) override {
        return writesLeft-- > 0 && MemoryStorage::Write(name, text);
    }
    int writesLeft = 1000;
};

class LocalData : public testing::Test {
protected:
    LocalData() { StartAgain(); }
    void StartAgain() { LocalDataManager::Use(storage, KEY); }
    // Changes the caches in memory; nothing reaches the storage before SaveJsonCaches.
    static void Keep(const char* text, const char* hash) {
        JsonTextParam textParam;
        textParam.set_text(text);
        JsonIndexParam index;
        index.set_hash(hash);
        LocalDataManager::SetJsonTextParam(RANK_TABLE, textParam);
        LocalDataManager::SetJsonIndexParam(RANK_TABLE, index);
    }

    MortalStorage storage;
};

TEST_F(LocalData, KnowsWhoPlays) {
    using enum UserAccountType::ID;
    EXPECT_TRUE(LocalDataManager::IsFirstPlay());
    EXPECT_FALSE(LocalDataManager::HasLocalGuestUserToken());
    LocalDataManager::GetLocalDataParam().set_guestUserToken("secret");
    // A token alone does not end the first play; the account type does.
    EXPECT_TRUE(LocalDataManager::IsFirstPlay());
    EXPECT_EQ(LocalDataManager::GetLocalDataParam().accountType(), NULL_);
    LocalDataManager::GetLocalDataParam().set_accountType(EXISTING_GUEST_ACCOUNT);
    EXPECT_EQ(LocalDataManager::GetLocalDataParam().accountType(), EXISTING_GUEST_ACCOUNT);
    EXPECT_EQ(LocalDataManager::GetLocalDataParam().ToJSON(),
              R"({"guestUserToken":"secret","accountType":3})");
    LocalDataManager::SaveLocalData();
    // The record is encrypted, so the token must not be readable in it.
    EXPECT_FALSE(storage.Read("localDataRelease")->contains("secret"));

    StartAgain();
    EXPECT_FALSE(LocalDataManager::IsFirstPlay());
    EXPECT_EQ(LocalDataManager::GetLocalDataParam().guestUserToken(), "secret");
}

TEST_F(LocalData, OnlyADamagedAccountStepsAside) {
    storage.Write("localDataRelease", "of another key");
    storage.Write("lastReportRelease", "of another key");
    storage.Write("tasJsonTextsRelease", "damaged");
    const LogCatcher log;
    EXPECT_TRUE(LocalDataManager::IsFirstPlay());
    EXPECT_TRUE(LocalDataManager::GetJsonTextsCache().isEmpty());
    EXPECT_TRUE(LocalDataManager::LastReport().isEmpty());
    // This save would overwrite the unreadable account, so its text has to be put aside under
    // another name first. The damaged last report gets no such copy.
    LocalDataManager::SaveLocalData();
    EXPECT_EQ(storage.Read("localDataRelease-unreadable-1"), "of another key");
    EXPECT_EQ(storage.Read("lastReportRelease-unreadable-1"), std::nullopt)
        << "each login would keep one more";
}

// The version must never be newer than the text: the old text would count as current from then on.
TEST_F(LocalData, ASuddenEndKeepsTextsAndVersionsInOrder) {
    for (int writes = 0; writes <= 2; ++writes) {
        // Enough for one whole save, a write for the texts and one for the versions.
        storage.writesLeft = 2;
        Keep("old", "1");
        LocalDataManager::SaveJsonCaches();
        StartAgain();

        Keep("new", "2");
        // At 0 both stay old, at 1 the text may be new while the version is old, and at 2 both are
        // new. This holds only if the text is written first.
        storage.writesLeft = writes;
        LocalDataManager::SaveJsonCaches();
        StartAgain();
        const bool isNewVersion = LocalDataManager::GetJsonIndexParam(RANK_TABLE).hash() == "2";
        const bool isNewText = LocalDataManager::GetJsonTextParam(RANK_TABLE).text() == "new";
        EXPECT_TRUE(isNewText || !isNewVersion) << writes;
        EXPECT_EQ(isNewVersion, writes == 2);
    }
}

TEST_F(LocalData, ClearedTextsAreGoneAtOnce) {
    Keep("text", "1");
    LocalDataManager::SaveJsonCaches();
    // Reaches the storage without a save. The version stays, so its being there does not prove
    // that a text is.
    LocalDataManager::ClearJsonTextCache();
    StartAgain();
    EXPECT_TRUE(LocalDataManager::GetJsonTextParam(RANK_TABLE).isEmpty());
    EXPECT_EQ(LocalDataManager::GetJsonIndexParam(RANK_TABLE).hash(), "1");
}

}  // namespace
}  // namespace Kd521
