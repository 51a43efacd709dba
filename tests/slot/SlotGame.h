// A player at a slot machine: the whole game without a window, and its server in the same process.
#pragma once

#include <gmock/gmock.h>

#include "app/scene/SceneTransitionManager.h"
#include "app/sound/SoundHandle.h"
#include "data/Work.h"
#include "data/config/WorkConfig.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkChip.h"
#include "engine/sound/Sound.h"
#include "net/GameRequestCode.h"
#include "slot/WorkSlotServerConnector.h"
#include "slot/scene/SlotHandler.h"
#include "tests/data/TestGame.h"

namespace Kd521 {

class SlotGame : public testing::Test {
protected:
    using State = SlotMachineState::ID;

    static constexpr const char* DRAGON = "SLOT_FAFNIR_01";

    SlotGame() { device_.GreetNobody(); }

    // --- the game ---

    void Start() {
        if (!server_) server_.emplace(ServerOptions(device_));
        device_.settings.UseServer(server_->address());
        game_.reset();
        game_.emplace(device_);
        game_->retries = true;
        game_->eachFrame = [this] {
            // Answers arrive with the next frame, however busy the machine is: else a minute of the game's
            // time could pass before them.
            game_->game.devices().http->WaitForAnswers(std::chrono::minutes(1));
            eachFrame_();
        };
        game_->Start();
        Work::config()->isAutoSkipBigWin = true;  // or epic wins wait for a tap
        Work::config()->isAutoSkipBonusGame = true;
    }

    void Enter(const std::string& slotID = DRAGON) {
        if (!game_) Start();
        server_->game().OpenMachine(slotID);
        Work::slotStageInfo()->StartFreePlayMode(slotID);
        Work::lobby()->ChangeGameSceneDirect(slotID, {});
        ASSERT_TRUE(Until([&] { return machine() && machine()->isClosedMissionStartEffect(); }));
        ASSERT_TRUE(Until([] { return !SceneTransitionManager::IsRun(); }));
    }

    void Leave() {
        Work::slot()->ToOtherSceneEndPocessing(Rododivi_Name_Type::ID::LOBBY);
        ASSERT_TRUE(Until([&] { return !machine() && SceneTransitionManager::IsLobbyScene(); }));
        ASSERT_TRUE(Until([] { return !SceneTransitionManager::IsRun(); }));
    }

    // --- the machine ---

    Ref<SlotHandler> machine() const { return Cast<SlotHandler>(Work::slot()->slotHandler()); }

    // One spin by hand, with all that follows it.
    void Spin() {
        ASSERT_TRUE(Until([&] { return CanSpin(); }));
        machine()->Spin();
        game_->Frame();
        ASSERT_TRUE(Until([&] { return CanSpin(); }, 20))
            << SlotMachineState::ID_TO_NAME(machine()->machineState());
    }
    // So many spins or a few more, with all that chance brings.
    void SpinAutomatically(std::int32_t wanted) {
        std::int32_t spins = 0;
        State last = State::IDLE;
        eachFrame_ = [&] {
            if (!machine()) return;
            const State state = machine()->machineState();
            spins += state == State::SPIN_FINISH && last != State::SPIN_FINISH;
            last = state;
            const bool isOn = spins < wanted;
            if (machine()->IsAutoSpin() != isOn && (!isOn || CanSpin())) machine()->AutoSpin(isOn);
        };
        const bool isOver = Until([&] { return spins >= wanted && CanSpin(); }, 120);
        eachFrame_ = [] {};
        ASSERT_TRUE(isOver) << spins << " spins, " << SlotMachineState::ID_TO_NAME(last);
    }
    bool CanSpin() const {
        return machine() && machine()->machineState() == State::IDLE && !machine()->IsInFreeSpinReel() &&
               !Work::slotServerConnector()->IsConnecting();
    }
    bool Until(const std::function<bool()>& holds, int minutes = 1) {
        for (; minutes > 0; --minutes) {
            if (game_->Until(holds)) return true;
        }
        return false;
    }
    void Deal(const std::string& results) {
        if (!game_) Start();
        server_->game().DealSpins(results);
    }

    // Three eggs win three free spins here, and two in a free spin one more. To be called before the start.
    void MakeFreeSpinsFew() {
        device_.ChangeTable("slot/machine/slotParam_001", "[0, 0, 0, 8, 12, 20]", "[0, 0, 1, 3, 12, 20]");
    }

    // The ids of the sounds that have begun since the last call.
    std::vector<std::string> Sounds() {
        auto sounds = dynamic_cast<RecordedSound&>(*game_->game.devices().sound).TakePlayed();
        for (auto& sound : sounds) sound = std::filesystem::path(sound).stem();
        return sounds;
    }

    // The loudness of a sound, in percent of the volume in its table; none when it does not play.
    std::optional<int> Loudness(std::string_view id) {
        for (const auto& handle : game_->game.world().FindComponents<SoundHandle>()) {
            if (!handle->IsSameID(id) || !handle->IsPlaying()) continue;
            return static_cast<int>(std::lround(100 * handle->vol() / handle->soundParam().volume()));
        }
        return std::nullopt;
    }

    // --- what both sides know ---

    std::int64_t ServerChips() {
        const JsonConverter user(server_->game().User());
        return user.Get<std::int64_t>("freeChip") + user.Get<std::int64_t>("purchasedChip");
    }
    void ExpectSameChips() {
        EXPECT_EQ(Work::chip()->Total(), ServerChips());
        using Code = GameRequestCode::ID;
        for (const Code code :
             {Code::SEND_CLIENT_LOG, Code::SEND_CLIENT_SLOT_LOG, Code::SEND_CLIENT_EXCEPTION_LOG}) {
            EXPECT_THAT(server_->game().Logs(static_cast<std::int32_t>(code)), testing::IsEmpty());
        }
    }

    std::function<void()> eachFrame_ = [] {};
    TestDevice device_;
    std::optional<server::GameServer> server_;
    std::optional<TestGame> game_;
};

}  // namespace Kd521
