/*
 * Puts the game version and the device's version code into the text on start; the code reads 0
 * while there is no root.
 */
#include "app/VersionRenderer.h"

#include "app/SystemMain.h"
#include "core/GameConfig.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(VersionRenderer)

void VersionRenderer::OnStart() {
    text_->SetText(fmt::format("Ver.{}.{}", GameConfig::GAME_VERSION, SystemMain::versionCode()));
}

}  // namespace Kd521
