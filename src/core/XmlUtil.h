// XML documents, and objects stored as such.
#pragma once

#include <filesystem>
#include <memory>
#include <string_view>
#include <vector>

#include <pugixml.hpp>

#include "core/Errors.h"

namespace PjSystem {

// A type that can be stored has, beside it, `void WriteXml(const T&, pugi::xml_node root)` and
// `void ReadXml(T&, pugi::xml_node root)`; the root element carries the name that its writer gives it.
template <class T>
concept XmlStorable = requires(T& object, pugi::xml_node root) {
    WriteXml(object, root);
    ReadXml(object, root);
};

class XmlUtil {
public:
    // An empty document without a text; throws a FormatError for a text that is not XML.
    static std::unique_ptr<pugi::xml_document> CreateXmlDoc(std::string_view xml = {});

    template <XmlStorable T>
    static void SerializeToFile(const std::filesystem::path& path, const T& object) {
        pugi::xml_document document;
        WriteXml(object, document.append_child("object"));
        Save(path, document);
    }
    template <XmlStorable T>
    static T DeserializeFromFile(const std::filesystem::path& path) {
        pugi::xml_document document;
        Load(path, document);
        T object;
        ReadXml(object, document.document_element());
        return object;
    }

private:
    static void Save(const std::filesystem::path& path, const pugi::xml_document& document);
    static void Load(const std::filesystem::path& path, pugi::xml_document& document);
};

class XmlDocumentExtension {
public:
    // The elements in document order; none without a document.
    static std::vector<pugi::xml_node> SafeGetElementsByTagName(const pugi::xml_document* document,
                                                                std::string_view name);
};

}  // namespace PjSystem
