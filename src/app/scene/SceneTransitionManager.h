// Changes the scene behind a cover. So far it only notes which one is wanted.
#pragma once

#include <string>
#include <vector>

#include "app/Rododivi_Name_Type.h"

namespace PjSystem {

struct SceneRequest {
    Rododivi_Name_Type::ID id = Rododivi_Name_Type::ID::COUNT;
    bool isWait = false;     // stays covered until the new scene is ready
    bool isStopBGM = false;  // the usual music ends too
    std::vector<std::string> resList = {};
};

class SceneTransitionManager {
public:
    static void ReqNextScene(Rododivi_Name_Type::ID id, bool isWait, bool isStopBGM, std::vector<std::string> resList) {
        request_ = {id, isWait, isStopBGM, std::move(resList)};
    }
    static const SceneRequest& request() { return request_; }
    static void SetReady() {}
    static bool IsRun() { return false; }
    static bool IsFadeRunning() { return false; }
    static std::string GetNowSceneName() { return std::string(Rododivi_Name_Type::ID_TO_SCENE(request_.id)); }

private:
    inline static SceneRequest request_;
};

}  // namespace PjSystem
