// Somebody who taps whatever there is, at machines and between them, while the server is away now and then.
// SEED=N lets another one play; run many after a change of states, scenes or windows.
#include <random>

#include "SlotGame.h"
#include "engine/art/Display.h"
#include "engine/ui/PointerInput.h"
#include "ui/dialog/UIWaitForOrderWindow.h"

namespace Kd521 {
namespace {

// Plays the whole game by chance and checks after each of twelve rounds that the lobby can still
// be reached and that client and server count the same chips. PlayForAWhile taps what Touchable
// finds while server faults may be on, and FindsTheLobby then closes whatever is open. Choices
// come from one generator seeded by SEED, and history_ gathers the touched names, so that a
// failure can be read and played again.
class RandomPlayer : public SlotGame {
protected:
    // From 0 up to, but not including, the end.
    std::int32_t Pick(std::size_t end) { return static_cast<std::int32_t>(random_() % end); }

    // Where something can be touched, by its name.
    std::vector<std::pair<std::string, Vec2>> Touchable() {
        std::vector<std::pair<std::string, Vec2>> places;
        for (const auto& collider : game_->game.world().FindComponents<BoxCollider>()) {
            // Only colliders with a reachable point count, so something covered or out of reach is
            // not offered. Names are copied, since the objects may be gone a frame later.
            const auto reach = game_->game.screen().input().FindReach(collider->object());
            if (reach.point) places.emplace_back(collider->object().name(), *reach.point);
        }
        return places;
    }
    void Push(const PlatformEvent& event) {
        game_->game.screen().display().Push(event);
        // Each event gets a frame of its own, so pressing and releasing never fall into the same
        // frame.
        game_->Frame();
    }
    void Touch(const std::string& name, Vec2 place) {
        history_ += name + " ";
        Push({.kind = PlatformEvent::Kind::PointerDown, .pointer = 0, .position = place});
        Push({.kind = PlatformEvent::Kind::PointerUp, .pointer = 0, .position = place});
    }

    void PlayForAWhile() {
        constexpr std::int32_t TAPS = 40, PATIENCE = 12, LONG_BREAK = 200;
        // "none" stands here twice, so that half of the rounds on average run without a fault.
        const std::vector<std::string> faults{"cut", "http500", "none", "none"};
        server_->game().Fail("ALL", faults[static_cast<std::size_t>(Pick(faults.size()))], 5 + Pick(10));
        for (std::int32_t i = 0; i < TAPS; ++i) {
            if (const auto places = Touchable(); !places.empty()) {
                const auto& [name, place] = places[static_cast<std::size_t>(Pick(places.size()))];
                Touch(name, place);
            }
            if (Pick(20) == 0) {
                Push({.kind = PlatformEvent::Kind::KeyDown, .text = "Space"});
                Push({.kind = PlatformEvent::Kind::KeyUp, .text = "Space"});
            }
            // About one tap in five is followed by a break of up to 199 frames, the others by 0 to
            // 11.
            for (std::int32_t frames = Pick(Pick(5) == 0 ? LONG_BREAK : PATIENCE); frames > 0; --frames)
                game_->Frame();
        }
        // The server has to answer normally again before the chips are compared.
        server_->game().Fail("ALL", "none");
    }

    // Out of every window and every machine, by what a player can see.
    bool FindsTheLobby() {
        constexpr const char* LOBBY = "slot_list";  // machines may lie below the drawer of friends
        constexpr std::int32_t ATTEMPTS = 100, FRAMES = 60;
        for (std::int32_t i = 0; i < ATTEMPTS; ++i) {
            for (std::int32_t frame = 0; frame < FRAMES; ++frame) game_->Frame();
            const auto places = Touchable();
            // The order is a ranking: the lobby ends the search, otherwise the first name found is
            // tapped. Only one tap is made per attempt, because it may change everything that was
            // collected in places.
            for (const char* const way : {LOBBY, "CloseButton", "ui_000_045", "fullscreen_button", "home",
                                          "collect", "button", "Button", "s_buttonStop_button"}) {
                const auto found = std::ranges::find(places, way, &std::pair<std::string, Vec2>::first);
                if (found == places.end()) continue;
                if (found->first == LOBBY) return true;
                Touch(found->first, found->second);
                break;
            }
        }
        return false;
    }

    // Must stay above random_, since members are initialised in the order of their declaration.
    const std::string seed_ = std::getenv("SEED") ? std::getenv("SEED") : "1";
    std::mt19937 random_{static_cast<std::uint32_t>(std::stoul(seed_))};
    std::string history_;
};

TEST_F(RandomPlayer, AlwaysFindsTheLobbyAndLosesNothing) {
    Enter();
    Leave();
    for (std::int32_t i = 0; i < 12; ++i) {
        PlayForAWhile();
        ASSERT_TRUE(FindsTheLobby()) << "seed " << seed_ << ": " << history_;
        // A running transition or an open order window would mean that the chips may still be
        // changing.
        ASSERT_TRUE(
            Until([] { return !SceneTransitionManager::IsRun() && !UIWaitForOrderWindow::IsOpen(); }));
        ASSERT_EQ(Work::chip()->Total(), ServerChips()) << "seed " << seed_ << ": " << history_;
    }
    const auto code = static_cast<std::int32_t>(GameRequestCode::ID::SEND_CLIENT_SLOT_LOG);
    EXPECT_THAT(server_->game().Logs(code), testing::IsEmpty()) << "seed " << seed_ << ": " << history_;
}

}  // namespace
}  // namespace Kd521
