/*
 * Finds the atlas for a sprite name, loads it and then shows the picture. The image type decides
 * which kind of address is asked for; it comes from the template or, failing that, from the name.
 * The loaded atlas is entered in a releaser tied to this object.
 */
#include "ui/widget/pictures/AutoSetAddressableImage.h"

#include "app/remote/AddressUtility.h"
#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "engine/FieldReader.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(AutoSetAddressableImage)

void AutoSetAddressableImage::OnFieldsWritten() {
    if (!imageType_) ResetImageType();
}

void AutoSetAddressableImage::ResetImageType() {
    // The first match wins, so the order counts: "Puzzle_Boss_2" is a NormalBoss, not a
    // PuzzlePiece.
    if (spriteName_.contains("Boss_1"))
        imageType_ = AddressableImageType::PuzzleBoss;
    else if (spriteName_.contains("Boss_2"))
        imageType_ = AddressableImageType::NormalBoss;
    else if (spriteName_.contains("Puzzle"))
        imageType_ = AddressableImageType::PuzzlePiece;
}

void AutoSetAddressableImage::OnStart() {
    if (spriteName_.empty() || !sprite_) return;
    // The releaser has to exist before the loading starts, because SetImageAsync uses it once the
    // atlas is there.
    loadedAssetsReleaser_.emplace(object());
    SetImageAsync();
}

std::string AutoSetAddressableImage::GetAddressableAdress() const {
    if (imageType() == AddressableImageType::Card) return AddressUtility::GetCardAtlasAddress(spriteName_);
    // Without a stage event the address is built with an empty event ID.
    const std::string event = Work::stageEvent() ? Work::stageEvent()->GetValidParam().eventID() : "";
    return AddressUtility::GetPuzzlePieceAtlasAddress(spriteName_, event);
}

Task<void> AutoSetAddressableImage::SetImageAsync() {
    const std::string address = GetAddressableAdress();
    const Ref<Atlas> atlas = co_await UISpriteUtil::ChangeAddressAtlasAsync(sprite_, address, false);
    loadedAssetsReleaser_->AddOrUpdateAssetCount(address, atlas);
    UISpriteUtil::ChangeSprite(sprite_, spriteName_, UISpriteUtil::CHG_ATLAS_SPRITE_MODE::NOP);
}

}  // namespace Kd521
