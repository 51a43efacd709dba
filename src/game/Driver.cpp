/*
 * Plays the game by text commands from standard input, so that another program can steer it and
 * look into it. Run reads a line, and Obey splits it, finds the command in COMMANDS and calls its
 * method. The methods take their arguments from Words, let the game run through Advance, and print
 * an answer or throw a Failure, which ends Run with 1. Print keeps the last answer for Expect, and
 * a hook gathers the names of sent requests for as long as the driver lives.
 */
#include "game/Driver.h"

#include <unistd.h>

#include <charconv>
#include <cstdio>
#include <fstream>
#include <sstream>

#include "core/DateTime.h"
#include "core/Numbers.h"
#include "core/TimeUtil.h"
#include "data/Work.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "debug/DebugMenuManager.h"
#include "engine/art/Display.h"
#include "engine/art/Renderer.h"
#include "engine/art/Text.h"
#include "engine/device/ServiceDesk.h"
#include "engine/device/Storage.h"
#include "engine/sound/Sound.h"
#include "engine/ui/ClickButton.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextInput.h"
#include "net/GameHooks.h"
#include "server/GameServer.h"

namespace game {

using namespace engine;

namespace {

// Why a command could not do what it says.
struct Failure {
    // Not derived from std::exception, so it can be caught apart from other errors: ReadFile adds
    // its path and line to a Failure and lets the rest pass unchanged.
    std::string reason;
};

// One byte at a time, so that after a restart the next process reads on where this one stood.
std::optional<std::string> ReadLine() {
    std::string line;
    char letter = 0;
    // Ends at a line break, at the end of the input or when reading fails.
    while (read(STDIN_FILENO, &letter, 1) == 1) {
        if (letter == '\n') return line;
        line += letter;
    }
    // A last line without a line break still counts. An empty line within the input comes back as
    // an empty text, and only the end of the input gives nothing, which ends the loop in Run.
    return line.empty() ? std::nullopt : std::optional(line);
}

std::string JsonList(const std::vector<std::string>& texts) {
    std::string list;
    for (const auto& text : texts) list += (list.empty() ? "" : ",") + JsonString(text);
    return "[" + list + "]";
}

// --- finding objects ---

// Whether the object has the last name of the path, and objects above it the others.
bool Matches(const SceneObject& object, std::string_view path) {
    const SceneObject* above = &object;
    // Without a slash rfind gives npos, and npos + 1 is 0, so the whole path is compared with the
    // name.
    const std::size_t slash = path.rfind('/');
    if (above->name() != path.substr(slash + 1)) return false;
    if (slash == std::string_view::npos) return true;
    // Names in between can be left out: "A/C" fits a C that lies in B in A. The part before the
    // last slash is matched in the same way against each object above.
    for (above = above->parent(); above; above = above->parent()) {
        if (Matches(*above, path.substr(0, slash))) return true;
    }
    return false;
}

Ref<SceneObject> Find(std::string_view path, bool withInactive = false) {
    Ref<SceneObject> found;
    for (const Scene* scene : World::current().scenes()) {
        for (const auto& root : scene->roots()) {
            if (!root) continue;
            root->Walk([&](SceneObject& object) {
                // The first match stays: later objects do not replace it. Inactive objects are
                // passed over unless they are asked for.
                if (found.wasSet() || (!withInactive && !object.active())) return false;
                if (Matches(object, path)) found = &object;
                return true;
            });
        }
    }
    return found;
}

Ref<SceneObject> FindShown(std::string_view path) {
    const auto object = Find(path);
    // Callers can use the result without a test, since a missing object ends the command here.
    if (!object) throw Failure{fmt::format("there is no active object {}", path)};
    return object;
}

std::string PathOf(const SceneObject& object) {
    // Goes up to the root first and adds names on the way back, so C in B in A gives "A/B/C", the
    // form that Find takes.
    return (object.parent() ? PathOf(*object.parent()) + "/" : "") + object.name();
}

std::string TextOf(const SceneObject& object) {
    // A text field gives its own text, even if it has labels. An object with neither gives an
    // empty text.
    if (const auto input = object.GetComponent<TextInput>()) return input->text();
    const auto label = object.GetComponentInChildren<Label>();
    return label ? StripColorCodes(label->text()) : "";
}

bool IsEnabled(const SceneObject& object) {
    const auto button = object.GetComponent<ClickButton>();
    // An object counts as enabled when its button, if it has one, can be clicked and none of its
    // components is switched off. Without components it is enabled.
    if (button && !button->clickable()) return false;
    return std::ranges::all_of(object.components(),
                               [](const auto& component) { return component->enabled(); });
}

}  // namespace

// What comes behind a command's name. A text with spaces stands in quotes, except for the last one.
class Driver::Words {
public:
    // From here on text_ is empty or begins with a word, which empty() and Next rely on.
    explicit Words(std::string_view text) : text_(text) { SkipSpaces(); }

    bool empty() const { return text_.empty(); }

    std::string Next(std::string_view what) {
        if (text_.empty()) throw Failure{fmt::format("{} is missing", what)};
        const bool quoted = text_.front() == '"';
        if (quoted) text_.remove_prefix(1);
        // Without a closing quote or a space, find gives npos and the word is all that is left.
        // From "a b" c in its first quotes, the word is a b, and end + 1 takes the closing quote
        // away with it.
        const std::size_t end = std::min(text_.find(quoted ? '"' : ' '), text_.size());
        const std::string word(text_.substr(0, end));
        text_.remove_prefix(std::min(end + 1, text_.size()));
        SkipSpaces();
        return word;
    }
    // Takes quotes and spaces as they are and leaves nothing behind, so that Obey does not
    // complain about words left over.
    std::string Rest(std::string_view what) {
        if (text_.empty()) throw Failure{fmt::format("{} is missing", what)};
        return std::string(std::exchange(text_, {}));
    }
    // An object as the last word, with or without quotes.
    std::string LastPath() {
        // Blanks at the end are cut for the test of the quotes. Quotes are removed when they
        // enclose the whole text, so "A B" gives A B, while "A" "B" keeps its quotes because the
        // second one is not the last letter. An empty text passes the test and fails in Rest.
        const std::string_view text = text_.substr(0, text_.find_last_not_of(" \t\r") + 1);
        const bool quoted = text.size() > 1 && text.front() == '"' && text.find('"', 1) == text.size() - 1;
        const std::string path = Rest("the object");
        return quoted ? path.substr(1, text.size() - 2) : path;
    }
    double Number(std::string_view what) {
        const std::string word = Next(what);
        double number = 0;
        const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
        // The word has to be used up as a whole: 1.5 is a number, but 1.5s fails because
        // from_chars stops before the s. It does not take a leading plus either.
        if (error != std::errc() || end != word.data() + word.size()) {
            throw Failure{fmt::format("{} must be a number, not {}", what, word)};
        }
        return number;
    }

private:
    // When only blanks are left, find_first_not_of gives npos, and min turns that into the whole
    // length.
    void SkipSpaces() { text_.remove_prefix(std::min(text_.find_first_not_of(" \t\r"), text_.size())); }

    // A view into the caller's line, which has to outlive this object. Reading a word moves its
    // start onwards.
    std::string_view text_;
};

// The name as it is typed, the form named when there are too many words, and the method. The form
// is a text for messages; the methods check their arguments themselves.
const Driver::Command Driver::COMMANDS[] = {
    {"frames", "N", &Driver::Frames},
    {"wait", "SECONDS", &Driver::Wait},
    {"until", "SECONDS scene|shown|gone|text ...", &Driver::Until},
    {"clock", "TIME", &Driver::SetClock},
    {"tap", "PATH", &Driver::Tap},
    {"press", "PATH", &Driver::Press},
    {"release", "", &Driver::Release},
    {"drag", "PATH X Y", &Driver::Drag},
    {"wheel", "PATH STEPS", &Driver::Wheel},
    {"key", "NAME", &Driver::Key},
    {"type", "TEXT", &Driver::Type},
    {"link", "URL", &Driver::OpenLink},
    {"show", "PATH", &Driver::Show},
    {"tree", "[PATH]", &Driver::Tree},
    {"scene", "", &Driver::SceneName},
    {"requests", "", &Driver::Requests},
    {"sounds", "", &Driver::Sounds},
    {"expect", "TEXT", &Driver::Expect},
    {"shot", "FILE.png", &Driver::Shot},
    {"machine", "ID", &Driver::Machine},
    {"stage", "ID [INDEX]", &Driver::Stage},
    {"service", "NAME ANSWER", &Driver::Service},
    {"server", "fail|spins|boss|set|notice|maintenance|user ...", &Driver::Server},
    {"read", "FILE", &Driver::ReadFile},
    {"restart", "[elsewhere]", &Driver::StartAgain},
};

Driver::Driver(Game& game, server::GameServer* server, Restart restart)
    : game_(game), server_(server), restart_(std::move(restart)) {
    // The hook holds a bare pointer to this driver. The destructor has to take it out, or a later
    // request would reach a driver that no longer exists.
    Kd521::gameHooks.requestSent = [this](Kd521::GameRequestCode::ID code) {
        requests_.push_back(Kd521::GameRequestCode::ID_TO_NAME(code));
    };
}

Driver::~Driver() {
    Kd521::gameHooks.requestSent = nullptr;
}

int Driver::Run(std::int32_t line) {
    std::setvbuf(stdout, nullptr, _IOLBF, BUFSIZ);  // whoever listens hears each answer at once
    line_ = line;
    while (const auto text = ReadLine()) {
        ++line_;
        std::string reason;
        try {
            Obey(*text);
            // A game that has ended after a command is a good end, even with lines left to read.
            if (!game_.ended()) continue;
            return 0;
        } catch (const Failure& failure) {
            reason = failure.reason;
        } catch (const std::exception& error) {
            reason = error.what();
        }
        // The first failure ends the run, and the lines behind it stay unread.
        std::printf("failed: %s (line %d: %s)\n", reason.c_str(), line_, text->c_str());
        return 1;
    }
    return 0;
}

void Driver::Obey(const std::string& line) {
    Words words(line);
    // Lines without words and those that begin with # do nothing. The test for words comes first,
    // because a line of blanks has no first letter to look at.
    if (words.empty() || line[line.find_first_not_of(" \t")] == '#') return;
    const std::string name = words.Next("a command");
    const auto command = std::ranges::find(COMMANDS, name, &Command::name);
    if (command == std::end(COMMANDS)) throw Failure{"there is no such command"};
    (this->*command->run)(words);
    // Tested after the command has run, so a word too many fails although the command has taken
    // effect: with a finger down, "release now" lifts it and then fails.
    if (!words.empty()) throw Failure{fmt::format("it takes only: {} {}", name, command->form)};
}

// The file must not hold "restart": the rest of it would be lost.
void Driver::ReadFile(Words& words) {
    const std::string path = words.Rest("the file");
    std::ifstream file(path);
    if (!file) throw Failure{"cannot read " + path};
    for (std::string line; std::getline(file, line);) {
        try {
            // The lines go the same way as typed ones, so a file can read another. The line count
            // of Run does not move meanwhile, which is why a failure gets the path and the text of
            // the line; with nested files each level adds its own.
            Obey(line);
        } catch (const Failure& failure) {
            throw Failure{fmt::format("{} ({}: {})", failure.reason, path, line)};
        }
    }
}

void Driver::Print(std::string text) {
    // Kept for Expect. Commands that print nothing leave the former answer in place.
    output_ = std::move(text);
    std::printf("%s\n", output_.c_str());
}

// --- time ---

void Driver::Advance(std::int64_t frames) {
    // A count of 0 or less runs no frame, and a game that ends on the way stops the loop.
    for (std::int64_t i = 0; i < frames && !game_.ended(); ++i) {
        // Answers arrive with the next frame, however busy the machine is: else a minute of the game's time
        // could pass before them.
        if (!areAnswersLate_) game_.devices().http->WaitForAnswers(std::chrono::minutes(1));
        game_.RunFrame();
        if (afterFrame) afterFrame();
    }
}

void Driver::Frames(Words& words) {
    // A fraction is cut off: 2.9 runs 2 frames.
    Advance(static_cast<std::int64_t>(words.Number("the number of frames")));
}

namespace {
std::int64_t FramesIn(double seconds) {
    constexpr double ROUNDING = 1e-6;
    // Rounds up, so that the time asked for has passed. The small amount taken off first keeps an
    // error of floating point from adding a frame: 60.0000001 gives 60, but 60.5 gives 61.
    return static_cast<std::int64_t>(std::ceil(seconds / Clock::FRAME_SECONDS - ROUNDING));
}
}  // namespace

void Driver::Wait(Words& words) {
    Advance(FramesIn(words.Number("the time")));
}

void Driver::Until(Words& words) {
    const double seconds = words.Number("the time");
    const std::string kind = words.Next("what to wait for");
    // Each kind takes its words here once and keeps them by value, as the test runs again after
    // each frame.
    std::function<bool()> holds;
    if (kind == "scene") {
        holds = [name = words.Rest("the scene")] { return World::current().activeScene().name() == name; };
    } else if (kind == "shown") {
        holds = [path = words.LastPath()] { return static_cast<bool>(Find(path)); };
    } else if (kind == "gone") {
        // Find passes over inactive objects, so one that is merely hidden counts as gone.
        holds = [path = words.LastPath()] { return !Find(path); };
    } else if (kind == "text") {
        const std::string path = words.Next("the object"), text = words.Rest("the text");
        holds = [path, text] {
            // Looked up anew at each test, since the object can appear or be replaced during the
            // wait. Its text has to be equal as a whole; a part is not enough.
            const auto object = Find(path);
            return object && TextOf(*object) == text;
        };
    } else {
        throw Failure{"it waits for scene, shown, gone or text"};
    }
    // Tests before the first frame and after each one. With 3 frames allowed there are up to four
    // tests, and the wait fails after the fourth. With 0 seconds the condition has to hold at
    // once.
    for (std::int64_t left = FramesIn(seconds); !holds(); --left) {
        if (left <= 0 || game_.ended()) throw Failure{fmt::format("not within {} seconds", seconds)};
        Advance(1);
    }
}

void Driver::SetClock(Words& words) {
    std::string text = words.Rest("the time");
    // Turns 2026-01-31T10:00:00Z into 2026-01-31 10:00:00 before it is parsed.
    std::ranges::replace(text, 'T', ' ');
    if (text.ends_with('Z')) text.pop_back();
    const auto time = PjSystem::DateTime::Parse(text);
    // Only a ManualClock can be set. With another kind the cast gives null and the command fails.
    auto* clock = dynamic_cast<ManualClock*>(&World::current().clock());
    if (!time || !clock) throw Failure{"a time looks like 2026-01-31T10:00:00Z"};
    clock->SetUtcTicks(time->ticks());
}

// --- the player ---

Vec2 Driver::PointOf(std::string_view path) {
    // The input says at which point a touch reaches the object. When there is none, the command
    // fails and names the obstacle instead of touching something else.
    const auto reach = game_.screen().input().FindReach(*FindShown(path));
    if (reach.point) return *reach.point;
    const bool isAsleep = Kd521::DebugTools::DebugMenuManager::HasTakenTouches();
    throw Failure{reach.obstacle +
                  (isAsleep ? "; the debug menu has taken the game's touches, tap its \"touches\"" : "")};
}

void Driver::Touch(PlatformEvent::Kind kind, Vec2 point) {
    game_.screen().display().Push({.kind = kind, .pointer = 0, .position = point});
    // Each touch gets a frame of its own, so that the game sees a press and its release one after
    // the other.
    Advance(1);
}

void Driver::Press(Words& words) {
    Touch(PlatformEvent::Kind::PointerDown, PointOf(words.LastPath()));
}

void Driver::Release(Words&) {
    const PointerInput& input = game_.screen().input();
    if (!input.pressed()) throw Failure{"nothing is pressed"};
    // Lifts the finger where it is now, which can be far from the object that was pressed.
    Touch(PlatformEvent::Kind::PointerUp, input.position());
}

void Driver::Tap(Words& words) {
    Press(words);
    // Press has used up the path and run a frame. The release goes to the place of the pointer, so
    // it works even if the object has moved or vanished because of the press.
    Touch(PlatformEvent::Kind::PointerUp, game_.screen().input().position());
}

void Driver::Drag(Words& words) {
    constexpr std::int32_t MOVES = 8, REST = 4;  // a finger that rests before it is lifted throws nothing
    const Vec2 start = PointOf(words.Next("the object"));
    const double x = words.Number("the way to the right"), y = words.Number("the way up");
    // The command counts Y upwards and the screen downwards, hence the minus. With X 0 and Y 80
    // the finger goes up in 8 moves of 10.
    const Vec2 way(x, -y);
    Touch(PlatformEvent::Kind::PointerDown, start);
    for (std::int32_t i = 1; i <= MOVES; ++i) {
        // Reckoned from the start each time and not added up, so the eighth move lands exactly on
        // start + way, where the finger is lifted.
        Touch(PlatformEvent::Kind::PointerMove, start + way * (static_cast<float>(i) / MOVES));
    }
    Advance(REST);
    Touch(PlatformEvent::Kind::PointerUp, start + way);
}

void Driver::Wheel(Words& words) {
    const Vec2 place = PointOf(words.Next("the object"));
    const auto steps = static_cast<float>(words.Number("the steps"));
    game_.screen().display().Push(
        {.kind = PlatformEvent::Kind::Wheel, .position = place, .wheel = {0, steps}});
    Advance(1);
}

void Driver::Key(Words& words) {
    Display& display = game_.screen().display();
    const std::string name = words.Rest("the key");
    if (name == "Back") {
        display.Push({.kind = PlatformEvent::Kind::Back});
    } else {
        // Down and up are queued together, and one frame is run for both. Back has a single event.
        display.Push({.kind = PlatformEvent::Kind::KeyDown, .text = name});
        display.Push({.kind = PlatformEvent::Kind::KeyUp, .text = name});
    }
    Advance(1);
}

void Driver::Type(Words& words) {
    const Ref<SceneObject>& selected = game_.screen().input().selected();
    const auto input = selected ? selected->GetComponent<TextInput>() : nullptr;
    // A selected field that is not being written in is refused as well, so a script taps the field
    // first.
    if (!input || !input->writing()) throw Failure{"no text field has been tapped"};
    game_.screen().display().Push({.kind = PlatformEvent::Kind::Text, .text = words.Rest("the text")});
    Advance(1);
}

// On a phone the player leaves the game, follows the link elsewhere, and comes back by it.
void Driver::OpenLink(Words& words) {
    using Kind = PlatformEvent::Kind;
    Display& display = game_.screen().display();
    const std::string link = words.Rest("the link");
    // The three events are queued in this order before a frame is run, so the link comes between
    // leaving and returning.
    display.Push({.kind = Kind::Pause, .on = true});
    display.Push({.kind = Kind::Link, .text = link});
    display.Push({.kind = Kind::Pause});
    Advance(1);
}

// --- looking ---

void Driver::Show(Words& words) {
    const std::string path = words.LastPath();
    auto object = Find(path);
    // Inactive objects are searched only when no active one fits, so a hidden namesake does not
    // get in the way of one on the screen.
    if (!object) object = Find(path, true);
    if (!object) throw Failure{"there is no such object"};
    const auto sprite = object->GetComponentInChildren<Sprite>();
    const Vec2 position = PlacementOf(*object).origin;
    Print(fmt::format(
        R"({{"path":{},"active":{},"text":{},"sprite":{},"enabled":{},"position":[{:.0f},{:.0f}]}})",
        JsonString(PathOf(*object)), object->active(), JsonString(TextOf(*object)),
        JsonString(sprite ? sprite->sprite() : ""), IsEnabled(*object), position.x, position.y));
}

void Driver::Tree(Words& words) {
    std::string lines;
    const std::function<void(const SceneObject&, std::size_t)> add = [&](const SceneObject& object,
                                                                         std::size_t level) {
        // An inactive object leaves out everything below it, too.
        if (!object.active()) return;
        const auto label = object.GetComponent<Label>();
        lines += std::string(2 * level, ' ') + object.name();
        // The text is written as JSON, which escapes line breaks, so an object takes one line of
        // the tree.
        lines += (label ? " " + JsonString(StripColorCodes(label->text())) : "") + "\n";
        for (const auto& child : object.children()) add(*child, level + 1);
    };
    if (!words.empty()) {
        add(*FindShown(words.LastPath()), 0);
    } else {
        for (const Scene* scene : World::current().scenes()) {
            for (const auto& root : scene->roots()) {
                if (root) add(*root, 0);
            }
        }
    }
    // Print adds a line end of its own. The test is needed because pop_back must not be called on
    // an empty string.
    if (!lines.empty()) lines.pop_back();
    Print(lines);
}

void Driver::SceneName(Words&) {
    Print(World::current().activeScene().name());
}

void Driver::Requests(Words&) {
    // Hands out the names gathered so far and begins a new list, so an answer covers the requests
    // since the one before.
    Print(JsonList(std::exchange(requests_, {})));
}

void Driver::Sounds(Words&) {
    // Only a RecordedSound can tell what was played. With another device the answer is an empty
    // list, not a failure.
    auto* sound = dynamic_cast<RecordedSound*>(game_.devices().sound.get());
    Print(JsonList(sound ? sound->TakePlayed() : std::vector<std::string>()));
}

void Driver::Expect(Words& words) {
    const std::string text = words.Rest("the text");
    // Part of the last answer is enough, and upper and lower case count.
    if (!output_.contains(text)) throw Failure{fmt::format("the last output is {}", output_)};
}

void Driver::Shot(Words& words) {
    // Draws first, so that the picture shows the present state and not the last frame. It is read
    // before Present, since a buffer need not keep its contents after that.
    game_.screen().Draw();
    Renderer& renderer = game_.screen().display().renderer();
    const Bitmap picture = renderer.Read();
    renderer.Present();
    if (!picture.WritePng(words.Rest("the file"))) throw Failure{"the file cannot be written"};
}

// --- the world around ---

void Driver::Service(Words& words) {
    const std::string name = words.Next("the service"), answer = words.Rest("the answer");
    if (!game_.devices().desk->Script(name, answer))
        throw Failure{"there is no such service, or it has no such answer"};
}

void Driver::Machine(Words& words) {
    const std::string slotID = words.Rest("the machine's id");
    // Tested before the calls below, which work on what Work holds.
    if (!Kd521::Work::instance()) throw Failure{"nobody plays yet"};
    if (!Kd521::SlotMachineDataManager::GetSlotMachineParam(slotID))
        throw Failure{"there is no such machine"};
    // With a local server the machine is opened there before the game is sent to it; otherwise
    // this step is left out.
    if (server_) server_->game().OpenMachine(slotID);
    Kd521::Work::slotStageInfo()->StartFreePlayMode(slotID);
    Kd521::Work::lobby()->ChangeGameSceneDirect(slotID, {});
}

void Driver::Stage(Words& words) {
    const std::string stageID = words.Next("the stage's id");
    // Places count from 0, and without a second word the first mission is taken.
    const auto index =
        words.empty() ? 0 : static_cast<std::int32_t>(words.Number("the mission's place in it"));
    if (!Kd521::Work::instance()) throw Failure{"nobody plays yet"};
    // The scene changes when the server's answer arrives, which can be after this command is over.
    // The id and the place are therefore captured by value, and a script waits for the scene with
    // "until".
    Kd521::Work::slotStageInfo()->GetStageInfoParamFromServer(
        stageID, [stageID, index](const Kd521::GetStageInfoResponseParam& info) {
            if (!info || index >= static_cast<std::int32_t>(info.stageParam().missions().size())) {
                throw StateError("the server has no such mission in stage " + stageID);
            }
            const auto stage = info.stageParam();
            const auto mission = stage.missions()[static_cast<std::size_t>(index)];
            Kd521::Work::lobby()->set_lobbyMapID(stage.areaID());
            Kd521::Work::slotStageInfo()->StartMissionPlayMode(stage, mission, nullptr, index);
            Kd521::Work::slotStageInfo()->SetCachedProgressToProperty(stageID, mission.slotID());
            Kd521::Work::lobby()->ChangeGameSceneDirect(mission.slotID(), {});
        });
}

void Driver::Server(Words& words) {
    if (!server_) throw Failure{"the game does not play on its local server"};
    server::GameService& service = server_->game();
    const std::string what = words.Next("what the server is to do");
    if (what == "fail") {
        const std::string operation = words.Next("the operation"), kind = words.Next("the kind of failure");
        // Once a delay is ordered, Advance no longer waits for answers before each frame, as that
        // would hide the delay from the game. Later orders without a delay do not clear this.
        areAnswersLate_ |= kind.starts_with("delay");
        service.Fail(operation, kind, words.empty() ? 0 : static_cast<std::int32_t>(words.Number("every")));
    } else if (what == "spins") {
        const std::string file = words.Rest("the file");
        std::ifstream input(file);
        std::ostringstream results;
        results << input.rdbuf();
        // The test is on the input, which has already failed if the file could not be opened. An
        // empty file marks only the results stream as failed, so it counts as read.
        if (!input) throw Failure{"the file cannot be read"};
        service.DealSpins(results.str());
    } else if (what == "boss") {
        const std::string id = words.Next("the boss");
        const auto hp = static_cast<std::int64_t>(words.Number("its hit points"));
        // The boss gets its hit points before its spins, in the order in which they are typed.
        service.SendBoss({id, hp, static_cast<std::int64_t>(words.Number("its spins"))});
    } else if (what == "set") {
        const std::string key = words.Next("what to set");
        std::int64_t value = 0;
        // Read as an integer and not by Number, because a double cannot hold all whole numbers
        // above 2^53 exactly.
        if (PjSystem::ParseInteger(words.Rest("its value"), value) != PjSystem::Parsed::Ok) {
            throw Failure{"the value is a whole number"};
        }
        service.Set(key, value);
    } else if (what == "notice") {
        service.Announce(words.Rest("the notice"));
    } else if (what == "maintenance") {
        const auto from = static_cast<std::int64_t>(words.Number("minutes until it"));
        const std::int64_t now = PjSystem::TimeUtil::unixTime();
        // The times are in milliseconds, so a minute is 60000. With 5 the maintenance begins in 5
        // minutes and ends in 65, which makes it one hour long.
        service.AnnounceMaintenance({now + from * 60000, now + (from + 60) * 60000});
    } else if (what == "user") {
        Print(service.User());
    } else {
        throw Failure{"it takes fail, spins, boss, set, notice, maintenance or user"};
    }
}

// On a new device neither an account nor a login to the social network is stored, but the network knows its
// player there, too.
void Driver::StartAgain(Words& words) {
    // Without a word the storage is left alone, and the game starts again with what it has stored.
    if (!words.empty()) {
        if (words.Next("where") != "elsewhere") throw Failure{"it restarts here or elsewhere"};
        for (const char* const entry : {"localDataRelease", "lastReportRelease", "sociallogin"})
            game_.devices().storage->Remove(entry);
    }
    // The count of lines is handed over, so that the next run can go on from it and name the right
    // line in a failure.
    restart_(line_);
}

}  // namespace game
