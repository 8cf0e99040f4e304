#include "core/Runtime.h"
#include "core/managers/LayoutManager.h"
#include "core/utils/DisplayUtil.h"
#include "platform/display/Quad.h"
#include "platform/files/Files.h"
#include "sampler/Pages.h"

namespace olvara {

namespace {

// A field whose size is seen.
void field(Page& page, const std::string& text, double x, double y, double width, double height, const Value& look) {
    page.put(make<Quad>(width, height, 0x0B3558), x, y)->setAlpha(0.35);
    TextStyle style(look, Value::object({{"color", 0xFFFFFF}, {"size", 26}}));
    style.width = static_cast<int>(width);
    style.height = static_cast<int>(height);
    page.put(DisplayUtil::createTextFieldFromStyle(style, text), x, y);
}

void bitmapText(Page& page, const std::string& font, const std::string& text, double x, double y) {
    Application& application = Runtime::application();
    const auto description = application.package().read("assets/fonts/" + font + ".fnt");
    if (!application.fonts().has(font) && description)
        application.fonts().addBitmap(font, Page::texture(font), std::string(description->begin(), description->end()));
    page.put(make<TextField>(application.fonts(), 300, 80, text, TextFormat{.font = font, .size = 44, .rgb = 0xFFFFFF}), x, y);
}

} // namespace

void showTexts(Page& page) {
    double y = 110;
    for (const int size : {12, 16, 20, 24, 32, 44}) {
        field(page, "Sea stars dance, " + std::to_string(size), 60, y, 400, size * 1.4,
              Value::object({{"size", size}, {"hAlign", "left"}}));
        y += size * 1.4 + 10;
    }

    field(page, "Ποσειδών, Žluťoučký kůň, Jörð, ¿Qué?", 60, 420, 400, 40, {});
    field(page, "This one is much too long for its little field and shrinks", 60, 480, 400, 40, {});
    field(page, "A longer text takes several lines where its field is high enough for them.", 60, 540, 400, 120, {});

    const char* const looks[] = {"StartScreen.startGameButton.label", "ConnectingPanel.okButton.label", "ExitGameAlert.exitButton.label",
                                 "ExitGameAlert.resumeButton.label", "OutOfMovesAlert.txtCost"};
    y = 110;
    for (const char* const look : looks) {
        TextStyle style = LayoutManager::askStyle(look);
        style.width = 360;
        page.put(DisplayUtil::createTextFieldFromStyle(style, "Play on! 1 250"), 500, y);
        y += 70;
    }
    field(page, "left", 520, 480, 100, 80, Value::object({{"hAlign", "left"}, {"vAlign", "top"}}));
    field(page, "middle", 640, 480, 100, 80, {});
    field(page, "right", 760, 480, 100, 80, Value::object({{"hAlign", "right"}, {"vAlign", "bottom"}}));

    y = 110;
    for (const char* const font : {"Game Bold1", "Game Bold2", "Game Bold3"}) {
        bitmapText(page, font, "1234567890", 940, y);
        y += 90;
    }
}

} // namespace olvara
