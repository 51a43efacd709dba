/*
 * Turns a name without ending into an asset, by finding a file with a fitting ending below the
 * root of the templates and reading it. Load picks the reader by type, and turns exceptions into a
 * log entry and an empty asset. LoadAsync differs in that it may draw the first sprite of an atlas
 * over several frames.
 */
#include "app/resource/Asset.h"

#include <fstream>
#include <iterator>

#include "app/resource/ResourcePath.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "engine/art/Atlas.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundLibrary.h"

namespace PjSystem {
namespace {

using FilePath = std::optional<std::filesystem::path>;

FilePath Find(const std::string& file) {
    return FindResource(Templates::current().root(), file);
}

// The address of a file that has one of a type's endings; empty when there is none.
std::string AddressOf(const std::string& name, ResourceFileType type) {
    // The order of the endings decides: with Data.xml and Data.json, Data.xml is taken. Short rows
    // of the table are filled up with empty endings, which are skipped.
    for (const std::string_view ending : EXT_TBL[static_cast<std::size_t>(type)]) {
        const std::string address = fmt::format("{}.{}", name, ending);
        if (!ending.empty() && Find(address)) return address;
    }
    return {};
}

Asset LoadTemplateOrAtlas(const std::string& name) {
    // A template hides an atlas of the same name.
    if (Templates::current().Exists(name)) return Templates::current().Load(name);
    if (Find(name + ".svg")) return Atlas::Load(name);
    return {};
}

std::shared_ptr<const std::string> LoadText(const std::string& name) {
    const FilePath file = Find(AddressOf(name, ResourceFileType::TEXT));
    if (!file) return nullptr;
    std::ifstream stream(*file, std::ios::binary);
    // Binary mode keeps the bytes as they are. An empty file gives an empty string, which still
    // counts as an asset.
    return std::make_shared<std::string>(std::istreambuf_iterator(stream), std::istreambuf_iterator<char>());
}

std::shared_ptr<const Picture> FirstSprite(const std::string& name) {
    const FilePath sheet = Find(name + ".svg");
    const Ref<Atlas> atlas = sheet ? Atlas::Read(*sheet) : nullptr;
    if (!atlas || atlas->sprites().empty()) return nullptr;
    const SpriteInfo& sprite = atlas->sprites().front();
    return atlas->Get(sprite.name, sprite.size);
}

// An image file, or the first sprite of an atlas, at its own size.
std::shared_ptr<const Bitmap> LoadPicture(const std::string& name) {
    if (const FilePath file = Find(name + ".png")) {
        auto image = Bitmap::ReadPng(*file);
        // A PNG that cannot be read gives null; the atlas is not tried in its place.
        return image ? std::make_shared<Bitmap>(std::move(*image)) : nullptr;
    }
    const auto sprite = FirstSprite(name);
    return sprite ? std::make_shared<Bitmap>(sprite->Draw(1)) : nullptr;
}

// The file says "shader: NAME", and gives the numbers that steer the shader.
std::shared_ptr<const Material> LoadMaterial(const std::string& name) {
    const std::string address = name + ".mat";
    const FilePath file = Find(address);
    if (!file) return nullptr;
    auto material = std::make_shared<Material>();
    for (const auto& [field, value] : ReadTextTree(*file, address).fields) {
        // Every other field becomes a number; text that is none becomes 0, as strtof has it.
        if (field == "shader")
            material->SetShader(value.text);
        else
            material->SetNumber(field, std::strtof(value.text.c_str(), nullptr));
    }
    return material;
}

std::shared_ptr<const SoundClip> LoadSound(const std::string& name) {
    const std::string recording = AddressOf(name, ResourceFileType::AUDIO);
    const Devices& devices = Game::current().devices();
    // Without a recording the library is still asked, for Bell.ogg if the name is Bell, and what
    // it returns decides.
    const auto clip = devices.sounds->Load(recording.empty() ? name + ".ogg" : recording);
    if (clip) devices.sound->Prepare(clip);
    return clip;
}

}  // namespace

Asset Asset::Load(const std::string& name, ResourceFileType type) {
    if (name.starts_with(ResourcePath::LocalBundleRoot)) {
        return Load(name.substr(ResourcePath::LocalBundleRoot.size()), type);
    }
    try {
        switch (type) {
            case ResourceFileType::SCENEOBJECT:
                return LoadTemplateOrAtlas(name);
            case ResourceFileType::TEXT:
                return LoadText(name);
            case ResourceFileType::TEX2D:
                return LoadPicture(name);
            case ResourceFileType::MAT:
                return LoadMaterial(name);
            case ResourceFileType::AUDIO:
                return LoadSound(name);
            default:
                break;
        }
        // DEFAULT and MAX get here and try the kinds in turn. With only Icon.svg and Icon.png the
        // atlas wins, since SCENEOBJECT comes first. Each inner call catches its own exceptions,
        // so a broken file does not end the search.
        for (const auto known : {ResourceFileType::SCENEOBJECT, ResourceFileType::TEXT,
                                 ResourceFileType::TEX2D, ResourceFileType::MAT, ResourceFileType::AUDIO}) {
            if (Asset asset = Load(name, known)) return asset;
        }
    } catch (const std::exception& error) {
        LogError(fmt::format("{}: {}", name, error.what()));
    }
    return {};
}

Task<Asset> Asset::LoadAsync(std::string name, ResourceFileType type) {
    co_await Until([] { return true; });
    std::shared_ptr<const Picture> sprite;
    if (type == ResourceFileType::TEX2D && Screen::isWatched()) {
        // Load strips this prefix itself, but the lookups here take the bare name.
        if (name.starts_with(ResourcePath::LocalBundleRoot))
            name.erase(0, ResourcePath::LocalBundleRoot.size());
        // A PNG goes before an atlas, as in LoadPicture.
        if (!Find(name + ".png")) sprite = FirstSprite(name);
    }
    if (!sprite) co_return Load(name, type);
    // `sprite` stays alive in the coroutine until Take, which still needs it.
    Drawing drawing(*sprite, 1);
    while (!drawing.isReady()) co_await NextFrame();
    co_return std::make_shared<const Bitmap>(drawing.Take(*sprite));
}

}  // namespace PjSystem
