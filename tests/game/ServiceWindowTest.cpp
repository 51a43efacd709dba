/*
 * Drives the window that stands in for platform services, inside a headless game whose display is
 * scripted. The fixture attaches the window to the game's service desk; the tests then ask the
 * desk, the social network or the keyboard for something and look at the window's effect on the
 * world, the clock or the returned entry. Input is only queued when it is pushed, and a later
 * RunFrame takes it up, so what it causes is checked after a frame.
 */
#include "game/ServiceWindow.h"

#include <gtest/gtest.h>

#include <fstream>

#include "core/MsgText.h"
#include "engine/Game.h"
#include "engine/art/Display.h"
#include "engine/device/Keyboard.h"
#include "engine/device/SocialNetwork.h"

namespace game {
namespace {

using namespace engine;

class ServiceWindowTest : public testing::Test {
protected:
    // The members declared below are built before this body runs, so devices_ already refers to
    // the live game.
    ServiceWindowTest() { ServiceWindow::OpenFor(*devices_.desk); }

    // Presses and releases at a point where the input can reach the object, both within one frame.
    // An absent or unreachable object gives no point and fails with its name. The ASSERT leaves
    // only Tap, so the calling test goes on.
    void Tap(const char* name) {
        const auto object = game_.world().Find(name);
        const auto point = object ? game_.screen().input().FindReach(*object).point : std::nullopt;
        ASSERT_TRUE(point) << name;
        game_.screen().display().Push({.kind = PlatformEvent::Kind::PointerDown, .position = *point});
        game_.screen().display().Push({.kind = PlatformEvent::Kind::PointerUp, .position = *point});
        game_.RunFrame();
    }

    Game game_{MakeHeadlessDevices({.assets = SOURCE_ROOT "/assets"}), ScriptedDisplay(),
               SOURCE_ROOT "/assets", Game::Face::Headless};
    // Must stay below game_, because members are initialised in the order of declaration.
    Devices& devices_ = game_.devices();
};

TEST_F(ServiceWindowTest, TakesAnAnswerFromThePlayer) {
    std::vector<std::string> said;
    devices_.desk->Ask({"ads", "An advertisement", {"Finished", "Skipped"}},
                       [&](const std::string& answer) { said.push_back(answer); });
    game_.RunFrame();
    EXPECT_TRUE(said.empty());
    EXPECT_EQ(game_.world().clock().timeScale(), 0) << "reels that turn by themselves spend chips unseen";
    Tap("Skipped");
    game_.RunFrame();
    EXPECT_EQ(game_.world().clock().timeScale(), 1);
    EXPECT_EQ(said, std::vector<std::string>{"Skipped"});
    for (int i = 0; i < 15; ++i) game_.RunFrame();  // it shrinks away
    EXPECT_FALSE(game_.world().Find("ServiceWindow"));
}

// Also before the first table of texts has come.
TEST_F(ServiceWindowTest, SpeaksToThePlayerInWords) {
    std::ifstream file(SOURCE_ROOT "/assets/Json/Message/start.json");
    const std::string texts(std::istreambuf_iterator<char>(file), {});
    Kd521::MsgText::SetOwnTexts(Kd521::JsonList<Kd521::MsgData>(texts));
    devices_.social->LogInWithReadPermissions({}, {});
    game_.RunFrame();
    const auto read = [&](const char* path) {
        return game_.world().Find(path)->GetComponentInChildren<Label>(true)->text();
    };
    EXPECT_EQ(read("title"), "Social network");
    EXPECT_EQ(read("text"), "Do you want to log in to the social network?\nYour name there:");
    EXPECT_EQ(read("LoggedIn"), "Log in");
    EXPECT_EQ(read("Refused"), "Cancel");
    EXPECT_EQ(read("FriendsHidden"), "Log in without friends");
    // The texts were set by a static call and would outlast this test, so they are emptied again.
    Kd521::MsgText::SetOwnTexts({});
}

TEST_F(ServiceWindowTest, StandsInForTheKeyboard) {
    // Six letters are typed against a limit of 5: the first replaces "Bob", the "n" finds no room,
    // and "Julia" remains.
    const auto entry = devices_.keyboard->Open({.text = "Bob", .limit = 5});
    for (int i = 0; i < 2; ++i) game_.RunFrame();
    // In place of the old name, as long as there is room.
    for (const char* letter : {"J", "u", "l", "i", "a", "n"})
        game_.screen().display().Push({.kind = PlatformEvent::Kind::Text, .text = letter});
    game_.RunFrame();
    EXPECT_EQ(entry->status, Keyboard::Status::Visible);
    game_.screen().display().Push({.kind = PlatformEvent::Kind::KeyDown, .text = "Return"});
    game_.RunFrame();
    EXPECT_EQ(entry->status, Keyboard::Status::Done);
    EXPECT_EQ(entry->text, "Julia");
}

}  // namespace
}  // namespace game
