/*
 * Checks curves by sampled values: those made from an Ease, and those that ReadFrom takes from
 * text, which CurveText parses for an object in a test world.
 */
#include "TestWorld.h"
#include "engine/motion/Curve.h"

namespace engine {
namespace {

TEST(Curve, EasesLeadFromZeroToOne) {
    const struct {
        Ease ease;
        float quarter, half;
    } rows[] = {
        {Ease::Linear, 0.25F, 0.5F},         {Ease::EaseIn, 0.0625F, 0.25F},
        {Ease::EaseOut, 0.4375F, 0.75F},     {Ease::EaseInOut, 0.15625F, 0.5F},
        {Ease::Overshoot, 0.8174F, 1.0877F}, {Ease::Anticipate, -0.0641F, -0.0877F},
        {Ease::Bounce, 0.4727F, 0.7656F},
    };
    for (const auto& row : rows) {
        const Curve curve(row.ease);
        const auto name = EnumName(row.ease);
        // Outside 0 to 1 a curve holds its end values. Inside, it may leave that range, as
        // Overshoot does with 1.0877 halfway.
        EXPECT_NEAR(curve.At(-1), 0, 1e-5) << name;
        EXPECT_NEAR(curve.At(0.25F), row.quarter, 1e-4) << name;
        EXPECT_NEAR(curve.At(0.5F), row.half, 1e-4) << name;
        EXPECT_NEAR(curve.At(0.99999F), 1, 1e-3) << name;
        EXPECT_NEAR(curve.At(7), 1, 1e-5) << name;
    }
}

class CurveText : public TestWorld {
protected:
    Curve Read(const std::string& text) {
        const std::string file = "test.yaml";
        const TextNode node = ParseTextTree(text, file);
        const auto object = world_.Create("a");
        FieldReader reader(node, file, *object, *object);
        Curve curve;
        curve.ReadFrom(reader);
        return curve;
    }
};

TEST_F(CurveText, IsANameOrAListOfKeys) {
    EXPECT_EQ(Read("EaseIn").At(0.5F), 0.25F);
    EXPECT_EQ(Read("[[0, 3]]").At(9), 3);
    // Two keys share time 1 and the later one counts there, so At(1) is 0 and not 3. The last two
    // keys are joined by 3t² - 2t³: time 1.5 is a quarter of the way from 1 to 3, which gives
    // 0.1875 - 0.03125 = 0.15625.
    const Curve keys = Read("[[0, 1], [1, 3], [1, 0, 0], [3, 1, 0]]");  // straight, a jump, smooth
    EXPECT_FLOAT_EQ(keys.At(0.5F), 2);
    EXPECT_FLOAT_EQ(keys.At(1), 0);
    EXPECT_FLOAT_EQ(keys.At(2), 0.5F);
    EXPECT_FLOAT_EQ(keys.At(1.5F), 0.15625F);
    // Refused are an unknown name, a list without keys, times that run backwards, and bare numbers
    // where keys belong.
    for (const char* text : {"Eased", "[]", "[[1, 0], [0, 1]]", "[1, 2]"})
        EXPECT_THROW(Read(text), TextError) << text;
}

}  // namespace
}  // namespace engine
