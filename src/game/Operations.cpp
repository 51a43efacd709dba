// What the buttons and animators of every template can call by name.
#include "engine/Fields.h"
#include "engine/Game.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundLibrary.h"

using namespace engine;

REGISTER_OPERATION(OpenScene,
                   [](SceneObject&, const std::string& address) { Game::current().OpenScene(address); })

REGISTER_OPERATION(PlayClip, [](SceneObject&, const std::string& name) {
    Devices& devices = Game::current().devices();
    devices.sound->Play({.clip = devices.sounds->Load(name), .group = "SE"});
})
