#include "model/LevelEnding.h"

#include "controller/Context.h"
#include "core/Runtime.h"
#include "core/managers/SoundsManager.h"
#include "events/GameEvent.h"
#include "model/GameModel.h"
#include "model/Neighbours.h"

#include <utility>

namespace olvara {

namespace {

constexpr double kLongestFilmOnPhones = 3700, kLongestFilmOnTheWeb = 3000; // milliseconds

} // namespace

void LevelEnding::show(const std::string& ending, std::vector<Ref<Event>> newsOfEnd) {
    finish(); // a film that still runs ends now, with all its news
    news = std::move(newsOfEnd);
    if (ending == GameModel::END_EXIT) {
        finish();
        return;
    }

    latestEnd = Runtime::application().timers().after(Context::isMobile() ? kLongestFilmOnPhones : kLongestFilmOnTheWeb, this,
                                                      [this] { finish(); });
    const bool won = ending == GameModel::END_SUCCESS;
    if (!won) {
        send<GameEvent>(GameEvent::TASKS_BACKGROUND_START);
        neighbours.playLevelEndAnimation(ending);
    }
    film = neighbours.playLevelFilm(won, [self = Weak<LevelEnding>(this)] {
        if (self)
            self.get()->finish();
    });
    Context::soundsManager().playSound(won ? "levelComplete" : "levelFailed");
}

void LevelEnding::finish() {
    Runtime::application().timers().cancel(std::exchange(latestEnd, 0));
    film.end();
    for (const Ref<Event>& event : std::exchange(news, {}))
        Context::dispatcher().dispatch(event);
}

} // namespace olvara
