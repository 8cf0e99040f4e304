#include "core/managers/CacheDownloads.h"

#include "core/Runtime.h"
#include "platform/base/Log.h"

namespace olvara {

// The downloads end with it.
struct CacheDownloads::Group {
    std::vector<Ref<CachingDownloader>> downloaders;
    std::size_t done = 0, total = 0;
    std::function<void(double)> onProgress;
    std::function<void()> onError;
};

void CacheDownloads::start(const std::string& name, const std::vector<RemoteFile>& files, Folder& cache,
                           std::function<void(double)> onProgress, std::function<void()> onError) {
    if (const auto older = groups.find(name); older != groups.end())
        for (const auto& downloader : older->second->downloaders)
            downloader->dispose();

    const auto group = std::make_shared<Group>();
    groups[name] = group;
    group->total = files.size();
    group->onProgress = std::move(onProgress);
    group->onError = std::move(onError);
    for (const RemoteFile& file : files) {
        const auto downloader = make<CachingDownloader>(Runtime::application().http(), cache, name);
        group->downloaders.push_back(downloader);
        downloader->load(
            file.path, file.name, [this](const CachingDownloader& one) { fileCame(one.group); },
            [group = std::weak_ptr(group), name = file.name](const std::string& message, int, const CachingDownloader&) {
                logLine("Cannot download " + name + ": " + message);
                if (const auto present = group.lock(); present && present->onError)
                    present->onError();
            });
    }
}

void CacheDownloads::fileCame(const std::string& name) {
    const std::shared_ptr<Group> group = groups.at(name);
    const bool isLast = ++group->done == group->total;
    if (isLast)
        groups.erase(name); // first: the call may start another group of that name
    if (group->onProgress)
        group->onProgress(static_cast<double>(group->done) / static_cast<double>(group->total));
}

} // namespace olvara
