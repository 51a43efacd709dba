// What the running game believes of its player, beside what its server holds, for the evenings at random.
//
// Each difference that has a good reason is told in Beliefs.cpp by the line that leaves it out.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "server/Database.h"

struct Belief {
    std::string what;
    std::int64_t client = 0, server = 0;
};
using Beliefs = std::vector<Belief>;

// The beliefs that differ, as one text. Times are Unix milliseconds.
std::string Differences(const Beliefs& beliefs);

// The player's chips, with the bets and wins of spins that the server has not heard of.
std::int64_t ChipsAtMachine();

// What both sides know of the machine on the screen. They agree between two spins, once the server has heard
// of all that were played.
bool IsBetweenSpins();
Beliefs AtMachine(server::Database& database, std::int64_t now);

// The symbols that the player sees on reels that have just come to rest, beside those that the server has
// dealt. None at any other moment.
Beliefs OnReels();

// The figures that the player reads in the header, beside what the client believes.
Beliefs InHeader();

Beliefs InLobby(server::Database& database, std::int64_t now);

// What a login on the same data brings again, by name. Some of it the game asks for only when a window needs
// it.
using Memories = std::map<std::string, std::string>;
void AskForAll();
Memories WhatLasts();
