/*
 * Keeps a list of the UI cameras between their OnCreate and OnRemove, from which Main() picks the
 * first active one.
 */
#include "engine/ui/UICamera.h"

#include "engine/FieldReader.h"
#include "engine/World.h"

namespace engine {

REGISTER_COMPONENT(UICamera)
REGISTER_COMPONENT(UIRoot)

namespace {

std::vector<UICamera*>& Cameras() {
    // Made at the first call, so it exists however early a camera asks for it.
    static std::vector<UICamera*> cameras;
    return cameras;
}

}  // namespace

const std::vector<UICamera*>& UICamera::All() {
    return Cameras();
}

Ref<UICamera> UICamera::Main() {
    const auto main = std::ranges::find_if(Cameras(), &UICamera::active);
    return main == Cameras().end() ? Ref<UICamera>() : Ref<UICamera>(*main);
}

void UICamera::OnCreate() {
    Cameras().push_back(this);
}
void UICamera::OnRemove() {
    std::erase(Cameras(), this);
}

}  // namespace engine
