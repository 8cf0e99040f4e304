#include "server/HttpCalls.h"

#include "platform/files/Digest.h"
#include "platform/value/Json.h"
#include "server/Accounts.h"
#include "server/Gifts.h"
#include "server/ProgressiveSale.h"
#include "server/Purchases.h"

#include <span>

namespace olvara::server {

namespace {

constexpr std::string_view kApiRoot = "/api/";
constexpr int kWrongHash = 403;
using Also = HttpCall::Also;
constexpr int kPictureDigits = 16;

Value takeNote(Desk&, const Form&) { return "ok"; }

Value changeLocale(Desk& desk, const Form& form) {
    desk.player->locale = form.text("lang_code");
    return "ok";
}

Value progressiveSale(Desk& desk, const Form&) { return ProgressiveSale(desk).configuration(); }

Value showProgressiveSale(Desk& desk, const Form&) { return ProgressiveSale(desk).show(); }

Value endProgressiveSale(Desk& desk, const Form& form) {
    ProgressiveSale(desk).end(form.text("saleId"));
    return "ok";
}

// The pictures that players share lie beside the database, under names of the server's own.
Value keepPicture(Desk& desk, const Form& form) {
    if (form.file.empty())
        throw Refusal("Filedata: a picture expected");
    const std::string name = "pictures/" + desk.player->userId + "-" + randomHex(kPictureDigits) + ".jpg";
    if (!desk.office.files.write(name, Bytes(form.file.begin(), form.file.end())))
        throw Refusal("the picture can't be kept", 500);
    return "ok";
}

const std::vector<NeededField> kReceipt{{"userId", kUserId}, {"packageId", kText}, {"orderId", kText}, {"platform", kText}};
const std::vector<std::string> kReceiptHash{"userId", "secret", "platform", "orderId", "packageId"};
const std::vector<std::string> kAccountHash{"userId", "token", "secret"};
const std::vector<std::string> kStatisticsHash{"token", "userId"};

// Below the address of the interface.
const HttpCall kCalls[] = {
    {"/initMobiGuest", "", {}, {"secret"}, initGuest, Also::debugHash},
    {"/initMobi", "", {{"userId", kUserId}}, kAccountHash, initSocialPlayer, Also::debugHash},
    {"/pageParameters", "", {{"login", kLogin}, {"language", kLocale}}, {}, pageParameters},
    {"/mergeGuestToFb", "", {{"userId", kUserId}, {"guestId", kUserId}}, kAccountHash, mergeGuest},
    {"/getFBData", "userId", {}, kAccountHash, socialData, Also::password},
    {"/verifyAndroidPayments", "userId", kReceipt, kReceiptHash, verifyAndroidPayment, Also::debugHash},
    {"/verifyInAppiOSPayments", "userId", kReceipt, kReceiptHash, verifyApplePayment, Also::debugHash},
    {"/payOnPage", "", {{"login", kLogin}, {"packageId", kText}, {"orderId", kText}}, {}, payOnPage},
    {"/getProgressiveSaleConfig", "userId", {}, {}, progressiveSale},
    {"/showProgressiveSale", "userId", {{"saleId", kSale}}, {}, showProgressiveSale},
    {"/disableProgressiveSale", "userId", {{"saleId", kSale}}, {}, endProgressiveSale},
    {"/sendGift", "src_user_id", {{"dst_users", kUserIds}, {"payload", kGift}}, {}, sendGift},
    {"/deleteApprequests", "", {{"requestIdsJSON", kTexts}}, {}, deleteGifts},
    {"/changeLocale", "uid", {{"lang_code", kLocale}}, {}, changeLocale},
    {"/sharePicture", "user_id", {}, {}, keepPicture},
    {"share/level", "", {{"type", kText}}, {}, takeNote},
    {"share/defeat_boss", "", {{"type", kText}}, {}, takeNote},
    {"share/unlock_booster", "", {{"type", kText}}, {}, takeNote},
    {"share/unlock_creature", "", {{"type", kText}}, {}, takeNote},
    {"share/unlock_zone", "", {{"type", kText}}, {}, takeNote},
    {"share/win_bonus", "", {{"type", kText}}, {}, takeNote},
    {"share/post_highscore", "user_id", {{"score", kText}}, {}, takeNote},
};

// Below the server's own address. Their players may be unknown yet: the first steps of a new installation count too.
const HttpCall kStatistics[] = {
    {"/stats", "", {{"data", kAnything}}, {}, takeNote}, {"/relay", "", {}, kStatisticsHash, takeNote},
    {"/xpromo", "", {}, {"userId"}, takeNote},           {"/funnel", "", {{"data", kAnything}}, kStatisticsHash, takeNote},
    {"/log", "", {{"log", kAnything}}, {}, takeNote},    {"/storeGame", "", {{"data", kAnything}}, {}, takeNote},
};

bool isJson(std::string_view text) { return text.starts_with('{') || text.starts_with('['); }

Value decoded(const std::string& text) {
    if (!isJson(text))
        return text;
    try {
        return decodeJson(text);
    } catch (const DecodeError&) {
        return text;
    }
}

Value decoded(const Texts& texts) {
    Value fields = Value::object();
    for (const auto& [name, text] : texts)
        fields.set(name, decoded(text));
    return fields;
}

std::string hashOf(const HttpCall& call, const Form& form, const std::string& secret) {
    std::string joined;
    for (const std::string& part : call.signedParts)
        joined += part == "secret" ? secret : form.text(part);
    return md5(joined);
}

bool hashIsRight(const HttpCall& call, const Office& office, const Form& form) {
    const std::string hash = form.text("hash");
    if (hash == hashOf(call, form, office.settings["secret"].toText()))
        return true;
    if (call.also == Also::password)
        return hash == hashOf(call, form, office.credentials.passwordOf(form.text(call.player)));
    const Value& debugHash = office.settings["debugHash"];
    return call.also == Also::debugHash && debugHash.isText() && hash == debugHash.toText();
}

} // namespace

Form::Form(Texts texts, std::string file) : texts(std::move(texts)), file(std::move(file)), fields(decoded(this->texts)) {}

std::string Form::text(const std::string& name) const {
    const auto found = texts.find(name);
    return found == texts.end() ? "null" : found->second;
}

const HttpCall* findHttpCall(std::string_view path) {
    const bool isBelowApi = path.starts_with(kApiRoot);
    const std::span<const HttpCall> calls = isBelowApi ? std::span<const HttpCall>(kCalls) : kStatistics;
    const std::string_view name = isBelowApi ? path.substr(kApiRoot.size() - 1) : path;
    for (const HttpCall& call : calls)
        if (name == call.name || name == "/" + call.name)
            return &call;
    return nullptr;
}

Value answerHttpCall(const HttpCall& call, Desk& desk, const Form& form) {
    for (const NeededField& field : call.needed)
        if (!form.texts.contains(field.name) || !field.kind.holds(form.fields[field.name]))
            throw Refusal(field.name + ": " + std::string(field.kind.name) + " expected");
    if (!call.signedParts.empty() && !hashIsRight(call, desk.office, form))
        throw Refusal("the hash is wrong", kWrongHash);
    if (!call.player.empty())
        desk.player = desk.require(form.text(call.player));
    return call.answer(desk, form);
}

Value fieldsToWriteDown(const HttpCall& call, const Office& office, const Form& form) {
    Value fields = form.fields;
    if (fields.has("hash"))
        fields.set("hash", hashIsRight(call, office, form) ? "right" : "wrong");
    return fields;
}

} // namespace olvara::server
