// Reads every text below the asset roots, so that no fault waits for the player who opens that screen.
#include <gtest/gtest.h>

#include "engine/Game.h"
#include "engine/art/Atlas.h"
#include "engine/art/Display.h"
#include "engine/motion/AnimatorFile.h"
#include "engine/sound/SoundLibrary.h"
#include "engine/ui/Sprite.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

// Tells an animator from a template by its content, as both end in .yaml: only the keys states or
// layers at the top make it one.
bool IsAnimator(const fs::path& file) {
    const TextNode text = ReadTextTree(file, file.string());
    return text.Find("states") || text.Find("layers");
}

// The sprites that a template names and its atlases lack. Faults of the text itself go to the log.
std::string FaultsOf(Templates& templates, const std::string& address) {
    std::string faults;
    const Ref<SceneObject> root = templates.Load(address);
    if (!root) return faults;
    // The true takes in inactive objects too, as a hidden part of a screen would otherwise go
    // unread.
    for (const auto& sprite : root->GetComponentsInChildren<Sprite>(true)) {
        // A sprite without an atlas or without a name asks for nothing, and one with info has been
        // found. What is left names a sprite that its atlas doesn't have.
        if (!sprite->atlas() || sprite->sprite().empty() || sprite->info()) continue;
        faults +=
            fmt::format("{}: {} has no sprite {}\n", address, sprite->atlas()->name(), sprite->sprite());
    }
    return faults;
}

TEST(Assets, HaveNoFaults) {
    const fs::path assets = SOURCE_ROOT "/assets";
    const std::vector<fs::path> roots{assets, SOURCE_ROOT "/tests/assets", SOURCE_ROOT "/server/assets"};
    Game game(MakeHeadlessDevices({.assets = assets}), ScriptedDisplay(), roots, Game::Face::Headless);
    std::string faults;
    // Faults arrive in three ways, from this log, from FaultsOf and from exceptions, and all end
    // in one string, so a single run names them all.
    const auto subscription = SubscribeLog([&](const LogEntry& entry) { faults += entry.text + "\n"; });
    std::int32_t count = 0;
    for (const fs::path& root : roots) {
        for (const auto& entry : fs::recursive_directory_iterator(root)) {
            const fs::path name = fs::relative(entry.path(), root);
            if (name.extension() != ".yaml") continue;
            // The address is the path below its root without the last ending:
            // Prefab/List.prefab.yaml becomes Prefab/List.prefab.
            const std::string address = fs::path(name).replace_extension().string(),
                              room = name.begin()->string();
            ++count;
            try {
                // Read with what uses them.
                if (room == "Social" || name.filename() == "Instruments.yaml") continue;
                // Compares whole parts of the path, so a folder Sound counts at any depth, but a
                // name that merely contains the word doesn't.
                if (std::ranges::find(name, fs::path("Sound")) != name.end())
                    game.devices().sounds->Load(address);
                else if (IsAnimator(entry.path()))
                    AnimatorFile::Load(address);
                else
                    faults += FaultsOf(game.templates(), address);
            } catch (const std::exception& error) {
                faults += error.what() + std::string("\n");
            }
        }
    }
    // The subscriber writes to a local string and has to go before that string does.
    UnsubscribeLog(subscription);
    EXPECT_EQ(faults, "");
    // Without this the test would also pass if the roots held no texts at all.
    EXPECT_GT(count, 10);
}

}  // namespace
}  // namespace engine
