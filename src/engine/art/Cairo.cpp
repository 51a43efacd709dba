/*
 * Wraps a bitmap's own memory as a Cairo surface, so that drawing lands in its pixels without a
 * copy. The surface does not own that memory, which therefore has to stay in place until the
 * surface is finished.
 */
#include "engine/art/Cairo.h"

namespace engine {
namespace {

cairo_surface_t* SurfaceOf(const Bitmap& bitmap) {
    auto* pixels = const_cast<std::uint32_t*>(bitmap.pixels().data());
    return cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(pixels), CAIRO_FORMAT_ARGB32,
                                               bitmap.width(), bitmap.height(), bitmap.width() * 4);
}

}  // namespace

CairoCanvas::CairoCanvas(Bitmap& bitmap) : surface_(SurfaceOf(bitmap)), context_(cairo_create(surface_)) {}

CairoCanvas::~CairoCanvas() {
    // The context goes first because it holds a reference to the surface. Finishing then ends
    // Cairo's use of the pixels, even if something else still refers to the surface.
    cairo_destroy(context_);
    cairo_surface_finish(surface_);
    cairo_surface_destroy(surface_);
}

void DrawBitmap(cairo_t* canvas, const Bitmap& bitmap, const Rect& from, const Rect& to) {
    if (from.empty() || to.empty()) return;
    cairo_surface_t* surface = SurfaceOf(bitmap);
    // Only this part is looked at, so that a stretched edge does not mix with what lies beside it.
    cairo_surface_t* part =
        cairo_surface_create_for_rectangle(surface, from.x, from.y, from.width, from.height);
    cairo_save(canvas);
    cairo_rectangle(canvas, to.x, to.y, to.width, to.height);
    cairo_clip(canvas);
    cairo_translate(canvas, to.x, to.y);
    // A part 10 wide drawn over 30 is scaled by 3. Moving to the corner of `to` comes first, so
    // that the offset is not scaled too.
    cairo_scale(canvas, to.width / from.width, to.height / from.height);
    cairo_set_source_surface(canvas, part, 0, 0);
    cairo_pattern_set_extend(cairo_get_source(canvas), CAIRO_EXTEND_PAD);
    cairo_pattern_set_filter(cairo_get_source(canvas),
                             from.size() == to.size() ? CAIRO_FILTER_NEAREST : CAIRO_FILTER_GOOD);
    cairo_paint(canvas);
    cairo_restore(canvas);
    cairo_surface_destroy(part);
    cairo_surface_finish(surface);
    cairo_surface_destroy(surface);
}

}  // namespace engine
