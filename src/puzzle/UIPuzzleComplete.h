// Celebrates a complete sheet, and after the golden one the whole puzzle. A tap anywhere ends it.
#pragma once

#include "data/puzzle/PuzzleTypes.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIPuzzleComplete : public UICommonWindow {
public:
    static constexpr const char* FIREWORK = "Casino000/Prefab/Message/Fireworks01.prefab";
    static constexpr const char* WINDOW_NAME = "mission_allcomp";
    static constexpr const char* PARENT = "Slot/";
    static constexpr Vec3 FIREWORK_POS{0, 180, 0};

    static void CreateUI(PuzzleGradeType::ID grade, const Callback<>& onClose);

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void UpdateInit() override;

    static BoardOptions Options();
    void ShowMessage(const std::string& messageID);
    void CreateFirework();
    void CloseWindow();

private:
    void ShowSheet();  // its metal, and the card that now waits in the gift box

    static constexpr const char* ANIM_LOOP = "start_nt";
    static constexpr const char* ANIM_CLOSE = "exit";

    bool isWindowClosed_ = false;
    PuzzleGradeType::ID grade_ = PuzzleGradeType::ID::NULL_;
};

class UIAllPuzzleComplete : public UIPuzzleComplete {
public:
    static void CreateUI(const Callback<>& onClose);

protected:
    void UpdateInit() override;
};

}  // namespace Kd521
