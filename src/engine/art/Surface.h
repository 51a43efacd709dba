// Where a renderer's pictures come to stand: on a graphics card, or in plain memory. Positions are pixels
// from the top left corner, whole ones but for quads.
#pragma once

#include "engine/art/Renderer.h"

namespace engine {

class Surface {
public:
    virtual ~Surface() = default;

    virtual glm::ivec2 size() const = 0;
    virtual std::shared_ptr<const void> MakeTexture(Bitmap bitmap) = 0;
    // The same for a bitmap that others hold, too.
    virtual std::shared_ptr<const void> ShareTexture(std::shared_ptr<const Bitmap> bitmap) {
        return MakeTexture(*bitmap);
    }

    // To be called before drawing or reading, since a window can have got another memory. A surface that
    // keeps its picture can also draw into a bitmap instead, until the next call.
    virtual void Begin(Bitmap* instead = nullptr) {}

    // Every pixel of the area, whatever was there.
    virtual void Fill(const PixelRect& area, const Color& color) = 0;
    // Quads with a texture of this surface, or with none for colours only. Nothing outside the clip is
    // touched.
    virtual void Draw(const void* texture, std::span<const Quad> quads, Blend blend,
                      const PixelRect& clip) = 0;

    virtual Bitmap Read() = 0;
    // Lets the player see what has changed in these areas.
    virtual void Present(std::span<const PixelRect> areas) = 0;
    // Copies an area from a bitmap that has the size of the surface; for one that keeps its picture.
    virtual void CopyFrom(const Bitmap& bitmap, const PixelRect& area) {}
    // Whether it still holds the last frame after showing it, so that only what differs need be drawn. Then
    // several threads can draw side by side, each into an area of its own.
    virtual bool keepsPicture() const = 0;
};

std::unique_ptr<Surface> OpenMemory(glm::ivec2 size);
std::unique_ptr<Surface> OpenMemoryOf(const std::shared_ptr<SDL_Window>& window);
// None where there is no card. A processor can emulate one, but takes ten times as long as for drawing by
// itself.
std::unique_ptr<Surface> OpenGraphicsCard(const std::shared_ptr<SDL_Window>& window);

// As SDL wants colours: without alpha multiplied in.
void MakeStraight(Bitmap& bitmap);

// Whether all corners have the same colour.
bool HasOneColor(const Quad& quad);

}  // namespace engine
