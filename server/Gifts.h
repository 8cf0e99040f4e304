#pragma once

#include "server/HttpCalls.h"

namespace olvara::server {

// What friends send each other, and what the social network would tell of them.
Value socialData(Desk& desk, const Form& form);
void deliver(Player& receiver, const Gift& gift);
Value sendGift(Desk& desk, const Form& form);
Value deleteGifts(Desk& desk, const Form& form);

// Starts the wait until the player can send this friend another life.
void waitWithNextLife(Desk& desk, const std::string& friendId);

} // namespace olvara::server
