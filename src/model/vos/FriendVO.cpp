#include "model/vos/FriendVO.h"

namespace olvara {

FriendVO::FriendVO(const Value& entry, bool isShowcase) {
    fromObject(entry);
    if (isShowcase)
        return;
    takeResults(entry);
    const int highestScene = entry.has("maxOlvara") ? entry["maxOlvara"].toWhole() : entry["activeOlvara"].toWhole();
    maxOlvara = highestScene == 0 ? 1 : highestScene;
    maxLevel = levelStars.length();
}

void FriendVO::takeResults(const Value& entry) {
    const Value& numbers = entry["levelNums"];
    if (!numbers.isList())
        return;
    highScores = LevelList<int>::keyed(entry["highScores"], numbers);
    levelStars = LevelList<int>::keyed(entry["levelStars"], numbers);
    levelNums = LevelList<int>::keyed(numbers, numbers);
}

const FieldTable& FriendVO::fields() const {
    static const FieldTable table{field("userId", &FriendVO::userId),
                                  field("username", &FriendVO::username),
                                  field("photoPath", &FriendVO::photoPath),
                                  field("xpLevel", &FriendVO::xpLevel),
                                  field("sendLifeCooldown", &FriendVO::sendLifeCooldown),
                                  field("invitationSent", &FriendVO::invitationSent),
                                  field("xp", &FriendVO::xp),
                                  field("maxOlvara", &FriendVO::maxOlvara),
                                  field("maxLevel", &FriendVO::maxLevel),
                                  field("fake", &FriendVO::fake)};
    return table;
}

} // namespace olvara
