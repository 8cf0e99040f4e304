#include "controller/AboveController.h"
#include "controller/Context.h"
#include "controller/DataReaders.h"
#include "controller/InjectorMap.h"
#include "core/Tunables.h"
#include "model/AdsModel.h"
#include "model/DailyBonusModel.h"
#include "model/DealsModel.h"
#include "model/LateGoods.h"
#include "model/Neighbours.h"
#include "model/ProductsModel.h"
#include "model/ProfileModel.h"
#include "model/Purchases.h"
#include "model/SamplePrices.h"
#include "platform/services/StandInBilling.h"

namespace olvara {

void registerShopModels() {
    Context::addService(kAdsModel, [] { Context::provide<AdsModel>(make<AdsModel>()); });
    Context::addService(kDailyBonusModel, [] { Context::provide<DailyBonusModel>(make<DailyBonusModel>()); });
    Context::addService(kProductsModel, [] { Context::provide<ProductsModel>(make<ProductsModel>()); });
    Context::addService(kPurchases, [] { Context::provide<Purchases>(make<Purchases>()); });
    Context::addService(kProfileModel, [] { Context::provide<ProfileModel>(make<ProfileModel>()); });
    Context::addService(kDealsModel, [] { Context::provide<DealsModel>(make<DealsModel>()); });
    Context::addService(kLateGoods, [] { Context::provide<LateGoods>(make<LateGoods>()); });

    DataReaders::gameData.on("PRODUCTS", [](const Value& data) {
        ProductsModel::SPECIAL_SALE_ENABLED = Context::config()["SPECIAL_SALE"].sameAs(true);
        Context::productsModel().loadProducts(data);
        Context::purchases().start();
    });
    DataReaders::playerData.on("profile", [](const Value& record) { Context::profileModel().loadProfile(record); });
    DataReaders::playerData.on("dailyBonus", [](const Value& record) { Context::dailyBonusModel().loadDailyBonus(record); });
    DataReaders::playerData.on("ads", [](const Value& initData) { Context::adsModel().load(initData); });

    aboveController.beforePlayerData = [](std::function<void()> then) { Context::purchases().settleHeldPurchases(std::move(then)); };
    aboveController.expectLateGoods = [] { Context::get<LateGoods>().expect(); };
    neighbours.getProgressiveSale = [] { Context::dealsModel().getProgressiveSale(); };
    neighbours.showOffersSoon = [] { Context::dailyBonusModel().showOffersSoon(); };
    StandInBilling::priceOf = samplePriceOf;
    Tunables::add("AdsModel.IDENTIFIERS", AdsModel::IDENTIFIERS);
}

} // namespace olvara
