#include "driver/SharedTime.h"

#include <fcntl.h>
#include <stdexcept>
#include <sys/mman.h>
#include <unistd.h>

namespace olvara {

SharedTime::SharedTime(const std::filesystem::path& file) {
    const int handle = open(file.c_str(), O_RDWR | O_CREAT, 0600);
    void* memory = MAP_FAILED;
    if (handle >= 0 && ftruncate(handle, sizeof(*time)) == 0)
        memory = mmap(nullptr, sizeof(*time), PROT_READ | PROT_WRITE, MAP_SHARED, handle, 0);
    if (handle >= 0)
        close(handle);
    if (memory == MAP_FAILED)
        throw std::runtime_error("can't share the time through " + file.string());
    time = static_cast<std::atomic<std::int64_t>*>(memory);
}

SharedTime::~SharedTime() { munmap(time, sizeof(*time)); }

} // namespace olvara
