#include "core/service/ScriptCaller.h"

#include "core/murl/MultipartURLLoader.h"
#include "core/murl/MultipartURLLoaderEvent.h"
#include "core/service/Hashes.h"
#include "tests/platform/net/ScriptedServer.h"
#include "tests/support/TestApplication.h"

#include <gmock/gmock.h>

namespace olvara {
namespace {

class ScriptCallerTest : public testing::Test {
protected:
    void call(const std::string& url, const Value& variables = {}, const std::string& method = "POST") {
        const auto onComplete = [this](const std::string& text) { told.push_back(text); };
        const auto onError = [this] { told.emplace_back("error"); };
        ScriptCaller::call(url, onComplete, onError, variables, method);
        wait();
    }
    void wait() {
        while (test.application.http().waiting() > 0)
            test.run(1.0 / 60);
    }
    std::string lastRequest() const { return server.requests().back(); }
    std::string lastBody() const { return lastRequest().substr(lastRequest().find("\r\n\r\n") + 4); }

    TestApplication test;
    std::string status = "200 OK";
    ScriptedServer server{[this](const std::string&) { return answerWith("fine", status); }};
    std::vector<std::string> told;
};

TEST_F(ScriptCallerTest, SendsAFormAndHandsOnTheText) {
    call(server.address(), Value::object({{"saleId", "7"}, {"isGuest", true}, {"token", {}}}));
    EXPECT_TRUE(lastRequest().starts_with("POST "));
    EXPECT_EQ(lastBody(), "saleId=7&isGuest=true&token=null");
    call(server.address());
    EXPECT_EQ(lastBody(), "");
    call(server.address(), Value::object({{"a", 1}}), "GET");
    EXPECT_TRUE(lastRequest().starts_with("GET /?a=1 "));
    EXPECT_THAT(told, testing::Each("fine"));
    EXPECT_EQ(told.size(), 3u);
}

TEST_F(ScriptCallerTest, TellsAFailureOnceAndNothingElse) {
    status = "500 Broken";
    call(server.address());
    call("http://127.0.0.1:1/");
    call("");
    EXPECT_THAT(told, testing::ElementsAre("error", "error", "error"));
}

TEST_F(ScriptCallerTest, SendsAPictureAsABrowserDoes) {
    ScriptCaller::callBinary(server.address(), "screenshot.jpg", {'J', 'P', 'G'}, Value::object({{"user_id", "42"}}));
    wait();
    const std::string type = "Content-Type: multipart/form-data; boundary=";
    const std::size_t place = lastRequest().find(type);
    ASSERT_NE(place, std::string::npos);
    const std::string boundary = lastRequest().substr(place + type.size(), 32);
    EXPECT_EQ(boundary.find_first_not_of("abcdefghijklmnopqrstuvwxy"), std::string::npos);
    const std::string part = "--" + boundary + "\r\nContent-Disposition: form-data; name=";
    EXPECT_EQ(lastBody(), part + "\"user_id\"\r\n\r\n42\r\n" + part + "\"Filename\"\r\n\r\nscreenshot.jpg\r\n" + part +
                              "\"Filedata\"; filename=\"screenshot.jpg\"\r\n" + "Content-Type: application/octet-stream\r\n\r\nJPG\r\n" +
                              part + "\"Upload\"\r\n\r\nSubmit Query\r\n" + "--" + boundary + "--");
}

TEST_F(ScriptCallerTest, AFormPutTogetherBitByBitIsTheSame) {
    const auto loader = make<MultipartURLLoader>();
    loader->addVariable("a", "1");
    loader->addVariable("b", "2");
    loader->addVariable("a", "3");
    loader->addFile(Bytes(100000, 'x'), "large");
    loader->addFile({'o', 'l', 'd'}, "small");
    loader->addFile({'n', 'e', 'w'}, "small");
    loader->load(server.address());
    wait();
    const std::string atOnce = lastBody();
    EXPECT_EQ(atOnce.find("old"), std::string::npos);
    EXPECT_LT(atOnce.find("\"a\"\r\n\r\n3"), atOnce.find("\"b\""));

    std::vector<std::pair<std::size_t, std::size_t>> progress;
    loader->listen("dataPrepareProgress", [&](Event& event) {
        const auto& step = dynamic_cast<MultipartURLLoaderEvent&>(event);
        progress.emplace_back(step.bytesWritten, step.bytesTotal);
    });
    loader->addVariable("b", "2");
    EXPECT_THROW(loader->load(""), std::logic_error);
    loader->load(server.address(), true);
    EXPECT_THROW(loader->startLoad(), std::logic_error) << "not prepared yet";
    test.run(0.2);
    using testing::Pair;
    EXPECT_THAT(progress, testing::ElementsAre(Pair(65536, 100003), Pair(100000, 100003), Pair(100003, 100003)));
    EXPECT_EQ(server.requests().size(), 1u);
    loader->startLoad();
    wait();
    EXPECT_EQ(lastBody(), atOnce);
    EXPECT_EQ(loader->data(), Value("fine"));
}

TEST(Hashes, JoinWhatIsThereAndSayNullForTheRest) {
    const Value secret = "0123456789abcdef0123456789abcdef";
    EXPECT_EQ(hashOf({secret}), "8516ac99dc60603295de7bdb6a153530");
    EXPECT_EQ(hashOf({Value(), "9000000001"}), "93daae9436efc8fc7813caf0de0bd5ad");
    EXPECT_NE(uniqueHash(), uniqueHash());
}

} // namespace
} // namespace olvara
