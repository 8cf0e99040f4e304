#include "controller/AboveController.h"
#include "controller/Context.h"
#include "controller/DataReaders.h"
#include "controller/InjectorMap.h"
#include "core/Tunables.h"
#include "core/managers/StorageManager.h"
#include "model/FriendsModel.h"
#include "model/HelpersModel.h"
#include "model/LivesModel.h"
#include "model/Neighbours.h"
#include "model/StoreModel.h"
#include "model/UserModel.h"

namespace olvara {

namespace {

void enterServices() {
    Context::addService(kUserModel, [] {
        const auto player = make<UserModel>();
        Context::provide<UserModel>(player);
        Context::provide<Account>(player);
    });
    Context::addService(kFriendsModel, [] { Context::provide<FriendsModel>(make<FriendsModel>()); });
    Context::addService(kHelpersModel, [] { Context::provide<HelpersModel>(make<HelpersModel>()); });
    Context::addService(kLivesModel, [] { Context::provide<LivesModel>(make<LivesModel>()); });
    Context::addService(kStoreModel, [] { Context::provide<StoreModel>(make<StoreModel>()); });
}

void enterReaders() {
    DataReaders::gameData.on("XP_GOALS", [](const Value& rows) { Context::userModel().scenes().loadXpGoals(rows); });
    DataReaders::gameData.on("STORE", [](const Value& rows) { Context::storeModel().loadItems(rows); });
    DataReaders::gameData.on("HELPERS", [](const Value& rows) { Context::helpersModel().loadHelpers(rows); });
    DataReaders::playerData.on("userData", [](const Value& record) { Context::userModel().loadUserData(record); });
    DataReaders::playerData.on("friends", [](const Value& friends) { Context::friendsModel().loadGameFriends(friends); });
    DataReaders::playerData.on("helpers", [](const Value& list) {
        const bool isLocalCopy = list.sameAs(Context::storageManager().userData()["helpers"]);
        HelpersModel& helpers = Context::helpersModel();
        isLocalCopy ? helpers.loadLocalHelpers(list) : helpers.loadUserHelpers(list);
    });
    DataReaders::playerData.on("lives", [](const Value& record) { Context::livesModel().loadLives(record); });
    DataReaders::socialData.on("inviteFriends", [](const Value& friends) { Context::friendsModel().registerFacebookFriends(friends); });
    DataReaders::socialData.on("appRequests", [](const Value& requests) { Context::helpersModel().gifts().registerMessages(requests); });
}

} // namespace

void registerPlayerModels() {
    enterServices();
    enterReaders();
    Context::whenDestroyed([] { neighbours = {}; });
    Tunables::add("StoreModel.DEVELOPMENT_PICTURES", StoreModel::DEVELOPMENT_PICTURES);
    Tunables::add("UserModel.EXPERIENCE_LEVELS", UserModel::EXPERIENCE_LEVELS);
    Tunables::add("UserModel.LOCKS_CURRENCY", UserModel::LOCKS_CURRENCY);
    Tunables::add("UserModel.STARS_CURRENCY", UserModel::STARS_CURRENCY);
    Tunables::add("UserModel.ACTIVE_TIME_CURRENCY", UserModel::ACTIVE_TIME_CURRENCY);
    Tunables::add("UserModel.RATE_GAME_CURRENCY", UserModel::RATE_GAME_CURRENCY);
    Tunables::add("UserModel.MERGE_GUEST_CURRENCY", UserModel::MERGE_GUEST_CURRENCY);
    aboveController.isPlayerKnown = [] { return Context::userModel().user().get() != nullptr; };
    aboveController.renewShop = [](const Value& rows) { Context::storeModel().renewItems(rows); };
    aboveController.startLifeCooldown = [](const Value& friendIds) {
        std::vector<std::string> ids;
        for (const Value& id : friendIds.items())
            ids.push_back(id.toText());
        Context::friendsModel().sendLifeCooldown(ids);
    };
}

} // namespace olvara
