// A game whose files lie in a folder of one test.
#pragma once

#include <fstream>

#include "app/resource/FileListManager.h"
#include "app/resource/ResourceManager.h"
#include "core/FileManager.h"
#include "engine/sound/Sound.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/net/NetTest.h"

namespace PjSystem {

// Folders that are there before the game, and longer than it.
struct AssetFolders {
    AssetFolders() {
        FileManager::Configure(
            {.persistent = home.path() / "data", .data = home.path() / "assets", .password = "p"});
        // The instrument that BEEP plays. This first Write also creates the assets folder, through
        // which the paths of Publish climb with "..".
        Write("Sound/Instruments.yaml", "beep: { envelope: [0.001, 1, 1, 0.001] }");
    }
    AssetRoots roots() const {
        return std::vector{home.path() / "assets", home.path() / "data/RemoteAssets"};
    }

    // Creates missing parent folders and replaces a file of the same name, so a test can publish a
    // changed version by writing again.
    void Write(const std::string& name, std::string_view text) const {
        const auto file = home.path() / "assets" / name;
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file) << text;
    }
    // Offers a file for download.
    void Publish(const std::string& name, std::string_view text) const {
        Write("../published/" + name, text);
    }

    TemporaryFolder home;
};

// Bases are built in the order they are listed: AssetFolders has to come first, because roots()
// reads home while NetTest is being built, and home must outlive the game.
class AssetTest : protected AssetFolders, public NetTest {
protected:
    explicit AssetTest(Server server = Server::Scripted) : NetTest(server, roots()) { Add<GlobalTimer>(); }

    // Lists these files, each with the ending of its address, and starts the managers that need the lists.
    void Start(const std::vector<std::string>& local, const std::vector<std::string>& total = {}) const {
        const auto list = [](const std::vector<std::string>& files) {
            std::string text = "<Files>";
            for (const std::string& file : files) {
                // Splits at the last dot: Sound/BGM/lobby.ogg gives the path Sound/BGM/lobby and
                // the ending .ogg. A name without a dot makes substr throw.
                const auto dot = file.rfind('.');
                text += fmt::format("<File path='{}' ext='{}'/>", file.substr(0, dot), file.substr(dot));
            }
            return text + "</Files>";
        };
        // Both lists have to be on disk before the managers below are added.
        Write("Xml/FileListAndroidLocal.xml", list(local));
        Write("Xml/FileListAndroidTotal.xml", list(total));
        Add<FileListManager>();
        Add<ResourceManager>();
    }
    // Runs at most 200 frames. The condition is asked once more at the end, so it must bear being
    // called again after it has held.
    bool Until(const std::function<bool()>& holds) {
        for (int i = 0; i < 200 && !holds(); ++i) Frame();
        return holds();
    }
    // Throws std::bad_cast if the game runs with another sound device.
    static RecordedSound& sound() { return dynamic_cast<RecordedSound&>(*Game::current().devices().sound); }

    static constexpr const char* ATLAS =
        R"(<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><svg id="dot" width="9" height="9"/></svg>)";
    static constexpr const char* BEEP = "tracks: [ { play: beep, notes: \"A4:1\" } ]";
};

}  // namespace PjSystem
