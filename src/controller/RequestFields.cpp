#include "controller/RequestFields.h"

#include "controller/Account.h"
#include "controller/Context.h"
#include "controller/SetupMap.h"
#include "core/utils/DisplayUtil.h"
#include "core/utils/LogUtil.h"

#include <algorithm>
#include <cctype>

namespace olvara {

std::string platformName() { return DisplayUtil::getPlatform(Context::isMobile()); }

std::string platformCode() {
    if (SetupMap::PLATFORM == DisplayUtil::AMAZON_SYSTEM)
        return "aws";
    std::string code = SetupMap::PLATFORM;
    std::ranges::transform(code, code.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return code;
}

Value socialToken() {
    const std::string token = Context::account().token();
    return token.empty() ? Value() : Value(token);
}

void logRemotely(const Value& record) {
    LogUtil::logRemotely(record, Context::has<Account>() ? Context::account().userId() : "", Context::isMobile());
}

} // namespace olvara
