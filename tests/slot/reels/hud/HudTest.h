// The slot's controls as players meet them: the real template, a wallet, and a controller that notes what it
// is told.
#pragma once

#include "core/FileManager.h"
#include "core/KeyInput.h"
#include "core/MsgText.h"
#include "data/event/EventDataManager.h"
#include "data/player/LocalDataManager.h"
#include "data/slot/SlotBetDataManager.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "slot/reels/hud/SlotUIHandler.h"
#include "tests/data/slot/SlotTest.h"
#include "tests/ui/widget/WidgetTest.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

// Overrides only what these tests steer or note; the list of orders itself belongs to the base
// class. The callbacks of both purchases are dropped, so no purchase is ever completed and the
// tests see just the request.
class HudController : public TestSlotHandler {
public:
    std::int32_t freeSpins = 0;
    bool isSummoning = false;

    std::int32_t leftFreeSpinCount() const override { return freeSpins; }
    bool isSummonBossMode() const override { return isSummoning; }
    void FastStart() override { orders.emplace_back("fast"); }
    void FastEnd() override { orders.emplace_back("slow"); }
    void RequestExtendSpinsLeftWithGem(std::int64_t gems, std::int32_t spins,
                                       std::function<void()>) override {
        orders.push_back(fmt::format("{} spins for {} gems", spins, gems));
    }
    void RequestExtendFreeSpinWithGem(std::int64_t gems, std::int32_t spins, std::function<void()>) override {
        orders.push_back(fmt::format("{} free spins for {} gems", spins, gems));
    }
};

// Texts that read as their own ids.
class HudTexts : public MsgText {
public:
    HudTexts() {
        JsonList<MsgData> rows;
        // A text that further tests compare needs its id in this list.
        for (const char* const id : {"BTN_SPIN", "BTN_STOP", "BTN_AUTO", "BTN_FAST", "BTN_SLOW", "MAX_BET",
                                     "FREE_MAX_BET", "GEM_MODAL_WINDOW", "LACK_OF_GEMS"}) {
            MsgData row;
            row.set_nameStr(std::string("MSG_ID_GAME_") + id);
            row.Add("eng", std::string(id));
            rows.Add(row);
        }
        CreateDic(static_cast<std::int32_t>(MsgType::ID::MSG_TYPE_GAME) - 1, rows);
        BecomeCurrent();
    }
    // Undoes the BecomeCurrent() of the constructor, so no later test reads texts from an object
    // that is gone.
    ~HudTexts() override { EndCurrent(); }
    LangType::ID langType() const override { return LangType::ID::MSG_LANG_TYPE_ENG; }
};

// Sets up storage, wallet, bets and a free play, but no controls yet. A test changes what it needs
// and then calls ShowControls(); Part(), Find() and Tap() search below hud_ and need it to have
// run.
class HudTest : public WidgetTest {
protected:
    HudTest() {
        FileManager::Configure({.persistent = folder_.path(), .data = folder_.path(), .password = "hud"});
        LocalDataManager::Use(storage_, "0123456789abcdefghij");
        // The wallet, slot and stage set below are all reached through Work, so it has to exist
        // first.
        Work::Create();
        Work::chip()->SetChip(1500, 0);
        Work::gem()->SetServerGem(10, 0);
        Add<ControlManager>();
        Add<KeyInput>();
        KeyInput::SetValid(true);
        // Indexes 0 to 2 cost chips only, 3 and 4 also 1 and 2 gems per spin. NONE is there for a
        // machine without any bets.
        Load<SlotBetDataManager>("slot/bet/betPriceList", R"([{"name": "BETS", "bets": [
            {"price": 100}, {"price": 200}, {"price": 500},
            {"price": 1000, "higherMaxBet": true, "gemPerSpinOnHigherMaxBet": 1},
            {"price": 2000, "higherMaxBet": true, "gemPerSpinOnHigherMaxBet": 2}]},
            {"name": "NONE", "bets": []}])");
        controller_ = Add<HudController>();
        Work::slot()->set_slotHandler(controller_);
        // The default is a free play with the bets of BETS. PlayMission() or another set_machine()
        // replaces it.
        Work::slotStageInfo()->StartFreePlayMode("TEST");
        Work::slotStageInfo()->set_machine(SlotMachineParam(R"({"bet": "BETS"})"));
    }
    // Runs before the members are destroyed, so storage, texts and controller still exist while
    // Work is taken down.
    ~HudTest() override { Work::Destroy(); }

    template <class T>
    Ref<T> Add() {
        return SafeCreateSceneObjectAndAddComponent<T>(nullptr, "Manager");
    }
    template <class T>
    void Load(const std::string& path, const std::string& rows) {
        // The rows are stored under the path first, because the manager created afterwards reads
        // them from there. It gets up to 100 frames to finish. A failure ends only this function,
        // and the caller goes on.
        JsonTextParam text;
        text.set_text(rows);
        LocalDataManager::SetJsonTextParam("Json/" + path, text);
        const auto manager = Add<T>();
        for (int i = 0; i < 100 && !manager->isComplete(); ++i) Frame();
        ASSERT_TRUE(manager->isComplete()) << path;
    }

    // A mission on this machine, with further fields of its record.
    static void PlayMission(const std::string& fields) {
        // The fields follow a comma inside the record, so they need at least one entry and neither
        // outer braces nor a comma at the end.
        const auto stage =
            R"({"stageID": "S", "missions": [{"slotID": "TEST", "bet": "BETS", )" + fields + "}]}";
        Work::slotStageInfo()->StartMissionPlayMode(SlotStageParam(stage), "Win!", "", 0);
    }

    void ShowControls() {
        // The object gets a frame before Init() and another one after it, so that a test finds the
        // controls settled. The three flags are false for a fresh start; a return from a bonus
        // game passes true.
        const ObjectRef object =
            game_.templates().Create("Scene/Casino000/Prefab/Slot/base_game01", root_.get());
        hud_ = object->GetComponent<SlotUIHandler>();
        Frame();
        hud_->Init(*controller_, SlotMissionHandler(), false, false, false);
        Frame();
    }

    template <class T>
    Ref<T> Part(const std::string& name) {
        return SafeGetComponentInChildren<T>(&hud_->object(), name);
    }
    ObjectRef Find(const std::string& name) { return hud_->object().FindBelow(name); }
    void Tap(const std::string& name) {
        WidgetTest::Tap(&Part<Button>(name)->object());
        Frames(9);  // until the button has sprung back
    }
    // Hands over the list and leaves an empty one, so each call tells only what was ordered since
    // the last.
    std::vector<std::string> Orders() { return std::exchange(controller_->orders, {}); }

    // Declared first and so destroyed last: the local data refers to this storage for the whole
    // test.
    MemoryStorage storage_;
    HudTexts texts_;
    Ref<HudController> controller_;
    Ref<SlotUIHandler> hud_;
};

}  // namespace Kd521
