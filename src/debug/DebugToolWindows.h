// The small windows of the statistics overlay, in which two arrows lead from value to value.
#pragma once

#include <string>

#include "core/Names.h"
#include "engine/Fields.h"
#include "engine/Geometry.h"

namespace Kd384varn {

class DebugToolWindow : public Component {
public:
    void Draw();  // the player can drag the window

protected:
    DebugToolWindow(const char* title, Rect place, float rowHeight)
        : windowRect(place), title_(title), rowHeight_(rowHeight) {}

    virtual void Turn(std::int32_t steps) = 0;  // to another entry, round and round
    virtual std::string Apply() = 0;            // applies the chosen entry again and gives its text

    Rect windowRect;

private:
    const char* title_;
    float rowHeight_;
};

class DebugTool_Language : public DebugToolWindow {
public:
    DebugTool_Language() : DebugToolWindow("Language", {400, 530, 240, 50}, 30) {}

protected:
    void Turn(std::int32_t steps) override;
    std::string Apply() override;

private:
    static std::int32_t Current();
};

class DebugToolTimeScale : public DebugToolWindow {
public:
    DebugToolTimeScale() : DebugToolWindow("Time Scale", {400, 230, 240, 66}, 40) {}

protected:
    void Turn(std::int32_t steps) override;
    std::string Apply() override;
};

class DebugToolFPS : public DebugToolWindow {
public:
    DebugToolFPS() : DebugToolWindow("Frames Per Second", {400, 610, 280, 66}, 40) {}
    static void SetFPS(std::int32_t fps);

protected:
    void Turn(std::int32_t steps) override;
    std::string Apply() override;
};

class DebugToolBossHP : public DebugToolWindow {
public:
    DebugToolBossHP() : DebugToolWindow("Boss HP", {400, 700, 240, 66}, 40) {}

protected:
    void Turn(std::int32_t steps) override;
    std::string Apply() override;
};

}  // namespace Kd384varn
