#pragma once

namespace olvara {

class ViewParts;

// The frame of a panel whose things stand along a way. Lying it is one picture; upright, where the layout gives its "support" a
// width, it is higher than that picture and has a plate beneath the way.
void drawWideFrame(const ViewParts& parts);

} // namespace olvara
