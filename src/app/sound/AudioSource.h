// How one sound is played. It can be set before the sound starts, and changed while it is heard.
#pragma once

#include "core/Names.h"
#include "engine/Game.h"
#include "engine/sound/Sound.h"

namespace PjSystem {

class AudioSource {
public:
    void Play() {
        Stop();
        number_ = device_.Play(voice_);
    }
    void Stop() { device_.Stop(number_); }
    bool isPlaying() const { return device_.IsPlaying(number_); }

    const Voice& voice() const { return voice_; }
    template <class T>
    void Set(T Voice::* field, std::type_identity_t<T> value) {
        voice_.*field = value;
        device_.Change(number_, [&](Voice& playing) { playing.*field = value; });
    }

private:
    Sound& device_ = *Game::current().devices().sound;
    Voice voice_;
    std::int64_t number_ = 0;
};

}  // namespace PjSystem
