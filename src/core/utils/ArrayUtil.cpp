#include "core/utils/ArrayUtil.h"

namespace olvara {

namespace {

bool looselyEqual(const Value& a, const Value& b) {
    const bool numberAndText = (a.isNumber() && b.isText()) || (a.isText() && b.isNumber());
    return a == b || (numberAndText && a.toReal() == b.toReal());
}

} // namespace

void ArrayUtil::removeValueFromArray(std::vector<Value>& list, const Value& value) {
    std::erase_if(list, [&](const Value& element) { return looselyEqual(element, value); });
}

} // namespace olvara
