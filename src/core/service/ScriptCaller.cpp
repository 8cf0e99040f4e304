#include "core/service/ScriptCaller.h"

#include "core/Runtime.h"
#include "core/murl/MultipartURLLoader.h"
#include "platform/net/ServerPatience.h"

namespace olvara {

void ScriptCaller::call(const std::string& url, std::function<void(const std::string& text)> onComplete, std::function<void()> onError,
                        const Value& variables, const std::string& method) {
    HttpRequest request;
    request.address = url;
    request.post = method == "POST";
    request.fields = variables.entries();
    request.timeoutSeconds = ServerPatience::seconds;

    HttpHandlers handlers;
    if (onComplete)
        handlers.onComplete = [onComplete = std::move(onComplete)](const HttpAnswer& answer) { onComplete(answer.text()); };
    if (onError)
        handlers.onError = [onError = std::move(onError)](const HttpAnswer&) { onError(); };
    Runtime::application().http().send(std::move(request), std::move(handlers));
}

void ScriptCaller::callBinary(const std::string& url, const std::string& filename, Bytes bytes, const Value& variables) {
    const auto loader = make<MultipartURLLoader>();
    for (const auto& [name, value] : variables.entries())
        loader->addVariable(name, value.textOr("null"));
    loader->addFile(std::move(bytes), filename);
    loader->load(url);
}

} // namespace olvara
