// A symbol of the battle machine: a sprite in "Symbol", or whom the player fights in "Target", as a face or
// as the picture "DummyIcon". "summon2x" tells that the boss is summoned for gems, and leaves twice as much.
#pragma once

#include "slot/reels/SlotSymbol.h"
#include "social/UIFacebookIcon.h"

namespace Kd521 {

class SlotSymbolTarget : public SlotSymbol {
public:
    static constexpr std::int32_t ICON_SIZE = 128;

    SlotSymbolTarget(ObjectRef symbol, ObjectRef effectLayer, const SlotBasicParam& basic,
                     Ref<Sprite> dummyTargetSpriteForm);

    using SlotSymbol::ChangeSprite;
    void ChangeSprite(const std::string& sprite, bool isFacebookIcon, bool useDummyIcon) override;
    using SlotSymbol::StartAnimation;
    void StartAnimation() override;
    void StartAnimationFBIcon() override;

    static bool ContainsSummonSymbolName(std::string_view sprite);
    void ReInitTargetFBIcon();

private:
    static constexpr const char* COMMON_SYMBOL_PREFAB_PATH =
        "Scene/Casino000/Prefab/Slot/BossBattle/SymbolAnimation/$SYMBOL_NAME$.prefab";
    static constexpr std::string_view TARGET_SYMBOL = "target";
    static constexpr std::string_view TRAP_SYMBOL = "trap";
    static constexpr std::string_view ATTACK_X1_SYMBOL = "symbol07";
    static constexpr std::string_view ATTACK_X2_SYMBOL = "symbol08";
    static constexpr std::string_view BRONZE_TRAP_SYMBOL = "bronzetrap";
    static constexpr std::string_view BRONZE_PUZZLE_SYMBOL = "bronzepuzzle";
    static constexpr std::string_view SILVER_PUZZLE_SYMBOL = "silverpuzzle";
    static constexpr std::string_view GOLD_PUZZLE_SYMBOL = "goldpuzzle";
    static constexpr std::string_view BOSS_SYMBOL = "boss";
    static constexpr std::string_view MISS_SYMBOL = "miss";

    // These are drawn from the atlas that all battles share.
    static constexpr std::string_view COMMON_SYMBOL_LIST[] = {
        TARGET_SYMBOL,        TRAP_SYMBOL,          ATTACK_X1_SYMBOL,   ATTACK_X2_SYMBOL, BRONZE_TRAP_SYMBOL,
        BRONZE_PUZZLE_SYMBOL, SILVER_PUZZLE_SYMBOL, GOLD_PUZZLE_SYMBOL, MISS_SYMBOL};
    static constexpr std::string_view SUMMON_SYMBOL_LIST[] = {
        TARGET_SYMBOL,        TRAP_SYMBOL,        BRONZE_TRAP_SYMBOL, BRONZE_PUZZLE_SYMBOL,
        SILVER_PUZZLE_SYMBOL, GOLD_PUZZLE_SYMBOL, BOSS_SYMBOL};

    static bool IsCommon(std::string_view sprite);

    ObjectRef targetObject_;
    Ref<UIFacebookIcon> targetFBIcon_;
    Ref<Sprite> dummyTargetSprite_;
    Ref<Sprite> dummyTargetSpriteForm_;
    ObjectRef summon2xView_;
};

}  // namespace Kd521
