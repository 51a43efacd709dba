/*
 * Fills a picture with pieces that fly out of boxes, and reports when the last one has landed.
 * Each piece call takes the next free clip panel, puts a copy of the piece into it, moves that
 * panel to the box and starts a routine that brings it back home. The counter curGetPieceNum_ goes
 * up when a flight starts, so quick picks get different panels. The completion event waits for the
 * landing. Dummy pieces fly on copies of a panel and leave the counter alone.
 */
#include "bonus/PuzzleCard.h"

#include "app/sound/SoundManager.h"
#include "bonus/BonusGame.h"
#include "core/SortingLayerName.h"
#include "core/Step.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/bonus/BonusGameImageDataManager.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "engine/ui/Sprite.h"
#include "puzzle/PuzzlePieceOffset.h"

namespace Kd521 {

REGISTER_COMPONENT(PuzzleCard)

namespace {

constexpr Vec3 FULL_SIZE{1, 1, 1}, HOME{0, 0, 0}, NOTHING{0, 0, 0};

void PutOnLayer(const ObjectRef& slot, std::string_view layer) {
    if (const auto panel = SafeGetComponent<Panel>(slot)) panel->SetSortingLayer(std::string(layer));
}

}  // namespace

const RefList<SceneObject>& PuzzleCard::clippingPanelList() const {
    // Searched until found, then kept. The first gap in the numbering ends the list: with 00, 01
    // and 03 present it holds two panels. Its order is the order in which the picture fills.
    if (!clippingPanelList_.empty()) return clippingPanelList_;
    for (std::int32_t i = 0;; ++i) {
        const ObjectRef slot = SafeFindChildren(&object(), fmt::format("clip_panel_{:02}", i));
        if (!slot) return clippingPanelList_;
        clippingPanelList_.push_back(slot);
    }
}

void PuzzleCard::SetChips(std::int64_t chips) {
    if (const auto label = SafeGetComponentInChildren<Label>(&object(), true))
        label->SetText(MsgManager::ToSIPrefixStr(chips, BonusGame::NOMAL_DIGIT, 1, false, true));
}

// ---- Pieces

ObjectRef PuzzleCard::NextSlot() {
    // The count of pieces so far is also the index of the next panel. isComplete guards that
    // index, also for a card without panels, where 0 >= 0 already counts as complete.
    return isComplete() ? nullptr : clippingPanelList()[static_cast<std::size_t>(curGetPieceNum_)];
}

void PuzzleCard::CreatePiece(const ObjectRef& pieceForm, const ObjectRef& boxGroup, const Flight& flight) {
    const ObjectRef slot = NextSlot();
    if (!slot) return;
    InitPiece(slot, pieceForm, boxGroup, nullptr);
    StartRoutine(MovePieceCoroutine(slot, GetMiddlePos(slot, boxGroup), flight, ++curGetPieceNum_));
}

void PuzzleCard::CreatePieceAutoSelect(const ObjectRef& pieceForm, const ObjectRef& boxGroup,
                                       const Flight& flight) {
    const ObjectRef slot = NextSlot();
    if (!slot) return;
    InitPiece(slot, pieceForm, boxGroup, nullptr);
    StartRoutine(MovePieceDirectCoroutine(slot, flight.directTime, ++curGetPieceNum_));
}

void PuzzleCard::CreateDummyPiece(const ObjectRef& pieceForm, const ObjectRef& boxGroup,
                                  const Flight& flight) {
    const ObjectRef slot = NextSlot();
    if (!slot) return;
    // The copy gets the same parent, so the coordinates worked out for the card hold for it too.
    // The free panel itself stays untouched for the next real piece, and the new name keeps the
    // copy from being found as a clip panel.
    const ObjectRef dummy = World::current().Copy(*slot, slot->parent());
    dummy->SetName("dummy");
    InitPiece(dummy, pieceForm, boxGroup, &flight.dummyColor);
    StartRoutine(MoveDummyPieceCoroutine(dummy, GetMiddlePos(dummy, boxGroup), flight));
}

void PuzzleCard::InitPiece(const ObjectRef& slot, const ObjectRef& pieceForm, const ObjectRef& boxGroup,
                           const Color* tint) {
    const auto place = SafeGetComponentInChildren<PuzzlePieceOffset>(slot, true);
    const ObjectRef piece = AddCopy(*pieceForm, place ? &place->object() : slot);
    if (const auto picture = SafeGetComponentInChildren<Sprite>(piece, "s_card")) {
        const std::string slotID = Work::slotStageInfo()->curSlotID();
        picture->SetSprite(BonusGameImageDataManager::GetImageParam(slotID, scoreName_).sprite());
        if (tint) picture->SetColor(*tint);
    }
    piece->SetActive(true);
    slot->SetActive(true);
    // Turns the place of the box into the card's own coordinates: a box group at x 300 and a card
    // at x 100 with scale 0.5 give (300 - 100) / 0.5 = 400. Only scale x is used, so the card must
    // be scaled evenly.
    slot->SetPosition((boxGroup->position() - object().position()) / object().scale().x);
    slot->SetScale(NOTHING);
}

Vec3 PuzzleCard::GetMiddlePos(const ObjectRef& slot, const ObjectRef& boxGroup) const {
    // The same conversion as in InitPiece, with the emphasis locator added and the offset of the
    // piece within its panel taken off. Without a locator the middle is the group itself.
    const ObjectRef middle = SafeFindChildren(boxGroup, "emphasis_locator");
    const auto place = SafeGetComponentInChildren<PuzzlePieceOffset>(slot, true);
    return ((middle ? middle->position() : NOTHING) + boxGroup->position() - object().position() -
            (place ? place->offset() : NOTHING)) /
           object().scale().x;
}

// ---- Flights

Routine PuzzleCard::Move(ObjectRef slot, Vec3 target, Vec3 fromScale, Vec3 toScale, float time) {
    // Slot and vectors are taken by value, because the routine goes on after its caller has
    // returned. The share is capped at 1, so the last step lands exactly on the target however
    // long that frame was.
    PutOnLayer(slot, SortingLayerName::SlotEffect);
    const Vec3 start = slot->position();
    for (float elapsed = 0; elapsed < time;) {
        elapsed += FrameDeltaTime();
        const float share = std::min(elapsed / time, 1.0F);
        slot->SetPosition(start + (target - start) * share);
        slot->SetScale(fromScale + (toScale - fromScale) * share);
        co_await NextFrame();
    }
}

Routine PuzzleCard::MovePieceCoroutine(ObjectRef slot, Vec3 middle, Flight flight, std::int32_t number) {
    constexpr float LOOK = 1;
    co_await Move(slot, middle, NOTHING, flight.middleScale, flight.firstTime);
    co_await GameSeconds(LOOK);
    co_await Move(slot, HOME, flight.middleScale, FULL_SIZE, flight.secondTime);
    OnMove(slot, number);
}

Routine PuzzleCard::MovePieceDirectCoroutine(ObjectRef slot, float time, std::int32_t number) {
    co_await Move(slot, HOME, NOTHING, FULL_SIZE, time);
    OnMove(slot, number);
}

Routine PuzzleCard::MoveDummyPieceCoroutine(ObjectRef slot, Vec3 middle, Flight flight) {
    constexpr float LOOK = 1;
    co_await Move(slot, middle, NOTHING, flight.middleScale, flight.firstTime);
    co_await GameSeconds(LOOK);
    SafeDestroy(slot);
}

void PuzzleCard::OnMove(const ObjectRef& slot, std::int32_t number) {
    slot->SetPosition(HOME);
    slot->SetScale(FULL_SIZE);
    PutOnLayer(slot, SortingLayerName::SlotPerformance);
    SafeSetActive(SafeFindChildren(slot, "s_frame"), true);
    SoundManager::Play(BonusGame::SE_ATARI);
    // The number was fixed when the piece set out. Comparing it, and not the counter, keeps a
    // piece that lands early from completing the picture while the last one is still flying.
    if (number >= pieceNum()) OnComplete();
}

void PuzzleCard::OnComplete() {
    SafeSetActive(SafeFindChildren(&object(), "valid_cursor"), true);
    if (const auto board = SafeGetComponentInChildren<Sprite>(&object(), "chip_board"))
        board->SetSprite("text_base07");
    // Called through a copy, since the event may end in the removal of this card, and OnRemove
    // empties the member.
    const Callback<> completed = onCompleteEvent_;
    completed();
}

}  // namespace Kd521
