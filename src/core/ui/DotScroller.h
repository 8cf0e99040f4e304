#pragma once

#include "core/ui/Button.h"
#include "platform/display/Image.h"

#include <vector>

namespace olvara {

// A row of dots, one for each page; the filled one tells which is shown. A tap on a dot chooses its page and sends "change".
class DotScroller : public Container {
public:
    explicit DotScroller(int numberOfDots);

    int currentIndex = 0;
    void setCurrentIndex(int index);

private:
    double spacing() const;

    std::vector<Ref<Button>> dots;
    Ref<Image> filled;
};

} // namespace olvara
