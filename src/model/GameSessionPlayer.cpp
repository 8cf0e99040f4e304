#include "model/GameSessionPlayer.h"

#include "controller/Context.h"
#include "core/Runtime.h"
#include "events/GameEvent.h"

#include <algorithm>

namespace olvara {

void GameSessionPlayer::setRecord(const Value& played) {
    dispose();
    record = played;
    for (const Value& action : record["data"].items())
        actions.push_back(make<PlayerActionVO>(action));
}

void GameSessionPlayer::startPlay() {
    Runtime::application().timers().cancel(nextStep);
    position = 0;
    due = Runtime::application().clock().milliseconds();
    step();
}

void GameSessionPlayer::dispose() {
    Runtime::application().timers().cancel(nextStep);
    actions.clear();
}

// The next one is planned first: whoever hears of this one may end the play.
void GameSessionPlayer::step() {
    if (position >= actions.size())
        return;
    const Ref<PlayerActionVO> action = actions[position++];
    if (position < actions.size()) {
        due += actions[position]->time;
        const double wait = std::max(0.0, due - Runtime::application().clock().milliseconds());
        nextStep = Runtime::application().timers().after(wait, this, [this] { step(); });
    }
    send<GameEvent>(GameEvent::BOT_MAKE_ACTION, {{"action", action}});
    if (!actions.empty() && position == actions.size())
        send<GameEvent>(GameEvent::BOT_FINISHED_PLAYING, {{"finishedAllTasks", record["isComplete"].toFlag()}});
}

} // namespace olvara
