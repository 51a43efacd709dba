/*
 * Builds the encrypted form fields for a request to the game server and reads the answers. A
 * request passes through CreateRequestCore, GetClientInfo and GetVerifyParam, then SealParts
 * encrypts the three records separately, and Seal compresses and encrypts the envelope around
 * them. Decode goes the other way: decrypt, decompress, read the JSON. The key for an answer is
 * the caller's responseKey, which GetVerifyParam puts into the request, so the caller has to keep
 * it until the answer is decoded.
 */
#include "net/NetworkConnection.h"

#include "core/CipherManager.h"
#include "core/GameConfig.h"
#include "core/GlobalTimer.h"
#include "core/HashText.h"
#include "core/JsonText.h"
#include "core/ZipUtil.h"
#include "net/GameHooks.h"
#include "net/GameNetConfig.h"
#include "net/GameResponseParam.h"

namespace Kd521 {
namespace {

// No key begins in the last 20 characters of a key text, as a key takes 16 of them.
std::int32_t DrawKeyIndex(const std::string& key) {
    constexpr std::size_t TAIL = 20;
    // A text of 32 characters passes 12 as the bound. One of 20 or fewer uses index 0 without a
    // draw; below 20 the unsigned subtraction would wrap around.
    return key.size() > TAIL ? CipherManager::GetRandomInt(static_cast<std::int32_t>(key.size() - TAIL)) : 0;
}

}  // namespace

GameRequestCore NetworkConnection::CreateRequestCore(GameRequestCode::ID requestCode,
                                                     const JsonConverter& requestParam) {
    GameRequestCore core;
    core.set_code(static_cast<std::int32_t>(requestCode));
    // A new GUID followed by the clock's ticks, so that two requests with the same code and param
    // still have different ids.
    core.set_id(CipherManager::GUID() + std::to_string(GameTime::ticks()));
    if (requestParam) core.set_param(requestParam);
    return core;
}

ClientInfo NetworkConnection::GetClientInfo() {
    VersionParam version;
    version.set_num(GameConfig::GAME_VERSION_NUM);
    version.set_str(std::string(GameConfig::GAME_VERSION));
    ClientInfo client;
    client.set_isEditor(false);
    client.set_platform(std::string(GameConfig::PLATFORM));
    client.set_time(TimeUtil::unixTime());
    client.set_ver(version);
    client.set_isGuest(!gameHooks.isFacebookAccountPlay());
    return client;
}

VerifyParam NetworkConnection::GetVerifyParam(const FacebookInfoParam& fbInfo,
                                              const std::string& responseKey) {
    VerifyParam verify;
    // Without an account the three ids are left out of the record.
    if (const auto account = gameHooks.account()) {
        verify.set_userID(account->userID);
        verify.set_connectID(account->connectID);
        verify.set_terminalID(account->terminalID);
    }
    verify.set_responseKey(responseKey);
    if (fbInfo) {
        verify.set_fbInfo(fbInfo);
    } else {
        // When the caller has no record of the social network, one with just the id from gameHooks
        // takes its place.
        FacebookInfoParam onlyID;
        onlyID.set_id(gameHooks.facebookID());
        verify.set_fbInfo(onlyID);
    }
    return verify;
}

std::string NetworkConnection::GetEncryptKey() {
    const auto account = gameHooks.account();
    // Without an account, or while its key is empty, the common key is used.
    return account && !account->encriptKey.empty() ? account->encriptKey
                                                   : GameNetConfig::settings().commonKey;
}

// Makes the three encrypted parts that single and combined requests share. verify is taken by
// value because the key index and the hash are filled in here, and both must be set before it is
// turned into JSON.
NetworkConnection::Parts NetworkConnection::SealParts(const JsonConverter& asked,
                                                      const std::string& askedText, const ClientInfo& client,
                                                      VerifyParam verify) {
    const auto& settings = GameNetConfig::settings();
    const std::string key = GetEncryptKey();
    const std::int32_t keyIndex = DrawKeyIndex(key);
    verify.set_keyIdx(keyIndex);
    // The hash is made from the ToSortedString texts, not from the JSON texts that are encrypted
    // below. Its order is fixed: asked record, first hash key, client record, second hash key.
    verify.set_hash(CipherManager::GetHashStr(ToSortedString(asked) + settings.hashKey1 +
                                              ToSortedString(client) + settings.hashKey2));
    const auto aes = CipherManager::CreateAes(key, static_cast<std::size_t>(keyIndex));
    // The verify part carries the key index, so it is encrypted with the common key from index 0.
    // Under the drawn key, nobody could read the index needed to open it.
    return {CipherManager::Encrypt(aes, askedText), CipherManager::Encrypt(aes, client.ToJSON()),
            CipherManager::Encrypt(verify.ToJSON(), settings.commonKey, 0)};
}

GameRequestParam NetworkConnection::CreateRequestParam(const GameRequestCore& core, const ClientInfo& client,
                                                       const VerifyParam& verify) {
    Parts parts = SealParts(core, core.ToJSON(), client, verify);
    GameRequestParam envelope;
    envelope.set_core(std::move(parts.asked));
    envelope.set_client(std::move(parts.client));
    envelope.set_verify(std::move(parts.verify));
    return envelope;
}

ApiCombinedRequestParameter NetworkConnection::CreateCombinedRequestParam(const GameRequestCoreList& cores,
                                                                          const ClientInfo& client,
                                                                          const VerifyParam& verify) {
    // The hash covers the whole cores record, while the text that is sent holds only the list
    // inside it.
    Parts parts = SealParts(cores, cores.coreList().ToJSON(), client, verify);
    ApiCombinedRequestParameter envelope;
    envelope.set_coreList(std::move(parts.asked));
    envelope.set_client(std::move(parts.client));
    envelope.set_verify(std::move(parts.verify));
    return envelope;
}

HttpConnection::Fields NetworkConnection::Seal(const JsonConverter& envelope) {
    // Compression comes before encryption, since encrypted data hardly shrinks. Decode relies on
    // the same order for answers, undoing the encryption first.
    const std::string compressed = ZipUtil::BZipCompress(envelope.ToJSON());
    return {{"data", CipherManager::Encrypt(compressed, GameNetConfig::settings().commonKey, 0)},
            {"compress", "1"}};
}

HttpConnection::Fields NetworkConnection::CreateRequestDataDictionary(GameRequestCode::ID requestCode,
                                                                      const JsonConverter& requestParam,
                                                                      const FacebookInfoParam& fbInfo,
                                                                      const std::string& responseKey) {
    return Seal(CreateRequestParam(CreateRequestCore(requestCode, requestParam), GetClientInfo(),
                                   GetVerifyParam(fbInfo, responseKey)));
}

HttpRequest NetworkConnection::ConvertEngineWebRequest(std::string url,
                                                       const HttpConnection::Fields& fields) {
    HttpForm form;
    for (const auto& [name, value] : fields) form.AddText(name, value);
    HttpRequest request{.url = std::move(url), .timeLimit = TimeOutSeconds};
    // Without fields the request gets neither a body nor a Content-Type.
    if (!form.empty()) {
        request.headers.emplace_back("Content-Type", form.contentType());
        request.body = form.body();
    }
    return request;
}

GameResponseParam NetworkConnection::DecodeResponse(const std::string& body, const std::string& responseKey) {
    return Decode(body, responseKey).As<GameResponseParam>();
}

ApiCombinedResponseParameter NetworkConnection::DecodeCombinedApiResponse(const std::string& body,
                                                                          const std::string& responseKey) {
    return Decode(body, responseKey).As<ApiCombinedResponseParameter>();
}

// Returns the answer as a record, or null after a warning when it cannot be decrypted, unpacked or
// read, or is not a dictionary. Only exceptions of type Error are turned into null.
JsonConverter NetworkConnection::Decode(const std::string& body, const std::string& responseKey) {
    using Kind = JsonValue::Kind;
    try {
        const auto answer = ReadJson(ZipUtil::BZipDecompress(CipherManager::Decrypt(body, responseKey, 0)));
        if (answer && answer->kind() == Kind::Dictionary) {
            const auto* const error = answer->entries()->Find("error");
            // An error that cannot be read must not pass for a success.
            if (!error || error->IsNone() || error->kind() == Kind::Dictionary) {
                // An answer with no error, a None error or a dictionary as error gets through. One
                // such as {"error": 5} falls to the warning below and gives null.
                return JsonConverter::Of<JsonConverter>(*answer);
            }
        }
        LogWarning("an answer of the game server is no record");
    } catch (const Error& error) {
        LogWarning(fmt::format("an answer of the game server cannot be read: {}", error.what()));
    }
    return nullptr;
}

void NetworkConnection::AddTransactionID(GameRequestCode::ID requestCode, JsonConverter requestParam) {
    // Codes that need no transaction id leave the param untouched. For the others the id has to be
    // in the param before SealParts runs, because the hash and the encrypted text are taken from
    // it there.
    if (!GameRequestCode::IsRequiredTransactionID(requestCode)) return;
    requestParam.Add("transactionID", CipherManager::GetRandomString(GameRequestCode::TRANSACTION_ID_LENGTH));
}

}  // namespace Kd521
