// Scenes and templates are text below the asset root: read once, kept, and copied from.
//
// An address is the path below the root, with ".prefab" standing for ".yaml". A node of a file:
//
//   name: CoinToss            # the file's name without ending when left out at the top
//   use: close.prefab         # a template inside a template; what is given here wins over what is in it.
//                             # It is looked for beside this file, then below the root
//   at: [0, 40]               # also turn: degrees about z, or [x, y, z]; scale: number or [x, y, z]
//   active: false             # also tag: TEXT, layer: NUMBER, clock: real or game
//   components:
//     - Label: { text: "?", size: [400, 80] }
//     - UIBlinker
//   children: [ ... ]         # a child named like one in the used template changes that one
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/SceneObject.h"
#include "engine/Task.h"
#include "engine/World.h"
#include "engine/device/ResourcePath.h"

namespace engine {

class Templates {
public:
    explicit Templates(AssetRoots root);
    ~Templates();

    static Templates& current();

    // The template of that address, none when there is no such file or it has faults, which go to the log.
    Ref<SceneObject> Load(const std::string& address);
    bool Exists(std::string_view address) const;

    // A copy of a template; none when it cannot be loaded.
    Ref<SceneObject> Create(const std::string& address, SceneObject* parent = nullptr,
                            World::Placing placing = World::Placing::KeepLocal);

    // Opens a scene beside those that are open. The flow that awaits it goes on after the creation hooks of
    // what is in the scene and before its start hooks. None when the file cannot be read.
    Task<Scene*> LoadScene(std::string address);

    // Lets go of a template, since its file has changed or nobody needs it any more. Copies of it live on.
    void Forget(std::string_view address);

    // The faults of a template's text, each with file and line; empty when there are none.
    std::vector<std::string> Check(const std::string& address);

    const AssetRoots& root() const { return root_; }

private:
    class Builder;
    const Ref<SceneObject>& Read(const std::string& address);

    struct Entry {
        Ref<SceneObject> root;
        std::vector<std::string> faults;
        bool reading = false;
    };
    AssetRoots root_;
    std::map<std::string, Entry, std::less<>> entries_;  // by file
};

}  // namespace engine
