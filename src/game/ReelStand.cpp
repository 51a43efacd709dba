/*
 * Builds a small slot scene and plays spins on it. OnCreate sets up files, tables, managers, Work
 * and a local server, in an order where later steps find the earlier ones. ShowMachineAsync then
 * loads a machine and sets panel_ last, which is the sign that spins may start. Spin hands a dealt
 * result to the client's queues and to results_, starts the reels, and leaves it to PresentAsync
 * to show the winning lines. Cancelling load_ ends a pending load, and raising spins_ ends the
 * presentation of the spin before.
 */
#include "game/ReelStand.h"

#include "app/resource/FileListManager.h"
#include "app/resource/ResourceManager.h"
#include "app/sound/SoundManager.h"
#include "core/FileManager.h"
#include "core/GlobalTimer.h"
#include "data/AtlasTypeDataManager.h"
#include "data/SoundDataManager.h"
#include "data/Work.h"
#include "data/player/LocalDataManager.h"
#include "data/slot/DummyResultGenerator.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/social/FacebookGameManager.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "game/Managers.h"
#include "net/GameResponseParam.h"
#include "server/MasterData.h"
#include "slot/reels/SlotPanelMostCollectedSpriteChange.h"
#include "slot/reels/SlotPanelROrevirIze01.h"

namespace game {

REGISTER_COMPONENT(ReelStand)

namespace {

constexpr const char* AREA = "Scene/Casino000/Prefab/Slot/MachineArea.prefab";
constexpr const char* MACHINES = "slot/machine/slotParam_001";

// The folder of the sources: the game's assets stand there beside the server.
std::filesystem::path CloneFolder() {
    // Relies on the order of the folders: the one of the sources has to be the first.
    return engine::Templates::current().root().folders.front().parent_path();
}

// The folder for the game's own files. The last of the asset folders, which holds what is downloaded, lies in
// it.
std::filesystem::path DataFolder() {
    return engine::Templates::current().root().folders.back().parent_path();
}

// What the client reads of a spin.
SlotSpinResultParam ToResult(const server::Spin& spin) {
    // The client expects a list of grids, one for each set of reels. A spin has a single grid, so
    // the outer list gets one entry.
    SlotSpinResultParam result;
    PjSystem::JsonList<PjSystem::JsonList<std::int32_t>> grids;
    PjSystem::JsonList<std::int32_t> grid;
    for (const std::int32_t id : spin.grid) grid.Add(id);
    grids.Add(grid);
    result.set_reels(grids);
    result.set_payout(static_cast<std::int32_t>(spin.payout));
    JsonConverter counters;
    counters.Add("BONUS", spin.bonusSymbols);
    counters.Add("FREE_SPIN", spin.freeSpinSymbols);
    result.set_counters(counters);
    return result;
}

}  // namespace

// ---- The stand

void ReelStand::OnCreate() {
    const std::filesystem::path clone = CloneFolder();
    PjSystem::FileManager::Configure(
        {.persistent = DataFolder(), .data = clone / "assets", .password = "reels"});
    static engine::MemoryStorage storage;  // outlives the stand, as whoever reads from it might
    LocalDataManager::Use(storage, "0123456789abcdefghij");
    // LoadTable writes into LocalDataManager, so the storage has to be chosen before. Both tables
    // are in place when the managers are created.
    LoadTable(MACHINES, clone);
    LoadTable("Sound/SoundParam", clone);

    PjSystem::CreateManagers<PjSystem::GlobalTimer, PjSystem::FileListManager, PjSystem::ResourceManager,
                             SlotMachineDataManager, SoundDataManager, PjSystem::SoundManager>(&object());
    Work::Create();
    // From here on, game code that asks Work for its slot handler reaches this stand. OnRemove
    // destroys Work again, so that the pointer does not outlive the stand.
    Work::slot()->set_slotHandler(this);

    // A server for the machines that are downloaded.
    const std::filesystem::path stand = DataFolder() / "stand";
    server::GameOptions options;
    options.settings = PjSystem::ServerSettings::Load(stand / "settings.json");
    options.data = clone / "server/data";
    options.assets = clone / "server/assets";
    options.storage = stand / "players.db";
    // The server has to exist before the next step asks for its address.
    server_.emplace(std::move(options));
    FacebookGameManager::OnGetShareIconDomain(
        GameResponseParam(fmt::format(R"({{"result": {{"domain": "{}/"}}}})", server_->address())));

    server::Bucket bucket(clone / "server/data");
    server::MasterData data(bucket);
    // The same table serves twice: LoadTable gave it to the client as text, and here its rows
    // become the machines that deal the spins. Of two rows with the same slotID, the later one
    // stays.
    for (const server::Fields& record : data.Rows(MACHINES)) {
        all_[record.Text("slotID")] = std::make_shared<server::Machine>(record);
    }
}

// Copies a table from the server's data to where the client looks for it: "Sound/SoundParam" is
// stored as "Json/Sound/SoundParam". The table has to exist, as the result of Find is used
// unchecked.
void ReelStand::LoadTable(const std::string& path, const std::filesystem::path& folder) {
    server::Bucket bucket(folder / "server/data");
    JsonTextParam text;
    text.set_text(bucket.Find(path)->text);
    LocalDataManager::SetJsonTextParam("Json/" + path, text);
}

// The load is cancelled first, as its later steps use Work.
void ReelStand::OnRemove() {
    load_.Cancel();
    Work::Destroy();
}

void ReelStand::ShowNextMachine() {
    // Starts over behind the last name: with three machines, the indices run 0, 1, 2, 0.
    ShowMachine(machines_.at(next_++ % machines_.size()));
}

void ReelStand::ShowMachine(const std::string& slotID) {
    // Without a panel, Spin and Stop do nothing until the new machine is ready.
    panel_ = nullptr;
    load_.Cancel();
    // The new load needs a token of its own, as the old one has just been cancelled.
    load_ = {};
    SafeDestroy(area_->childCount() > 0 ? area_->child(0) : nullptr);
    ShowMachineAsync(slotID);
}

// The name is taken by value because it is read again after the waits, when the caller's string
// may be gone.
engine::Task<void> ReelStand::ShowMachineAsync(std::string slotID) {
    // Keeps the token of this call. Reading load_ at each wait instead would pick up the token of
    // a newer call, and this load would go on beside it.
    const auto wait = [load = load_](auto condition) {
        return engine::Until(std::move(condition)).With(load);
    };
    co_await wait([] { return SlotMachineDataManager::IsComplete() && SoundDataManager::IsComplete(); });
    const auto machine = SlotMachineDataManager::GetSlotMachineParam(slotID);
    std::vector<std::string> files =
        PjSystem::FileListManager::CreateSceneFileListFromTotalList("Casino2D" + machine.basic().slotName());
    files.push_back(AREA);
    // All loads are started before the wait, so they can run side by side.
    for (const std::string& file : files) PjSystem::ResourceManager::Load(file);
    co_await wait([&] { return std::ranges::all_of(files, &PjSystem::ResourceManager::IsEnded); });

    Work::slotStageInfo()->StartFreePlayMode(slotID);
    const ObjectRef area = PjSystem::ResourceManager::CreateObject(AREA, area_);
    results_ = area->GetComponentInChildren<SpinResultHandler>();
    // The panel is looked up only once "Slot" stands below the area.
    co_await wait([&] { return static_cast<bool>(area->FindBelow("Slot")); });
    const auto panel = area->GetComponentInChildren<SlotPanel>();
    co_await Work::slot()->InitSymbolChangeFormAsync(&panel->object(), machine.basic());
    // The wait before this line is not bound to the token, so a newer ShowMachine may have
    // destroyed the panel meanwhile.
    if (!panel) co_return;
    panel->Init("DEFAULT", machine, {}, blackList_, true);
    constexpr float INTERVAL = 0.1F;
    results_->Init(INTERVAL, INTERVAL, panel->object().parent()->scale(),
                   panel->object().parent()->position());
    // An unknown slotID throws here, before panel_ is set, so the stand stays without a machine
    // that could spin.
    machine_ = all_.at(slotID);
    panel_ = panel;
}

// ---- Spins

void ReelStand::Spin(const server::Spin& spin, bool isFast) {
    // A spin that comes too early is dropped, not queued.
    if (!panel_ || panel_->IsSpinning()) return;
    // PresentAsync remembers this number, so the presentation of the last spin sees that it is
    // over.
    ++spins_;
    results_->RemoveAllPayLine();
    results_->SetRemovedPayline(false);
    panel_->StopSymbolAnimation();

    // The reels do not stop while one of the two queues is empty.
    const SlotSpinResultParam result = ToResult(spin);
    SlotSpinResultParamList queue;
    PjSystem::JsonList<SlotSpinResultParam> list;
    list.Add(result);
    queue.set_results(list);
    Work::slotStageInfo()->slotResults()->SetDefaultSpinResults(queue);
    Work::slotStageInfo()->slotResults()->SetFreeSpinResults(queue);

    // StartSpin reads the grid and what CreateResult works out from it, so both come before the
    // reels start.
    grid_ = spin.grid;
    results_->CreateResult(freeSpinState(), result, 0);
    StartSpin(isFast);
    PresentAsync();
}

void ReelStand::Stop() {
    if (panel_) panel_->StopSpin();
}

// Starts the reels, with what this kind of machine reveals afterwards, whenever there is something.
void ReelStand::StartSpin(bool isFast) {
    const std::int32_t start = results_->reachStartReelNum(), end = results_->reachEndReelNum();
    if (const auto questions = Cast<SlotPanelMostCollectedSpriteChange>(panel_)) {
        // Four cells are enough for something to reveal. They are counted before one is taken out,
        // so four cells give a reveal with three left in the list.
        constexpr std::ptrdiff_t FEWEST = 4;
        CellList cells = results_->mostCollectedSpriteNameList();
        isRevealing_ = std::ssize(cells) >= FEWEST;
        // One of the cells stops as what it is, as in the game.
        cells.erase(cells.begin());
        return questions->StartSpin(grid_, isFast, start, end, isRevealing_, cells,
                                    results_->mostCollectedSpriteName());
    }
    if (const auto fire = Cast<SlotPanelROrevirIze01>(panel_)) {
        const CellList& wilds = results_->collectedWildList();
        // There is something to reveal when wilds fill the whole column with index 2: with three
        // rows, three of the wild cells have to lie in it.
        isRevealing_ = std::ranges::count_if(wilds, [&](std::int32_t cell) {
                           return results_->GetColumnIndex(cell) == 2;
                       }) == results_->curRow();
        const DummyResultGeneratorROrevirIze01 hidden(panel_->param(), grid_, "DEFAULT", wilds);
        // The last list is what the reels show in the end: the hidden symbols after a reveal, else
        // the plain grid.
        return fire->StartSpin(grid_, isFast, start, end, isRevealing_, hidden.dummySymbolList(),
                               isRevealing_ ? hidden.dummyResultSymbolList() : grid_);
    }
    isRevealing_ = false;
    panel_->StartSpin(grid_, isFast, start, end);
}

// Draws the winning lines, then shows them in turn until the next spin.
engine::Task<void> ReelStand::PresentAsync() {
    // The panel of this spin is kept, as panel_ may already belong to another machine after a
    // wait.
    const auto panel = panel_;
    // Over means that the panel is gone or that a newer spin has begun. It is asked again after
    // each wait, before results_ is touched.
    const auto isOver = [this, panel, spin = spins_] { return !panel || spins_ != spin; };
    co_await engine::Until([=] { return isOver() || !panel->IsSpinning(); }).With(this);
    const std::vector<std::int32_t> lines = results_->completePayLineList();
    if (isOver() || lines.empty()) co_return;
    results_->DrawPayLine(grid_);
    co_await engine::Until([=, this] { return isOver() || results_->IsDrawEnd(); }).With(this);

    constexpr std::size_t MOST_LINES = 3;
    constexpr double SECONDS = 1.5;
    const PayLineList all = GridRules::ToPayLineList(results_->reelParam());
    // Goes round the first three lines at most: with five, i runs 0, 1, 2, 0; a single line is
    // shown again and again.
    for (std::size_t i = 0; !isOver(); i = (i + 1) % std::min(lines.size(), MOST_LINES)) {
        results_->HideAllPayLine();
        results_->ActivePayLine(static_cast<std::int32_t>(i));
        panel->StopSymbolAnimation();
        panel->SymbolAnimation(WinningCells(all.at(static_cast<std::size_t>(lines[i]))), false);
        co_await engine::GameSeconds(SECONDS).With(this);
    }
}

// Uses the grid of the last spin, so it is right only while that spin is being shown.
CellList ReelStand::WinningCells(const std::vector<std::int32_t>& payLine) const {
    return GridRules::FindWinningCells(MachineSymbols(panel_->param()), payLine, results_->curColumn(),
                                       grid_);
}

// ---- What goes wrong

void ReelStand::SendClientLog(ClientLogCode::ID id, const PjSystem::JsonConverter& log) {
    // The game reports through its slot handler. Here, reports end up in the log, and no window
    // opens for an exception.
    engine::LogWarning(fmt::format("client log {}: {}", ClientLogCode::ID_TO_NAME(id), log.ToJSON()));
}
void ReelStand::DisplayErrorWindowException(const std::string& className, const std::string& logString,
                                            const std::string& stackTrace) {
    engine::LogError(fmt::format("{}: {}\n{}", className, logString, stackTrace));
}

}  // namespace game
