// Master data of 6 MB, from text to tables. It may take 15 times as long as the JSON parser needs for the
// text alone.
#include <benchmark/benchmark.h>
#include <simdjson.h>

#include "core/JsonText.h"
#include "data/ParamDataManagerBase.h"
#include "data/SoundDataManager.h"
#include "data/player/LocalDataManager.h"
#include "data/player/RankDataManager.h"

using namespace PjSystem;

namespace {

// Row type for the first table of MasterData. Only the key is declared as a field; the text under
// "eng" has no accessor here.
class TextRow : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;
    JSON_FIELD(std::string, name)
    const std::string& GetKey() const { return name(); }
};

// The using declaration makes the function public here, so that BuildTables can call it without a
// manager object.
struct Tables : ParamDataManager {
    using ParamDataManager::CreateParamData;
};

// Adds rows, numbered from 1, until the text has 2,000,000 characters, so the size hardly depends
// on how long a row is: it goes over by one row at most.
std::string MakeTable(const std::function<std::string(int)>& row) {
    std::string text = "[";
    for (int i = 1; text.size() < 2'000'000; ++i) text += (i > 1 ? ",\n" : "\n") + row(i);
    return text + "\n]";
}

// As the game's own tables are: texts, numbers, and some of each.
const std::vector<std::string>& MasterData() {
    // Built on the first call only. BuildTables picks the tables by index, so their order must
    // match its row types: texts, ranks, sounds.
    static const std::vector<std::string> tables = {
        MakeTable([](int i) {
            return fmt::format(
                R"({{"name": "MSG_ID_GAME_{}", "eng": "Win {} coins on the way to the next stage!"}})", i, i);
        }),
        MakeTable([](int i) {
            return fmt::format(
                R"({{"rank": {}, "exp": {}, "timeBonus": {}, "piggyBonus": {}, "rankUpBonus": {}}})", i,
                i * 104L, i * 1000L, i * 10'000L, i * 5000L);
        }),
        MakeTable([](int i) {
            return fmt::format(R"({{"name": "SE_{}", "type": 1, "group": "SE", "loop": false, "vol": 70, )"
                               R"("filename": "SE_{}.ogg", "isAddressable": false, "isEvent": false}})",
                               i, i);
        }),
    };
    return tables;
}

// The copies are made before the timing starts, because simdjson wants spare bytes behind the
// text. One parser serves all rounds and can keep its buffers.
void ParserAlone(benchmark::State& state) {
    simdjson::dom::parser parser;
    std::vector<simdjson::padded_string> texts;
    for (const std::string& text : MasterData()) texts.emplace_back(text);
    for (auto _ : state) {
        for (const auto& text : texts) benchmark::DoNotOptimize(parser.parse(text).error());
    }
}
BENCHMARK(ParserAlone)->Unit(benchmark::kMillisecond);

void BuildTables(benchmark::State& state) {
    // Makes the texts now; otherwise the first round would be charged for it.
    MasterData();
    for (auto _ : state) {
        // New in every round, so that rows always go into empty tables. Freeing them is part of
        // the measured time.
        Dictionary<std::string, TextRow> texts;
        Dictionary<std::int32_t, RankParamData> ranks;
        Dictionary<std::string, SoundParamData> sounds;
        Tables::CreateParamData(texts, *ReadJson(MasterData()[0]));
        Tables::CreateParamData(ranks, *ReadJson(MasterData()[1]));
        Tables::CreateParamData(sounds, *ReadJson(MasterData()[2]));
        benchmark::DoNotOptimize(texts.size() + ranks.size() + sounds.size());
    }
}
BENCHMARK(BuildTables)->Unit(benchmark::kMillisecond);

// The device's copies: stored once after a change, read at every start.
struct Device {
    // Leaves LocalDataManager set up with all three tables and already saved, so ReadTexts has
    // something to read.
    Device() {
        LocalDataManager::Use(storage, "0123456789abcdefghij");
        for (const std::string& table : MasterData()) {
            JsonTextParam text;
            text.set_text(table);
            // The first 20 characters serve as the name. They differ among the three tables; a
            // shared beginning would give two tables the same name.
            LocalDataManager::SetJsonTextParam(table.substr(0, 20), text);
        }
        LocalDataManager::SaveJsonTextCache();
    }
    MemoryStorage storage;
};

void StoreTexts(benchmark::State& state) {
    // Not used by name in the loop: its constructor prepares what SaveJsonTextCache stores.
    const Device device;
    for (auto _ : state) LocalDataManager::SaveJsonTextCache();
}
BENCHMARK(StoreTexts)->Unit(benchmark::kMillisecond);

void ReadTexts(benchmark::State& state) {
    Device device;
    for (auto _ : state) {
        // Goes through Use again as a new start does, with the same string as in Device.
        LocalDataManager::Use(device.storage, "0123456789abcdefghij");
        benchmark::DoNotOptimize(LocalDataManager::GetJsonTextsCache().size());
    }
}
BENCHMARK(ReadTexts)->Unit(benchmark::kMillisecond);

}  // namespace
