#pragma once

#include "platform/base/Geometry.h"
#include "platform/value/Record.h"

#include <optional>
#include <string>

namespace olvara {

// Loose data: copies, and values that may be missing or written as text.
class ObjectUtil {
public:
    static Value cloneObject(const Value& object); // deep; null for what is empty
    static bool isEmptyObject(const Value& object);

    // Copies the entries of the source: onto fields that the target has or, untyped, whatever it has. Without override only
    // where the target has nothing, 0, false or an empty text.
    static void fromObject(Record& target, const Value& source, bool overrideExistingValues = true);
    static void fromObject(Value target, const Value& source, bool isTargetTyped = true, bool overrideExistingValues = true);
    static Value toObject(const Record& target) { return target.toValue(); }
    static void mergeObjects(const Value& source, Value target);
    static void copyPropsTo(const Value& source, Value target) { fromObject(target, source); } // what the target has

    static std::string toString(const Value& value, const std::string& defaultValue = {});
    static bool toBoolean(const Value& value, bool defaultValue = false);
    // The number that the value's text begins with.
    static double toNumber(const Value& value, double defaultValue = 0);
    static int toInt(const Value& value, int defaultValue = 0, int radix = 0);
    static Value toArray(const Value& value, const Value& defaultValue = {}); // a text is split at commas

    static Point toPoint(const std::optional<Point>& point, Point defaultValue = {}) { return point.value_or(defaultValue); }
    static double getPointX(const std::optional<Point>& point) { return toPoint(point).x; }
    static double getPointY(const std::optional<Point>& point) { return toPoint(point).y; }

    static std::string getGUID();
    static std::string antiCache(const std::string& address); // makes it one that no cache knows
};

} // namespace olvara
