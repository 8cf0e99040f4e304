#pragma once

#include "model/LevelList.h"
#include "model/vos/SceneOwnerVO.h"

namespace olvara {

// A friend at the social network, who plays or could be invited.
class FriendVO : public SceneOwnerVO {
public:
    FriendVO() = default;
    explicit FriendVO(const Value& entry, bool isShowcase = false);

    void takeResults(const Value& entry); // the lists of levels, which run in parallel

    std::string userId, username, photoPath;
    int xpLevel = 0;
    LevelList<int> highScores, levelStars, levelNums;
    int sendLifeCooldown = 0; // seconds until the player may send another life
    bool invitationSent = false;
    int maxLevel = 0;  // how far the friend has come
    bool fake = false; // a showcase account, which everybody can visit

    const FieldTable& fields() const override;
};

} // namespace olvara
