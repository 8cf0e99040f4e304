#pragma once

#include "platform/files/ValueFile.h"

#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace olvara {

// Keeps the files that hold the application's state. What changes in a turn is written once, when the turn has ended, on a
// thread of its own. A sudden end therefore leaves everything that a turn did, or nothing of it.
class StateFiles {
public:
    using Content = std::function<Value()>;
    using Callback = std::function<void()>;

    StateFiles() = default;
    ~StateFiles();

    // The file will hold what its content is when the turn ends. Several files are written in the order of their last changes.
    void change(const std::shared_ptr<ValueFile>& file, Content content);
    // Told in a later turn, when all that this one changes is on the disk, or can't be written.
    void whenWritten(Callback callback);

    void endTurn();
    void wait(); // until all turns that have ended are written
    std::vector<Callback> takeWritten(); // who is to be told now
    bool fails() const { return failing; } // the last turn could not be written

private:
    struct Change {
        std::shared_ptr<ValueFile> file;
        Content content;
        Bytes bytes; // the content, encoded
    };
    struct Turn {
        std::vector<Change> changes;
        std::vector<Callback> callbacks;
        std::vector<std::string> problems;
    };
    static void write(Turn& turn);
    static bool changeTheSame(const Turn& one, const Turn& other);
    void work(const std::stop_token& stop);

    Turn present;
    bool failing = false;
    std::mutex mutex;
    std::condition_variable_any changed;
    std::deque<Turn> waiting; // the first is being written
    std::vector<Turn> written;
    std::jthread worker; // begins with the first change
};

} // namespace olvara
