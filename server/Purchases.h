#pragma once

#include "server/HttpCalls.h"

namespace olvara::server {

// Receipts of the phone stores. An order pays once, however often its receipt comes.
Value verifyAndroidPayment(Desk& desk, const Form& form);
Value verifyApplePayment(Desk& desk, const Form& form);

} // namespace olvara::server
