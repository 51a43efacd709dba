// Where in the lobby the player is.
#pragma once

#include <string>
#include "core/WorkBase.h"

namespace Kd521 {

class WorkSceneLobby : public PjSystem::WorkBase {
public:
    const std::string& lobbyMapID() const { return lobbyMapID_; }  // "NORMAL", or the id of an event
    void set_lobbyMapID(std::string id) { lobbyMapID_ = std::move(id); }
    const std::string& lastSceneName() const { return lastSceneName_; }
    void set_lastSceneName(std::string name) { lastSceneName_ = std::move(name); }
    bool isChangeFromTutor() const { return isChangeFromTutor_; }
    void set_isChangeFromTutor(bool isFromTutor) { isChangeFromTutor_ = isFromTutor; }

    void Init() override { lastSceneName_.clear(); }

private:
    std::string lobbyMapID_ = "NORMAL";
    std::string lastSceneName_;
    bool isChangeFromTutor_ = false;
};

}  // namespace Kd521
