// Plays presentations of the slot scene one after another, while the game stands still; and builds a few
// standard parts of windows. The game uses neither so far: its presentations follow each other by their
// callbacks.
//
//     board->AddBoardPlayList([] { ShowBigWin(); });      ... which calls PlayingFinish at its end
#pragma once

#include <deque>

#include "core/SceneObjects.h"
#include "core/SingletonSceneObject.h"
#include "engine/Callback.h"
#include "ui/window/BoardManager.h"
#include "ui/window/Button.h"
#include "ui/window/LegacyTypes.h"

namespace Kd384varn {

class BoardBase : public SingletonSceneObject<BoardBase> {
public:
    static constexpr const char* ROOT_NAME = "UI Root";
    static constexpr const char* BOARD_PARENT_NAME = "Board";

    // To which side a window points, and at which end of that side.
    MEMBER_ENUM(GENERAL_WINDOW_DIRCTION, LEFT_UP, LEFT_DOWN, DOWN_LEFT, DOWN_RIGHT, RIGHT_DOWN, RIGHT_UP,
                UP_RIGHT, UP_LEFT)

    // --- the queue ---
    void AddBoardPlayList(Callback<> play);
    void PlayingFinish() { isPlaying_ = false; }  // called by the presentation that plays
    bool isPlaying() const { return isPlaying_; }

    // --- parts; none when the board cannot be created ---
    // Below the object "Board" of the UI root, unless a parent is given.
    bool Create(const std::string& name, Vec3 pos, bool isGen, const ObjectRef& parent = {},
                WIDGETLAYER layer = WIDGETLAYER::BOARD);
    ObjectRef GeneralWindow00_Part(Vec3 pos, Vec3 contentPos, float sizeX, float sizeY,
                                   GENERAL_WINDOW_DIRCTION dir, const std::string& content,
                                   const ObjectRef& subObj = {});
    ObjectRef GeneralWindow01_Part(Vec3 pos, Vec3 contentPos, float sizeX, float sizeY,
                                   const std::string& content, const ObjectRef& subObj = {});
    // The board manager forgets these buttons at once, so that there can be several.
    void GeneralButton00_Part(Vec3 pos, const std::string& content, Callback<> event,
                              WIDGETLAYER layer = WIDGETLAYER::WINDOW);
    Ref<Button_2D> GeneralButton02_Part(const ObjectRef& parent, Vec3 localPos, const std::string& content,
                                        Callback<> event, WIDGETLAYER layer = WIDGETLAYER::WINDOW);
    void Frame00(Vec3 pos, const std::string& title, const std::string& content, Vec3 contentPos,
                 WIDGETLAYER layer = WIDGETLAYER::BOARD);

    // These parts leave by their animations.
    void GeneralWindow00_Part_Out() { Out(Board_Type::ID::GENERAL_WINDOW_00); }
    void GeneralWindow01_Part_Out() { Out(Board_Type::ID::GENERAL_WINDOW_01); }
    void Frame00_Out() { Out(Board_Type::ID::FRAME_00); }
    void GeneralWindow00_Part_Delete();  // at once

    void Mask();
    void Mask_Out();

private:
    Routine Play();
    static void BoardPlayFinish();

    const ObjectRef& boardParent();
    // Creates the board of a type and gives its record; none when that fails.
    Ref<BoardManager::MessagePara> CreatePart(Board_Type::ID type, const ObjectRef& parent,
                                              WIDGETLAYER layer);
    ObjectRef CreateWindow(Board_Type::ID type, WIDGETLAYER layer, Vec3 pos, Vec3 contentPos, Vec2 size,
                           const std::string& content, const ObjectRef& subObj);
    static void Out(Board_Type::ID type);

    std::deque<Callback<>> boardPlayList_;
    ObjectRef boardParent_;
    bool isPlaying_ = false;
};

// The boards of the slot scene.
class BoardGame : public BoardBase {};
class Board2DFafnir01 : public BoardGame {};

}  // namespace Kd384varn
