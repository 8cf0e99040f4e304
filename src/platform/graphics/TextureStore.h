#pragma once

#include "platform/graphics/Texture.h"

#include <functional>
#include <map>
#include <set>
#include <string_view>
#include <vector>

namespace olvara {

class PictureFile;

// The pictures of an application by name. Removing a name frees the picture once no image shows it. Where two atlases
// hold a picture of the same name, the later one shows, and the other one takes over when that atlas goes.
class TextureStore {
public:
    explicit TextureStore(Surface& surface) : surface(surface) {}

    void add(std::string name, Ref<Texture> texture);
    void addPicture(std::string name, Ref<Picture> picture);
    // The pictures that an atlas description (XML) names: all on one page, or packed. An empty name calls the atlas like the
    // picture file that the description names. Throws DecodeError and then adds nothing.
    void addAtlas(std::string name, Ref<Picture> page, std::string_view description);
    void addAtlas(std::string name, const Ref<const PictureFile>& pictures, std::string_view description);

    Ref<Texture> find(std::string_view name) const;                      // nothing for an unknown one
    std::vector<Ref<Texture>> withPrefix(std::string_view prefix) const; // in text order of their names
    bool hasAtlas(std::string_view name) const { return atlases.contains(name); }
    void remove(std::string_view name);
    void removeAtlas(std::string_view name); // with all its parts

private:
    struct Entry {
        Ref<Texture> texture;
        std::string atlas; // empty for a picture of its own
    };
    struct Atlas;
    void add(const Atlas& atlas);
    void add(const std::string& name, Entry entry);
    void removeFrom(std::string_view atlas);

    Surface& surface;
    std::map<std::string, std::vector<Entry>, std::less<>> textures; // the last one shows
    std::set<std::string, std::less<>> atlases;
};

} // namespace olvara
