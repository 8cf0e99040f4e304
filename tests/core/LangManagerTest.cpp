#include "core/managers/LangManager.h"

#include "tests/support/TestApplication.h"

#include <gtest/gtest.h>

#include <numeric>

namespace olvara {
namespace {

class Texts : public testing::Test {
protected:
    void SetUp() override {
        const Value english = Value::object(
            {{"play", "Play"}, {"empty", ""}, {"score", "%0 of %1"}, {"many", "%1 and %10"}, {"lines", "one%ntwo %0"}, {"lack", "%0 %2"}});
        texts->loadLangObjects(Value::list({Value::object({{"id", "en"}, {"keys", english}}),
                                            Value::object({{"id", "skits_en"}, {"keys", Value::object({{"hungry_1_1", "Food!"}})}})}));
        texts->setLocale("en");
    }

    const Ref<LangManager> texts = make<LangManager>();
};

TEST_F(Texts, AreFilledWithTheirArguments) {
    LangManager::Arguments eleven(11);
    std::iota(eleven.begin(), eleven.end(), 0);
    struct Case {
        const char* key;
        LangManager::Arguments arguments;
        const char* text;
    };
    const Case cases[] = {
        {"play", {}, "Play"},     {"score", {3, 10}, "3 of 10"}, {"many", eleven, "1 and 10"}, {"lines", {"a%nb"}, "one\ntwo a%nb"},
        {"lack", {1, 2}, "1 %2"}, {"empty", {1}, "empty"},       {"nowhere", {1}, "nowhere"},
    };
    for (const Case& one : cases)
        EXPECT_EQ(texts->getLang(one.key, one.arguments), one.text);
    EXPECT_EQ(texts->getSkit("hungry_1_1"), "Food!");
    texts->addPattern("Play", "Swim");
    EXPECT_EQ(texts->getLang("play"), "Swim");
}

TEST_F(Texts, AnotherLanguageNeverShowsThoseOfTheFirst) {
    texts->loadLangObjects(Value::list({Value::object({{"id", "de"}, {"keys", Value::object({{"play", "Spielen"}})}})}));
    EXPECT_EQ(texts->getLang("play"), "Play") << "a table without a language keeps its texts";
    texts->setLocale("de");
    EXPECT_EQ(texts->getLang("play"), "Spielen");
    EXPECT_EQ(texts->getLang("score"), "score");
    EXPECT_EQ(texts->getSkit("hungry_1_1"), "hungry_1_1");
    texts->setLocale("fi");
    EXPECT_EQ(texts->getLang("play"), "Play") << "the game doesn't speak it at all";
    EXPECT_EQ(texts->getSkit("hungry_1_1"), "Food!");
    EXPECT_EQ(texts->spokenLocale(), "en");
    texts->setLocale("");
    EXPECT_EQ(texts->getLang("play"), "play");
}

TEST_F(Texts, ComeFromJsonToo) {
    const std::string json = R"({"play": "Jouer"})";
    bool complete = false;
    texts->loadLangJSON(Bytes{'?'}, "fr", [&] { complete = true; });
    EXPECT_EQ(texts->locale(), "en") << "unreadable ones change nothing";
    EXPECT_FALSE(complete);
    texts->loadLangJSON(Bytes(json.begin(), json.end()), "fr", [&] { complete = true; });
    EXPECT_EQ(texts->getLang("play"), "Jouer");
    EXPECT_TRUE(complete);
}

} // namespace
} // namespace olvara
