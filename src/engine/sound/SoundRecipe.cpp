/*
 * Reads instruments and recipes from a text tree and flattens them into notes with times in
 * seconds. Each map is read through a Table, which checks ranges and notes the keys asked for, so
 * that unknown ones can be refused afterwards. ReadSoundRecipe reads the general settings and
 * instruments first, then makes a Track of each entry, which turns words into notes, and last
 * works out the length of the whole. Any mistake found in the text is thrown with file and line.
 */
#include "engine/sound/SoundRecipe.h"

#include <charconv>
#include <set>
#include <sstream>

#include "engine/TextTree.h"

namespace engine {
namespace {

constexpr double LONGEST = 600;  // seconds

// A map of the text, of which every key must be known.
class Table {
public:
    // Keeps references only: the file name and the node must outlive the table.
    Table(const std::string& file, const TextNode& node) : file_(file), node_(node) {
        if (node.kind != TextNode::Kind::Map) Fail(node, "a map is expected here");
    }

    [[noreturn]] void Fail(const TextNode& node, std::string_view what) const {
        throw TextError(fmt::format("{}:{}: {}", file_, node.line, what));
    }

    // A key counts as known once it is asked for, whether or not it is there.
    const TextNode* Find(const std::string& key) {
        read_.insert(key);
        return node_.Find(key);
    }

    // Without the key the value stays as it was, so defaults and inherited settings remain. The
    // result tells whether the key was given.
    template <class Number>
    bool Read(const std::string& key, Number& value, Number low, Number high) {
        const TextNode* node = Find(key);
        if (node) value = NumberIn(key, *node, low, high);
        return node != nullptr;
    }

    // Lists may be shorter than the field: the rest keeps its value.
    template <class Number, std::size_t N>
    bool Read(const std::string& key, std::array<Number, N>& values, Number low, Number high) {
        const TextNode* node = Find(key);
        if (!node) return false;
        if (node->kind != TextNode::Kind::List || node->items.size() > N) {
            Fail(*node, fmt::format("{} takes a list of {} numbers", key, N));
        }
        // With envelope: [0.01, 0.5] the sustained level and the release keep their former values.
        for (std::size_t i = 0; i < node->items.size(); ++i)
            values[i] = NumberIn(key, node->items[i], low, high);
        return true;
    }

    // Call it after every key has been asked for; one asked for later would be refused as unknown.
    void RefuseOthers() const {
        for (const TextField& field : node_.fields) {
            if (!read_.contains(field.name)) Fail(field.value, "unknown word: " + field.name);
        }
    }

private:
    template <class Number>
    Number NumberIn(const std::string& key, const TextNode& node, Number low, Number high) const {
        Number number{};
        const char* const last = node.text.data() + node.text.size();
        const auto [end, error] = std::from_chars(node.text.data(), last, number);
        // The whole text must be a number, so "5ms" fails, and so does "1.5" for a whole number.
        // The range is tested in this negated form because "nan" can be parsed but lies in no
        // range.
        if (error != std::errc() || end != last || !(number >= low && number <= high)) {
            Fail(node, fmt::format("{} must be from {} to {}", key, low, high));
        }
        return number;
    }

    const std::string& file_;
    const TextNode& node_;
    std::set<std::string> read_;
};

Instrument ReadInstrument(const std::string& file, const TextNode& node, const Instruments& known) {
    Table table(file, node);
    Instrument instrument;
    // Comes first, as it copies the whole instrument and the keys below then override single
    // fields. Only instruments read before can be named.
    if (const TextNode* like = table.Find("like")) {
        const auto found = known.find(like->text);
        if (found == known.end()) table.Fail(*like, "no such instrument: " + like->text);
        instrument = found->second;
    }
    if (const TextNode* name = table.Find("wave")) {
        const auto wave = EnumFromName<Wave>(name->text);
        if (!wave) table.Fail(*name, "no such wave: " + name->text);
        instrument.wave = *wave;
    }
    // All three write the same sweep. When several are given, high wins over band and band over
    // low; when none is, a filter taken from "like" remains.
    if (table.Read("low", instrument.sweep, 0.0f, 20'000.0f)) instrument.filter = FilterKind::Low;
    if (table.Read("band", instrument.sweep, 0.0f, 20'000.0f)) instrument.filter = FilterKind::Band;
    if (table.Read("high", instrument.sweep, 0.0f, 20'000.0f)) instrument.filter = FilterKind::High;
    table.Read("fm", instrument.fm, 0.0f, 60.0f);
    table.Read("envelope", instrument.envelope, 0.0f, 60.0f);
    table.Read("resonance", instrument.resonance, 0.3f, 50.0f);
    table.Read("glide", instrument.glide, -96.0f, 96.0f);
    table.Read("vibrato", instrument.vibrato, 0.0f, 1200.0f);
    table.Read("tremolo", instrument.tremolo, 0.0f, 1000.0f);
    table.Read("detune", instrument.detune, 0.0f, 1200.0f);
    table.Read("volume", instrument.volume, -80.0f, 20.0f);
    table.Read("hall", instrument.hall, 0.0f, 1.0f);
    table.RefuseOthers();
    return instrument;
}

void AddInstruments(const std::string& file, const TextNode& node, Instruments& known) {
    for (const TextField& field : node.fields) {
        // The old instrument is replaced only after the new one is read, so an instrument may be
        // "like" an earlier one of its own name.
        known.insert_or_assign(field.name, ReadInstrument(file, field.value, known));
    }
}

// None for a text that names no note.
std::optional<float> KeyOf(std::string_view name) {
    // The place of a letter is its distance from C in semitones: D is 2, F is 5, B is 11. The gaps
    // stand for the black keys.
    constexpr std::string_view LETTERS = "C D EF G A B";
    // A blank would be found in LETTERS and pass for a note.
    if (name.empty() || name[0] == ' ') return std::nullopt;
    const auto step = LETTERS.find(name[0]);
    if (step == std::string_view::npos) return std::nullopt;
    name.remove_prefix(1);
    int key = static_cast<int>(step);
    if (name.starts_with('#')) ++key;
    if (name.starts_with('b')) --key;
    if (name.starts_with('#') || name.starts_with('b')) name.remove_prefix(1);
    // One sign and one digit at most: "C##4" still has "#4" left here and is refused.
    if (name.size() != 1 || name[0] < '0' || name[0] > '9') return std::nullopt;
    // "A4" gives 9 + 12 * 5 = 69. A sign may cross the octave: "Cb4" gives -1 + 60 = 59, the same
    // as "B3".
    return static_cast<float>(key + 12 * (name[0] - '0' + 1));
}

std::optional<double> BeatsOf(const std::string& text) {
    std::istringstream stream(text);
    double beats = 0;
    double parts = 1;
    char stroke = '/';
    stream >> beats;
    // A plain "3" has reached the end and keeps 1 part; "1/2" goes on and gives 0.5. "1/", "1/0"
    // and "1/2x" are refused by the check below.
    if (!stream.eof()) stream >> stroke >> parts;
    const bool sound = !stream.fail() && stream.eof() && stroke == '/' && beats > 0 && parts > 0;
    return sound ? std::optional(beats / parts) : std::nullopt;
}

class Track {
public:
    Track(const std::string& file, const TextNode& node, const Instruments& known, double beat)
        : table_(file, node), beat_(beat) {
        const TextNode* play = table_.Find("play");
        const auto found = play ? known.find(play->text) : known.end();
        if (found == known.end()) table_.Fail(node, "the track plays no known instrument");
        // The pattern holds what all notes of the track share; AddChord copies it and fills in the
        // rest.
        pattern_.instrument = found->second;

        float volume = 0;
        std::int32_t repeat = 1;
        const TextNode* notes = table_.Find("notes");
        table_.Read("volume", volume, -80.0f, 20.0f);
        table_.Read("pan", pattern_.pan, -1.0f, 1.0f);
        // Notes begin from here, as beats_ is also the running position of the track.
        table_.Read("from", beats_, 0.0, LONGEST);
        table_.Read("repeat", repeat, 1, 1000);
        table_.RefuseOthers();

        volume_ = std::pow(10.0f, volume / 20);
        for (std::int32_t i = 0; notes && i < repeat; ++i) {
            // Each round begins with one beat again. Within a round a length carries over from one
            // text of the list to the next.
            double beats = 1;
            // Notes may be one text or a list of texts, so both the node's own text and its items
            // are read.
            AddNotes(*notes, beats);
            for (const TextNode& part : notes->items) AddNotes(part, beats);
        }
    }

    double beats() const { return beats_; }
    const std::vector<Note>& notes() const { return notes_; }

private:
    // `beats` is how long notes last until another length is given.
    void AddNotes(const TextNode& place, double& beats) {
        std::istringstream words(place.text);
        for (std::string word; words >> word;) {
            if (word == "|") continue;
            // An accent may stand after the length or before it, as in "C4:2!" and "C4!:2". The
            // first is cut off here, the second once the length is gone.
            float level = volume_ * TakeAccent(word);
            if (const auto colon = word.find(':'); colon != std::string::npos) {
                const auto given = BeatsOf(word.substr(colon + 1));
                if (!given) table_.Fail(place, "no such length: " + word);
                // Stays for the following words: "C5:2 E5:1 G5" lasts 2, 1 and 1 beats.
                beats = *given;
                word.resize(colon);
                level *= TakeAccent(word);
            }
            AddChord(place, word, beats, level);
            beats_ += beats;
            // Tested after each word, so that a long text with many repeats fails early and does
            // not pile up notes first.
            if (beats_ * beat_ > LONGEST) table_.Fail(place, "the track is longer than ten minutes");
        }
    }

    // Cuts the accent off a word, and tells how loud it makes the note.
    static float TakeAccent(std::string& word) {
        const char accent = word.empty() ? ' ' : word.back();
        if (accent == '!' || accent == '?') word.pop_back();
        return accent == '!' ? 1.6f : accent == '?' ? 0.5f : 1.0f;
    }

    // All notes of a chord share start, length and level. At tempo 120 a beat is 0.5 seconds, so
    // "C4+E4+G4:3" at beat 4 gives three notes that start at 2 seconds and last 1.5. A rest adds
    // none, and the caller moves on by its length.
    void AddChord(const TextNode& place, const std::string& word, double beats, float level) {
        if (word == ".") return;
        std::istringstream names(word);
        for (std::string name; std::getline(names, name, '+');) {
            const auto key = KeyOf(name);
            if (!key) table_.Fail(place, "no such note: " + word);
            Note note = pattern_;
            note.start = beats_ * beat_;
            note.length = beats * beat_;
            note.key = *key;
            note.level = level;
            notes_.push_back(note);
        }
    }

    Table table_;
    double beat_;  // in seconds
    double beats_ = 0;
    float volume_ = 1;
    Note pattern_{};
    std::vector<Note> notes_;
};

}  // namespace

Instruments ReadInstruments(const std::filesystem::path& file) {
    Instruments instruments;
    AddInstruments(file.string(), ReadTextTree(file, file.string()), instruments);
    return instruments;
}

SoundRecipe ReadSoundRecipe(const std::filesystem::path& path, const Instruments& known) {
    const std::string file = path.string();
    const TextNode root = ReadTextTree(path, file);
    Table table(file, root);
    SoundRecipe recipe;
    double tempo = 60;
    double beats = 0;
    table.Read("tempo", tempo, 1.0, 1000.0);
    // The mere presence of "beats" makes the sound a loop.
    recipe.loops = table.Read("beats", beats, 0.1, 10'000.0);
    table.Read("peak", recipe.peak, -60.0f, 0.0f);
    table.Read("hall", recipe.hall, 0.1f, 20.0f);
    table.Find("parts");  // known, but only a place for texts that tracks repeat
    // A copy, so that the recipe's own instruments can replace known ones without changing them
    // for other recipes.
    Instruments instruments = known;
    if (const TextNode* own = table.Find("instruments")) AddInstruments(file, *own, instruments);
    const TextNode* tracks = table.Find("tracks");
    if (!tracks) table.Fail(root, "there are no tracks");
    table.RefuseOthers();

    bool rings = false;
    for (const TextNode& node : tracks->items) {
        const Track track(file, node, instruments, 60 / tempo);
        // The small allowance takes up rounding, as when lengths like 1/3 are added up many times.
        if (recipe.loops && track.beats() > beats + 1e-6) {
            table.Fail(node, fmt::format("the track has {} beats, the loop {}", track.beats(), beats));
        }
        for (const Note& note : track.notes()) {
            recipe.notes.push_back(note);
            // The last note to begin need not be the last to fade, so the longest reach of all
            // notes counts.
            recipe.seconds = std::max(recipe.seconds, note.start + SecondsOf(note));
            rings = rings || note.instrument.hall > 0;
        }
    }
    if (recipe.notes.empty()) table.Fail(root, "there are no notes");
    // The hall lengthens the sound only when at least one note goes into it.
    if (rings) recipe.seconds += recipe.hall;
    // Replaces the length found so far, ringing included: 16 beats at tempo 120 are 8 seconds,
    // however long the last note rings.
    if (recipe.loops) recipe.seconds = beats * 60 / tempo;
    // Loops need this check too, since 10,000 beats at tempo 60 would pass the range of "beats"
    // but last 10,000 seconds.
    if (recipe.seconds > LONGEST) table.Fail(root, "the sound is longer than ten minutes");
    return recipe;
}

}  // namespace engine
