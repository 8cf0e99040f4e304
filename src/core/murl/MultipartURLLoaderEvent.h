#pragma once

#include "platform/event/Event.h"

namespace olvara {

// How far a form with files is put together.
class MultipartURLLoaderEvent : public Event {
public:
    static constexpr const char* DATA_PREPARE_PROGRESS = "dataPrepareProgress";
    static constexpr const char* DATA_PREPARE_COMPLETE = "dataPrepareComplete";

    explicit MultipartURLLoaderEvent(std::string type, std::size_t bytesWritten = 0, std::size_t bytesTotal = 0)
        : Event(std::move(type)), bytesWritten(bytesWritten), bytesTotal(bytesTotal) {}

    const std::size_t bytesWritten, bytesTotal; // of the files
};

} // namespace olvara
