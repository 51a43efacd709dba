#pragma once

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/lobby/RododiviEventManager.h"

namespace Kd521 {

// The music of the season, else the usual one.
inline void PlayLobbyMusic() {
    const std::string music = RododiviEventManager::GetPath("LOBBY_BGM");
    SoundManager::Play(music.empty() ? BGMName::HomeLobby : music);
}

}  // namespace Kd521
