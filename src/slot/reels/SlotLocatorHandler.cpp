/*
 * Answers two questions about a machine in the same way: which object its reels belong under, and
 * which getter knows its cells. Battle machines are sorted out first, whatever their grid; for the
 * others ByShape reads the default reel and hands its shape to one of two small choosers. The two
 * sets of choosers have to stay in step, or lines would be drawn for another grid than the reels
 * have.
 */
#include "slot/reels/SlotLocatorHandler.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(SlotLocatorHandler)

namespace {

constexpr std::string_view SHAPE_3_4_5_4_3 = "3-4-5-4-3";

// Calls the first function with the name of a special shape, else the second one with columns and rows.
auto ByShape(const SlotMachineParam& machine, const std::string& reelName, const auto& special,
             const auto& normal) {
    const SlotReelParam reel = machine.reels() ? machine.reels().Get(reelName) : nullptr;
    // A special shape wins over the schema: an unknown one ends at 5 x 3 even if the schema says 5
    // columns and 4 rows.
    if (reel && !reel.specialReelShape().empty()) return special(reel.specialReelShape());
    const SlotReelSchemaParam schema = reel ? reel.schema() : nullptr;
    // Without reels or schema, 0 by 0 is passed on, which matches no special case and so also ends
    // at 5 x 3.
    return schema ? normal(schema.column(), schema.row()) : normal(0, 0);
}

bool IsBattleSlot(const SlotMachineParam& machine) {
    return machine.basic() && machine.basic().isBattleSlot();
}

}  // namespace

ObjectRef SlotLocatorHandler::GetSlotLocator(const SlotMachineParam& machine) const {
    if (IsBattleSlot(machine)) return slotBattleSlot;
    return ByShape(
        machine, DefaultReel, [&](const std::string& shape) { return GetSlotLocatorForSpecialShape(shape); },
        [&](std::int32_t col, std::int32_t row) { return GetSlotLocatorForNormalShape(col, row); });
}

const ObjectRef& SlotLocatorHandler::GetSlotLocatorForSpecialShape(const std::string& shape) const {
    return shape == SHAPE_3_4_5_4_3 ? slot3_4_5_4_3 : slot5x3;
}
const ObjectRef& SlotLocatorHandler::GetSlotLocatorForNormalShape(std::int32_t col, std::int32_t row) const {
    if (col == 5 && row == 4) return slot5x4;
    return col == 6 && row == 3 ? slot6x3 : slot5x3;
}

SlotLocatorHandler::Getter SlotLocatorHandler::GetSymbolPositionGetter(
    const SlotMachineParam& machine) const {
    if (IsBattleSlot(machine)) return Getter(symbolBattleSlot);
    return ByShape(
        machine, "DEFAULT",
        [&](const std::string& shape) { return GetSymbolPositonGetterForSpecialShape(shape); },
        [&](std::int32_t col, std::int32_t row) { return GetSymbolPositionGeeterForNormalShape(col, row); });
}

SlotLocatorHandler::Getter SlotLocatorHandler::GetSymbolPositonGetterForSpecialShape(
    const std::string& shape) const {
    // Both sides are converted to Getter because the two references have different types, which
    // the conditional could not join by itself.
    return shape == SHAPE_3_4_5_4_3 ? Getter(symbol3_4_5_4_3) : Getter(symbol5x3);
}
SlotLocatorHandler::Getter SlotLocatorHandler::GetSymbolPositionGeeterForNormalShape(std::int32_t col,
                                                                                     std::int32_t row) const {
    if (col == 5 && row == 4) return Getter(symbol5x4);
    return Getter(col == 6 && row == 3 ? symbol6x3 : symbol5x3);
}

}  // namespace Kd521
