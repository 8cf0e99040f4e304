#pragma once

#include "platform/graphics/Texture.h"

#include <map>
#include <string_view>
#include <vector>

namespace olvara {

// The pictures of an application by name. Removing a name frees the picture once no image shows it.
class TextureStore {
public:
    explicit TextureStore(Surface& surface) : surface(surface) {}

    void add(std::string name, Ref<Texture> texture);
    void addPicture(std::string name, Ref<Picture> picture);
    // The parts that an atlas description (XML) names, all on one page. Throws DecodeError.
    void addAtlas(std::string name, Ref<Picture> page, std::string_view description);

    Ref<Texture> find(std::string_view name) const; // nothing for an unknown one
    std::vector<Ref<Texture>> withPrefix(std::string_view prefix) const; // in text order of their names
    std::vector<std::string> names(std::string_view prefix) const;
    void remove(std::string_view name);
    void removeAtlas(std::string_view name); // the page's name and all its parts

private:
    Surface& surface;
    std::map<std::string, Ref<Texture>, std::less<>> textures;
    std::map<std::string, std::vector<std::string>, std::less<>> atlases;
};

} // namespace olvara
