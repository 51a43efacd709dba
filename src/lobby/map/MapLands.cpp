/*
 * Divides a long map into lands and shows them by swapping sprites. Init turns the stages where
 * lands begin into borders, counted in pieces of ground. From then on the ground asks for its
 * picture piece by piece through a callback, while the sky follows the scroll offset on every
 * update. Both find their land through LandOf, which relies on the borders being in ascending
 * order.
 */
#include "lobby/map/MapLands.h"

#include "data/lobby/DicAreaDataParam.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(MapLands)

std::vector<MapLands::Land> MapLands::Along(std::int32_t lastStage) {
    constexpr Land ROUND[] = {{1, "meadow"},   {41, "autumn"}, {81, "snow"},
                              {131, "desert"}, {181, "coast"}, {231, "clouds"}};
    constexpr std::int32_t SECOND_ROUND = 281, LENGTH = 50;  // from then on all are equally long
    std::vector<Land> lands(std::begin(ROUND), std::end(ROUND));
    for (std::int32_t stage = SECOND_ROUND; stage <= lastStage; stage += LENGTH) {
        // The size so far picks the next name: with six lands, stage 281 is meadow again and stage
        // 331 autumn.
        lands.push_back({stage, ROUND[lands.size() % std::size(ROUND)].name});
    }
    // Init looks up the first stage of each land, so lands beyond the last stage have to go. With
    // 100 stages, three remain.
    std::erase_if(lands, [lastStage](const Land& land) { return land.firstStage > lastStage; });
    return lands;
}

void MapLands::Init(const DicAreaDataParam& area) {
    const auto stages = area.stageData();
    const auto& ground = objRef_->wrapContent_;
    for (const Land& land : Along(static_cast<std::int32_t>(stages.size()))) {
        const float x = stages[static_cast<std::size_t>(land.firstStage - 1)].GetLocalPosition().x;
        const float piece = std::floor(x * objRef_->mapScale() / ground->itemSize());
        // Borders are appended, so Init may run only once. They must be complete before the
        // callback is set, because ShowGround reads them.
        borders_.push_back({static_cast<std::int32_t>(piece) - (borders_.empty() ? 1 : 0), land.name});
    }
    const auto findSky = [this](const char* name) {
        return SafeGetComponent<Sprite>(SafeFindChildren(objRef_->backGroundLocator_, name));
    };
    sky_ = findSky("sky");
    nextSky_ = findSky("next_sky");
    ground->SetItemCallback({this, &MapLands::ShowGround});
    ground->Reposition();
    ground->Wrap();
}

// The land at this piece of ground: the last one that has begun.
std::size_t MapLands::LandOf(std::int32_t piece) const {
    // With borders at -1, 4 and 9, piece 3 gives land 0 and piece 4 gives land 1. Pieces before
    // the first border also count as land 0.
    const auto next = std::ranges::upper_bound(borders_, piece, {}, &Border::piece);
    return next == borders_.begin() ? 0 : static_cast<std::size_t>(next - borders_.begin()) - 1;
}

void MapLands::ShowGround(SceneObject& piece, std::int32_t index) {
    const auto ground = piece.GetComponentInChildren<Sprite>(true);
    if (!ground) return;
    const std::size_t land = LandOf(index);
    // The border piece shows a picture that joins both lands, such as ground_meadow_autumn.
    const bool isBorder = land > 0 && borders_[land].piece == index;
    ground->SetSprite(isBorder ? fmt::format("ground_{}_{}", borders_[land - 1].name, borders_[land].name)
                               : fmt::format("ground_{}", borders_[land].name));
}

// The sky changes while the border crosses the view. Elsewhere one picture is drawn.
void MapLands::AfterUpdate() {
    constexpr float WAY = 1.5F;  // in pieces of ground
    if (borders_.empty() || !sky_ || !nextSky_) return;
    const float place = objRef_->scrollPanel_->clipOffset().x / objRef_->wrapContent_->itemSize();
    // Looking half the way ahead finds the new land as soon as its fade begins. For a border at 4,
    // the share is 0 at place 3.25, 0.5 at 4 and 1 at 4.75.
    const std::size_t land = LandOf(static_cast<std::int32_t>(std::floor(place + WAY / 2)));
    const float share =
        land == 0 ? 1 : std::min((place - static_cast<float>(borders_[land].piece)) / WAY + 0.5F, 1.F);
    const bool isBetween = share < 1;
    // During the fade the old land stays in full behind, and the new one grows opaque over it.
    sky_->SetSprite(fmt::format("sky_{}", borders_[isBetween ? land - 1 : land].name));
    nextSky_->object().SetActive(isBetween);
    if (!isBetween) return;
    nextSky_->SetSprite(fmt::format("sky_{}", borders_[land].name));
    nextSky_->SetAlpha(share);
}

}  // namespace Kd521
