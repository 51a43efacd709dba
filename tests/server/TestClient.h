// A client of the game server as plain as can be.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "core/JsonDictionary.h"
#include "core/ServerSettings.h"
#include "net/GameRequestCode.h"
#include "server/Refusal.h"
#include "tests/engine/TemporaryFolder.h"

using engine::TemporaryFolder;
using Kd521::GameRequestCode;
using server::ErrorCode;
using enum GameRequestCode::ID;

class TestClient {
public:
    TestClient(PjSystem::ServerSettings settings, std::string address);

    // A call is written once; each sending is the same call.
    struct Written {
        std::string form;
        std::string responseKey;
    };
    Written Write(GameRequestCode::ID code, const std::string& param = "{}") const;
    Written WriteCombined(const std::vector<GameRequestCode::ID>& codes) const;

    // The answer, or none when the connection broke; the status is left in `status`.
    std::optional<PjSystem::JsonDictionary> Send(const Written& call);

    // Writes and sends a call, with a transaction id of its own. A broken connection fails the test.
    PjSystem::JsonDictionary Call(GameRequestCode::ID code, const std::string& param = "{}");
    // The result of a call that has to succeed.
    PjSystem::JsonDictionary Ask(GameRequestCode::ID code, const std::string& param = "{}");
    // Why the call was refused; none when it was not.
    std::optional<ErrorCode> Refusal(GameRequestCode::ID code, const std::string& param = "{}");

    // Creates an account, or opens the one whose token this client has.
    void Login();
    // Takes ids and key from the answer that creates or opens an account.
    void Adopt(const PjSystem::JsonDictionary& result);

    std::string Download(const std::string& path);

    std::string address;
    std::string guestToken, appleID, socialToken;
    std::string userID, terminalID, connectID, encryptKey;
    std::int32_t status = 0;

private:
    Written Seal(const char* name, const PjSystem::JsonValue& core) const;

    PjSystem::ServerSettings settings_;
};
