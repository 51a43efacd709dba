/*
 * Turns the command line into an Options value, in one pass from left to right. Read compares each
 * argument with the known names; an option that carries a value fetches the argument behind it,
 * and numbers go through ToNumber. A repeated option overwrites its earlier value. The rule that
 * ties two options together is checked after the pass, so their order does not matter.
 */
#include "game/Options.h"

#include <charconv>

#include "engine/Log.h"

namespace game {
namespace {

// Takes the whole text or throws: "12x" stops before the x, and "70000" does not fit the 16 bits
// of --port, so both are refused.
template <class Number>
Number ToNumber(std::string_view option, std::string_view text) {
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) {
        throw engine::ArgumentError(fmt::format("{} needs a number, not \"{}\"", option, text));
    }
    return number;
}

}  // namespace

Options Options::Read(int argc, const char* const* argv) {
    Options options;
    for (int i = 1; i < argc; ++i) {
        const std::string_view option = argv[i];
        // Moves i on, so that the loop skips the value: with "--port" at 1 and "9000" at 2, it
        // goes on at 3. A value that looks like an option is still taken as the value.
        const auto text = [&]() -> std::string_view {
            if (++i >= argc) throw engine::ArgumentError(fmt::format("{} needs a value behind it", option));
            return argv[i];
        };
        if (option == "--scene")
            options.scene = text();
        else if (option == "--data")
            options.data = text();
        else if (option == "--fresh")
            options.fresh = true;
        else if (option == "--server")
            options.server = text();
        else if (option == "--seed")
            options.seed = ToNumber<std::int32_t>(option, text());
        else if (option == "--debug")
            options.debug = true;
        else if (option == "--headless")
            options.headless = true;
        else if (option == "--width")
            options.width = ToNumber<std::int32_t>(option, text());
        else if (option == "--script")
            options.script = text();
        else if (option == "--server-only")
            options.serverOnly = true;
        else if (option == "--port")
            options.port = ToNumber<std::uint16_t>(option, text());
        else if (option == "--script-line")
            options.scriptLine = ToNumber<std::int32_t>(option, text());
        else if (option == "--utc-ticks")
            options.utcTicks = ToNumber<std::int64_t>(option, text());
        else if (option.starts_with("game://"))
            options.link = option;
        else
            throw engine::ArgumentError(fmt::format("there is no option {}; see ./play --help", option));
    }
    // An empty script means standard input, so only a named file is held to this rule.
    if (!options.script.empty() && !options.headless) {
        throw engine::ArgumentError("--script plays without a window, so it needs --headless, too");
    }
    return options;
}

}  // namespace game
