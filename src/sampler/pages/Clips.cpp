#include "core/Runtime.h"
#include "core/ui/ClipProxy.h"
#include "platform/clip/ClipLoader.h"
#include "platform/files/Files.h"
#include "sampler/Pages.h"

namespace olvara {

void showClips(Page& page) {
    page.note("a clip with its own bundle", 60, 90, 400);
    const auto teacher = page.put(make<ClipProxy>("TutorialCharacter"), 120, 140);
    teacher->loop = true;
    teacher->play(true);

    page.note("timelines of one bundle", 560, 90, 740);
    const auto file = Runtime::application().package().read("assets/graphics/mobile/clips/Board.zip");
    if (!file)
        return;
    Runtime::application().clips().load("Board", *file, [page = Weak(&page)](const Ref<ClipBundle>& bundle, const std::string&) {
        if (!page || !bundle)
            return;
        int place = 0;
        for (const char* const name : {"gem1Alt", "gem2Alt", "gem3Alt", "gem4Alt", "gem5Alt", "gem6Alt", "Turtle", "minion", "Squid",
                                       "Mole", "Volcano", "Spinner", "egg2", "Virus", "Cannon", "Cage", "magicBall1", "Bottle"}) {
            const auto clip = make<Clip>(bundle, std::string("Board_") + name, "rootTimeline", Runtime::application().fonts());
            page.get()->put(clip, 580 + place % 6 * 124, 150 + place / 6 * 150);
            clip->play();
            ++place;
        }
    });
}

} // namespace olvara
