// What players may know of each other.
#pragma once

#include "server/Operation.h"

namespace server {

// What players choose to show of themselves.
struct Favorites {
    std::string card;
    std::string slot;

    JsonValue record() const { return Record({{"favoriteCardID", card}, {"favoriteSlotID", slot}}); }
};
Favorites FavoritesOf(Call& call, std::int64_t account);

// The answer of a login for a player who is logged in already, with the greetings of the day if they are due.
JsonValue LoginAgain(Call& call);

// A record like "user", without anything secret.
JsonValue PublicRecord(Call& call, const Account& account);

// Characters as the client counts them; none for what others could not read as a name.
std::optional<std::size_t> LengthOfName(std::string_view name);
constexpr std::size_t LONGEST_NAME = 20;

// --- friends: "other" is on the list of "account" ---
bool IsFriend(Call& call, std::int64_t account, std::int64_t other);
// Whether "other" agrees: whoever was asked to be a friend in the game is none before saying yes.
bool AreFriends(Call& call, std::int64_t account, std::int64_t other);
std::vector<std::int64_t> FriendIds(Call& call, std::int64_t account);  // of both kinds
std::int64_t CountFriends(Call& call, std::int64_t account);
// What was sent today or yesterday, before the receiver had the sender on the list, arrives now.
void DeliverFriendsChips(Call& call, std::int64_t sender, std::int64_t receiver);
// Takes both off each other's lists.
void Part(Call& call, std::int64_t account, std::int64_t other);

bool IsBlocked(Call& call, std::int64_t account, std::int64_t other);  // by "account"

// The answers to whatever one player wants of another. The reason says why it was refused.
JsonValue Agreed();
JsonValue Refused(const char* reason);

}  // namespace server
