#include "platform/assets/CachingDownloader.h"

#include "platform/base/Log.h"

#include <algorithm>
#include <cctype>
#include <fstream>
#include <stdexcept>

namespace olvara {

namespace {

// Networks that want a login first answer with their own page, whatever was asked for.
bool isWebPage(const std::filesystem::path& file) {
    constexpr std::string_view kBeginnings[] = {"<!doctype", "<html"};
    std::ifstream input(file, std::ios::binary);
    std::string beginning(16, '\0');
    input >> std::ws;
    input.read(beginning.data(), static_cast<std::streamsize>(beginning.size()));
    std::ranges::transform(beginning, beginning.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return std::ranges::any_of(kBeginnings, [&](std::string_view start) { return beginning.starts_with(start); });
}

} // namespace

CachingDownloader::CachingDownloader(Http& http, Folder& cache, std::string group) : group(std::move(group)), http(http), cache(cache) {}

CachingDownloader::~CachingDownloader() { dispose(); }

void CachingDownloader::load(std::string address, std::string fileName, std::function<void(CachingDownloader&)> onComplete,
                             std::function<void(const std::string& message, int status, CachingDownloader&)> onError,
                             std::function<void(double)> onProgress) {
    dispose();
    HttpRequest download;
    const std::string incoming = fileName + ".incoming";
    try {
        download.saveAs = cache.full(incoming);
        download.address = std::move(address);
    } catch (const std::invalid_argument& error) {
        logLine(error.what()); // without an address it fails in its time, like any other
    }

    HttpHandlers handlers;
    handlers.onProgress = std::move(onProgress);
    const auto fail = [this, onError = std::move(onError)](const std::string& message, int status) {
        const Ref<CachingDownloader> held(this);
        request = 0;
        if (onError)
            onError(message, status, *this);
    };
    handlers.onComplete = [this, incoming, fileName, fail, onComplete = std::move(onComplete)](const HttpAnswer& answer) {
        if (isWebPage(cache.full(incoming))) {
            cache.remove(incoming);
            fail("a web page came in its place", answer.status);
            return;
        }
        const Ref<CachingDownloader> held(this);
        request = 0;
        cache.rename(incoming, fileName);
        if (onComplete)
            onComplete(*this);
    };
    handlers.onError = [fail](const HttpAnswer& answer) { fail(answer.error, answer.status); };
    request = http.send(std::move(download), std::move(handlers));
}

void CachingDownloader::dispose() { http.cancel(std::exchange(request, 0)); }

} // namespace olvara
