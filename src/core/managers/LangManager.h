#pragma once

#include "platform/value/Value.h"

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace olvara {

// The texts that the player reads, by key, in every language that the game data brings. "%n" in a text is a line break; "%0",
// "%1" and so on stand for the arguments:
//
//     label->setText(texts->getLang("levelPanel_title", {level}));
class LangManager : public Counted {
public:
    using Arguments = std::vector<Value>;

    // The text in the current language; the key itself where it is missing or empty.
    std::string getLang(std::string_view key, const Arguments& arguments = {}) const;
    std::string getSkit(std::string_view key, const Arguments& arguments = {}) const; // what the fish say
    std::string setKeywords(std::string text, const Arguments& arguments = {}) const; // puts in breaks and arguments

    const std::string& locale() const { return current; } // "en"; empty for none
    void setLocale(std::string locale) { current = std::move(locale); }
    const std::string& spokenLocale() const; // the language of the texts: the default one where the game doesn't speak locale()
    bool isLocaleSet() const { return !current.empty(); }

    void loadLangObjects(const Value& entries); // a list of {id, keys}
    void loadLangObject(const Value& texts, const std::string& localeId = {}); // in place of the old ones of that language
    // Takes the texts from JSON: from an address, or from the bytes of a file.
    void loadLangJSON(const Value& source, const std::string& localeId = {}, std::function<void()> onComplete = {});

    void addPattern(std::string pattern, std::string replacement); // replaced in every text
    void setSupportedLocales(const Value& locales);                // adds to them
    const std::vector<std::string>& supportedLocales() const { return supported; }
    void destroy();

private:
    std::string textOf(const std::string& bundle, std::string_view key, const Arguments& arguments) const;

    std::map<std::string, Value, std::less<>> bundles;
    std::map<std::string, std::string> patterns;
    std::vector<std::string> supported;
    std::string current;
};

} // namespace olvara
