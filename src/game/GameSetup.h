// Connects the game with the devices and the server of this run, before its first scene opens.
#pragma once

#include "core/FileManager.h"
#include "core/ServerSettings.h"
#include "engine/device/Devices.h"

namespace PjSystem {

// `data` is where the game keeps its own files, `assets` where those lie that came with it.
void SetUpGame(Devices& devices, ServerSettings settings, std::filesystem::path data,
               std::filesystem::path assets);

}  // namespace PjSystem
