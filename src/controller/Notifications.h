#pragma once

namespace olvara {

// Prepares the phone's reminders, such as that of full lives, and asks the player for them where that is due.
class InitLocalNotifications {
public:
    void Execute();
};

// The same for news that a push service sends. It also tells the service what kind of player this is.
class InitPushNotifications {
public:
    void Execute();
};

} // namespace olvara
