#pragma once

#include "platform/scene3d/Model.h"

namespace olvara {

// The same shape in one colour, without its picture.
Ref<ModelShape> inOneColour(const ModelShape& shape, std::uint32_t rgb);

} // namespace olvara
