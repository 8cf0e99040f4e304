#include "view/screens/Background.h"

#include "controller/Context.h"
#include "controller/SetupMap.h"
#include "core/events/ScreenEvent.h"
#include "core/managers/AssetsManager.h"
#include "core/utils/AlignUtil.h"
#include "events/GameEvent.h"
#include "model/UserModel.h"

#include <algorithm>

namespace olvara {

Background::Background() {
    setTouchable(false);
    Context::dispatcher().listen(GameEvent::START_GAME, this, &Background::onStartGame);
    if (Context::isMobile())
        Context::dispatcher().listen(ScreenEvent::RESIZE, this, &Background::onResize);
}

int Background::getBackgroundForLevel(int) {
    const bool allAreThere = Context::assetsManager().hasCachedTextures(Context::setupMap().externalGameBackgrounds());
    return allAreThere ? std::clamp(Context::userModel().scenes().viewedOlvara(), 1, SetupMap::MAX_OLVARAS) : 1;
}

void Background::onStartGame(GameEvent& event) {
    removeChildren(0, -1, true); // the texture stays with the assets
    picture = make<Image>(Context::assetsManager().getTexture(textureFor(event.level)));
    addChild(picture);
    onResize();
}

// As wide as the stage; of what is higher the middle is seen.
void Background::onResize() {
    if (!picture || !picture->texture())
        return;
    picture->setScale(1);
    picture->setScale(AlignUtil::STAGE_WIDTH / picture->width());
    AlignUtil::centerMiddle(AlignUtil::stageRect(), picture);
}

} // namespace olvara
