#include "platform/assets/AssetBatch.h"

#include "platform/assets/AssetQueue.h"
#include "platform/base/Log.h"
#include "platform/event/Errors.h"
#include "platform/value/DecodeError.h"

namespace olvara {

void AssetBatch::begin(Http& http, PictureDecoder& decoder) {
    for (Asset& asset : assets) {
        request(http, asset, asset.textureAddress, [this, &asset, &decoder](const HttpAnswer& answer) {
            if (PictureFile::isOne(answer.body)) {
                asset.pictures = answer.file.empty() ? make<PictureFile>(answer.body) : make<PictureFile>(answer.file);
                fileCame(asset);
                return;
            }
            decoder.decode(answer.body, [self = weak_from_this(), &asset](const Ref<Picture>& picture, const std::string& error) {
                const auto batch = self.lock();
                if (!batch)
                    return;
                asset.picture = picture;
                if (!picture)
                    batch->fail(asset, asset.textureAddress, error);
                batch->fileCame(asset);
            });
        });
        if (asset.xmlAddress.empty())
            continue;
        ++asset.filesToCome;
        request(http, asset, asset.xmlAddress, [this, &asset](const HttpAnswer& answer) {
            asset.description = answer.text();
            fileCame(asset);
        });
    }
}

void AssetBatch::request(Http& http, Asset& asset, const std::string& address, std::function<void(const HttpAnswer&)> take) {
    HttpRequest file;
    file.address = address;
    HttpHandlers handlers;
    handlers.onComplete = [self = weak_from_this(), take = std::move(take)](const HttpAnswer& answer) {
        if (const auto batch = self.lock())
            take(answer);
    };
    handlers.onError = [self = weak_from_this(), &asset, address](const HttpAnswer& answer) {
        if (const auto batch = self.lock()) {
            batch->fail(asset, address, answer.error);
            batch->fileCame(asset);
        }
    };
    http.send(std::move(file), std::move(handlers));
}

void AssetBatch::fail(Asset& asset, const std::string& address, const std::string& error) {
    logLine("Cannot load " + address + ": " + error);
    if (!std::exchange(asset.failed, true) && asset.onFailure) // once, though both files of an atlas may fail
        asset.onFailure();
}

void AssetBatch::fileCame(Asset& asset) {
    --asset.filesToCome;
    const std::size_t finishedBefore = finished;
    while (!ended() && assets[finished].filesToCome == 0)
        finish(assets[finished++]);
    if (finished > finishedBefore && onProgress)
        runGuarded([this] { onProgress(static_cast<double>(finished) / static_cast<double>(assets.size())); });
}

void AssetBatch::finish(Asset& asset) {
    if (asset.failed)
        return;
    try {
        if (asset.xmlAddress.empty())
            store.addPicture(assetName(asset.textureAddress), std::move(asset.picture));
        else if (asset.pictures)
            store.addAtlas({}, std::move(asset.pictures), asset.description);
        else
            store.addAtlas({}, std::move(asset.picture), asset.description);
    } catch (const DecodeError& error) {
        fail(asset, asset.xmlAddress, error.what());
    }
}

} // namespace olvara
