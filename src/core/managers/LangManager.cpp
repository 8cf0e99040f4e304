#include "core/managers/LangManager.h"

#include "core/Runtime.h"
#include "core/utils/StringUtil.h"
#include "platform/base/Log.h"
#include "platform/net/Http.h"
#include "platform/value/Json.h"

namespace olvara {

namespace {

const std::string kDefaultLocale = "en";

} // namespace

// A phone, a server or a stored file may name a language that the game doesn't speak.
const std::string& LangManager::spokenLocale() const { return bundles.contains(current) ? current : kDefaultLocale; }

std::string LangManager::getLang(std::string_view key, const Arguments& arguments) const { return textOf(spokenLocale(), key, arguments); }

std::string LangManager::getSkit(std::string_view key, const Arguments& arguments) const {
    return textOf("skits_" + spokenLocale(), key, arguments);
}

std::string LangManager::textOf(const std::string& bundle, std::string_view key, const Arguments& arguments) const {
    const auto found = isLocaleSet() ? bundles.find(bundle) : bundles.end();
    const std::string text = found == bundles.end() ? std::string() : setKeywords(found->second[key].toText(), arguments);
    return text.empty() ? std::string(key) : text;
}

std::string LangManager::setKeywords(std::string text, const Arguments& arguments) const {
    for (const auto& [pattern, replacement] : patterns)
        text = StringUtil::replace(std::move(text), pattern, replacement);
    text = StringUtil::replace(std::move(text), "%n", "\n");
    for (std::size_t i = arguments.size(); i-- > 0;) // from the last: "%1" is also the beginning of "%10"
        text = StringUtil::replace(std::move(text), "%" + std::to_string(i), arguments[i].toText());
    return text;
}

void LangManager::loadLangObjects(const Value& entries) {
    for (const Value& entry : entries.items())
        loadLangObject(entry["keys"], entry["id"].toText());
}

void LangManager::loadLangObject(const Value& texts, const std::string& localeId) {
    const std::string& id = localeId.empty() ? current : localeId;
    if (texts.isObject() && !id.empty())
        bundles[id] = Value::object(texts.entries());
}

void LangManager::loadLangJSON(const Value& source, const std::string& localeId, std::function<void()> onComplete) {
    const std::string id = localeId.empty() ? current : localeId;
    if (source.isNothing() || id.empty())
        return;
    const auto read = [self = Ref<LangManager>(this), id, onComplete = std::move(onComplete)](const Bytes& json) {
        try {
            self->loadLangObject(decodeJson(json), id);
        } catch (const DecodeError& error) {
            logLine("The texts of \"" + id + "\" cannot be read: " + error.what());
            return;
        }
        self->setLocale(id);
        if (onComplete)
            onComplete();
    };
    if (!source.isText()) {
        read(source.toBytes());
        return;
    }
    HttpRequest request;
    request.address = source.toText();
    HttpHandlers handlers;
    handlers.onComplete = [read](const HttpAnswer& answer) { read(answer.body); };
    handlers.onError = [id](const HttpAnswer& answer) { logLine("The texts of \"" + id + "\" did not come: " + answer.error); };
    Runtime::application().http().send(std::move(request), std::move(handlers));
}

void LangManager::addPattern(std::string pattern, std::string replacement) { patterns[std::move(pattern)] = std::move(replacement); }

void LangManager::setSupportedLocales(const Value& locales) {
    for (const Value& locale : locales.items())
        if (locale.isText())
            supported.push_back(locale.toText());
}

void LangManager::destroy() {
    bundles.clear();
    patterns.clear();
    supported.clear();
    current.clear();
}

} // namespace olvara
