// Scripts played by the program itself.
#include <gtest/gtest.h>

#include <cstdio>
#include <filesystem>
#include <fstream>

#include "engine/art/Bitmap.h"
#include "../engine/TemporaryFolder.h"

namespace {

struct Run {
    std::string output;
    int status = 0;
};

class DriverTest : public testing::Test {
protected:
    Run Play(const std::string& script, const std::string& options = "--fresh") {
        const auto file = folder_.path() / "script";
        std::ofstream(file) << script;
        const auto program = std::filesystem::canonical("/proc/self/exe").parent_path() / "game";
        const std::string command = fmt::format("{} --headless --scene Room --data {} --script {} {} 2>&1", program.string(),
                                                (folder_.path() / "data").string(), file.string(), options);
        Run run;
        FILE* pipe = popen(command.c_str(), "r");
        char part[4096];
        while (const std::size_t length = fread(part, 1, sizeof(part), pipe)) run.output.append(part, length);
        run.status = WEXITSTATUS(pclose(pipe));
        return run;
    }

    engine::TemporaryFolder folder_;
};

}  // namespace
