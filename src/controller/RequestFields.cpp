#include "controller/RequestFields.h"

#include "controller/Account.h"
#include "controller/Context.h"
#include "controller/SetupMap.h"
#include "core/utils/DisplayUtil.h"
#include "core/utils/LogUtil.h"
#include "core/utils/StringUtil.h"

namespace olvara {

std::string platformName() { return DisplayUtil::getPlatform(Context::isMobile()); }

std::string platformCode() { return SetupMap::PLATFORM == DisplayUtil::AMAZON_SYSTEM ? "aws" : StringUtil::lowerCase(SetupMap::PLATFORM); }

Value socialToken() {
    const std::string token = Context::account().token();
    return token.empty() ? Value() : Value(token);
}

void logRemotely(const Value& record) {
    LogUtil::logRemotely(record, Context::has<Account>() ? Context::account().userId() : "", Context::isMobile());
}

} // namespace olvara
