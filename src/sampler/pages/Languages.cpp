#include "core/managers/LangManager.h"
#include "core/utils/DisplayUtil.h"
#include "sampler/Pages.h"

namespace olvara {

namespace {

Value texts(const char* id, const char* hello, const char* fish, const char* play) {
    return Value::object({{"id", id}, {"keys", Value::object({{"hello", hello}, {"fish", fish}, {"play", play}})}});
}

// A few words in four languages.
Ref<LangManager> someTexts() {
    const auto languages = make<LangManager>();
    languages->loadLangObjects(
        Value::list({texts("en", "Welcome to the sea!", "%0 of %1 fish are hungry.%nWill you feed them?", "Play"),
                     texts("de", "Willkommen im Meer!", "%0 von %1 Fischen sind hungrig.%nFütterst du sie?", "Spielen"),
                     texts("el", "Καλώς ήρθες στη θάλασσα!", "%0 από τα %1 ψάρια πεινάνε.%nΘα τα ταΐσεις;", "Παίξε"),
                     texts("tr", "Denize hoş geldin!", "%1 balıktan %0 tanesi aç.%nOnları besler misin?", "Oyna")}));
    return languages;
}

} // namespace

void showLanguages(Page& page) {
    page.note("press a flag", 100, 90, 500);
    TextStyle style(Value::object({{"size", 34}, {"color", 0xFFFFFF}, {"glowColor", 0x0B3558}, {"glowStrength", 10}}));
    style.width = 800;
    style.height = 60;
    const auto hello = page.put(DisplayUtil::createTextFieldFromStyle(style), 283, 270);
    style.size = 26;
    style.height = 90;
    const auto fish = page.put(DisplayUtil::createTextFieldFromStyle(style), 283, 340);
    const auto play = page.button("Play", 573, 460, {});

    const auto languages = someTexts();
    const auto speak = [=](const std::string& locale) {
        languages->setLocale(locale);
        hello->setText(languages->getLang("hello"));
        fish->setText(languages->getLang("fish", {3, 12}));
        play->setLabel(languages->getLang("play"));
    };
    double x = 100;
    for (const std::string locale : {"en", "de", "el", "tr"}) {
        const auto flag = Button::createButton(Page::texture("flags/" + locale), [speak, locale] { speak(locale); });
        flag->name = "Sampler." + locale;
        page.put(flag, x, 140);
        x += 130;
    }
    speak("en");
}

} // namespace olvara
