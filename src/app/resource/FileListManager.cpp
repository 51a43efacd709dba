/*
 * Reads two XML lists of the game's files and answers questions about them. OnInitialize fills
 * both; a list that is absent or empty leaves its flag false, so the manager does not count as
 * complete and the scene query returns nothing. The local query needs only the instance, not
 * complete lists.
 */
#include "app/resource/FileListManager.h"

#include "app/resource/Asset.h"
#include "app/resource/ResourcePath.h"
#include "core/XmlUtil.h"

namespace PjSystem {

void FileListParam::SetXmlAttribute(const pugi::xml_node& element) {
    path = element.attribute(KEY_PATH).value();
    ext = element.attribute(KEY_EXT).value();
}

void FileListParam::GetXmlAttribute(pugi::xml_node element) const {
    element.append_attribute(KEY_PATH) = path.c_str();
    element.append_attribute(KEY_EXT) = ext.c_str();
}

void FileListManager::OnInitialize() {
    isCompleteTotal_ = Read(FileListTargetTotal, dicListTotal_);
    isCompleteLocal_ = Read(FileListTargetLocal, dicListLocal_);
}

bool FileListManager::Read(std::string_view target, List& list) {
    const std::string name = fmt::format("{}{}{}{}", ResourcePath::LocalBundleRoot, PATH_FILELIST,
                                         ResourcePath::GetTargetName(), target);
    const auto text = Asset::Load(name, ResourceFileType::TEXT).As<std::string>();
    if (!text || text->empty()) {
        LogError("there is no list of files: " + name);
        return false;
    }
    const auto document = XmlUtil::CreateXmlDoc(*text);
    for (const pugi::xml_node& element :
         XmlDocumentExtension::SafeGetElementsByTagName(document.get(), "File")) {
        FileListParam file;
        file.SetXmlAttribute(element);
        // The path has no ending, so of two files that differ only in it the first is kept.
        list.try_emplace(file.path, file);
    }
    return true;
}

bool FileListManager::IsExistDownloadFileList(std::string_view url) {
    if (!instance()) return false;
    std::string path(url);
    std::ranges::replace(path, '\\', '/');
    const std::filesystem::path file(path);
    // The keys have no ending and use forward slashes: Scene\A\B.png is looked up as Scene/A/B.
    return instance()->dicListLocal_.contains(file.parent_path().string() + "/" + file.stem().string());
}

std::vector<std::string> FileListManager::CreateSceneFileListFromTotalList(std::string_view sceneName) {
    std::vector<std::string> urls;
    if (!IsComplete()) return urls;
    for (const auto& [path, file] : instance()->dicListTotal_) {
        // Cut after the last slash, so that a file's own name cannot match; without a slash, npos
        // + 1 is 0 and the folder is empty.
        const std::string folder = path.substr(0, path.find_last_of('/') + 1);
        if (folder.contains(sceneName)) urls.push_back(file.resPath());
    }
    return urls;
}

}  // namespace PjSystem
