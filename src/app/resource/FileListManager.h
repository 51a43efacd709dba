// The game's lists of its own files: which are stored locally, and which come and go with each scene. The
// build writes them (cmake/FileLists.cmake):
//
//     <Files> <File path="Scene/Casino000/Prefab/Message/WaitForOrder" ext=".prefab"/> ... </Files>
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include <pugixml.hpp>

#include "core/Dictionary.h"
#include "core/SingletonSceneObject.h"

namespace PjSystem {

class FileListParam {
public:
    static constexpr const char* KEY_PATH = "path";
    static constexpr const char* KEY_EXT = "ext";

    std::string path;  // below the resource roots, without ending
    std::string ext;   // with its dot

    std::string resPath() const { return path + ext; }
    std::string ToString() const { return fmt::format("path[{}] / ext[{}] / ", path, ext); }

    void Init() { *this = {}; }
    void SetXmlAttribute(const pugi::xml_node& element);  // reads the element
    void GetXmlAttribute(pugi::xml_node element) const;   // writes it
};

class FileListManager : public SingletonSceneObject<FileListManager> {
public:
    static constexpr std::string_view PATH_FILELIST = "Xml/FileList";
    static constexpr std::string_view FileListTargetLocal = "Local";
    static constexpr std::string_view FileListTargetTotal = "Total";

    // Whether both lists have been read. No resource can be loaded before.
    static bool IsComplete() { return instance() && instance()->isComplete(); }
    bool isComplete() const override { return isCompleteTotal_ && isCompleteLocal_; }

    // Whether the file is stored locally; the ending of the address does not matter.
    static bool IsExistDownloadFileList(std::string_view url);

    // Everything below a folder whose name contains the scene's.
    static std::vector<std::string> CreateSceneFileListFromTotalList(std::string_view sceneName);

protected:
    void OnInitialize() override;

private:
    using List = Dictionary<std::string, FileListParam>;
    static bool Read(std::string_view target, List& list);

    List dicListTotal_;
    List dicListLocal_;
    bool isCompleteTotal_ = false;
    bool isCompleteLocal_ = false;
};

}  // namespace PjSystem
