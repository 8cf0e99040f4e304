#pragma once

#include "platform/application/NativeStage.h"
#include "platform/display/Image.h"
#include "platform/display/Layer.h"
#include "platform/display/TextField.h"

namespace olvara {

// Draws what the native stage shows above everything else: its covering picture and the developers' text.
class Overlay {
public:
    Overlay(Surface& surface, const Clock& clock, const Fonts& fonts);

    void draw(const NativeStage& stage);

private:
    void placeCover(const NativeStage& stage);
    void writeLog(const std::string& lines);

    Surface& surface;
    const Fonts& fonts;
    Ref<Layer> layer;
    Ref<Image> cover;
    Ref<TextField> log;
    Ref<Picture> shown;
};

} // namespace olvara
