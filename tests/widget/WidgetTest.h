// Widgets as templates hold them, on a screen that is touched and stepped by hand.
#pragma once

#include <gmock/gmock.h>

#include <fstream>

#include "core/SceneObjects.h"
#include "engine/Templates.h"
#include "engine/ui/Label.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/engine/ui/WidgetWorld.h"

namespace Kd521 {

// Writes a template's text to a file, checks it and builds the object under root_, ready for a
// test to step and read.
class WidgetTest : public engine::WidgetWorld {
protected:
    // From a template's text.
    ObjectRef Make(const std::string& text) {
        // Counts up from template1, so a second Make in one test leaves the first file alone.
        const std::string name = "template" + std::to_string(++count_);
        std::ofstream(folder_.path() / (name + ".yaml")) << text;
        // A complaint here fails the test but Create still runs.
        EXPECT_THAT(templates_.Check(name), testing::IsEmpty());
        return templates_.Create(name, root_.get());
    }
    template <class T>
    engine::Ref<T> MakeWith(const std::string& text) {
        return Make(text)->GetComponentInChildren<T>(true);
    }

    // Zero or a negative count steps nothing.
    void Frames(std::int32_t count, double seconds = engine::Clock::FRAME_SECONDS) {
        while (count-- > 0) Frame(seconds);
    }

    static std::string TextOf(const ObjectRef& object) { return object->GetComponentInChildren<engine::Label>()->text(); }

    // Must stay above templates_, which is constructed from its path.
    engine::TemporaryFolder folder_;
    engine::Templates templates_{folder_.path()};

private:
    std::int32_t count_ = 0;
};

}  // namespace Kd521
