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

JsonDictionary Core(std::int32_t code, const JsonDictionary& param) {
    JsonDictionary core;
    core.Add("code", code);
    core.Add("id", CipherManager::GUID() + "638000000000000000");
    core.Add("param", param);
    return core;
}

}  // namespace

TestClient::TestClient(ServerSettings settings, std::string server_address)
    : address(std::move(server_address)), settings_(std::move(settings)) {}

TestClient::Written TestClient::Write(std::int32_t code, const std::string& param) const {
    JsonDictionary operation_param(param);
    operation_param.SafeAdd("transactionID", CipherManager::GetRandomString(20));
    return Seal("core", Core(code, operation_param));
}

TestClient::Written TestClient::WriteCombined(const std::vector<std::int32_t>& codes) const {
    std::vector<JsonValue> cores;
    for (const std::int32_t code : codes) cores.push_back(Core(code, {}));
    return Seal("coreList", server::List(std::move(cores)));
}

TestClient::Written TestClient::Seal(const char* name, const JsonValue& core) const {
    const JsonDictionary client(
        R"({"platform": "Android", "time": 1, "ver": {"num": 20901, "str": "2.9.1"}, "isGuest": true})");
    const std::string& key = encrypt_key.empty() ? settings_.common_key : encrypt_key;
    const std::int32_t key_index = CipherManager::GetRandomInt(static_cast<std::int32_t>(key.size()) - 20);
    const JsonValue hashed_core =
        core.kind() == JsonValue::Kind::List ? server::Record({{name, core}}) : core;
    const std::string hashed =
        ToHashSourceString(hashed_core) + settings_.hash_key1 + ToSortedString(client) + settings_.hash_key2;

    JsonDictionary credentials;
    credentials.Add("guestUserToken", guest_token);
    if (!apple_id.empty()) credentials.Add("appleUserID", apple_id);
    JsonDictionary verify;
    const std::string response_key = CipherManager::GUID();
    verify.Add("userID", user_id);
    verify.Add("connectID", connect_id);
    verify.Add("terminalID", terminal_id);
    verify.Add("hash", CipherManager::GetHashStr(hashed));
    verify.Add("keyIdx", key_index);
    verify.Add("responseKey", response_key);
    verify.Add("fbInfo", credentials);

    JsonDictionary envelope;
    envelope.Add(name, CipherManager::Encrypt(WriteJson(core), key, key_index));
    envelope.Add("client", CipherManager::Encrypt(client.ToJSON(), key, key_index));
    envelope.Add("verify", CipherManager::Encrypt(verify.ToJSON(), settings_.common_key, 0));
    const std::string data =
        CipherManager::Encrypt(ZipUtil::GZipCompress(envelope.ToJSON()), settings_.common_key, 0);
    return {httplib::detail::params_to_query_str({{"data", data}, {"compress", "1"}}), response_key};
}

std::optional<JsonDictionary> TestClient::Send(const Written& call) {
    httplib::Client http(address);
    http.set_read_timeout(60);  // of a busy machine
    const auto answer = http.Post("/game/gameService", call.form, "application/x-www-form-urlencoded");
    status = answer ? answer->status : 0;
    if (status != 200) return std::nullopt;
    return JsonDictionary(
        ZipUtil::GZipDecompress(CipherManager::Decrypt(answer->body, call.response_key, 0)));
}

JsonDictionary TestClient::Call(std::int32_t code, const std::string& param) {
    const auto answer = Send(Write(code, param));
    EXPECT_TRUE(answer) << "no answer to " << code << ", status " << status;
    return answer.value_or(JsonDictionary());
}

JsonDictionary TestClient::Ask(std::int32_t code, const std::string& param) {
    const JsonDictionary answer = Call(code, param);
    EXPECT_FALSE(answer.ContainsKey("error")) << code << ": " << answer.ToJSON();
    return answer.Get<JsonDictionary>("result");
}

std::int32_t TestClient::Refusal(std::int32_t code, const std::string& param) {
    const JsonDictionary answer = Call(code, param);
    return answer.ContainsKey("error") ? answer.Get<JsonDictionary>("error").Get<std::int32_t>("code") : -1;
}

void TestClient::Login() {
    if (guest_token.empty()) {
        Adopt(Ask(1, R"({"lang": 2})"));
    } else {
        const JsonDictionary result = Ask(2, R"({"token": ""})");
        EXPECT_TRUE(result.Get<bool>("exist"));
        Adopt(result);
    }
}

void TestClient::Adopt(const JsonDictionary& result) {
    user_id = result.Get<std::string>("userID");
    terminal_id = result.Get<std::string>("terminalID");
    connect_id = result.Get<std::string>("connectID");
    encrypt_key = result.Get<std::string>("encryptKey");
    guest_token = result.Get<std::string>("guestUserToken");
}

std::string TestClient::Download(const std::string& path) {
    httplib::Client http(address);
    http.set_read_timeout(60);  // of a busy machine
    const auto answer = http.Get(path);
    status = answer ? answer->status : 0;
    return answer ? answer->body : "";
}
