#include "controller/DataRevision.h"
#include "controller/SetupMap.h"

#include <gtest/gtest.h>

namespace olvara {
namespace {

TEST(DataRevision, ReadsNumbersAsFarAsTheyGo) {
    const std::pair<const char*, int> revisions[] = {{"4294967297|v7.0", 1}, {"12abc", 12}, {"abc|v7.0", 0}, {"", 0}, {"-3", -3}};
    for (const auto& [text, revision] : revisions)
        EXPECT_EQ(DataRevision::read(text).revision, revision) << text;
    EXPECT_EQ(DataRevision::read("12|v7.0|3").text(), "12|v7.0|3");
    EXPECT_EQ(DataRevision::read("0|0").experiment, 0);
}

TEST(DataRevision, TheServersAnswerDecidesWhatIsDownloadedAndNoted) {
    struct Case {
        const char* stored;
        Value revision, experiment;
        int asksFor; // -1: downloads nothing
        const char* noted;
    };
    const Case cases[] = {
        {"12|v7.0", 12, {}, -1, ""},           {"12|v7.0|0", 13, {}, 13, "13|v7.0|0"},
        {"12|v7.0|0", 11, {}, -1, ""},         {"12|v6.9|0", 12, {}, 12, "12|v7.0|0"},
        {"12|v7.0|0", 12, 5, 5, "12|v7.0|5"},  {"12|v7.0|3", 12, 3, -1, ""},
        {"12|v7.0|3", 15, 3, 15, "15|v7.0|0"}, {"15|v7.0|0", 15, 3, 3, "15|v7.0|3"},
        {"12|v7.0|3", 15, 0, 12, "12|v7.0|0"}, {"12|v7.0|3", 15, {}, 15, "15|v7.0|0"},
        {"0|0", 0, {}, 0, "0|v7.0|0"},         {"12|v7.0|0", "soon", {}, -1, ""},
    };
    for (const Case& one : cases) {
        const Value answer =
            Value::object({{"assetPath", "http://files"}, {"dataRev", one.revision}, {"dataRevExperiment", one.experiment}});
        const DataRefresh refresh = DataRefresh::decide(DataRevision::read(one.stored), answer);
        const std::string name = std::string(one.stored) + " and " + one.revision.toText() + ", " + one.experiment.toText();
        EXPECT_EQ(refresh.isDue ? refresh.wantedRevision() : -1, one.asksFor) << name;
        const DataRevision noted{refresh.revision, SetupMap::VERSION, refresh.experiment};
        EXPECT_EQ(refresh.isDue ? noted.text() : "", one.noted) << name;
    }
}

} // namespace
} // namespace olvara
