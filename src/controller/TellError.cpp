#include "controller/TellError.h"

#include "controller/Context.h"
#include "events/OpenAlertEvent.h"

namespace olvara {

void tellError(const char* text, const std::vector<Value::Entry>& more) {
    Value alert = Value::object({{"type", "simpleError"}, {"error", text}});
    for (const auto& [name, value] : more)
        alert.set(name, value);
    send<OpenAlertEvent>(OpenAlertEvent::SERVER_ERROR_ALERT, {{"initObj", alert}});
}

} // namespace olvara
