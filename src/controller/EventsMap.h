#pragma once

#include "core/ui/Panel.h"
#include "events/OpenAlertEvent.h"
#include "events/OpenPanelEvent.h"

#include <functional>
#include <string>
#include <string_view>

namespace olvara {

class ScreenEvent;

// Turns requests on the bus into screens, panels and alerts. Whoever wants one sends an event that names it:
//
//     send<OpenPanelEvent>(OpenPanelEvent::STORE_PANEL, {{"initObj", "cash"}});
//
// Each subsystem enters its classes by that name when the program starts:
//
//     EventsMap::addDialog(OpenPanelEvent::STORE_PANEL, panelClass<StorePanel>);
class EventsMap : public Counted {
public:
    explicit EventsMap(EventDispatcher* bus); // throws std::invalid_argument without one

    static void addDialog(const std::string& name, const PanelClass& type);
    static const PanelClass* dialog(std::string_view name); // nullptr while it has no class

    // A request as data, for those who know only its name; nothing for one that is no dialog.
    static Ref<Event> makeRequest(const std::string& name, const Value& data);

    inline static std::function<bool()> isBoardInPlay = [] { return false; }; // the game sets it

private:
    void onChangeScreen(ScreenEvent& event);
    void onPopScreen(ScreenEvent& event);
    void onOpenAlert(OpenAlertEvent& event);
    void onOpenPanel(OpenPanelEvent& event);
    void onQueueGaveUp();
};

} // namespace olvara
