#pragma once

#include "server/HttpCalls.h"

namespace olvara::server {

// The calls with which a player arrives.
Value initGuest(Desk& desk, const Form& form);
Value initSocialPlayer(Desk& desk, const Form& form);
Value pageParameters(Desk& desk, const Form& form); // what the page of the web edition hands over, for the login of a browser
Value mergeGuest(Desk& desk, const Form& form); // into the account of a social network

} // namespace olvara::server
