// Sounds written as text: instruments, and the notes that they play.
//
//   tempo: 120                 # beats a minute; without it a beat is a second
//   beats: 16                  # makes it a loop of that length; what rings on at its end sounds at its start
//   peak: -6                   # its loudest moment in decibels
//   hall: 1.5                  # seconds for which the room rings
//   instruments:
//     lead: { like: flute, vibrato: [5, 12] }
//   parts: [ &tune "C5:2 E5:1 G5" ]        # a place for texts that several tracks repeat
//   tracks:
//     - { play: lead, notes: [*tune, "| C4+E4+G4:3 ."], volume: -3, pan: 0.2, from: 4, repeat: 2 }
//
// A note is a letter with an octave, "C#4" or "Bb3"; notes joined by "+" sound together; "." is a rest. ":2"
// or ":1/2" tells how many beats it lasts, and holds for the following ones. A "!" at its end makes a note
// loud, a "?" soft. Bars are for the eye.
#pragma once

#include <array>
#include <cstdint>
#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "engine/Enum.h"
#include "engine/sound/SoundClip.h"

namespace engine {

ENUM(Wave, Sine, Triangle, Saw, Square, Noise)
enum class FilterKind : std::int32_t { None, Low, Band, High };

// Each field can be given by its name. Decays are told as the time in which a sound falls by 60 dB.
struct Instrument {
    Wave wave = Wave::Sine;
    std::array<float, 3> fm{};  // ratio, depth and decay of a sine that bends the wave
    std::array<float, 4> envelope{0.005f, 1, 1, 0.1f};  // attack, decay, sustained level, release
    FilterKind filter = FilterKind::None;  // given as low, band or high: from Hz, to Hz, in seconds
    std::array<float, 3> sweep{};
    float resonance = 0.7f;
    std::array<float, 2> glide{};    // begins so many semitones off and arrives in so many seconds
    std::array<float, 2> vibrato{};  // Hz, cents
    std::array<float, 2> tremolo{};  // Hz, depth from 0 to 1
    float detune = 0;                // cents between two players, one on each side
    float volume = 0;                // decibels
    float hall = 0;                  // how much of it goes into the room, from 0 to 1
};

struct Note {
    Instrument instrument;
    double start;   // in seconds
    double length;  // until it is let go
    float key;      // in semitones, 69 for A4
    float level;
    float pan;
};

struct SoundRecipe {
    double seconds = 0;
    bool loops = false;
    float peak = -6;
    float hall = 1.5f;
    std::vector<Note> notes;
};

using Instruments = std::map<std::string, Instrument, std::less<>>;

// Both throw for a text that is no recipe, with file and line.
Instruments ReadInstruments(const std::filesystem::path& file);
SoundRecipe ReadSoundRecipe(const std::filesystem::path& file, const Instruments& known);

// How long a note can be heard.
double SecondsOf(const Note& note);

// The samples of a recipe, or none once they are not wanted any more: music takes a second or two.
Samples Play(const SoundRecipe& recipe, const std::stop_token& unwanted);

}  // namespace engine
