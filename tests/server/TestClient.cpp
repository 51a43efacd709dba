/*
 * Turns a request code and its parameters into a sealed form, posts it and unpacks the answer.
 * Write and WriteCombined build the cores, Seal hashes, encrypts and packs them, and Send posts
 * the form and decrypts with the response key that was made for it. Call joins writing and
 * sending; Ask and Refusal read its answer as a success or an error. Login comes before calls that
 * need an account, since Adopt stores the ids and the key that Seal uses from then on.
 */
#include "TestClient.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include "core/CipherManager.h"
#include "core/HashText.h"
#include "core/JsonText.h"
#include "core/ZipUtil.h"
#include "server/Record.h"

using namespace PjSystem;

namespace {

// The id is made while writing, so sending the same Written twice repeats it, while writing again
// gives a new one.
JsonDictionary Core(GameRequestCode::ID code, const JsonDictionary& param) {
    JsonDictionary core;
    core.Add("code", static_cast<std::int32_t>(code));
    core.Add("id", CipherManager::GUID() + "638000000000000000");
    core.Add("param", param);
    return core;
}

}  // namespace

// The address is read at each sending, so it may be empty here and set later, as TwoPlayersTest
// does.
TestClient::TestClient(ServerSettings settings, std::string serverAddress)
    : address(std::move(serverAddress)), settings_(std::move(settings)) {}

TestClient::Written TestClient::Write(GameRequestCode::ID code, const std::string& param) const {
    JsonDictionary operationParam(param);
    operationParam.SafeAdd("transactionID", CipherManager::GetRandomString(20));
    return Seal("core", Core(code, operationParam));
}

// The cores of a combined call have empty parameters and, unlike those of Write, no transactionID.
TestClient::Written TestClient::WriteCombined(const std::vector<GameRequestCode::ID>& codes) const {
    std::vector<JsonValue> cores;
    for (const GameRequestCode::ID code : codes) cores.push_back(Core(code, {}));
    return Seal("coreList", server::List(std::move(cores)));
}

TestClient::Written TestClient::Seal(const char* name, const JsonValue& core) const {
    const JsonDictionary client(
        R"({"platform": "Android", "time": 1, "ver": {"num": 20901, "str": "2.9.1"}, "isGuest": true})");
    // Until an account is adopted there is only the common key.
    const std::string& key = encryptKey.empty() ? settings_.commonKey : encryptKey;
    // The bound keeps the index clear of the end of the key: a key of 32 characters gives
    // GetRandomInt(12). The key has to be longer than 20.
    const std::int32_t keyIndex = CipherManager::GetRandomInt(static_cast<std::int32_t>(key.size()) - 20);
    // A list is hashed as a record under its name, a single core as it is. What is sent below is
    // the bare core in both cases.
    const JsonValue hashedCore = core.kind() == JsonValue::Kind::List ? server::Record({{name, core}}) : core;
    const std::string hashed =
        ToHashSourceString(hashedCore) + settings_.hashKey1 + ToSortedString(client) + settings_.hashKey2;

    JsonDictionary credentials;
    credentials.Add("guestUserToken", guestToken);
    if (!appleID.empty()) credentials.Add("appleUserID", appleID);
    if (!socialToken.empty()) credentials.Add("token", socialToken);
    JsonDictionary verify;
    // A new key for each call, told to the server in here and kept in Written, as Send can't read
    // the answer without it.
    const std::string responseKey = CipherManager::GUID();
    verify.Add("userID", userID);
    verify.Add("connectID", connectID);
    verify.Add("terminalID", terminalID);
    verify.Add("hash", CipherManager::GetHashStr(hashed));
    verify.Add("keyIdx", keyIndex);
    verify.Add("responseKey", responseKey);
    verify.Add("fbInfo", credentials);

    JsonDictionary envelope;
    envelope.Add(name, CipherManager::Encrypt(WriteJson(core), key, keyIndex));
    envelope.Add("client", CipherManager::Encrypt(client.ToJSON(), key, keyIndex));
    // Encrypted with the common key from index 0, so it can be opened before the player is known;
    // its userID and keyIdx then tell how to open the other two.
    envelope.Add("verify", CipherManager::Encrypt(verify.ToJSON(), settings_.commonKey, 0));
    // Compressed before it is encrypted, as encrypted text hardly shrinks. Send undoes an answer
    // in the reverse order.
    const std::string data =
        CipherManager::Encrypt(ZipUtil::GZipCompress(envelope.ToJSON()), settings_.commonKey, 0);
    return {httplib::detail::params_to_query_str({{"data", data}, {"compress", "1"}}), responseKey};
}

std::optional<JsonDictionary> TestClient::Send(const Written& call) {
    httplib::Client http(address);
    http.set_read_timeout(60);  // of a busy machine
    const auto answer = http.Post("/game/gameService", call.form, "application/x-www-form-urlencoded");
    // Zero stands for no answer at all, which tells a broken connection from a refusal by HTTP
    // status.
    status = answer ? answer->status : 0;
    if (status != 200) return std::nullopt;
    return JsonDictionary(ZipUtil::GZipDecompress(CipherManager::Decrypt(answer->body, call.responseKey, 0)));
}

JsonDictionary TestClient::Call(GameRequestCode::ID code, const std::string& param) {
    const auto answer = Send(Write(code, param));
    // The test fails here but goes on with an empty dictionary. Refusal then gives none, as if the
    // call had been accepted.
    EXPECT_TRUE(answer) << "no answer to " << EnumText(code) << ", status " << status;
    return answer.value_or(JsonDictionary());
}

JsonDictionary TestClient::Ask(GameRequestCode::ID code, const std::string& param) {
    const JsonDictionary answer = Call(code, param);
    EXPECT_FALSE(answer.ContainsKey("error")) << EnumText(code) << ": " << answer.ToJSON();
    return answer.Get<JsonDictionary>("result");
}

std::optional<server::ErrorCode> TestClient::Refusal(GameRequestCode::ID code, const std::string& param) {
    const JsonDictionary answer = Call(code, param);
    if (!answer.ContainsKey("error")) return std::nullopt;
    return server::ErrorCode{answer.Get<JsonDictionary>("error").Get<std::int32_t>("code")};
}

void TestClient::Login() {
    if (guestToken.empty()) {
        Adopt(Ask(CREATE_ACCOUNT, R"({"lang": 2})"));
    } else {
        const JsonDictionary result = Ask(LOGIN, R"({"token": ""})");
        EXPECT_TRUE(result.Get<bool>("exist"));
        Adopt(result);
    }
}

// Calls written before this keep the key they were sealed with; later ones use the new encryptKey.
void TestClient::Adopt(const JsonDictionary& result) {
    userID = result.Get<std::string>("userID");
    terminalID = result.Get<std::string>("terminalID");
    connectID = result.Get<std::string>("connectID");
    encryptKey = result.Get<std::string>("encryptKey");
    guestToken = result.Get<std::string>("guestUserToken");
}

// Goes without sealing or decrypting. The body comes back whatever the status, so look at status
// to tell an empty file from an error page or a broken connection.
std::string TestClient::Download(const std::string& path) {
    httplib::Client http(address);
    http.set_read_timeout(60);  // of a busy machine
    const auto answer = http.Get(path);
    status = answer ? answer->status : 0;
    return answer ? answer->body : "";
}
