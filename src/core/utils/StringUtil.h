#pragma once

#include "platform/value/Value.h"

#include <string>
#include <string_view>
#include <vector>

namespace olvara {

// Texts: times, numbers, prices and versions as the player reads them.
class StringUtil {
public:
    static constexpr const char* MM_SS_FORMAT = "mmss";
    static constexpr const char* DD_HH_FORMAT = "mmss"; // no other pattern is known

    static std::string formatTime(int seconds, std::string_view pattern = MM_SS_FORMAT); // "0:59", "1:01:01"
    static std::string mmssFormatTime(int seconds);                                      // "00:59", "1:01:01"

    static std::string compressNumber(double number);                                          // "1.5k", "2.5M"
    static std::string addDigitSeparators(const Value& value, std::string_view separator = ","); // "1,234,567"
    static std::string addLeadingZero(int number);
    static std::string getDigitString(int number, int digits); // "007"

    // Prices as the stores write them: "$4.99", "4,99 €".
    static std::string getCurrency(std::string_view symbol);     // "USD" for "$"; an unknown symbol itself
    static std::string getCurrencyCode(std::string_view symbol); // the same without the zloty
    static std::string extractCurrency(std::string_view price);
    static double extractAmount(std::string_view price); // not-a-number without digits
    static std::string getDecimalPoint(std::string_view price);
    static bool isCurrencyBeforeAmount(std::string_view price);

    // One number for a version, each part in its decimal place. Parts above 9 reach into the next place: to tell which of
    // two versions is newer, compare them.
    static int getVersionNumber(std::string_view version);
    static int compareVersions(std::string_view a, std::string_view b); // below 0: a is older

    static std::string trim(std::string_view text); // blanks and control characters
    static std::string ltrim(std::string_view text);
    static std::string rtrim(std::string_view text);
    static std::string ftrim(std::string_view text); // white space only
    static std::vector<std::string> split(std::string_view text, std::string_view separator);
    static std::string remove(std::string text, std::string_view part) { return replace(std::move(text), part, {}); }
    static std::string replace(std::string text, std::string_view part, std::string_view replacement); // every one
    static std::string capitalize(std::string_view text);
    static std::string upperCase(std::string_view text, std::string_view locale); // as that language writes capitals
    static std::string lowerCase(std::string text); // Latin letters alone: for names of phones and systems
    static bool stringsAreEqual(std::string_view a, std::string_view b, bool caseSensitive);
    static std::string escapeHTMLText(std::string text);
    static std::string stripHtml(std::string_view text);
    static std::vector<int> explodeNumberArray(std::string_view text); // "1,2,3"
};

} // namespace olvara
