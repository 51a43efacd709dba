// A folder of its own for one test.
#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

namespace engine {

// Creates an empty folder under the system's temporary path and deletes it with all its contents
// at the end. It cannot be copied, since two owners would delete the same folder.
class TemporaryFolder {
public:
    TemporaryFolder() {
        // Not const, because mkdtemp writes the chosen letters over the six X.
        std::string name = std::filesystem::temp_directory_path() / "test-XXXXXX";
        path_ = mkdtemp(name.data());
    }
    ~TemporaryFolder() { std::filesystem::remove_all(path_); }
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    const std::filesystem::path& path() const { return path_; }
    std::filesystem::path operator/(const std::string& name) const { return path_ / name; }

private:
    std::filesystem::path path_;
};

}  // namespace engine
