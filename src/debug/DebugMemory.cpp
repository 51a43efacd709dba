/*
 * Draws a page that measures memory and lists what is loaded, and runs a recorder that samples
 * data at an interval. The page is drawn and operated in the same pass: a pressed button runs
 * Trace or UpdateList at once, and their results stay in members for later passes to show. The
 * list is therefore as old as the last press of its button. The recorder is a component on a named
 * object; its FrameUpdate pulls records from a getter into a queue of limited length.
 */
#include "debug/DebugMemory.h"

#include "app/resource/ResourceManager.h"
#include "engine/FieldReader.h"
#include "engine/World.h"
#include "engine/art/Atlas.h"
#include "engine/ui/Sprite.h"
#include "net/ProfilerParam.h"

namespace gui = engine::gui;

namespace KD384corwen {

REGISTER_COMPONENT(DebugGameGraph)

// ---- Memory

void DebugGameMenu_MemoryProfiler::OnGui() {
    DebugGameMenuBase::OnGui();
    gui::Label(DebugGameMenu::TITLE_POS, "☆☆☆☆☆ Memory Profiler ☆☆☆☆☆");
    isAutoUpdate = gui::Toggle({0, 90, 300, 20}, isAutoUpdate, "AutoTrace");
    if (isAutoUpdate) {
        updatePerSec = ChangeParameter({0, 110, 100, 20}, "Trace Per Sec", updatePerSec);
        timer += static_cast<float>(World::current().clock().unscaledDeltaTime());
        // The timer runs on unscaled time, so a changed game speed does not alter the rate. A rate
        // of 2 traces every 0.5 s; the floor of 0.0001 keeps a rate of zero or less from dividing
        // by zero or tracing in each pass.
        if (timer >= 1 / std::max(updatePerSec, 0.0001F)) {
            timer = 0;
            Trace();
        }
    } else if (gui::Button({0, 110, 300, 20}, "Memory Trace")) {
        Trace();
    }
    gui::Label({0, 130, 400, 20}, managedUsedText);
    gui::Label({0, 150, 400, 20}, totalUsedText);
    isDirect = gui::Toggle({0, 250, 300, 20}, isDirect, "Direct Check of the scenes");
    if (gui::Button({300, 250, 100, 20}, "Output")) {
        // Goes on to the end of the whole list, past the block on show: with 5000 entries and
        // dispStart at 2000, entries 2000 to 4999 are written.
        for (std::size_t i = static_cast<std::size_t>(dispStart); i < urlList.size(); ++i)
            LogInfo(fmt::format("{}：{}", i, urlList[i]));
    }
    if (gui::Button({0, 270, 300, 20}, fmt::format("ResList Update(MAX:{})", urlList.size()))) UpdateList();
    if (gui::Button({300, 270, 100, 20}, fmt::format("{} ~ {}", dispStart, dispStart + SHOWN))) {
        dispStart += SHOWN;
        // With 4500 entries the blocks start at 0, 2000 and 4000; the next step, 6000, is past the
        // end and wraps to 0.
        if (dispStart >= std::ssize(urlList)) dispStart = 0;
    }
    ShowList();
}

// Only the rows that can be seen are drawn.
void DebugGameMenu_MemoryProfiler::ShowList() {
    constexpr float ROW = 20, HEIGHT = 260;
    const std::string line(84, '-');
    gui::Label({0, 290, 400, 20}, line);
    // UpdateList can shorten the list while dispStart stays: 1500 entries with dispStart at 4000
    // would give -2500, so the clamp makes it an empty block until the range button wraps.
    const std::int32_t count = std::clamp(static_cast<std::int32_t>(urlList.size()) - dispStart, 0, SHOWN);
    scrollPos =
        gui::ScrollArea({0, 310, 400, HEIGHT}, scrollPos, {400, ROW * static_cast<float>(count)}, [&] {
            const auto first = static_cast<std::int32_t>(scrollPos.y / ROW);
            // The view holds 260 / 20 = 13 rows, and two more cover the rows cut at its edges: at
            // y = 50 rows 2 to 16 are drawn. Each keeps its place in the full height, so skipping
            // the others does not shift anything.
            for (std::int32_t i = first;
                 i < std::min(count, first + static_cast<std::int32_t>(HEIGHT / ROW) + 2); ++i) {
                const std::int32_t index = dispStart + i;
                gui::Label({0, ROW * static_cast<float>(i), 400, ROW},
                           fmt::format("{}：{}", index, urlList[static_cast<std::size_t>(index)]));
            }
        });
    gui::Label({0, 570, 400, 20}, line);
}

void DebugGameMenu_MemoryProfiler::Trace() {
    const auto text = [](const char* name, const ProfilerParam::Memory& memory) {
        // Taken from the unrounded values, with at least 1 as divisor so that nothing reserved
        // gives 0%. For example, 1572864 of 2097152 reads 1536/2048 kb(75.0%).
        const double share = 100.0 * static_cast<double>(memory.used) /
                             static_cast<double>(std::max<std::int64_t>(memory.reserved, 1));
        return fmt::format("{}:{}/{} kb({:.1f}%)", name, memory.used / 1024, memory.reserved / 1024, share);
    };
    managedUsedText = text("heap", ProfilerParam::Memory::OfHeap());
    totalUsedText = text("total", ProfilerParam::Memory::OfProcess());
}

void DebugGameMenu_MemoryProfiler::UpdateList() {
    urlList.clear();
    if (isDirect) {
        for (Scene* const scene : World::current().scenes()) {
            for (const auto& root : scene->roots()) {
                if (!root) continue;
                root->Walk([&](const SceneObject& object) {
                    urlList.push_back("[SceneObject]" + object.name());
                    const auto sprite = object.GetComponent<Sprite>();
                    // An atlas is listed once for each sprite that uses it, as repeats are not
                    // removed; sorting then puts them side by side.
                    if (sprite && sprite->atlas()) urlList.push_back("[Atlas]" + sprite->atlas()->name());
                    return true;
                });
            }
        }
    } else {
        urlList = ResourceManager::GetListURL();
    }
    std::ranges::sort(urlList);
}

// ---- The graph

Ref<DebugGameGraph> DebugGameGraph::Create(std::function<Data()> getter) {
    World& world = World::current();
    Ref<SceneObject> object = world.Find(NAME);
    if (!object) object = world.Create(NAME);
    const auto graph = object->GetOrAddComponent<DebugGameGraph>();
    // A later call finds the same recorder and swaps only the getter, so dataList keeps the
    // earlier records. Whatever the getter captures must live until it is replaced or the recorder
    // goes.
    graph->dataGetter = std::move(getter);
    return graph;
}

void DebugGameGraph::FrameUpdate() {
    if (stop) return;
    Clock& clock = World::current().clock();
    // A time scale of 0 is left alone, so a chosen speed does not undo a pause.
    if (clock.timeScale() > 0) {
        const bool isChanged = timeScale != TimeScale::Default;
        // A speed other than Default is set again in each running frame. isChangedTimeScale
        // remembers that, so going from Fast back to Default sets 1.0 once, and after that the
        // clock is left to others.
        if (isChanged || isChangedTimeScale) clock.SetTimeScale(timeRate());
        isChangedTimeScale = isChanged;
    }
    timer += static_cast<float>(clock.deltaTime());
    // The interval grows with the speed, as the timer counts scaled time: at Fast and one record
    // per second it is 2 game seconds, which is still one real second.
    if (timer <= GetRecordInterval()) return;
    timer = 0;
    if (!dataGetter) return;
    dataList.push_front(dataGetter());
    if (dataList.size() > MOST_RECORDS) dataList.pop_back();
}

void DebugGameMenu_SlumpGraph::OnGui() {
    DebugGameMenuBase::OnGui();
    if (!graph_) graph_ = DebugGameGraph::Create([] { return DebugGameGraph::Data(); });
}

}  // namespace KD384corwen
