// Finds sounds by their resource names.
#pragma once

#include <memory>
#include <optional>
#include <string_view>

#include "engine/device/ResourcePath.h"
#include "engine/sound/SoundRecipe.h"

namespace engine {

class SoundLibrary {
public:
    // `assets` is the root of all resource names. The instruments stand in its "Sound/Instruments.yaml".
    explicit SoundLibrary(AssetRoots assets) : assets_(std::move(assets)) {}

    // The OGG or WAV file of that name; where there is none, the recipe that stands in its place with the
    // ending ".yaml". None when there is neither, or when the file is broken, which is logged.
    std::shared_ptr<const SoundClip> Load(std::string_view name);

private:
    AssetRoots assets_;
    std::optional<Instruments> instruments_;
};

}  // namespace engine
