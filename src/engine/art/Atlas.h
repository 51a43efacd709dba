// A sheet of sprites in one SVG file. docs/art.md tells how such a file is written.
#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/art/Picture.h"

namespace engine {

// Widths of the parts of a sliced sprite that keep their size when the rest stretches.
struct Borders {
    float left = 0, top = 0, right = 0, bottom = 0;

    bool none() const { return left <= 0 && top <= 0 && right <= 0 && bottom <= 0; }
    friend bool operator==(const Borders&, const Borders&) = default;
};

struct SpriteInfo {
    std::string name;
    Vec2 size{0, 0};  // its native size
    Borders borders;
};

// Reading a file only notes the sprites; nothing is drawn before a picture is.
class Atlas {
public:
    // None when the file is missing or broken; the reason goes to the log.
    static std::shared_ptr<const Atlas> Read(const std::filesystem::path& file);

    virtual ~Atlas() = default;

    // The file's name without its ending.
    virtual const std::string& name() const = 0;

    // In the order of the file.
    virtual const std::vector<SpriteInfo>& sprites() const = 0;
    virtual const SpriteInfo* Find(std::string_view sprite) const = 0;

    // A sprite at a size: stretched as a whole, or only between its borders. The same question gives the
    // same picture while somebody holds it. The picture keeps what it needs of the atlas. None for an
    // unknown sprite.
    enum class Fit { Stretched, Sliced };
    virtual std::shared_ptr<const Picture> Get(std::string_view sprite, Vec2 size,
                                               Fit fit = Fit::Sliced) const = 0;
};

}  // namespace engine
