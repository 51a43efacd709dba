// The controllers of machines with ways of their own: symbols for the reels to point out, reveals, curtains.
// Each stands beside the panel in its machine's template.
#pragma once

#include "slot/scene/SlotHandler.h"

namespace Kd521 {

// ---- Machines with a symbol to point out, once reels can

class SlotHandlerRizozaz01 : public SlotHandler {
public:
    const std::vector<std::string>& emphasisSymbolList() override;
};
class SlotHandlerLordNether01 : public SlotHandler {
public:
    const std::vector<std::string>& emphasisSymbolList() override;
};
class SlotHandlerLordSky01 : public SlotHandler {
public:
    const std::vector<std::string>& emphasisSymbolList() override;
};
class SlotHandlerLordSun01 : public SlotHandler {
public:
    const std::vector<std::string>& emphasisSymbolList() override;
};
class SlotHandlerTorvaneDragon01 : public SlotHandler {
public:
    const std::vector<std::string>& emphasisSymbolList() override;
};

// These two also remember the first large win of a player who is new to the quest.
class SlotHandlerFafnir01 : public SlotHandler {
public:
    const std::vector<std::string>& emphasisSymbolList() override;

protected:
    void CalcBigWin() override;
};
class SlotHandlerLordSea01 : public SlotHandler {
public:
    const std::vector<std::string>& emphasisSymbolList() override;

protected:
    void CalcBigWin() override;
};

// Machines whose free spins begin and end in fog.
class SlotHandlerInFog : public SlotHandler {
protected:
    void PerformFreeSpinStartEffect() override;
    void PerformFreeSpinEndEffect() override;
};

class SlotHandlerBehemoth01 : public SlotHandlerInFog {
public:
    const std::vector<std::string>& emphasisSymbolList() override;
    std::vector<std::string> GetFreeSpin3SpinResult() override {
        return {"2,3,4,5,6", "2,6,5,4,3", "2,3,4,5,6"};
    }
    std::vector<std::string> GetBonus3SpinResult() override {
        return {"1,3,4,5,6", "1,6,5,4,3", "1,3,4,5,6"};
    }
};
class SlotHandlerHunter01 : public SlotHandlerInFog {
public:
    const std::vector<std::string>& emphasisSymbolList() override;
    std::vector<std::string> GetBonus3SpinResult() override {
        return {"13,3,4,5,6", "13,6,5,4,3", "13,3,4,5,6"};
    }
};
class SlotHandlerLeviathan01 : public SlotHandlerInFog {
public:
    const std::vector<std::string>& emphasisSymbolList() override;
    std::vector<std::string> GetFreeSpin3SpinResult() override {
        return {"1,3,4,5,6", "1,6,5,4,3", "1,3,4,5,6", "3,4,5,6,7"};
    }
    std::vector<std::string> GetBonus3SpinResult() override {
        return {"0,3,4,5,6", "0,6,5,4,3", "0,3,4,5,6", "0,6,5,4,3"};
    }
};

// ---- Reels on which some of the most frequent symbols stop as questions, and open once all rest

class SlotHandlerWithQuestions : public SlotHandler {
protected:
    // As many of the cells as `removed` says, drawn by chance, stop as what they are.
    void StartWithQuestions(std::int32_t reachStart, std::int32_t reachEnd, CellList cells,
                            std::int32_t removed);
};

class SlotHandlerRizozaz02 : public SlotHandlerWithQuestions {
protected:
    void SlotPanelStart(std::int32_t reachStart, std::int32_t reachEnd) override;
};

class SlotHandlerZizoRiv01 : public SlotHandlerWithQuestions {
public:
    const std::vector<std::string>& emphasisSymbolList() override;

protected:
    void SlotPanelStart(std::int32_t reachStart, std::int32_t reachEnd) override;
};

class SlotHandlerDeziridaDoroveva01 : public SlotHandlerZizoRiv01 {
protected:
    void SlotPanelStart(std::int32_t reachStart, std::int32_t reachEnd) override;
};

class SlotHandlerLordSky02 : public SlotHandlerWithQuestions {
public:
    // How many of the questions are left out, by chance: so nobody can tell the symbol by their number.
    static std::int32_t GetRandomRemoveQuestionCount(std::int32_t questionCount);

protected:
    void SlotPanelStart(std::int32_t reachStart, std::int32_t reachEnd) override;
};

// ---- Reels that stop on a false grid first

class SlotHandlerROrevirIze01 : public SlotHandler {
public:
    std::vector<std::string> GetDebugSpinResult() override {
        return {"5,2,17,4,5", "6,7,17,11,8", "2,4,17,8,6", "3,2,17,12,13", "11,12,17,2,3"};
    }

protected:
    bool CanPlaySymbolChange(bool flag) override;  // whenever the middle reel is one tall wild
    void SlotPanelStart(std::int32_t reachStart, std::int32_t reachEnd) override;
};

class SlotHandlerTorvaneNinja01 : public SlotHandler {
protected:
    void SlotPanelStart(std::int32_t reachStart, std::int32_t reachEnd) override;
};
class SlotHandlerZiriZeroda01 : public SlotHandlerTorvaneNinja01 {};

// ---- Reels that hide their wilds

// Hides its wilds in free spins only.
class SlotHandlerTorvanePirates01 : public SlotHandler {
protected:
    bool CanPlaySymbolChange(bool flag) override;
    void SlotPanelStart(std::int32_t reachStart, std::int32_t reachEnd) override;
};

class SlotHandlerViduZazador01 : public SlotHandler {
protected:
    bool CanPlaySymbolChange(bool flag) override;  // only with more wilds than the threshold
    void SlotPanelStart(std::int32_t reachStart, std::int32_t reachEnd) override;

private:
    float smokeRunNormalSpeed_ = 1.5F;
    float smokeRunFreeSpinSpeed_ = 2;

    TEMPLATE_FIELDS(SlotHandlerViduZazador01, smokeRunNormalSpeed_, smokeRunFreeSpinSpeed_)
};

}  // namespace Kd521
