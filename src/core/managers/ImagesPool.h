#pragma once

#include "core/managers/PooledImage.h"

#include <map>
#include <string>
#include <vector>

namespace olvara {

// Images that are used again and again: flying coins, points and boosters.
class ImagesPool : public Counted {
public:
    Ref<PooledImage> getPooledImage(const std::string& textureName); // where it was last, but visible and in full size
    void poolImage(const Ref<PooledImage>& image);
    void clear() { idle.clear(); } // their textures may go

private:
    std::map<std::string, std::vector<Ref<PooledImage>>> idle; // by texture; the last one goes first
};

} // namespace olvara
