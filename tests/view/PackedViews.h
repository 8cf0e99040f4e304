#pragma once

#include "controller/Context.h"
#include "core/Runtime.h"
#include "core/managers/AssetsManager.h"
#include "core/managers/LangManager.h"
#include "core/managers/LayoutManager.h"
#include "core/vos/TextStyle.h"
#include "platform/display/Stage.h"
#include "platform/display/TextField.h"
#include "platform/files/Files.h"
#include "platform/value/Json.h"
#include "tests/ProjectFile.h"

#include <filesystem>
#include <string>
#include <vector>

namespace olvara {

// What all tests of views need: the game's own places, texts, letters and pictures, and the views by the names of their places.
class PackedViews {
protected:
    virtual ~PackedViews() = default;
    virtual void run(double seconds) = 0;

    static std::filesystem::path pack() { return projectFile("build/content/package"); }
    static bool isPacked() { return std::filesystem::exists(pack() / "assets/mobileData.json"); }

    // Out of the application's package. Answers with all of the game data.
    static Value enterContent() {
        const Folder& package = Runtime::application().package();
        const Bytes file = *package.read("assets/mobileData.json");
        const Value data = decodeJson(std::string(file.begin(), file.end()));
        LayoutManager::LAYOUT_DATA = data["LAYOUT"];
        Context::langManager().loadLangObjects(data["LOCALES"]);
        Context::langManager().setLocale("en");
        Runtime::application().fonts().addVector(TextStyle::GAME_FONT, *package.read("assets/fonts/GameBold.ttf"));
        return data;
    }

    void load(const std::vector<AtlasDescriptor>& atlases) {
        Context::assetsManager().enqueueAtlases(atlases);
        bool isLoaded = false;
        Context::assetsManager().loadQueue([&](double ratio) { isLoaded = ratio == 1; });
        while (!isLoaded)
            run(1.0 / 60);
    }

    template <class T = DisplayObject> static Ref<T> find(const std::string& name) { return as<T>(Context::stage().findNamed(name)); }
    static std::string textAt(const std::string& name) {
        const auto field = find<TextField>(name);
        return field ? field->text() : "nothing";
    }
};

} // namespace olvara
