#include "platform/assets/CachingDownloader.h"

#include "platform/base/Log.h"

#include <stdexcept>

namespace olvara {

CachingDownloader::CachingDownloader(Http& http, Folder& cache, std::string group)
    : group(std::move(group)), http(http), cache(cache) {}

CachingDownloader::~CachingDownloader() { dispose(); }

void CachingDownloader::load(std::string address, std::string fileName, std::function<void(CachingDownloader&)> onComplete,
                             std::function<void(const std::string& message, int status, CachingDownloader&)> onError) {
    dispose();
    HttpRequest download;
    try {
        download.saveAs = cache.full(fileName);
        download.address = std::move(address);
    } catch (const std::invalid_argument& error) {
        logLine(error.what()); // without an address it fails in its time, like any other
    }

    HttpHandlers handlers;
    handlers.onComplete = [this, onComplete = std::move(onComplete)](const HttpAnswer&) {
        const Ref<CachingDownloader> held(this);
        request = 0;
        if (onComplete)
            onComplete(*this);
    };
    handlers.onError = [this, onError = std::move(onError)](const HttpAnswer& answer) {
        const Ref<CachingDownloader> held(this);
        request = 0;
        if (onError)
            onError(answer.error, answer.status, *this);
    };
    request = http.send(std::move(download), std::move(handlers));
}

void CachingDownloader::dispose() { http.cancel(std::exchange(request, 0)); }

} // namespace olvara
