// Nothing stands in the code that no player meets: components, windows, templates and atlases that nothing
// reaches are named here. Unreached.txt lists those that may stay so, with the reason.
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <set>
#include <sstream>
#include <string>
#include <vector>

namespace {

namespace fs = std::filesystem;
using Names = std::set<std::string, std::less<>>;

// The cast is needed because isalnum is undefined for negative values, which a char of a UTF-8
// text can have. The underscore belongs to a word, so made_ and GET_GIFT stay whole.
bool IsWordLetter(char c) {
    return std::isalnum(static_cast<unsigned char>(c)) != 0 || c == '_';
}

// A file that cannot be opened reads as an empty text, without an error. Callers rely on that for
// sources that have no header.
std::string Read(const fs::path& file) {
    std::ifstream stream(file);
    return (std::ostringstream() << stream.rdbuf()).str();
}

// Endings carry their dot, as in ".yaml". The folders are relative to the working directory, and
// the iterator throws if one is not there, so a start from the wrong place does not pass
// unnoticed.
template <class Function>
void ForEachFile(const fs::path& folder, const Names& endings, const Function& function) {
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        if (endings.contains(entry.path().extension().string())) function(entry.path());
    }
}

// "Scene/Casino2D*/Prefab/BG" stands for each address that has something in place of the star.
bool Matches(std::string_view pattern, std::string_view address) {
    // Both have to be used up together; a rest on either side is no match.
    if (pattern.empty()) return address.empty();
    if (pattern.front() != '*') {
        return !address.empty() && pattern.front() == address.front() &&
               Matches(pattern.substr(1), address.substr(1));
    }
    // Starts at 1 because a star stands for at least one character: "a*c" matches "abc" but not
    // "ac". It runs up to the full size, so a star at the end can take all that is left.
    for (std::size_t i = 1; i <= address.size(); ++i) {
        if (Matches(pattern.substr(1), address.substr(i))) return true;
    }
    return false;
}

// ---- What the assets and tables name

class NamedInTexts {
public:
    // Reads the templates and tables only. The texts of the code are added later by Code, so
    // IsReached gives a full answer only after a Code has been built on this object.
    NamedInTexts() {
        for (const char* const root : {"assets", "server/assets"}) {
            ForEachFile(root, {".yaml"}, [&](const fs::path& file) {
                const fs::path address = fs::relative(file, root);
                assets_.insert(address.string());
                AddTemplate(Read(file), address);
            });
            ForEachFile(root, {".svg"},
                        [&](const fs::path& file) { assets_.insert(fs::relative(file, root)); });
        }
        // Keys and values of the tables are taken alike, by the same rules as texts of the code.
        ForEachFile("server/data", {".json"}, [&](const fs::path& file) { AddStrings(Read(file)); });
    }

    const Names& assets() const { return assets_; }
    bool HasWord(const std::string& word) const { return words_.contains(word); }

    // A text of the code or of a table, which may be an address, its last part, or a pattern of addresses.
    void AddString(std::string text) {
        // Assets are compared without their ending, so "Row.prefab" and "Row" have to become the
        // same text.
        for (const char* const ending : {".prefab", ".png", ".yaml"}) {
            if (text.ends_with(ending)) text.resize(text.size() - std::string_view(ending).size());
        }
        for (std::size_t at = 0; (at = text.find_first_of("${", at)) != std::string::npos; ++at) {
            // What is filled in later: {}, $PATH$ and $$_NAME_$$.
            const std::size_t end = text.find_first_not_of("$_ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789", at + 1);
            // A pair of braces is two characters long. A name in $ signs runs up to the first
            // character that cannot belong to it, or to the end of the text, where end is npos and
            // has to be cut to the size.
            const std::size_t length = text[at] == '{' ? 2 : std::min(end, text.size()) - at;
            text.replace(at, length, "*");
        }
        // Without a slash rfind gives npos, and adding 1 turns that into 0, so the whole text is
        // taken.
        const std::string last = text.substr(text.rfind('/') + 1);
        if (!text.contains('*')) {
            // Only the last part is kept, so a text "UI/Row" reaches an asset named Row in
            // whatever folder.
            strings_.insert(last);
        } else if (std::ranges::count_if(last, IsWordLetter) >= 4) {
            patterns_.insert(text);
        }
    }

    bool IsReached(const std::string& asset) const {
        const std::string address = asset.substr(0, asset.rfind('.'));
        return addresses_.contains(address) || strings_.contains(address.substr(address.rfind('/') + 1)) ||
               std::ranges::any_of(patterns_, [&](const std::string& pattern) {
                   return Matches(pattern, address) || Matches("*/" + pattern, address);
               });
    }

private:
    // Takes a template apart line by line, twice over: as single words, in which IsMet finds
    // components, and as longer runs that may be addresses of other assets.
    void AddTemplate(const std::string& text, const fs::path& address) {
        // A template that names itself is not reached by that, so its own address is left out
        // below.
        const std::string own = fs::path(address).replace_extension();
        std::istringstream lines(text);
        for (std::string line; std::getline(lines, line);) {
            // A # begins a comment at the start of a line or behind a blank; in "#ff0000" a quote
            // stands before it, so it stays. After a cut the next search starts beyond the end and
            // finishes the loop.
            for (std::size_t at = line.find('#'); at != std::string::npos; at = line.find('#', at + 1)) {
                if (at == 0 || line[at - 1] == ' ') line.resize(at);
            }
            // A run starts at a word letter and goes on while isPart agrees. From "prefab:
            // Scene/BG.prefab" the first call takes prefab, Scene, BG and prefab, the second takes
            // "prefab" and "Scene/BG.prefab".
            const auto addRuns = [&](auto isPart, const auto& add) {
                for (auto begin = line.begin(); begin != line.end();) {
                    begin = std::find_if(begin, line.end(), IsWordLetter);
                    const auto end = std::find_if_not(begin, line.end(), isPart);
                    if (begin != end) add(std::string(begin, end));
                    begin = end;
                }
            };
            addRuns(IsWordLetter, [&](const std::string& word) { words_.insert(word); });
            addRuns([](char c) { return IsWordLetter(c) || std::string_view("/.- ").contains(c); },
                    [&](std::string name) {
                        // Blanks may stand inside a name, so the run also takes those behind it;
                        // they are cut here. It began with a word letter, so something is left.
                        name.resize(name.find_last_not_of(' ') + 1);
                        if (name.ends_with(".prefab")) name.resize(name.size() - 7);
                        // A name may count from the template's own folder, from the root, or from
                        // two fixed folders. In Scene/Main.yaml, "Row" gives Scene/Row, Row,
                        // Atlas/Row and Animator/Row. Addresses without an asset do no harm, as
                        // only existing assets are looked up.
                        for (const fs::path& folder :
                             {address.parent_path(), fs::path(), fs::path("Atlas"), fs::path("Animator")}) {
                            const std::string named = (folder / name).lexically_normal();
                            if (named != own) addresses_.insert(named);
                        }
                    });
        }
    }
    void AddStrings(const std::string& text) {
        for (std::size_t at = 0; (at = text.find('"', at)) != std::string::npos; ++at) {
            const std::size_t begin = at + 1;
            // The closing quote is the next one without a backslash before it. Leaving the
            // position there lets the loop step past it, so it is not taken for the start of
            // another text.
            at = text.find('"', begin);
            while (at != std::string::npos && text[at - 1] == '\\') at = text.find('"', at + 1);
            if (at == std::string::npos) return;
            AddString(text.substr(begin, at - begin));
        }
    }

    // Names of files with their endings, words of templates, addresses from templates, last parts
    // of texts, and texts with stars.
    Names assets_, words_, addresses_, strings_, patterns_;
};

// Code as words, texts in quotes and signs, without comments.
std::vector<std::string> Split(const std::string& text) {
    // Open<A>("b"); becomes Open < A > ( "b" ) ; as separate parts. Texts keep their quotes, which
    // tells them from words, and signs come one by one, so :: is two parts. Code and LookedFor
    // count on both.
    std::vector<std::string> parts;
    for (std::size_t i = 0; i < text.size();) {
        std::size_t end = i + 1;
        if (text.compare(i, 2, "//") == 0) {
            // If the last line is a comment, i becomes npos, which ends the loop.
            i = text.find('\n', i);
            continue;
        }
        if (text[i] == '"') {
            // A backslash takes the next character with it, so an escaped quote does not end the
            // text. This may carry end past the size; substr then takes what there is, and the
            // loop stops.
            while (end < text.size() && text[end] != '"' && text[end] != '\n')
                end += text[end] == '\\' ? 2 : 1;
            ++end;
        } else if (IsWordLetter(text[i])) {
            while (end < text.size() && IsWordLetter(text[end])) ++end;
        } else if (text.compare(i, 3, "'\"'") == 0) {
            // A quote as a character has to be one part. Taken singly, it would open a text and
            // swallow the code behind it.
            end = i + 3;
        }
        if (!std::isspace(static_cast<unsigned char>(text[i]))) parts.push_back(text.substr(i, end - i));
        i = end;
    }
    return parts;
}

// ---- What the code makes

class Code {
public:
    // Goes through the sources once and gathers over the files what is registered, made, derived
    // and opened. Owner and depth start afresh for every file. It also fills the given texts,
    // which have to outlive this object.
    explicit Code(NamedInTexts& texts) : texts_(texts) {
        ForEachFile("src", {".h", ".cpp"}, [&](const fs::path& file) {
            const bool isTool = file.string().starts_with("src/debug/");
            parts_ = Split(Read(file));
            owner_.clear();
            depth_ = 0;
            for (const std::string& part : parts_) {
                // A text that only the developers' tools name does not make an asset reached.
                if (part.starts_with('"') && !isTool) texts_.AddString(part.substr(1, part.size() - 2));
            }
            for (place_ = 0; place_ < parts_.size(); ++place_) Look(isTool);
        });
    }

    const Names& components() const { return components_; }
    const std::map<std::string, std::string>& windows() const { return windows_; }  // by their classes
    // Opening a directly derived window counts for its base too. Unlike IsMet, this goes down one
    // step only.
    bool IsOpened(const std::string& window) const {
        const auto [begin, end] = derived_.equal_range(window);
        return opened_.contains(window) ||
               std::any_of(begin, end, [&](const auto& one) { return opened_.contains(one.second); });
    }

    // Named by a text, made by code, or the base of one that is.
    bool IsMet(const std::string& component, Names seen = {}) const {
        // Goes down through the derived classes until one is named or made. Classes are known by
        // bare names, so two of the same name could form a circle; seen ends it.
        if (texts_.HasWord(component) || made_.contains(component)) return true;
        if (!seen.insert(component).second) return false;
        const auto [begin, end] = derived_.equal_range(component);
        return std::any_of(begin, end, [&](const auto& one) { return IsMet(one.second, seen); });
    }

private:
    // Gives an empty view past the end, so looking ahead needs no check of its own. Split makes no
    // empty parts, so empty means the end.
    std::string_view At(std::size_t ahead) const {
        return place_ + ahead < parts_.size() ? std::string_view(parts_[place_ + ahead]) : "";
    }
    // The words up to a sign.
    Names WordsUntil(std::size_t ahead, std::string_view end) const {
        // Signs and words such as public are collected as well. They do no harm, because the sets
        // are asked for names of classes only.
        Names words;
        for (; !At(ahead).empty() && At(ahead) != end; ++ahead) words.emplace(At(ahead));
        return words;
    }

    // Looks at one part and those behind it, and takes the first case that fits. The order of the
    // files does not matter, since questions are asked only after the last one.
    void Look(bool isTool) {
        const std::string_view part = At(0);
        if (part == "namespace") {  // its bracket does not count
            while (At(0) != "{" && At(0) != ";" && !At(0).empty()) ++place_;
        } else if (part == "{") {
            // Depth 0 means outside of classes and functions, which is how a definition is told
            // from a call further down.
            ++depth_;
        } else if (part == "}") {
            // The closing bracket of a namespace comes without a counted opening one and would
            // lead to -1; the depth stays at 0 instead.
            depth_ = std::max(depth_ - 1, 0);
        } else if (part == "REGISTER_COMPONENT" && At(1) == "(") {
            // Steps over qualifiers to the last name: in REGISTER_COMPONENT(A::B) it starts at A,
            // sees a colon behind it and goes three parts on, to B.
            std::size_t name = 2;
            while (At(name + 1) == ":") name += 3;
            if (At(name) != "Class" && At(name + 1) == ")") components_.emplace(At(name));
        } else if (part == "class" && At(2) != ";" && At(2) != ">" && At(2) != ",") {
            // Forward declarations and template parameters do not get here, as ; or > or , follows
            // their name. The owner stays until the next class or definition of a method.
            owner_ = At(1);
            // The word final stands between the name and the colon and moves it by one part.
            const std::size_t colon = At(2) == "final" ? 3 : 2;
            if (At(colon) == ":")
                for (const std::string& base : WordsUntil(colon, "{")) derived_.emplace(base, owner_);
        } else if (part == "WINDOW_NAME" && At(1) == "=" && At(2).starts_with('"')) {
            // Filed under the class that is being read, without the quotes.
            windows_.emplace(owner_, At(2).substr(1, At(2).size() - 2));
        } else if (At(1) == "<" && Makes(part)) {
            const Names made = WordsUntil(2, ">");
            // What the tools make counts as made, whereas NoteOpening below leaves their windows
            // out.
            made_.insert(made.begin(), made.end());
            for (const std::string& window : made) NoteOpening(window, isTool);
        } else if (At(1) == ":" && At(2) == ":" && (At(4) == "(" || At(4) == ")")) {  // called, or handed on
            // Window::Open( outside of every block is the definition of a method, so it sets the
            // owner. Inside a block the same parts are a call, or with ) behind them a function
            // handed on, and may open the window.
            if (depth_ == 0)
                owner_ = part;
            else if (Makes(At(3)))
                NoteOpening(std::string(part), isTool);
        }
    }
    // Only the beginning counts, so a longer name such as OpenNext is covered by Open.
    static bool Makes(std::string_view function) {
        static constexpr std::string_view BEGINNINGS[] = {
            "Add",      "Create", "FetchCurtain", "FetchPresentation", "FindCardSample",
            "GetOrAdd", "Open",   "Play",         "SafeAdd",           "SafeCreate",
            "Show",     "Start",  "Display"};
        return std::ranges::any_of(BEGINNINGS, [&](auto one) { return function.starts_with(one); });
    }
    // Notes that code opens a window. The window's own code does not count, nor do the developers' tools.
    void NoteOpening(const std::string& window, bool isTool) {
        if (window != owner_ && !isTool) opened_.insert(window);
    }

    NamedInTexts& texts_;
    Names components_, made_, opened_;
    std::multimap<std::string, std::string> derived_;  // by their bases
    std::map<std::string, std::string> windows_;

    std::vector<std::string> parts_;  // of the file that is read
    std::size_t place_ = 0;
    std::string owner_;  // the class whose code it is
    int depth_ = 0;
};

TEST(Reach, EverythingIsMet) {
    NamedInTexts texts;
    // Has to be built before the assets are checked below, as it adds the texts of the code to
    // texts.
    const Code code(texts);
    Names unreached;
    for (const std::string& component : code.components()) {
        if (!code.IsMet(component)) unreached.insert(component);
    }
    for (const auto& [window, name] : code.windows()) {
        if (!code.IsOpened(window)) unreached.insert(window);
    }
    for (const std::string& asset : texts.assets()) {
        if (!texts.IsReached(asset)) unreached.insert(asset);
    }
    // If the sources were read wrongly and nothing was found, the loops above would have nothing
    // to report. These bounds keep that from passing.
    EXPECT_GT(code.components().size(), 500U);
    EXPECT_GT(code.windows().size(), 50U);

    std::istringstream list(Read("tests/game/Unreached.txt"));
    std::string reason;
    for (std::string line; std::getline(list, line);) {
        // In the list, a line without indentation is a reason, and the indented lines below it are
        // the names that it covers.
        if (line.starts_with('#') || line.empty()) continue;
        if (line.front() != ' ') {
            reason = line;
            continue;
        }
        const bool isSoon = reason.starts_with("soon");
        // Erasing stands first in the condition, so names under a reason that begins with "soon"
        // are taken out as well. Only for them is it no failure if they are reached already.
        if (unreached.erase(line.substr(line.find_first_not_of(' '))) == 0 && !isSoon)
            ADD_FAILURE() << line << " is reached, or gone: take it out of Unreached.txt";
    }
    for (const std::string& one : unreached) ADD_FAILURE() << "nothing reaches " << one;
}

// ---- What the code looks for

// What templates name their objects. The topmost one may leave that to its file.
Names NamesInTemplates() {
    Names names;
    for (const char* const root : {"assets", "server/assets", "tests/assets"}) {
        ForEachFile(root, {".yaml"}, [&](const fs::path& file) {
            // The file's name always counts, whether or not the topmost object has one of its own.
            names.insert(file.stem());
            const std::string text = Read(file);
            constexpr std::string_view KEY = "name: ";
            for (std::size_t at = 0; (at = text.find(KEY, at)) != std::string::npos;) {
                at += KEY.size();
                if (text[at] == '"') ++at;
                // The name ends at a quote, comma, bracket, comment or line end. {name: "Title",
                // x: 1} gives Title, and blanks before a comment are cut in the next line.
                const std::string name = text.substr(at, text.find_first_of("\",}#\n", at) - at);
                names.insert(name.substr(0, name.find_last_not_of(' ') + 1));
            }
        });
    }
    return names;
}

// The names that a piece of code looks for, without those that it puts together.
class LookedFor {
public:
    // If F hands its parameter on to FindPath, but F("Title") is called further up, the first pass
    // only learns that F is a finder; the second then reads Title from that call.
    explicit LookedFor(const std::string& code) : parts_(Split(code)) {
        for (int pass = 0; pass < 2; ++pass) {  // the first one finds out who hands names on
            for (std::size_t i = 0; i + 1 < parts_.size(); ++i) {
                if ((parts_[i + 1] == "(" || parts_[i + 1] == "<") && finders_.contains(parts_[i])) Look(i);
            }
        }
    }
    const Names& names() const { return names_; }

private:
    void Look(std::size_t call) {
        // Starts from the first bracket behind the name, which skips template arguments as in
        // GetView<T>("Title").
        const auto begin = std::find(parts_.begin() + static_cast<std::ptrdiff_t>(call), parts_.end(), "(");
        int depth = 0;
        // Depth 1 is the call's own list of arguments; what stands in nested calls or braces lies
        // deeper and is passed over.
        for (auto at = static_cast<std::size_t>(begin - parts_.begin()); at + 1 < parts_.size(); ++at) {
            const std::string& part = parts_[at];
            if (part == "(" || part == "{") ++depth;
            if ((part == ")" || part == "}") && --depth == 0) return;
            // An argument counts only if it is a single part between brackets or commas. In
            // Find("Row" + number) the text is just a piece of a name and is left out.
            const bool isWhole = (parts_[at - 1] == "(" || parts_[at - 1] == ",") &&
                                 (parts_[at + 1] == ")" || parts_[at + 1] == ",");
            if (depth != 1 || !isWhole) continue;
            // The first whole text is the path, and the rest of the call is not looked at.
            if (part.front() == '"') return AddPath(part);
            // Other arguments, such as a parent object, come here too; AddFinder takes only those
            // that are declared as texts.
            if (IsWordLetter(part.front())) AddFinder(call, part);
        }
    }
    void AddPath(const std::string& quoted) {
        // "Window/Title" asks for two objects, so both names have to be in a template, though not
        // necessarily one below the other.
        std::istringstream path(quoted.substr(1, quoted.size() - 2));
        for (std::string name; std::getline(path, name, '/');) names_.insert(name);
    }
    // A function around the call that has a text of that name as its parameter hands it on, such as
    // `void F(std::string_view name) {` or `f = [&](const char* name) {`.
    void AddFinder(std::size_t at, const std::string& name) {
        // The type may stand one part before the name, as in string_view name, or two, as in char*
        // name and string& name.
        const auto isText = [](const std::string& type) {
            return type == "char" || type.starts_with("string");
        };
        int closed = 0;  // blocks that end before the call
        // Walks back from the call. A { with no closed block pending surrounds the call, so what
        // stands before it is a head, where the parameter may be. In void F(string n) { if (x) {
        // y; } Find(n); } the inner block is counted in and out again, and the outer { leads to n.
        for (bool isHead = false;; --at) {
            // The start of the code is reached without such a parameter, so nothing is added. This
            // also keeps the two looks back within bounds.
            if (at <= 2) return;
            const std::string& part = parts_[at];
            if (isHead && part == name && (isText(parts_[at - 1]) || isText(parts_[at - 2]))) break;
            if (part == "}" || part == ";") isHead = false;
            if (part == "}") ++closed;
            if (part == "{" && !(isHead = closed == 0)) --closed;
        }
        while (at > 1 && parts_[at] != "(") --at;
        // A ] before the parameters means a lambda. Its name stands before the =, so the walk goes
        // on to there.
        if (parts_[at - 1] == "]")
            while (at > 1 && parts_[at] != "=") --at;
        finders_.insert(parts_[at - 1]);
    }

    // The functions to start from. AddFinder extends this set for one source and its header only,
    // since every pair gets its own LookedFor.
    Names finders_{"FindBelow",           "FindPath",         "GetView",      "FindChildObjectByName",
                   "FindComponentByName", "SafeFindChildren", "SafeFindPath", "SafeGetComponentInChildren"};
    Names names_;
    std::vector<std::string> parts_;
};

// Who looks for an object gets none when there is none, and mostly goes on without it.
TEST(Reach, WhatCodeLooksForIsInATemplate) {
    const Names there = NamesInTemplates();
    std::size_t count = 0;
    ForEachFile("src", {".cpp"}, [&](const fs::path& file) {
        // The header is put in front, so functions there that hand a name on are known as well. A
        // source without one just adds an empty text.
        const LookedFor looked(Read(fs::path(file).replace_extension(".h")) + Read(file));
        count += looked.names().size();
        for (const std::string& name : looked.names()) {
            if (!there.contains(name))
                ADD_FAILURE() << file << " looks for " << name << ", which no template has";
        }
    });
    // Guards against a reading of the code that finds no names and therefore has nothing to
    // complain about.
    EXPECT_GT(count, 200U);
}

// ---- What the handbook names

template <class Function>
void ForEachWord(std::string_view text, const Function& function) {
    // The views point into the given text and are valid only while it lives; a temporary one lasts
    // until the call is over.
    for (auto begin = text.begin(); begin != text.end();) {
        begin = std::find_if(begin, text.end(), IsWordLetter);
        const auto end = std::find_if_not(begin, text.end(), IsWordLetter);
        if (begin != end) function(std::string_view(begin, end));
        begin = end;
    }
}

// The names in `such marks`, with their page. Longer examples, which stand between lines of their own, may
// make some up.
std::map<std::string, std::string, std::less<>> NamedInHandbook() {
    std::map<std::string, std::string, std::less<>> names;
    ForEachFile("docs", {".md"}, [&](const fs::path& page) {
        std::istringstream lines(Read(page));
        bool isExample = false;
        for (std::string line; std::getline(lines, line);) {
            if (line.starts_with("```")) isExample = !isExample;
            std::istringstream parts(isExample ? "" : line);
            // Splitting at the marks gives text outside and inside by turns: from "Use `A` or `B`"
            // the names are A and B. A mark that goes on in the next line is not joined.
            for (std::string text, name; std::getline(parts, text, '`') && std::getline(parts, name, '`');) {
                if (name.contains("…")) continue;  // only a part of one
                ForEachWord(name, [&](std::string_view word) {
                    const auto isSmall = [](char c) { return c >= 'a' || c == '_'; };
                    // Words made only of capitals and digits are not checked, but one with an
                    // underscore is, such as GET_GIFT. If several pages name a word, the first one
                    // read is kept.
                    if (std::ranges::any_of(word, isSmall)) names.emplace(word, page);
                });
            }
        }
    });
    return names;
}

// Some are made of parts, made up, or of other programs; they are found here: tasJsonIndexesRelease hatData
// HatDataManager HarvestCommonAssets Harvest2026Assets gtest_filter benchmark_filter
TEST(Reach, TheHandbookNamesWhatThereIs) {
    // Starts with all the names, and whatever is found below is struck out. The folder docs is not
    // searched, or the handbook would confirm itself.
    auto missing = NamedInHandbook();
    EXPECT_GT(missing.size(), 1'000U);
    const auto find = [&](std::string_view word) {
        // Tried as it stands first and without a final underscore afterwards, so parts_ in the
        // code answers for both `parts_` and `parts` in the handbook.
        if (const auto found = missing.find(word); found != missing.end()) missing.erase(found);
        if (word.ends_with('_')) word.remove_suffix(1);  // templates may leave it out
        if (const auto found = missing.find(word); found != missing.end()) missing.erase(found);
    };
    for (const char* const root : {"src", "server", "assets", "tests", "bench", "scripts", "cmake"}) {
        for (const auto& entry : fs::recursive_directory_iterator(root)) {
            // Names of files and folders count as well as what stands in them.
            ForEachWord(entry.path().string(), find);
            if (entry.is_regular_file()) ForEachWord(Read(entry.path()), find);
            // These names are put together from paths: tests/game gives test_game, and a file
            // directly in bench gives bench_ and its name without the ending.
            if (entry.path().parent_path() == "tests") find("test_" + entry.path().filename().string());
            if (entry.path().parent_path() == "bench") find("bench_" + entry.path().stem().string());
        }
    }
    for (const auto& [name, page] : missing)
        ADD_FAILURE() << page << " names " << name << ", which is nowhere";
}

}  // namespace
