#include "platform/net/AmfPacket.h"
#include "tests/platform/Hex.h"

#include <gtest/gtest.h>

namespace olvara {
namespace {

const Bytes kRequest =
    fromHex("0003000100087573657244617461000000002e110a0b010d7573657249640615393030303030303030311170617373776f7264060570770f69734775"
            "6573740301000100154c69766573536572766963652e6765744c6976657300022f31000000070a000000011101");
const Bytes kAnswer = fromHex("000300000001000b2f312f6f6e526573756c7400046e756c6c00000025110a0b010b6c697665730404136c696665536c6f"
                              "7473040413667265654c69766573040001");

TEST(AmfPacket, RequestsTravelByteForByte) {
    const AmfPacket packet{
        .headers = {{"userData", false, Value::object({{"userId", "9000000001"}, {"password", "pw"}, {"isGuest", true}})}},
        .messages = {{"LivesService.getLives", "/1", Value::list({nullptr})}}};
    EXPECT_EQ(encodeRequest(packet), kRequest);

    const AmfPacket read = decodeAmfPacket(kRequest);
    ASSERT_EQ(read.headers.size(), 1u);
    ASSERT_EQ(read.messages.size(), 1u);
    EXPECT_EQ(read.headers[0].name, "userData");
    EXPECT_EQ(read.headers[0].value, packet.headers[0].value);
    EXPECT_EQ(read.messages[0].target, "LivesService.getLives");
    EXPECT_EQ(read.messages[0].response, "/1");
    EXPECT_EQ(read.messages[0].value, packet.messages[0].value);
}

TEST(AmfPacket, AnswersTravelByteForByte) {
    const AmfPacket packet{.headers = {},
                           .messages = {{"/1/onResult", "null", Value::object({{"lives", 4}, {"lifeSlots", 4}, {"freeLives", 0}})}}};
    EXPECT_EQ(encodeAnswer(packet), kAnswer);
    EXPECT_EQ(decodeAmfPacket(kAnswer).messages.at(0).value, packet.messages[0].value);
}

TEST(AmfPacket, EachValueBeginsNewReferences) {
    const Value user = Value::object({{"name", "Ada"}});
    const AmfPacket packet{.headers = {}, .messages = {{"a", "/1", Value::list({user, user})}, {"b", "/2", Value::list({user})}}};
    const AmfPacket read = decodeAmfPacket(encodeRequest(packet));
    EXPECT_EQ(read.messages.at(0).value, packet.messages[0].value);
    EXPECT_EQ(read.messages.at(1).value[0]["name"], "Ada");
}

TEST(AmfPacket, RefusesBrokenPackets) {
    for (std::size_t length = 0; length < kRequest.size(); ++length)
        EXPECT_THROW(decodeAmfPacket(std::span(kRequest).first(length)), DecodeError) << length;

    const struct {
        const char* fault;
        std::size_t place;
        std::uint8_t byte;
    } cases[] = {
        {"another version", 1, 0},   {"wrong length of the header", 18, 0x2d},
        {"no AMF3 value", 19, 0x06}, {"more arguments than there are", 102, 2},
        {"a second header", 3, 2},   {"wrong length of the arguments", 97, 8},
    };
    for (const auto& [fault, place, byte] : cases) {
        Bytes packet = kRequest;
        packet[place] = byte;
        EXPECT_THROW(decodeAmfPacket(packet), DecodeError) << fault;
    }
    Bytes longer = kRequest;
    longer.push_back(0);
    EXPECT_THROW(decodeAmfPacket(longer), DecodeError);
}

} // namespace
} // namespace olvara
