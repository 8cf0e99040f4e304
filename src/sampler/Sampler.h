#pragma once

#include "platform/application/Program.h"
#include "platform/display/Layer.h"
#include "sampler/Page.h"

#include <string_view>

namespace olvara {

// Shows what the platform layer and the widgets can do, one page for each kind of thing. Its buttons "Sampler.next" and
// "Sampler.previous" turn the pages; so does the event "page" with a {name}.
class Sampler : public Program {
public:
    explicit Sampler(Application& application);

    Value state() const override;
    void send(std::string type, Value data) override;

private:
    void loadContent();
    void build();
    void turnTo(int page);
    void onRenderFrame();

    Application& application;
    Ref<Layer> layer;
    SamplerTools tools;
    Ref<Page> page;
    Ref<TextField> title;
    int current = 0;
};

Ref<Program> startSampler(Application& application);

} // namespace olvara
