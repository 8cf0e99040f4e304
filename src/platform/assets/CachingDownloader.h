#pragma once

#include "platform/files/Files.h"
#include "platform/net/Http.h"

#include <functional>
#include <string>

namespace olvara {

// Downloads one file into the cache folder. The file stands whole under its final name before completion is told.
class CachingDownloader : public Counted {
public:
    CachingDownloader(Http& http, Folder& cache, std::string group);
    ~CachingDownloader() override;

    const std::string group;
    void load(std::string address, std::string fileName, std::function<void(CachingDownloader&)> onComplete,
              std::function<void(const std::string& message, int status, CachingDownloader&)> onError,
              std::function<void(double)> onProgress = {});
    void dispose(); // cancels a download that runs

private:
    Http& http;
    Folder& cache;
    Http::Id request = 0;
};

} // namespace olvara
