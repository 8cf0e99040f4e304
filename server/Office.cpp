#include "server/Office.h"

#include "server/Desk.h"
#include "server/Failure.h"
#include "server/NewPlayer.h"
#include "server/Rescue.h"
#include "server/ServerLog.h"

#include <random>

namespace olvara::server {

Office::Office(const std::filesystem::path& assets, const std::filesystem::path& data)
    : files(data), settings(data / "settings.json"), gameData(assets), credentials(files), database(rescued(data / "players.db")),
      players(database), journal(database), random(std::random_device()()) {
    makePeople();
}

Outcome Office::perform(const Arrival& arrival, const std::function<Value(Desk&)>& work) {
    Outcome outcome{
        .answer = settings["answer"][arrival.call], .failure = settings.takeFailure(arrival.call), .delay = settings.delayOf(arrival.call)};
    // A dropped answer is lost after the work; every other failure, and an answer of the settings, takes its place.
    const bool doesWork = outcome.answer.isAbsent() && (outcome.failure.empty() || outcome.failure == kDropped);

    Desk desk(*this);
    try {
        Database::Transaction transaction(database);
        if (doesWork)
            outcome.answer = work(desk);
        desk.save();
        writeDown(arrival, desk, outcome);
        transaction.commit();
    } catch (const Refusal& refusal) {
        outcome.answer = refusal.what();
        outcome.refused = refusal.status;
        say(arrival.call + " of player \"" + arrival.userId + "\" refused: " + refusal.what());
        writeDown(arrival, Desk(*this), outcome);
    }
    return outcome;
}

void Office::writeDown(const Arrival& arrival, const Desk& desk, const Outcome& outcome) {
    journal.write({.time = desk.now,
                   .call = arrival.call,
                   .userId = desk.player ? desk.player->userId : arrival.userId,
                   .fields = arrival.fields,
                   .answer = outcome.failure.empty() ? outcome.answer : Value(outcome.failure)});
    for (const Received& inner : desk.notes())
        journal.write(inner);
}

double Office::now() const { return clock.now() + settings["timeShift"].realOr(0); }

void Office::makePeople() {
    Database::Transaction transaction(database);
    for (const Value& person : settings["people"].items()) {
        const std::string userId = person["userId"].toText();
        if (!userId.empty() && !players.find(userId))
            players.save(*samplePlayer(*this, person));
    }
    transaction.commit();
}

} // namespace olvara::server
