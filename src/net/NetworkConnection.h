// Packs a call to the game server and unpacks the answer.
//
//     form "data" = common key( GZip( {"core", "client", "verify"} ) )
//
// "core", what is asked, and "client", who asks, are enciphered with the player's key from "keyIdx" on, and
// with the common one while there is no other. "verify" is enciphered with the common key. It holds the
// credentials, a hash over the two, and the key for the answer.
#pragma once

#include "engine/device/Http.h"
#include "net/GameRequestCode.h"
#include "net/HttpConnection.h"
#include "net/RequestRecords.h"

namespace Kd521 {

class ApiCombinedResponseParameter;
class GameResponseParam;

class NetworkConnection {
public:
    static constexpr double TimeOutSeconds = HttpConnection::LONGEST_WAIT;

    // --- the parts ---
    static GameRequestCore CreateRequestCore(GameRequestCode::ID requestCode,
                                             const JsonConverter& requestParam);
    static ClientInfo GetClientInfo();
    // Without credentials only the player's social id is sent along.
    static VerifyParam GetVerifyParam(const FacebookInfoParam& fbInfo, const std::string& responseKey);
    static std::string GetEncryptKey();

    // --- a call ---
    static GameRequestParam CreateRequestParam(const GameRequestCore& core, const ClientInfo& client,
                                               const VerifyParam& verify);
    static ApiCombinedRequestParameter CreateCombinedRequestParam(const GameRequestCoreList& cores,
                                                                  const ClientInfo& client,
                                                                  const VerifyParam& verify);
    // The form that is posted. Its bytes differ each time, as enciphering adds random ones.
    static HttpConnection::Fields Seal(const JsonConverter& envelope);
    static HttpConnection::Fields CreateRequestDataDictionary(GameRequestCode::ID requestCode,
                                                              const JsonConverter& requestParam,
                                                              const FacebookInfoParam& fbInfo,
                                                              const std::string& responseKey);
    static HttpRequest ConvertEngineWebRequest(std::string url, const HttpConnection::Fields& fields);

    // None when the body cannot be read.
    static GameResponseParam DecodeResponse(const std::string& body, const std::string& responseKey);
    static ApiCombinedResponseParameter DecodeCombinedApiResponse(const std::string& body,
                                                                  const std::string& responseKey);

    // Puts a new transaction id into the record, where the operation needs one.
    static void AddTransactionID(GameRequestCode::ID requestCode, JsonConverter requestParam);

private:
    struct Parts {
        std::string asked;
        std::string client;
        std::string verify;
    };
    static Parts SealParts(const JsonConverter& asked, const std::string& askedText, const ClientInfo& client,
                           VerifyParam verify);
    static JsonConverter Decode(const std::string& body, const std::string& responseKey);
};

}  // namespace Kd521
