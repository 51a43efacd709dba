// The game's pages in a browser: what others see of a post that a player has shared, with its picture, and
// the fan page.
#pragma once

#include <functional>
#include <optional>
#include <string>

namespace server {

constexpr const char* SHARED_PICTURES = "/facebookData/image/share/icon/";

// Title, text and picture come out of the link, so anybody can have written them. Pictures are only shown
// from the server's own address.
std::string SharePage(const std::string& address,
                      const std::function<std::string(const char* key)>& parameter);

// The page for everybody who likes the game.
std::string FanPage(const std::string& news);

// An SVG drawing for a name such as "ranking_03". None for what is no such name.
std::optional<std::string> SharedPicture(const std::string& name);

}  // namespace server
