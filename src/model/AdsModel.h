#pragma once

#include "platform/base/Hold.h"
#include "platform/time/Timers.h"
#include "platform/value/Value.h"

#include <functional>
#include <map>
#include <string>

namespace olvara {

class DataEvent;

// Films of other makers. The player may watch one for an award at places that the server names, each with a pause until the next; and
// now and then one is shown between two levels. The phone's advert network has the films, and starts once the player has been asked for
// consent. What a film brings is given once, when it was seen to the end and has gone; the server hears of it and gives the same.
class AdsModel : public Counted {
public:
    // The places. Boosters that are picked before a level have one of their own name each.
    static constexpr const char* AD_COINS = "adCoins";
    static constexpr const char* AD_LIVES = "adLives";
    static constexpr const char* OUT_OF_MOVES = "outOfMoves";
    static constexpr const char* INTERSTITIAL = "interstitial"; // between levels

    inline static Value IDENTIFIERS; // of the game and its two kinds of film at the network: {iOS, Android}

    using Callback = std::function<void()>;

    AdsModel();

    void load(const Value& initData); // the server's whole answer
    void init();                      // asks for consent, once, and starts the network
    static bool startsWhenAsked();    // for the first film, not when the hub is entered

    // The place's record {name, awards, cooldown, duration, …}, nothing for none: if the player can watch a film there now,
    Value getItem(const std::string& name) const;
    // and if the place is there at all.
    Value getItemWithoutTimer(const std::string& name) const;
    static int getCoins(const Value& item); // the diamonds that it brings
    bool isReady(const std::string& name = {}) const; // a film has come, or will when it is asked for
    bool canShow(const std::string& name) const { return !getItem(name).isNothing() && isReady(name); }

    // callBack: after the award; callDismiss: when the film has gone, or when the place offers none; callNone: when no film came.
    // isAwaited: does the player still look where he has asked for it? He may have gone on before the network had one.
    void showAdsAndGetAward(const std::string& name, Callback callBack = {}, Callback callDismiss = {}, Callback callNone = {},
                            std::function<bool()> isAwaited = {});
    bool adsShowing() const { return isShowing; } // others have to wait

private:
    enum class Consent { notAsked, asking, given, failed };

    // The two kinds of film. One that isn't there yet is waited for.
    struct Film {
        const char* kind;
        bool waitsForNetwork = false, isShown = false;
        int tries = 0;
        Hold silence = {}; // of the game, meanwhile
    };
    // What the player watches, or has watched last.
    struct Request {
        Value item;
        Callback callBack, callDismiss, callNone;
        std::function<bool()> isAwaited;
        bool isCompleted = false, isDismissed = false, isAwarded = false;
    };

    void tick();
    void startNetwork();
    void goWithoutNetwork();
    static bool isHere(const Film& film);
    static void load(const Film& film);

    bool comesTooLate(const Film& film) const;
    void show(Film& film);
    void showSoon(Film& film);
    void giveUp(Film& film);
    static void silenceGame(Film& film);
    void onFilm(DataEvent& event);
    void onDismissed(Film& film);
    void onCompleted();
    void reward();
    void onLevelEnd();

    Value placements;
    std::map<std::string, double> cooldowns; // seconds until the place offers its next film
    double lastTick = 0;                     // milliseconds
    Ref<Timer> ticker;

    Consent consent = Consent::notAsked;
    Film rewarded{"rewarded"}, interstitial{INTERSTITIAL};
    Request request;
    bool isShowing = false;
    int interstitials = 0; // tried in this run
};

} // namespace olvara
