// Redeems links that arrive while the game runs, each once. The one that has opened the game is part of the
// login.
#pragma once

#include <set>
#include <string>

#include "core/SingletonSceneObject.h"

namespace Kd521 {

class UrlSchemeObserver : public SingletonSceneObject<UrlSchemeObserver> {
protected:
    void OnStart() override;

private:
    void OnApplicationActive();
    void SendRequest();

    std::set<std::string> UsedUrlList;  // the ids of redeemed links
};

}  // namespace Kd521
