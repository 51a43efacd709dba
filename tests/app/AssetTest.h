// The game's files in a folder of one test, a scripted server, and a sound device that plays for nobody.
#pragma once

#include <fstream>

#include "app/resource/FileListManager.h"
#include "app/resource/ResourceManager.h"
#include "core/FileManager.h"
#include "core/GlobalTimer.h"
#include "engine/Templates.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundLibrary.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/net/NetTest.h"

namespace PjSystem {

class AssetTest : public NetTest {
protected:
    AssetTest() {
        FileManager::Configure({.persistent = home_.path() / "data", .data = home_.path() / "assets", .password = "p"});
        polls_ = world_.flows().AddWatch([this] { sound_.Poll(); });
        Write("Sound/Instruments.yaml", "beep: { envelope: [0.001, 1, 1, 0.001] }");
        Manager<GlobalTimer>();
    }
    ~AssetTest() override {
        polls_.End();
        world_.Quit();
        world_.FinishFrame();  // while there is a sound device
    }

    void Write(const std::string& name, std::string_view text) const {
        const auto file = home_.path() / "assets" / name;
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file) << text;
    }
    // Lists these files, each with the ending of its address, and starts the managers that need the lists.
    void Start(const std::vector<std::string>& local, const std::vector<std::string>& total = {}) {
        const auto list = [](const std::vector<std::string>& files) {
            std::string text = "<Files>";
            for (const std::string& file : files) {
                const auto dot = file.rfind('.');
                text += fmt::format("<File path='{}' ext='{}'/>", file.substr(0, dot), file.substr(dot));
            }
            return text + "</Files>";
        };
        Write("Xml/FileListAndroidLocal.xml", list(local));
        Write("Xml/FileListAndroidTotal.xml", list(total));
        Manager<FileListManager>();
        Manager<ResourceManager>();
    }
    template <class T>
    static Ref<T> Manager() {
        return SafeCreateSceneObjectAndAddComponent<T>(nullptr, "Manager");
    }
    bool Until(const std::function<bool()>& holds) {
        for (int i = 0; i < 200 && !holds(); ++i) Frame();
        return holds();
    }

    static constexpr const char* ATLAS =
        R"(<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><svg id="dot" width="9" height="9"/></svg>)";
    static constexpr const char* BEEP = "tracks: [ { play: beep, notes: \"A4:1\" } ]";

    TemporaryFolder home_;
    AssetRoots roots_{std::vector{home_.path() / "assets", home_.path() / "data/RemoteAssets"}};
    Templates templates_{roots_};
    SoundLibrary library_{roots_};
    RecordedSound sound_{clock_};

private:
    Subscription polls_;
};

}  // namespace PjSystem
