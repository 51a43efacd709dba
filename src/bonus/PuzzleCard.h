// A picture in a bonus game that is put together from pieces, and the prize for it.
//
// Its pieces are the children "clip_panel_00" and so on: panels that each show their part of the picture,
// with a PuzzlePieceOffset below them. "valid_cursor" and the plate "chip_board" light up when it is
// complete.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"
#include "engine/ui/Panel.h"

namespace Kd521 {

class PuzzleCard : public SceneObjectBase {
public:
    // How a piece flies: first to the middle, where it can be looked at, then to its place. Seconds.
    struct Flight {
        float firstTime = 0.3F;
        float secondTime = 0.5F;
        float directTime = 1;
        Vec3 middleScale{0.9F, 0.9F, 0.9F};
        Color dummyColor;
    };

    const std::string& scoreName() const { return scoreName_; }
    void SetChips(std::int64_t chips);  // that the picture wins
    void SetOnCompleteEvent(Callback<> event) { onCompleteEvent_ = std::move(event); }

    std::int32_t pieceNum() const { return static_cast<std::int32_t>(clippingPanelList().size()); }
    std::int32_t curGetPieceNum() const { return curGetPieceNum_; }
    bool isComplete() const override { return curGetPieceNum_ >= pieceNum(); }

    // Lets a piece fly here out of a box, whose group has the same parent as this card. The piece counts at
    // once, before it lands.
    void CreatePiece(const ObjectRef& pieceForm, const ObjectRef& boxGroup, const Flight& flight);
    void CreatePieceAutoSelect(const ObjectRef& pieceForm, const ObjectRef& boxGroup, const Flight& flight);
    // A piece that only shows what could have been in the box, and vanishes.
    void CreateDummyPiece(const ObjectRef& pieceForm, const ObjectRef& boxGroup, const Flight& flight);

protected:
    void OnCreate() override { curGetPieceNum_ = 0; }
    void OnRemove() override { onCompleteEvent_ = {}; }

private:
    const RefList<SceneObject>& clippingPanelList() const;
    ObjectRef NextSlot();
    void InitPiece(const ObjectRef& slot, const ObjectRef& pieceForm, const ObjectRef& boxGroup,
                   const Color* tint);
    Vec3 GetMiddlePos(const ObjectRef& slot, const ObjectRef& boxGroup) const;

    Routine MovePieceCoroutine(ObjectRef slot, Vec3 middle, Flight flight, std::int32_t number);
    Routine MovePieceDirectCoroutine(ObjectRef slot, float time, std::int32_t number);
    Routine MoveDummyPieceCoroutine(ObjectRef slot, Vec3 middle, Flight flight);
    Routine Move(ObjectRef slot, Vec3 target, Vec3 fromScale, Vec3 toScale, float time);
    void OnMove(const ObjectRef& slot, std::int32_t number);
    void OnComplete();

    std::string scoreName_ = "NORMAL0";
    std::int32_t curGetPieceNum_ = 0;
    mutable RefList<SceneObject> clippingPanelList_;
    Callback<> onCompleteEvent_;

    TEMPLATE_FIELDS(PuzzleCard, scoreName_)
};

}  // namespace Kd521
