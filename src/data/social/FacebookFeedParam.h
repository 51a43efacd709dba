// A post as the social network's dialog takes it.
#pragma once

#include <string>
#include <vector>

#include "core/Dictionary.h"

namespace Kd521 {

// Setting an empty text changes nothing.
class FacebookFeedParam {
public:
    // Starts a new post. As the setters skip empty texts, this is the way to blank a field again,
    // and it drops the properties too.
    void Init() { *this = {}; }

    // The getters return references into this object, so a later setter or Init changes what they
    // show. Copy a text that has to last.
    const std::string& toId() const { return toId_; }
    const std::string& link() const { return link_; }
    const std::string& linkName() const { return linkName_; }
    const std::string& linkCaption() const { return linkCaption_; }
    const std::string& linkDescription() const { return linkDescription_; }
    const std::string& picture() const { return picture_; }
    const std::string& mediaSource() const { return mediaSource_; }

    // Callers can pass optional texts without testing them. When the object is reused without
    // Init, a skipped text leaves the previous post's value in place.
    void set_toId(const std::string& id) { Set(toId_, id); }
    void set_link(const std::string& address) { Set(link_, address); }
    void set_linkName(const std::string& name) { Set(linkName_, name); }
    void set_linkCaption(const std::string& caption) { Set(linkCaption_, caption); }
    void set_linkDescription(const std::string& description) { Set(linkDescription_, description); }
    void set_picture(const std::string& address) { Set(picture_, address); }
    void set_mediaSource(const std::string& source) { Set(mediaSource_, source); }

    // The dialog knows no properties: they are only kept here.
    void AddProperty(const std::string& key, const std::vector<std::string>& values) {
        // The first values for a key stay: adding the key again neither replaces nor extends them.
        // An empty list is stored, unlike an empty text.
        properties_.try_emplace(key, values);
    }
    const Dictionary<std::string, std::vector<std::string>>& properties() const { return properties_; }

private:
    static void Set(std::string& field, const std::string& value) {
        if (!value.empty()) field = value;
    }

    std::string toId_, link_, linkName_, linkCaption_, linkDescription_, picture_, mediaSource_;
    Dictionary<std::string, std::vector<std::string>> properties_;
};

}  // namespace Kd521
