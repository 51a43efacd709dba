// Anything that is loaded by its name, whatever kind of file it comes from. docs/resources.md tells how names
// and files belong together.
#pragma once

#include <memory>
#include <string>
#include <type_traits>
#include <variant>

#include "core/EnumUtil.h"
#include "engine/SceneObject.h"
#include "engine/Task.h"
#include "engine/art/Bitmap.h"
#include "engine/sound/SoundClip.h"
#include "engine/ui/Material.h"

namespace engine {
class Atlas;
}

namespace Kd521 {

ENUM(ResourceFileType, DEFAULT, SCENEOBJECT, TEXT, TEX2D, MAT, AUDIO, MAX)

// The endings of each type's addresses.
constexpr std::string_view EXT_TBL[][8] = {
    {"engine3d"}, {"prefab"}, {"txt", "html", "htm", "xml", "bytes", "json"},
    {"png"},      {"mat"},    {"aif", "wav", "mp3", "ogg", "xm", "mod", "it", "s3m"},
};

}  // namespace Kd521

namespace PjSystem {

// How an asset is held: objects by reference, plain data shared.
template <class T>
using AssetHandle = std::conditional_t<std::is_base_of_v<Object, T>, Ref<T>, std::shared_ptr<const T>>;

class Asset {
public:
    Asset() = default;
    template <class Handle>
        requires(!std::is_same_v<std::decay_t<Handle>, Asset>)
    Asset(Handle asset) {
        if (asset) held_ = std::move(asset);
    }

    explicit operator bool() const { return held_.index() != 0; }

    // Null when the asset is of another kind.
    template <class T>
    AssetHandle<T> As() const {
        const auto* asset = std::get_if<AssetHandle<T>>(&held_);
        return asset ? *asset : nullptr;
    }

    friend bool operator==(const Asset&, const Asset&) = default;

    // Reads a file; its name is given without ending. A broken file gives no asset, and the log says why.
    static Asset Load(const std::string& name, ResourceFileType type);
    // The same some frames later: another thread draws a large picture, so that no frame waits for it.
    static Task<Asset> LoadAsync(std::string name, ResourceFileType type);

    // The kind of file that holds a T.
    template <class T>
    static constexpr ResourceFileType FileTypeOf() {
        using enum ResourceFileType;
        if constexpr (std::is_same_v<T, std::string>)
            return TEXT;
        else if constexpr (std::is_same_v<T, Bitmap>)
            return TEX2D;
        else if constexpr (std::is_same_v<T, Material>)
            return MAT;
        else if constexpr (std::is_same_v<T, SoundClip>)
            return AUDIO;
        else
            return SCENEOBJECT;  // a template or an atlas
    }

private:
    std::variant<std::monostate, Ref<SceneObject>, Ref<Atlas>, AssetHandle<std::string>, AssetHandle<Bitmap>,
                 AssetHandle<Material>, AssetHandle<SoundClip>>
        held_;
};

}  // namespace PjSystem
