#include "controller/InitAnswer.h"

#include "controller/Account.h"
#include "controller/Analytics.h"
#include "controller/CallsMap.h"
#include "controller/Context.h"
#include "controller/Endpoints.h"
#include "controller/SetupMap.h"
#include "controller/Tests.h"
#include "core/Runtime.h"
#include "core/Tunables.h"
#include "core/managers/StorageManager.h"
#include "core/service/RemoteService.h"
#include "core/utils/DisplayUtil.h"
#include "core/utils/StringUtil.h"
#include "platform/base/Random.h"

namespace olvara {

namespace {

bool isTrue(const Value& flag) { return flag == Value(true); }

void takeGateway(const Value& gateways) {
    const int count = static_cast<int>(gateways.size());
    const int chosen = static_cast<int>(Runtime::application().lookRandom().next() * count);
    RemoteService::SERVICES_GATEWAY = gateways[chosen].toText();
}

void takeCredentials() {
    RemoteService::USERNAME = Context::account().userId();
    RemoteService::PASSWORD = Context::account().password();
}

void takeSplit(double percent, int most) {
    Tunables::setIfKnown("LevelsModel.movesSplitPercent", percent);
    Tunables::setIfKnown("LevelsModel.movesSplitMax", most);
}

void takeAssetsHost(const std::string& address) {
    AssetsManager::remoteBaseAssetsPath = SetupMap::REMOTE_ASSETS_PATH = address;
    AssetsManager::remoteBaseGraphicAssetsPath = address + SetupMap::getGraphicAssetsFilePath();
}

void applyPlayer(const Value& answer) {
    Account& account = Context::account();
    account.setPassword(answer["servicesHash"].toText());
    account.setLocale(SetupMap::LOCALE.empty() ? Context::callsMap().localeOf(answer["locale"].toText()) : SetupMap::LOCALE);
    const int saleMode = Context::tests().facebookSaleMode;
    SetupMap::FACEBOOK_SALE_MODE = saleMode != 0 ? saleMode : answer["facebookSale"].toWhole();

    Context::storageManager().setSoGateways(answer["gameServers"]);
    takeGateway(answer["gameServers"]);

    takeMovesSplit(answer["splitModifier"].toText());
    SetupMap::IS_BUYER = isTrue(answer["isBuyer"]);
    SetupMap::DEAL_ALLOWED = answer["introPackageOn"].toFlag() && !answer["isBuyer"].toFlag();
    takeCredentials();
    account.setBuyer(SetupMap::IS_BUYER);
}

} // namespace

void applyInitAnswer(const Value& answer) {
    const std::string assets = answer["assetPath"].toText();
    takeAssetsHost(assets);
    Context::storageManager().setAssetsHost(assets);
    CallsMap::THIRD_PARTY_LOGIN = answer["third_party_login"];

    applyPlayer(answer);
    SetupMap::MIN_REQUIRED_VERSION = answer["revisions"]["minRequiredVersion"].toText();
    SetupMap::RECOMMENDED_VERSION = answer["revisions"]["recommendedVersion"].toText();
    SetupMap::NOTIFICATION = answer["notification"];
    takeEndpointsOfAnswer(answer);
    Analytics::IS_BROWSER_AWS_COMPAT = isTrue(answer["isBrowserAWSCompat"]);
    Tunables::setIfKnown("PromotionScreen.ENABLE_CROSS_PROMOTION", !answer["disablePromo"].toFlag());
    const bool isIOS = DisplayUtil::getPlatform() == DisplayUtil::IOS_SYSTEM;
    Tunables::setIfKnown("GiftsPanel.ENABLE_LIFE_GIFT", !isIOS || answer["sendLife"].toFlag());
}

void takeMovesSplit(const std::string& modifier) {
    const auto split = StringUtil::split(modifier, "-");
    const double percent = split.empty() ? 0 : Value(split[0]).realOr(0);
    const int most = split.size() > 1 ? Value(split[1]).toWhole() : 0;
    takeSplit(percent, most);
    Context::account().setSplits(percent, most);
}

void applyStoredAnswer() {
    const Value stored = Context::storageManager().userData();
    Account& account = Context::account();
    account.setPassword(stored["password"].toText()); // none is better than that of the account before
    account.setLocale(SetupMap::LOCALE.empty() ? stored["locale"].textOr(SetupMap::DEFAULT_LOCALE) : SetupMap::LOCALE);

    if (const Value gateways = Context::storageManager().soGateways(); gateways.size() > 0)
        takeGateway(gateways);
    if (const std::string assets = Context::storageManager().assetsHost(); !assets.empty())
        takeAssetsHost(assets); // the network may come back
    takeCredentials();
    SetupMap::IS_BUYER = isTrue(stored["isBuyer"]);
    takeSplit(stored["splitPercent"].realOr(0), stored["splitMax"].toWhole());
}

} // namespace olvara
