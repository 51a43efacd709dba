/*
 * Turns a resource name into a clip whose length is known at once and whose samples are made only
 * when it is rendered. A recorded file is preferred, and a recipe is read where there is none.
 * Errors while loading are logged and give null, but those of a later rendering reach whoever
 * calls Render.
 */
#include "engine/sound/SoundLibrary.h"

#include <sndfile.h>

#include "engine/Log.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

class Recording {
public:
    explicit Recording(const fs::path& path) : file_(sf_open(path.c_str(), SFM_READ, &info_)) {
        if (file_ == nullptr) throw ArgumentError(fmt::format("{}: {}", path.string(), sf_strerror(nullptr)));
        // Decoded peaks beyond full scale would otherwise wrap around to the other sign when
        // turned into 16 bits.
        sf_command(file_, SFC_SET_CLIPPING, nullptr, SF_TRUE);
    }
    ~Recording() { sf_close(file_); }
    Recording(const Recording&) = delete;
    Recording& operator=(const Recording&) = delete;

    double seconds() const { return static_cast<double>(info_.frames) / info_.samplerate; }

    Samples Read() {
        const auto channels = static_cast<std::size_t>(info_.channels);
        std::vector<std::int16_t> all(static_cast<std::size_t>(info_.frames) * channels);
        // Fewer frames may come than the header promises, and a negative count is taken as none;
        // only what was read is copied.
        const sf_count_t frames = std::max<sf_count_t>(sf_readf_short(file_, all.data(), info_.frames), 0);
        Samples samples{info_.samplerate, {}};
        samples.stereo.reserve(static_cast<std::size_t>(frames) * 2);
        for (std::size_t i = 0; i < static_cast<std::size_t>(frames); ++i) {
            samples.stereo.push_back(all[i * channels]);
            // Mono goes to both sides; of more than two channels the first two are taken.
            samples.stereo.push_back(all[i * channels + (channels > 1 ? 1 : 0)]);
        }
        return samples;
    }

private:
    // Must stand before file_: members are initialised in this order, and sf_open fills it in.
    SF_INFO info_{};
    SNDFILE* file_;
};

}  // namespace

std::shared_ptr<const SoundClip> SoundLibrary::Load(std::string_view name) {
    try {
        const std::string recipeName = fs::path(name).replace_extension(".yaml").string();
        // A name that itself ends in ".yaml" skips this branch, since a recipe is no recording.
        if (const auto file = FindResource(assets_, name); file && name != recipeName) {
            // The file is opened here for its length only. Each rendering opens it anew, so no
            // handle is shared between threads.
            return std::make_shared<SoundClip>(
                std::string(name), Recording(*file).seconds(),
                [file = *file](std::stop_token) { return Recording(file).Read(); });
        }
        const auto file = FindResource(assets_, recipeName);
        if (!file) return nullptr;
        // Read with the first recipe and then kept. When reading fails it stays empty, and the
        // next recipe tries again.
        if (!instruments_) {
            const auto band = FindResource(assets_, "Sound/Instruments.yaml");
            if (!band) throw ArgumentError("there is no Sound/Instruments.yaml");
            instruments_ = ReadInstruments(*band);
        }
        auto recipe = std::make_shared<SoundRecipe>(ReadSoundRecipe(*file, *instruments_));
        return std::make_shared<SoundClip>(
            std::string(name), recipe->seconds,
            [recipe](const std::stop_token& unwanted) { return Play(*recipe, unwanted); });
    } catch (const std::exception& error) {
        LogError(fmt::format("sound {}: {}", name, error.what()));
        return nullptr;
    }
}

}  // namespace engine
