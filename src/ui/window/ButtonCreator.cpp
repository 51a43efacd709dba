/*
 * Creates the standard buttons and the window frame from their prefabs, then fits the new object:
 * a button in it gets the callback, a label the text, a sprite the size. Where the prefab has no
 * such part, that step is left out.
 */
#include "ui/window/ButtonCreator.h"

#include "app/resource/ResourceLoader.h"
#include "app/scene/GameSceneTransition.h"
#include "engine/ui/Label.h"
#include "ui/window/Button.h"

namespace Kd384varn {
namespace {

ObjectRef CreateCommon(const std::string& path, const ObjectRef& locator, const char* name) {
    return ResourceLoader::CreateSceneObject(path, locator, name, Vec3(0),
                                             GameSceneTransition::CasinoSceneName, ResourceLoadType::PREFAB);
}

void AddEvent(const ObjectRef& object, Callback<> event) {
    if (const auto button = SafeGetComponentInChildren<Button>(object, true))
        button->AddDeleTriggerEvent(std::move(event));
}

}  // namespace

ObjectRef ButtonCreator::CreateButton(const ObjectRef& locator, const std::string& label, Callback<> event,
                                      ButtonShapeType::ID type) {
    // In the order of ButtonShapeType::ID, which is the index: GREEN_L is 2 and gives
    // GREEN_L_PATH. A new shape needs its path at the same place; the first entry only fills the
    // place of NULL_.
    constexpr const char* PATHS[] = {"", GREEN_PATH, GREEN_L_PATH, RED_PATH, RED_L_PATH};
    const auto shape = static_cast<std::size_t>(type);
    // Checked before anything is created, so a wrong type leaves no object behind.
    if (shape == 0 || shape >= std::size(PATHS)) return nullptr;
    const ObjectRef object = CreateCommon(PATHS[shape], locator, "button");
    AddEvent(object, std::move(event));
    if (const auto text = SafeGetComponentInChildren<Label>(object, true)) text->SetText(label);
    return object;
}

void UIClose::AddMe(const ObjectRef& locator, Callback<> event) {
    AddEvent(CreateCommon(MY_PREFAB_PATH, locator, "close"), std::move(event));
}

void UIWindow::AddMe(const ObjectRef& locator, float width, float height) {
    const ObjectRef window = CreateCommon(MY_PREFAB_PATH, locator, "window");
    if (const auto sprite = SafeGetComponentInChildren<Sprite>(window, true))
        sprite->SetSize({width, height});
}

}  // namespace Kd384varn
