/*
 * Runs queued presentations from a routine that stops game time and switches notices off, and,
 * apart from that, builds windows, buttons and frames from templates. The routine takes callbacks
 * from the front of the list and waits after each until isPlaying_ falls. A part is built through
 * CreatePart, which lets the board manager create the board and gives back its record; the builder
 * then fills in position, text and events. Windows and the frame stay in their record, by which
 * Out finds them again, while buttons are taken out of it at once.
 */
#include "ui/window/BoardBase.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "core/TimeUtil.h"
#include "engine/FieldReader.h"
#include "ui/dialog/info/NoticeGameManager.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/window/TimeScale.h"
#include "ui/window/UIParts.h"
#include "ui/window/WindowMaskManager.h"

namespace Kd384varn {

REGISTER_COMPONENT(BoardBase)
REGISTER_COMPONENT(BoardGame)
REGISTER_COMPONENT(Board2DFafnir01)

// ---- The queue

void BoardBase::AddBoardPlayList(Callback<> play) {
    boardPlayList_.push_back(std::move(play));
    // Play is started by the entry that makes the list one long. An entry that arrives before that
    // one has been taken off makes it two, and is left to the routine already started.
    if (boardPlayList_.size() == 1) StartRoutine(Play());
}

// Goes on until the list is empty. A presentation has to reach PlayingFinish: until it does, game
// time stays at 0 and notices stay off.
Routine BoardBase::Play() {
    co_await WaitTimeScaleYield();
    NoticeGameManager::set_isEnabled(false);
    // Held under the PERFORMANCE flag, while masked boards hold time under WINDOW. BoardPlayFinish
    // has to reset the same flag.
    TimeScale::SetTimeScale(0, TimeScale::TIME_SCALE_FLAG::PERFORMANCE);
    while (!boardPlayList_.empty()) {
        // Set before the call, because a presentation may finish within it. Set afterwards, it
        // would overwrite PlayingFinish, and the loop below would wait for ever.
        isPlaying_ = true;
        Callback(boardPlayList_.front())();
        // Taken off after the call, so a presentation that queues another from within its own call
        // finds two entries and starts no second routine.
        boardPlayList_.pop_front();
        while (isPlaying_) co_await NextFrame();
    }
    BoardPlayFinish();
}

void BoardBase::BoardPlayFinish() {
    TimeScale::TimeScaleReset(1, TimeScale::TIME_SCALE_FLAG::PERFORMANCE);
    NoticeGameManager::set_isEnabled(true);
}

// ---- Parts

namespace {

// The sprite of the board's first PartSprite with the number 0.
Ref<Sprite> SpriteOf(const ObjectRef& board) {
    const auto part = FindUIPart<parts::Sprite>(board, 0);
    return part ? part->GetComponent<Sprite>() : nullptr;
}

}  // namespace

const ObjectRef& BoardBase::boardParent() {
    // Searched again as long as the reference is empty, so asking before the UI root exists does
    // no lasting harm.
    if (!boardParent_) boardParent_ = SafeFindPath(World::current().Find(ROOT_NAME), BOARD_PARENT_NAME);
    return boardParent_;
}

bool BoardBase::Create(const std::string& name, Vec3 pos, bool isGen, const ObjectRef& parent,
                       WIDGETLAYER layer) {
    const auto& manager = BoardManager::instance();
    // The object "Board" has to exist even when another parent is given, since boardParent() is
    // asked before the manager creates anything.
    return manager && boardParent() &&
           manager->CreateMessage(name, {.pos = pos, .allUse = isGen, .layer = layer},
                                  parent ? parent : boardParent());
}

Ref<BoardManager::MessagePara> BoardBase::CreatePart(Board_Type::ID type, const ObjectRef& parent,
                                                     WIDGETLAYER layer) {
    // A type without a file name gives no record and creates nothing. The record is looked up
    // under the file name, the same key that Out uses later.
    const std::string file(Board_Type::ID_TO_FILE(type));
    return !file.empty() && Create(file, Vec3(0), true, parent, layer) ? BoardManager::GetMessageParam(file)
                                                                       : nullptr;
}

ObjectRef BoardBase::CreateWindow(Board_Type::ID type, WIDGETLAYER layer, Vec3 pos, Vec3 contentPos,
                                  Vec2 size, const std::string& content, const ObjectRef& subObj) {
    const auto board = CreatePart(type, nullptr, layer);
    if (!board) return nullptr;
    const auto animator = GetAnimator(board->obj);
    // Below the animated object, subObj moves along with the window's animation. Without an
    // animator it keeps its parent.
    if (subObj && animator) subObj->SetParent(&animator->object());
    board->obj->SetPosition(pos);
    if (const auto label = FindUIPart<parts::Label>(board->obj, 0)) {
        label->object().SetPosition(contentPos);
        label->Text(content);
    }
    if (const auto sprite = SpriteOf(board->obj)) sprite->SetSize(size);
    return board->obj;
}

ObjectRef BoardBase::GeneralWindow00_Part(Vec3 pos, Vec3 contentPos, float sizeX, float sizeY,
                                          GENERAL_WINDOW_DIRCTION dir, const std::string& content,
                                          const ObjectRef& subObj) {
    // Each side is held between 200 and 99999: 150 by 300 becomes 200 by 300.
    const ObjectRef window =
        CreateWindow(Board_Type::ID::GENERAL_WINDOW_00, WIDGETLAYER::WINDOW, pos, contentPos,
                     glm::clamp(Vec2(sizeX, sizeY), 200.F, 99999.F), content, subObj);
    const auto sprite = SpriteOf(window);
    if (!sprite) return window;

    // The template points to the right, at its lower end.
    using enum GENERAL_WINDOW_DIRCTION;
    // isAcross turns the pointer to the left side, isMirrored moves it to the other end of its
    // side. RIGHT_DOWN needs neither, as it is the template itself.
    const bool isAcross = dir == LEFT_UP || dir == LEFT_DOWN;
    const bool isMirrored = dir == LEFT_UP || dir == DOWN_RIGHT || dir == RIGHT_UP || dir == UP_LEFT;
    sprite->SetFlip(isAcross, isMirrored);
    // A turn by -90 takes right to down and the lower end to the left, which is DOWN_LEFT;
    // mirrored, the upper end goes to the right, which is DOWN_RIGHT. A turn by 90 gives UP_RIGHT,
    // or mirrored UP_LEFT. The size turns along: a sprite of 400 by 200 stands 200 wide and 400
    // high.
    if (dir == DOWN_LEFT || dir == DOWN_RIGHT) sprite->object().SetRotation(-90);
    if (dir == UP_LEFT || dir == UP_RIGHT) sprite->object().SetRotation(90);
    return window;
}

// Differs from the other window in having no direction, a least side of 100 and a layer of its
// own.
ObjectRef BoardBase::GeneralWindow01_Part(Vec3 pos, Vec3 contentPos, float sizeX, float sizeY,
                                          const std::string& content, const ObjectRef& subObj) {
    return CreateWindow(Board_Type::ID::GENERAL_WINDOW_01, WIDGETLAYER::LAYER_400, pos, contentPos,
                        glm::clamp(Vec2(sizeX, sizeY), 100.F, 99999.F), content, subObj);
}

void BoardBase::GeneralButton00_Part(Vec3 pos, const std::string& content, Callback<> event,
                                     WIDGETLAYER layer) {
    const auto board = CreatePart(Board_Type::ID::BUTTON_00, nullptr, layer);
    if (!board) return;
    board->obj->SetPosition(pos);
    board->obj->GetComponentInChildren<Button>()->AddDeleTriggerEvent(std::move(event));
    board->obj->GetComponentInChildren<Label>()->SetText(content);
    // With the record emptied, neither Out nor DeleteMessage reaches this button by its name any
    // more.
    board->obj = nullptr;
}

Ref<Button_2D> BoardBase::GeneralButton02_Part(const ObjectRef& parent, Vec3 localPos,
                                               const std::string& content, Callback<> event,
                                               WIDGETLAYER layer) {
    const auto board = CreatePart(Board_Type::ID::BUTTON_00, parent, layer);
    if (!board) return nullptr;
    const ObjectRef object = std::exchange(board->obj, nullptr);
    object->SetPosition(localPos);
    object->GetComponentInChildren<Label>()->SetText(content);
    const auto button = object->GetComponentInChildren<Button_2D>();
    button->AddDeleTriggerEvent(std::move(event));
    button->Shine(true);
    return button;
}

// The record keeps this object, so that Frame00_Out can find it. A template without a "Title" or
// "Content" is accepted; that text is then left out.
void BoardBase::Frame00(Vec3 pos, const std::string& title, const std::string& content, Vec3 contentPos,
                        WIDGETLAYER layer) {
    const auto board = CreatePart(Board_Type::ID::FRAME_00, nullptr, layer);
    if (!board) return;
    SoundManager::Play(SEName::WindowOpen, {.soundObject = board->obj});
    board->obj->SetPosition(pos);
    if (const auto label = FindChildObjectByName<Label>(board->obj, "Title")) label->SetText(title);
    if (const auto label = FindChildObjectByName<Label>(board->obj, "Content")) {
        label->SetText(content);
        label->object().SetPosition(contentPos);
    }
}

void BoardBase::Out(Board_Type::ID type) {
    const std::string file(Board_Type::ID_TO_FILE(type));
    const auto board = BoardManager::GetMessageParam(file);
    if (!board || !board->obj) return;
    // The trigger comes first, because AnimatorParameter finds the object through the record. Once
    // the record is empty, a second Out returns early, and a new window of this type need not wait
    // for the old one's animation.
    BoardManager::instance()->AnimatorParameter(file, "out");
    board->obj = nullptr;
}

// Destroys the window without an animation. After Out the record is empty, so this leaves a
// departing window alone.
void BoardBase::GeneralWindow00_Part_Delete() {
    const auto& manager = BoardManager::instance();
    if (manager)
        manager->DeleteMessage(std::string(Board_Type::ID_TO_FILE(Board_Type::ID::GENERAL_WINDOW_00)));
}

void BoardBase::Mask() {
    WindowMaskManager::CreateMask();
}
void BoardBase::Mask_Out() {
    WindowMaskManager::RemoveMask();
}

}  // namespace Kd384varn
