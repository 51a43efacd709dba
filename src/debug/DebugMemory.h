// How much memory the game takes and what is loaded, and a recorder for a graph of a player's luck.
#pragma once

#include <deque>

#include "debug/DebugGameMenu.h"
#include "engine/Enum.h"
#include "engine/Reactive.h"

namespace KD384corwen {

class DebugGameMenu_MemoryProfiler : public DebugGameMenuBase {
    static constexpr std::int32_t SHOWN = 2000;

    void OnGui() override;
    void Trace();
    void UpdateList();
    void ShowList();

    std::int32_t dispStart = 0;
    float timer = 0;
    float updatePerSec = 1;
    std::string managedUsedText, totalUsedText;
    bool isDirect = false;  // everything in the scenes instead of what was loaded by its address
    bool isAutoUpdate = false;
    Vec2 scrollPos{0, 0};
    std::vector<std::string> urlList;
};

class DebugGameGraph : public Component {
public:
    static constexpr const char* NAME = "SlumpGraph";
    static constexpr std::size_t MOST_RECORDS = 3600;  // an hour

    MEMBER_ENUM(Quality, VeryLow, Low, Default)
    MEMBER_ENUM(TimeScale, VerySlow = 10, Slow = 50, Default = 100, Fast = 200, VeryFast = 1000)  // percent

    struct Data {
        std::int32_t rate = 0;
        std::int64_t tips = 0;
        std::int64_t cost = 0;
    };

    // Gives the recorder of the running scene, or makes it. From now on it records what `getter` says.
    static Ref<DebugGameGraph> Create(std::function<Data()> getter);

    const std::deque<Data>& GetData() const { return dataList; }  // the newest first
    float timeRate() const { return static_cast<float>(timeScale) / 100; }
    float GetRecordInterval() const { return timeRate() / std::max(recordPerSec, 0.016F); }
    std::int32_t CellWidth() const { return static_cast<std::int32_t>(std::max(cell.x, 1.F)); }
    std::int32_t CellHeight() const { return static_cast<std::int32_t>(std::max(cell.y, 1.F)); }

    bool stop = false;
    TimeScale timeScale = TimeScale::Default;
    Quality quality = Quality::Default;
    float recordPerSec = 1;
    Vec2 cell{60, 20};

protected:
    void FrameUpdate() override;

private:
    bool isChangedTimeScale = false;
    float timer = 0;
    std::function<Data()> dataGetter;
    std::deque<Data> dataList;
};

class DebugGameMenu_SlumpGraph : public DebugGameMenuBase {
    void OnGui() override;

    Ref<DebugGameGraph> graph_;
};

}  // namespace KD384corwen
