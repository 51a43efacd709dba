/*
 * Follows pictures on their way to the screen: bitmaps and their PNG form, a renderer that draws
 * textured quads into memory, and the cache that turns pictures into textures. The tests of the
 * renderer draw, read the pixels back and compare them at single points or as a whole. Those of
 * the cache go from frame to frame with BeginFrame and ask for pictures defined here, which count
 * how often they are drawn, hold back their bitmap or fail. So they see when the cache draws anew,
 * stretches, waits or drops.
 */
#include "engine/art/Renderer.h"

#include <gtest/gtest.h>

#include <future>

#include "engine/Random.h"
#include "engine/art/TextureCache.h"

namespace engine {
namespace {

// A pixel holds alpha, red, green and blue from its highest byte down, with the colours already
// multiplied by alpha. Half transparent white is therefore 0x80808080.
Bitmap Filled(std::int32_t width, std::int32_t height, std::uint32_t pixel) {
    Bitmap bitmap(width, height);
    std::ranges::fill(bitmap.pixels(), pixel);
    return bitmap;
}

std::string HexAt(const Bitmap& bitmap, std::int32_t x, std::int32_t y) {
    return bitmap.At(x, y).ToHex();
}

// A picture of one colour that counts how often it is drawn.
class CountingPicture : public Picture {
public:
    explicit CountingPicture(float width = 10) : width_(width) {}
    Rect bounds() const override { return {0, 0, width_, 10}; }
    // The size follows the scale as it would for a real picture, so the width of a texture tells
    // at which scale it was drawn: 20 pixels mean 2.
    Bitmap Draw(float scale) const override {
        ++drawn;
        const glm::ivec2 size = PixelSize(bounds(), scale);
        return Filled(size.x, size.y, 0xFFFFFFFF);
    }
    // Mutable because Draw is const. Tests compare it to learn whether a texture was used again.
    mutable std::int32_t drawn = 0;

private:
    float width_;
};

}  // namespace

TEST(Bitmap, SurvivesAPngFile) {
    Bitmap bitmap(2, 1);
    bitmap.pixels()[0] = 0x80400000;  // half transparent red
    const auto read = Bitmap::DecodePng(bitmap.EncodePng());
    ASSERT_TRUE(read);
    // PNG stores colours that are not multiplied by alpha, so 0x40 at alpha 0x80 is changed on its
    // way out and must come back exactly.
    EXPECT_EQ(read->pixels()[0], 0x80400000U);
    EXPECT_EQ(read->pixels()[1], 0U);
    // A file cut off after 60 bytes gives no bitmap, rather than one that is partly filled.
    EXPECT_FALSE(Bitmap::DecodePng(bitmap.EncodePng().substr(0, 60)));
    EXPECT_FALSE(Bitmap::DecodePng(""));
}

TEST(Renderer, PutsQuadsOnTheCanvas) {
    const auto renderer = Renderer::OffScreen({40, 40});
    // A canvas of 15 x 15 units at 2 pixels each, with 5 pixels around it.
    renderer->SetCanvas({5, 5, 30, 30}, 2);
    // Colours only the canvas. The border around it stays black, as the point (4, 20) shows.
    renderer->Clear(Color::Rgb(0x000040));
    const auto red = renderer->MakeTexture(Filled(4, 4, 0xFFFF0000));
    const auto half = renderer->MakeTexture(Filled(4, 4, 0x80808080));
    const Quad diamond = {Vertex{{10, 8}, {0, 0}, WHITE}, Vertex{{12, 10}, {1, 0}, WHITE},
                          Vertex{{10, 12}, {1, 1}, WHITE}, Vertex{{8, 10}, {0, 1}, WHITE}};
    renderer->Draw(*red, MakeQuad({0, 0, 2, 2}));
    renderer->Draw(*half, MakeQuad({3, 0, 2, 2}));
    // Additive drawing leaves what is behind as it is: half of red adds 0x80 to 000040, which
    // gives 800040.
    renderer->Draw(*red, MakeQuad({6, 0, 2, 2}, {0, 0, 1, 1}, {1, 1, 1, 0.5F}), Blend::Additive);
    renderer->Draw(*red, MakeQuad({0, 4, 6, 3}));  // stretched
    renderer->Draw(*red, diamond);
    // Clips are given in units of the canvas, so this one covers the pixels 5 to 6 across and 31
    // to 32 down.
    renderer->SetClip(Rect{0, 13, 1, 1});
    renderer->Fill({0, 12, 4, 3}, Color::Rgb(0x00FF00));
    // An empty remainder has to hide everything. Were it taken for no clip at all, white would
    // cover all points below.
    renderer->SetClip(Rect{20, 20, 5, 5});  // nothing of it is on the canvas
    renderer->Fill({0, 0, 15, 15}, WHITE);

    // These points are pixels of the whole target, at 5 + 2 * unit. The first quad ends at 5 + 2 *
    // 2 = 9, so pixel 8 is its last. For the blended one, half of 0x40 remains under 0x80, which
    // gives A0 in blue.
    const struct {
        const char* what;
        std::int32_t x, y;
        const char* color;
    } rows[] = {
        {"beside the canvas", 4, 20, "000000"},
        {"copied", 5, 5, "FF0000"},
        {"copied to its last pixel", 8, 8, "FF0000"},
        {"and no further", 9, 8, "000040"},
        {"blended", 12, 6, "8080A0"},
        {"added", 18, 6, "800040"},
        {"stretched", 16, 18, "FF0000"},
        {"inside the diamond", 25, 25, "FF0000"},
        {"beside the diamond", 22, 22, "000040"},
        {"inside the clip", 6, 32, "00FF00"},
        {"outside the clip", 8, 32, "000040"},
    };
    const Bitmap drawn = renderer->Read();
    for (const auto& row : rows) EXPECT_EQ(HexAt(drawn, row.x, row.y), row.color) << row.what;
}

TEST(Renderer, TurnsAndMirrorsTextures) {
    const auto renderer = Renderer::OffScreen({40, 40});
    Bitmap marked = Filled(20, 20, 0xFFFFFFFF);  // with a red quarter at its top left
    // Walks through 10 x 10 pixels in rows of 20: i = 37 is row 3, column 7, at index 67.
    for (int i = 0; i < 100; ++i) marked.pixels()[i / 10 * 20 + i % 10] = 0xFFFF0000;
    const auto texture = renderer->MakeTexture(marked);
    // The red quarter follows the first corner: with that at (30, 10), red is seen around (25,
    // 15). The last two rows go round the other way, which mirrors the texture.
    const struct {
        Vec2 corners[4];  // from the texture's top left one clockwise
        glm::ivec2 red;
    } rows[] = {
        {{{30, 10}, {30, 30}, {10, 30}, {10, 10}}, {25, 15}},  // a quarter turn clockwise
        {{{30, 30}, {10, 30}, {10, 10}, {30, 10}}, {25, 25}},
        {{{10, 10}, {10, 30}, {30, 30}, {30, 10}}, {15, 15}},  // along its diagonal
        {{{30, 10}, {10, 10}, {10, 30}, {30, 30}}, {25, 15}},  // left and right exchanged
    };
    for (const auto& row : rows) {
        renderer->Clear(BLACK);
        // Only the positions are replaced below; the places in the texture and the colours stay as
        // MakeQuad sets them.
        Quad quad = MakeQuad({});
        for (std::size_t i = 0; i < 4; ++i) quad[i].position = row.corners[i];
        renderer->Draw(*texture, quad);
        const Bitmap drawn = renderer->Read();
        for (const glm::ivec2 at : {glm::ivec2(15, 15), {25, 15}, {25, 25}, {15, 25}}) {
            EXPECT_EQ(HexAt(drawn, at.x, at.y), at == row.red ? "FF0000" : "FFFFFF") << at.x << ' ' << at.y;
        }
    }
}

TEST(Renderer, DrawsWhatIsNarrowerThanAHair) {
    const auto renderer = Renderer::OffScreen({40, 40});
    const auto wide = renderer->MakeTexture(Filled(300, 30, 0xFFFFFFFF));
    renderer->Clear(BLACK);
    // Reaches from about 20.493 to 20.507 and so covers the middle of column 20. The whole 300
    // pixels of the texture lie within that width, a step of over 20,000 from one pixel to the
    // next.
    renderer->Draw(*wide, MakeQuad(Rect::Centered({20.5F, 20.5F}, {0.0137F, 3})));
    EXPECT_EQ(HexAt(renderer->Read(), 20, 20), "FFFFFF");
}

// Frames that equal the last one are not drawn; every difference has to be seen.
TEST(Renderer, ShowsEveryChange) {
    const auto renderer = Renderer::OffScreen({40, 40});
    const auto red = renderer->MakeTexture(Filled(4, 4, 0xFFFF0000));
    const auto green = renderer->MakeTexture(Filled(4, 4, 0xFF00FF00));
    // Shows one frame and returns the pixels at 0 and 5 as one text. The quad is 4 wide, so it
    // covers the first of them at x = 0 and the second at x = 4.
    const auto show = [&](const Texture& texture, float x, std::optional<Rect> clip = {},
                          Color color = WHITE) {
        renderer->Clear(BLACK);
        renderer->SetClip(clip);
        renderer->Draw(texture, MakeQuad({x, 0, 4, 4}, {0, 0, 1, 1}, color));
        renderer->Present();
        const Bitmap seen = renderer->Read();
        return HexAt(seen, 0, 0) + HexAt(seen, 5, 0);
    };
    EXPECT_EQ(show(*red, 0), "FF0000000000");
    EXPECT_EQ(show(*red, 0), "FF0000000000") << "the picture stays";
    EXPECT_EQ(show(*red, 4), "000000FF0000") << "moved";
    EXPECT_EQ(show(*green, 4), "00000000FF00") << "another texture";
    // The clip ends at 5, so of the quad from 4 to 8 only column 4 is left, and pixel 5 turns
    // black.
    EXPECT_EQ(show(*green, 4, Rect{0, 0, 5, 5}), "000000000000") << "another clip";
    EXPECT_EQ(show(*green, 4, {}, {0, 1, 0, 1}), "00000000FF00");
    EXPECT_EQ(show(*green, 4, {}, {0, 0, 0, 1}), "000000000000") << "another colour";
    // Both rounds draw the same without clearing, and yet the second must not be skipped as equal:
    // half white over black gives 0.5, and once more over that 0.75.
    for (const float sum : {0.5F, 0.75F}) {
        renderer->Fill({0, 0, 4, 4}, {1, 1, 1, 0.5F});
        renderer->Present();
        EXPECT_NEAR(renderer->Read().At(0, 0).r, sum, 0.01F) << "drawn over the last frame";
    }
}

// Of a frame only what differs from the last one is drawn, nothing that is hidden, and what lies behind all
// that changes only once. Several threads share large areas. It must look as if everything were drawn anew.
TEST(Renderer, MissesNothingThatHasChanged) {
    constexpr std::int32_t WIDTH = 640, HEIGHT = 480;
    // Both get the same things to draw. The first may rely on what it knows of its last frame,
    // while the second is made to start afresh each time and serves as the measure.
    const std::unique_ptr<Renderer> renderers[] = {Renderer::OffScreen({WIDTH, HEIGHT}),
                                                   Renderer::OffScreen({WIDTH, HEIGHT})};
    // The fixed seed repeats the same frames in each run, so the number in a failure can be found
    // again.
    Random random(6);
    // Textures belong to the renderer that made them, so each has its own set, with the same index
    // for the same picture.
    std::vector<std::shared_ptr<const Texture>> textures[2];
    for (std::size_t i = 0; i < 2; ++i) {
        for (const std::uint32_t pixel : {0xFF3060C0U, 0x80402010U, 0xC0A00030U})
            textures[i].push_back(renderers[i]->MakeTexture(Filled(9, 14, pixel)));
        Bitmap window = Filled(180, 150, 0xFF208040);  // as if its corners were round
        // Top left, top right, bottom left and bottom right. What lies behind shows through there,
        // so the window may not count as hiding its whole rectangle.
        for (const std::size_t corner : {0, 179, 180 * 149, 180 * 150 - 1}) window.pixels()[corner] = 0;
        textures[i].push_back(renderers[i]->MakeTexture(std::move(window)));
    }
    // Describes what is drawn with one call: a texture by its index, its place, an angle in
    // radians around its middle, a tint, a clip and further copies.
    struct Thing {
        std::size_t texture;
        Rect place;
        float turned;
        Color color;
        std::optional<Rect> clip;
        std::vector<Vec2> others;  // the same once more, so far away
    };
    const auto number = [&](std::int32_t end) { return static_cast<float>(random.Range(0, end)); };
    const auto make = [&] {
        const bool isWindow = random.Range(0, 12) == 0, isLarge = random.Range(0, 4) == 0;
        // Places begin up to 20 pixels outside the top and left edges and may reach past the other
        // two, so some things are cut off by the border.
        Thing thing{
            .texture = isWindow ? 3 : static_cast<std::size_t>(random.Range(0, 3)),
            .place = {number(WIDTH) - 20, number(HEIGHT) - 20, isLarge ? 160.F : 9.F, isLarge ? 120.F : 14.F},
            .turned = random.Range(0, 3) == 0 ? number(6) : 0,
            .color = {1, 1, 1, random.Range(0, 2) == 0 ? 1 : 0.5F},
            .clip = random.Range(0, 3) == 0 ? std::optional(Rect{number(300), number(300), 270, 190})
                                            : std::nullopt,
            .others{}};
        // A window always has the size of its texture, whatever was chosen above.
        if (isWindow) thing.place.width = 180, thing.place.height = 150;
        for (std::int32_t i = random.Range(0, 3) == 0 ? 5 : 0; i > 0; --i)
            thing.others.emplace_back(number(400) - 200, number(400) - 200);
        return thing;
    };
    std::vector<Thing> things(90);
    std::ranges::generate(things, make);
    for (int frame = 0; frame < 90; ++frame) {
        // Things at the back, of which hardly any changes.
        const std::int32_t still = frame % 30 < 10 ? 0 : 60;
        // Each frame replaces one thing anywhere, then removes one in even frames and inserts one
        // in odd frames, both from index still on. The number so changes between 90 and 89 and
        // stays above 60, which leaves something to choose from. Range must not return its upper
        // end, as the result is written to and erased.
        for (int i = 0; i < 3; ++i) {
            const auto at =
                things.begin() + random.Range(i == 0 ? 0 : still, static_cast<std::int32_t>(things.size()));
            if (i == 0) *at = make();
            if (i == 1 && frame % 2 == 0) things.erase(at);
            if (i == 2 && frame % 2 == 1) things.insert(at, make());
        }
        // The turning rays go into a copy, so that they do not pile up from frame to frame.
        std::vector<Thing> shown = things;
        if (still > 0)  // as rays turn behind a few windows, in front of everything else
            shown.insert(shown.begin() + still,
                         {1, {100, 60, 420, 330}, static_cast<float>(frame) / 9, WHITE, std::nullopt, {}});
        Bitmap pictures[2];
        for (std::size_t i = 0; i < 2; ++i) {
            Renderer& renderer = *renderers[i];
            // Setting the canvas makes the renderer forget its last frame, even though the values
            // are the same.
            if (i == 1) renderer.SetCanvas({0, 0, WIDTH, HEIGHT}, 1);  // all of it anew
            renderer.Clear(Color::Rgb(0x204060));
            for (const Thing& thing : shown) {
                Quad quad = MakeQuad(thing.place, {0, 0, 1, 1}, thing.color);
                const Vec2 middle = thing.place.center();
                // Turns each corner around the middle. With y growing downwards, a quarter turn
                // takes (1, 0) to (0, 1), which is clockwise.
                for (Vertex& corner : quad) {
                    const Vec2 way = corner.position - middle;
                    const float sine = std::sin(thing.turned), cosine = std::cos(thing.turned);
                    corner.position =
                        middle + Vec2(way.x * cosine - way.y * sine, way.x * sine + way.y * cosine);
                }
                std::vector<Quad> quads{quad};
                for (const Vec2 way : thing.others) {
                    // Copies the original and not the first element, which may move in memory as
                    // the vector grows. Each offset is therefore counted from the same place.
                    for (Vertex& corner : quads.emplace_back(quad)) corner.position += way;
                }
                renderer.SetClip(thing.clip);
                renderer.Draw(*textures[i][thing.texture], quads);
            }
            renderer.Present();
            pictures[i] = renderer.Read();
        }
        // Compares blue in the lowest byte and red in bits 16 to 23. A difference of 2 may come
        // from rounding, one of 3 may not.
        const auto differs = [](std::uint32_t a, std::uint32_t b) {  // by more than rounding
            return std::abs(static_cast<int>(a & 255) - static_cast<int>(b & 255)) > 2 ||
                   std::abs(static_cast<int>(a >> 16 & 255) - static_cast<int>(b >> 16 & 255)) > 2;
        };
        // Finds the first pair that differs, or the end if there is none.
        const auto [wrong, right] =
            std::ranges::mismatch(pictures[0].pixels(), pictures[1].pixels(), std::not_fn(differs));
        // An index into rows of 640 pixels: 1300 is column 20 of row 2.
        const auto place = wrong - pictures[0].pixels().begin();
        // Stops at the first bad frame, since later ones build on what it left behind.
        ASSERT_EQ(wrong, pictures[0].pixels().end())
            << "frame " << frame << " at " << place % WIDTH << ' ' << place / WIDTH;
    }
}

TEST(TextureCache, StretchesWhatIsStillChangingItsSize) {
    const auto renderer = Renderer::OffScreen({100, 100});
    TextureCache cache(*renderer, {.settleFrames = 3});
    const CountingPicture picture;
    const auto show = [&](float scale) {
        cache.BeginFrame();
        const Piece piece = cache.Get(picture, scale)[0];
        // The place is in units and stays at 10, whether the texture behind it has 10 or 20
        // pixels.
        EXPECT_NEAR(piece.place.width, 10, 0.6) << "the place does not follow the texture";
        return piece.texture->size().x;
    };
    // Even the first sight, at 0.001, gives a texture of 10 pixels, enough for scale 1. All the
    // scales on the way there can use it.
    for (const float scale : {0.001F, 0.8F, 0.85F, 0.9F, 0.95F, 1.F}) EXPECT_EQ(show(scale), 10);
    EXPECT_EQ(picture.drawn, 1);
    // For three frames the old texture is stretched to twice its size; in the fourth the scale has
    // rested long enough for a drawing of 20 pixels.
    for (int frame = 0; frame < 3; ++frame) EXPECT_EQ(show(2), 10);
    EXPECT_EQ(show(2), 20) << "drawn anew once it rests";
    // The smaller texture was kept beside the larger one, so going back needs no third drawing.
    EXPECT_EQ(show(1), 10);
    EXPECT_EQ(picture.drawn, 2);
}

TEST(TextureCache, WhatPopsUpAgainAndAgainIsNeitherBlurredNorASpot) {
    const auto renderer = Renderer::OffScreen({100, 100});
    TextureCache cache(*renderer, {.settleFrames = 3});
    const CountingPicture bar(100);  // ten times as wide as high
    const float popUp[] = {0.07F, 0.19F, 0.35F,  0.53F,  0.68F,  0.8F,   1,
                           0.6F,  0.25F, 0.004F, 0.003F, 0.002F, 0.001F, 0.0005F};
    for (int round = 0; round < 3; ++round) {
        for (const float scale : popUp) {
            cache.BeginFrame();
            const Piece piece = cache.Get(bar, scale)[0];
            // A texture may be stretched to at most twice its size: at scale 0.53 it needs 26.5
            // pixels or more.
            EXPECT_GE(static_cast<float>(piece.texture->size().x), 100 * scale / 2) << scale;
            // Drawn at its tiny scale, the bar would still be one whole pixel high, which at 0.001
            // stands for 1000 units instead of 10. That would be the spot.
            EXPECT_NEAR(piece.place.height, 10, 5) << scale;
        }
    }
    // Three rounds of 14 scales are 42 frames, and hardly any of them may cost a drawing.
    EXPECT_LE(bar.drawn, 2);
}

TEST(TextureCache, HoldsPicturesLargerThanAnyTexture) {
    const auto renderer = Renderer::OffScreen({100, 100});
    TextureCache cache(*renderer, {.settleFrames = 3});
    const CountingPicture picture(9000);
    for (int frame = 0; frame < 2; ++frame) {
        cache.BeginFrame();
        const Piece piece = cache.Get(picture)[0];
        // At full scale it would need 9000 pixels. The texture stays within 8192 and is stretched
        // by about a tenth, while the place keeps its full width.
        EXPECT_LE(piece.texture->size().x, 8192);
        EXPECT_NEAR(piece.place.width, 9000, 1);
    }
    EXPECT_EQ(picture.drawn, 1);
}

// Drawn by another thread, which takes as long as it is told.
class SlowPicture : public Picture {
public:
    Rect bounds() const override { return {0, 0, 10, 10}; }
    Bitmap Draw(float scale) const override { return {10, 10}; }
    std::function<Bitmap()> DrawBehind(float scale) const override {
        // The future is shared because std::function needs something it can copy. A promise gives
        // out its future only once, so DrawBehind may be called a single time for each such
        // picture.
        return [end = end.get_future().share()] {
            end.wait();
            return Bitmap(10, 10);
        };
    }

    mutable std::promise<void> end;
};

TEST(TextureCache, AFrameWaitsOnlyALittleForWhatOthersDraw) {
    const auto renderer = Renderer::OffScreen({100, 100});
    for (const bool isQuick : {true, false}) {
        // With a minute of patience the drawing is done in time; with a millisecond it cannot be,
        // as it is released only after AwaitNew has returned.
        TextureCache cache(*renderer,
                           {.patience = isQuick ? std::chrono::minutes(1) : std::chrono::milliseconds(1)});
        const SlowPicture picture;
        cache.BeginFrame();  // the first one would wait for everything
        cache.BeginFrame();
        // The first request only starts the drawing, and nothing is there to show yet.
        EXPECT_TRUE(cache.Get(picture).empty());
        if (isQuick) picture.end.set_value();
        EXPECT_EQ(cache.AwaitNew(), isQuick);
        // Ends the work in the impatient case, too. Otherwise the loop below would go on for ever.
        if (!isQuick) picture.end.set_value();
        while (cache.Get(picture).empty()) cache.BeginFrame();  // it comes in any case
    }
}

// Memory can run out for a moment, and be there again.
TEST(TextureCache, DrawsAgainWhatHasFailed) {
    class Unlucky : public Picture {
    public:
        Rect bounds() const override { return {0, 0, 10, 10}; }
        Bitmap Draw(float scale) const override { return {10, 10}; }
        std::function<Bitmap()> DrawBehind(float scale) const override {
            // The flag is taken when the work is handed out, not when it runs, so the other thread
            // never touches the picture.
            return [isFirst = std::exchange(isFirst_, false)] {
                return isFirst ? throw std::bad_alloc() : Bitmap(10, 10);
            };
        }

    private:
        mutable bool isFirst_ = true;
    };
    const auto renderer = Renderer::OffScreen({100, 100});
    TextureCache cache(*renderer, {.patience = std::chrono::minutes(1)});
    const Unlucky picture;
    // Asks for the picture, waits for it and asks again. A failure on the drawing thread has to
    // come out of one of these calls, on this thread.
    const auto show = [&] {
        cache.BeginFrame();
        cache.Get(picture);
        cache.AwaitNew();
        return cache.Get(picture).size();
    };
    EXPECT_THROW(show(), std::bad_alloc);
    // The failed attempt must not be remembered as done or as still under way, or no piece would
    // ever come.
    EXPECT_EQ(show(), 1U);
}

// A number that lacks a digit would be read as another one.
TEST(TextureCache, ShowsWhatIsPutTogetherOnlyWhole) {
    class Together : public Picture {
    public:
        explicit Together(std::vector<PicturePart> parts) : parts_(std::move(parts)) {}
        Rect bounds() const override { return {0, 0, 20, 10}; }
        Bitmap Draw(float scale) const override { return {20, 10}; }
        const std::vector<PicturePart>& parts() const override { return parts_; }

    private:
        std::vector<PicturePart> parts_;
    };
    const auto renderer = Renderer::OffScreen({100, 100});
    TextureCache cache(*renderer, {.patience = std::chrono::milliseconds(1)});
    const auto late = std::make_shared<SlowPicture>();
    // The first part is at the origin and the late one 10 units to its right, so each fills one
    // half of the bounds.
    const Together number({{std::make_shared<CountingPicture>()}, {late, {10, 0}}});
    cache.BeginFrame();
    cache.BeginFrame();
    // Nothing is returned as long as one part is missing, even if the other could be shown.
    EXPECT_TRUE(cache.Get(number).empty());
    late->end.set_value();
    while (cache.Get(number).empty()) cache.BeginFrame();
    EXPECT_EQ(cache.Get(number).size(), 2U);
}

TEST(TextureCache, KeepsAsManyPicturesInALargerWindow) {
    const auto renderer = Renderer::OffScreen({200, 200});
    renderer->SetCanvas({0, 0, 200, 200}, 2);
    // The budget is three pictures of 10 x 10 pixels with 4 bytes each. In this window each takes
    // 20 x 20 * 4 = 1600 bytes, 4800 in all, so the budget has to grow with the scale for none to
    // be drawn twice.
    TextureCache cache(*renderer, {.budget = 3 * 400, .settleFrames = 0});
    const CountingPicture pictures[3];
    for (std::size_t frame = 0; frame < 9; ++frame) {  // one after another, as symbols on a reel
        cache.BeginFrame();
        cache.Get(pictures[frame % 3]);
    }
    for (const auto& picture : pictures) EXPECT_EQ(picture.drawn, 1);
}

TEST(TextureCache, DropsWhatWasNotSeenForLongest) {
    const auto renderer = Renderer::OffScreen({100, 100});
    TextureCache cache(*renderer, {.budget = 3 * 400, .settleFrames = 0});  // three pictures
    const CountingPicture pictures[4];
    for (const auto& picture : pictures) {
        cache.BeginFrame();
        cache.Get(picture);
    }
    // The fourth picture went beyond the budget, and with the new frame the one not seen for
    // longest, the first, has to go.
    cache.BeginFrame();
    EXPECT_LE(cache.bytes(), 3 * 400U);
    cache.Get(pictures[3]);
    EXPECT_EQ(pictures[3].drawn, 1);
    cache.Get(pictures[0]);
    EXPECT_EQ(pictures[0].drawn, 2);

    // What one frame shows stays, whatever it takes.
    for (int frame = 0; frame < 3; ++frame) {
        cache.BeginFrame();
        for (const auto& picture : pictures) cache.Get(picture);
    }
    // The count is taken now, because the frames before may have drawn this picture again.
    const std::int32_t drawn = pictures[1].drawn;
    // All four were shown in the last frame and take 1600 of 1200 bytes. They must outlast this
    // call, or a full screen would be drawn anew in each frame.
    cache.BeginFrame();
    cache.Get(pictures[1]);
    EXPECT_EQ(pictures[1].drawn, drawn);
}

}  // namespace engine
