/*
 * Checks how presentations of the game take turns with windows and with game time. Entries in a
 * board's play list wait until no window is open, stop time while they run, and go on when
 * PlayingFinish() is called. Other tests build windows from ready-made parts, show a single model
 * with its mask and time limit, and follow the static list of living objects. The last one pins
 * the answers of the lookup tables, including those for unknown keys.
 */
#include "engine/ui/Label.h"
#include "tests/data/slot/SlotTest.h"
#include "tests/ui/window/WindowWorld.h"
#include "ui/window/Base_Varn.h"
#include "ui/window/BoardBase.h"
#include "ui/window/GameManagerHandle.h"

namespace Kd384varn {
namespace {

class Presentations : public WindowWorld {
protected:
    // Takes down the order in which the entries were played.
    std::string heard_;
};

TEST_F(Presentations, PlayOneAfterTheOther) {
    GameManagerHandle scene(root_);
    const auto board = scene.AddBoard<Board2DFafnir01>();
    // Asking for BoardGame finds the board that is already there instead of adding a second one.
    EXPECT_EQ(scene.AddBoard<BoardGame>(), board);
    BoardManager::CreateBoard("Plain");
    board->AddBoardPlayList([&] { heard_ += "first "; });
    board->AddBoardPlayList([&] {
        heard_ += "second ";
        // This entry ends itself inside its own callback, so the third must follow without another
        // call from outside. That is why a single frame later both "second " and "third " have
        // been heard.
        board->PlayingFinish();
    });
    board->AddBoardPlayList([&] { heard_ += "third "; });
    Frames(3);
    EXPECT_EQ(heard_, "");  // a window holds the game
    BoardManager::CloseBoard("Plain");
    Frames(3);
    EXPECT_EQ(heard_, "first ");
    // Time stands still while an entry plays, and runs again two frames after the last has
    // finished.
    EXPECT_EQ(timeScale(), 0);
    board->PlayingFinish();
    Frame();
    EXPECT_EQ(heard_, "first second third ");
    board->PlayingFinish();
    Frames(2);
    EXPECT_EQ(timeScale(), 1);
    EXPECT_FALSE(board->isPlaying());
}

TEST_F(Presentations, AreBuiltFromStandardParts) {
    const auto board = Add<BoardGame>();
    EXPECT_FALSE(board->GeneralWindow00_Part({}, {}, 50, 50, {}, "Hello"));  // its template is not loaded
    for (const char* const name : {"GeneralWindow00", "Window_00"}) Load(name);
    // The width 50 comes out as 200, while the height 900 stays as passed. UP_LEFT shows as a turn
    // of 90 degrees with a vertical flip.
    const ObjectRef window = board->GeneralWindow00_Part(
        {1, 2, 0}, {5, 6, 0}, 50, 900, BoardBase::GENERAL_WINDOW_DIRCTION::UP_LEFT, "Hello");
    ASSERT_TRUE(window);
    const auto sprite = window->GetComponentInChildren<Sprite>();
    EXPECT_EQ(sprite->size(), Vec2(200, 900));
    EXPECT_EQ(sprite->object().rotation(), 90);
    EXPECT_TRUE(sprite->flipY());
    EXPECT_EQ(window->GetComponentInChildren<Label>()->text(), "Hello");
    // The templates are loaded by now; this call yields nothing because the first window is still
    // there.
    EXPECT_FALSE(board->GeneralWindow00_Part({}, {}, 50, 50, {}, "Again"));

    int clicks = 0;
    const auto button = board->GeneralButton02_Part(window, {}, "Go", [&] { ++clicks; });
    button->Release();
    EXPECT_EQ(clicks, 1);
    board->Frame00({}, "Title", "Text", {});
    EXPECT_TRUE(BoardManager::IsOpen("Window_00"));
    board->Frame00_Out();
    EXPECT_TRUE(BoardManager::IsClose("Window_00"));
}

// Ends by itself after one second and counts how often it was ended. The base does its own
// cleaning up before the count rises.
class Win : public UIBoardBase_Varn {
public:
    float autoSkipTime_() const override { return 1; }
    void Uninit() override {
        UIBoardBase_Varn::Uninit();
        ++ends;
    }
    int ends = 0;
};

TEST_F(Presentations, ShowOneModelAtATime) {
    const auto win = root_->AddComponent<Win>();
    // There is nothing to play before CreateModel, and once a model exists no second one may be
    // created.
    EXPECT_FALSE(win->IsCanPlay());
    win->CreateModel(BoardManager::GetLoadPath("Plain", true), true, true);
    EXPECT_FALSE(win->IsCanCreate());
    EXPECT_EQ(mask().sortingOrder(), -10);
    EXPECT_EQ(PanelOf(win->thisModel()).depth(), 10000);
    win->Init();
    // The time limit must run out even while game time stands still. It is not reached after 29
    // frames, but it is after 31.
    world().clock().SetTimeScale(0);
    Frames(29);
    EXPECT_EQ(win->ends, 0);
    Frames(2);
    EXPECT_EQ(win->ends, 1);
    EXPECT_FALSE(WindowMaskManager::IsActive());

    // Finish() below is tried with game data and a slot handler in place. The fixture's destructor
    // destroys Work again.
    Work::Create();
    Work::slot()->set_slotHandler(Add<TestSlotHandler>());
    const auto queue = Add<BoardGame>();
    world().clock().SetTimeScale(1);
    // An entry that never finishes by itself, so it is Finish() that has to end it.
    queue->AddBoardPlayList([] {});
    Frames(2);
    int heard = 0;
    // The second call finds nothing left to finish and must not report again, so heard stays at 1.
    for (int i = 0; i < 2; ++i) win->Finish(true, [&] { ++heard; });
    EXPECT_EQ(heard, 1);
    EXPECT_FALSE(queue->isPlaying());
    EXPECT_TRUE(win->IsCanCreate());
}

TEST_F(Presentations, AreListedUntilTheyAreDestroyed) {
    // The list is static and may hold objects already, so sizes are compared with this one.
    const std::size_t before = Base_Varn::baseObjList().size();
    const Ref<Base_Varn> win = root_->AddComponent<Win>();
    // Adding twice makes no second entry, and RemoveList leaves an object listed as long as it
    // lives. After Destroy() the same call takes it out.
    for (int i = 0; i < 2; ++i) Base_Varn::AddList(win);
    Base_Varn::RemoveList(win);
    EXPECT_EQ(Base_Varn::baseObjList().size(), before + 1);
    win->Destroy();
    Base_Varn::RemoveList(win);
    EXPECT_EQ(Base_Varn::baseObjList().size(), before);
}

// Strings are compared exactly as they stand, spelling included, since other data may refer to
// them. Ids outside a table give -1 and unknown names the empty id. For XmlType the way from id to
// name works, while the same name leads back to XML_TYPE_NULL.
TEST(LegacyTypes, KeepTheirTables) {
    EXPECT_EQ(Board_Type::ID_TO_FILE(Board_Type::ID::FIREWORKS_01), "Fireworks01");
    EXPECT_EQ(Board_Type::ID_TO_IDX(Board_Type::ID::COUNT), -1);
    EXPECT_EQ(Board_Type::FILE_TO_ID("GeneralWindow01"), Board_Type::ID::GENERAL_WINDOW_01);
    EXPECT_EQ(Board_Type::FILE_TO_ID("x"), Board_Type::ID::NONE);
    EXPECT_EQ(UI_Type::NAME_TO_FILE("WIN_CHIPS_NUMBER"), "l_UiWin_numeber");
    EXPECT_EQ(XmlType::ID_TO_NAME(XmlType::ID::XML_TYPE_BONUS_TABLE), "BonusTable");
    EXPECT_EQ(XmlType::NAME_TO_ID("BonusTable"), XmlType::ID::XML_TYPE_NULL);
    EXPECT_EQ(XmlType::ID_TO_FILE(XmlType::ID::XML_TYPE_BONUS_TABLE), "");
    EXPECT_EQ(HowToPlayPanelType::ID_TO_IDX(HowToPlayPanelType::ID::NONE), -1);
    EXPECT_EQ(HowToPlayPanelType::NAME_TO_ID(""), HowToPlayPanelType::ID::BASIC);
    EXPECT_EQ(Bet_Table_Type::NAME_TO_ID("min"), Bet_Table_Type::ID::NONE);
}

}  // namespace
}  // namespace Kd384varn
