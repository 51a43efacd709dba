// The panels of the statistics overlay.
#pragma once

#include "debug/DebugTool.h"

namespace Kd384varn {

class DebugTool_Menu : public Debug_Sub_Base {
public:
    void Init() override;
    void Draw() override;
};

// What a player has shot, paid and won. Only machines with balls count here, and there are none.
class DebugTool_Parameter : public Debug_Sub_Base {
public:
    void Init() override;
    void Draw() override;
    static void ParamClear();
    static std::int64_t shottedBallNum() { return shottedBallNum_; }

private:
    static constexpr Rect BUTTON_CLEAR_RECT{0, 380, 50, 20};

    inline static std::int64_t shottedBallNum_ = 0, costValue_ = 0, winChips_ = 0;
    inline static std::int32_t inExtraTimes_ = 0;
    inline static float runningTimes_ = 0;
    inline static std::vector<float> extraTimes_;
};

// Counts symbols by the reel on which they were seen.
class DebugTool_Parameter_Slot : public Debug_Sub_Base {
public:
    using ReelCounts = Dictionary<std::int32_t, std::int32_t>;
    MEMBER_ENUM(SYMBOL_TYPE, WILD, NORMAL, MINI_GAME, FREE_SPIN)
    MEMBER_ENUM(SPECIAL_TYPE, MINI_GAME, FREE_SPIN)

    void SymbolCount(const std::string& type, std::int32_t reel, bool isLucky) {
        ++Counts(isLucky)[type][reel];
    }
    const ReelCounts* GetSymbolCount(SYMBOL_TYPE type, bool isLucky);  // none before the first such symbol
    void SymbolCountReset();
    void SetSpecialCount(const std::string& type);
    std::int32_t GetSpecialCount(SPECIAL_TYPE type) const;
    void SpecialClear() { specialCount_.clear(); }

protected:
    void FrameUpdate() override;

private:
    using Symbols = Dictionary<std::string, ReelCounts>;
    Symbols& Counts(bool isLucky) { return isLucky ? symbolTypeLuckyCount_ : symbolTypeCount_; }

    Symbols symbolTypeCount_, symbolTypeLuckyCount_;
    Dictionary<std::string, std::int32_t> specialCount_;
};

class DebugTool_Debug : public Debug_Sub_Base {
public:
    void Init() override;
};
class DebugTool_Performance : public Debug_Sub_Base {  // opens presentations and windows
public:
    void Init() override;
    void Draw() override;
};
class DebugTool_Test : public Debug_Sub_Base {
public:
    void Init() override;
};

class DebugTool_Parttern : public Debug_Sub_Base {};
class DebugTool_Flow : public Debug_Sub_Base {};
class DebugTool_Share : public Debug_Sub_Base {};

}  // namespace Kd384varn
