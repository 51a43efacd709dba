// Drawing on a bitmap with Cairo.
#pragma once

#include <cairo.h>

#include "engine/art/Bitmap.h"

namespace engine {

// Lives only while the bitmap is drawn on; the bitmap must stay where it is until then.
class CairoCanvas {
public:
    explicit CairoCanvas(Bitmap& bitmap);
    ~CairoCanvas();
    CairoCanvas(const CairoCanvas&) = delete;
    CairoCanvas& operator=(const CairoCanvas&) = delete;

    operator cairo_t*() const { return context_; }

private:
    cairo_surface_t* surface_;
    cairo_t* context_;
};

// Draws the part `from` of a bitmap, in its pixels, over the area `to`; both reach to the edges of their
// outermost pixels.
void DrawBitmap(cairo_t* canvas, const Bitmap& bitmap, const Rect& from, const Rect& to);

}  // namespace engine
