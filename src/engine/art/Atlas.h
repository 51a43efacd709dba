// A sheet of sprites in one SVG file. docs/art.md tells how such a file is written.
#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

#include "engine/Task.h"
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
    Borders padding;  // room around it that belongs to a widget's box
};

enum class SpriteFit : std::int32_t {
    Stretched,  // as a whole
    Sliced,     // only between its borders, if it has any
};

// Reading a file only notes the sprites; nothing is drawn before a picture is.
class Atlas : public Object {
public:
    // None when the file is missing or broken; the reason goes to the log.
    static Ref<Atlas> Read(const std::filesystem::path& file);

    // By its address below the asset root, without ending or with ".prefab"; a mere name stands for one in
    // "Atlas/". The same address gives the same atlas while somebody holds it.
    static Ref<Atlas> Load(const std::string& address);
    // An atlas with one sprite of this name, which is the whole image.
    static constexpr const char* IMAGE = "image";
    static Ref<Atlas> FromImage(std::shared_ptr<const Bitmap> image);
    // The answer never arrives inside the call.
    static Task<Ref<Atlas>> LoadAsync(std::string address);

    ~Atlas() override;

    // From now on this atlas gives the sprites of another one. The version differs after each such change.
    void ReplaceBy(const Atlas& other);
    std::uint32_t version() const { return version_; }

    // The file's name without its ending.
    const std::string& name() const;

    // In the order of the file.
    const std::vector<SpriteInfo>& sprites() const;
    const SpriteInfo* Find(std::string_view sprite) const;

    // A sprite at a size. The same question gives the same picture, so that what flips through sprites, or
    // comes back to one, need not have it drawn again. None for an unknown sprite. The picture may outlive
    // the atlas.
    std::shared_ptr<const Picture> Get(std::string_view sprite, Vec2 size,
                                       SpriteFit fit = SpriteFit::Sliced) const;

private:
    class Sheet;
    class SpritePicture;
    explicit Atlas(std::shared_ptr<Sheet> sheet);
    template <class T, class... Arguments>
    friend T* NewObject(Arguments&&...);

    std::shared_ptr<Sheet> sheet_;
    std::uint32_t version_ = 0;
    mutable std::map<std::tuple<const SpriteInfo*, float, float, SpriteFit>, std::shared_ptr<const Picture>>
        pictures_;
    mutable std::size_t tidyAt_ = 256;  // so many pictures are kept before the unused ones are forgotten
};

}  // namespace engine
