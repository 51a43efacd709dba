/*
 * Reads, writes and searches XML through pugixml. The file templates in the header pass through
 * Save and Load, which turn pugixml's results into exceptions: FileError for trouble with the
 * file, FormatError for its content.
 */
#include "core/XmlUtil.h"

#include <string>

#include "core/FileManager.h"

namespace PjSystem {

std::unique_ptr<pugi::xml_document> XmlUtil::CreateXmlDoc(std::string_view xml) {
    auto document = std::make_unique<pugi::xml_document>();
    // pugixml reports an empty buffer as an error, so this case returns before parsing.
    if (xml.empty()) return document;
    const auto result = document->load_buffer(xml.data(), xml.size());
    if (!result) throw FormatError(result.description());
    return document;
}

void XmlUtil::Save(const std::filesystem::path& path, const pugi::xml_document& document) {
    if (!document.save_file(path.c_str(), "  ", pugi::format_default | pugi::format_write_bom,
                            pugi::encoding_utf8)) {
        throw FileError("cannot be written: " + path.string());
    }
}

void XmlUtil::Load(const std::filesystem::path& path, pugi::xml_document& document) {
    const auto result = document.load_file(path.c_str());
    // Sorted out first, because the check below would report a missing file as bad XML.
    if (result.status == pugi::status_file_not_found || result.status == pugi::status_io_error) {
        throw FileError("cannot be read: " + path.string());
    }
    if (!result) throw FormatError(path.string() + ": " + result.description());
}

// The nodes returned are handles into the document and must not be used after it is gone.
std::vector<pugi::xml_node> XmlDocumentExtension::SafeGetElementsByTagName(const pugi::xml_document* document,
                                                                           std::string_view name) {
    std::vector<pugi::xml_node> elements;
    struct Collector : pugi::xml_tree_walker {
        bool for_each(pugi::xml_node& node) override {
            if (node.type() == pugi::node_element && node.name() == wanted) found->push_back(node);
            // False would end the whole walk at this node.
            return true;
        }
        std::string_view wanted;
        std::vector<pugi::xml_node>* found = nullptr;
    } collector;
    collector.wanted = name;
    collector.found = &elements;
    // traverse is not const, but the collector only reads the nodes.
    if (document) const_cast<pugi::xml_document*>(document)->traverse(collector);
    return elements;
}

}  // namespace PjSystem
