// What others see of a post that a player has shared: a page that leads into the game, and its picture.
#pragma once

#include <functional>
#include <optional>
#include <string>

namespace server {

constexpr const char* SHARED_PICTURES = "/facebookData/image/share/icon/";

// Title, text and picture come out of the link, so anybody can have written them. Pictures are only shown from the
// server's own address.
std::string SharePage(const std::string& address,
                      const std::function<std::string(const char* key)>& parameter);

// An SVG drawing for a name such as "ranking_03". None for what is no such name.
std::optional<std::string> SharedPicture(const std::string& name);

}  // namespace server
