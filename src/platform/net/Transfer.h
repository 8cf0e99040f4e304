#pragma once

#include "platform/net/Http.h"

#include <chrono>
#include <curl/curl.h>
#include <memory>
#include <optional>

namespace olvara {

// One request on its way over the network. Belongs to the worker thread.
class Transfer {
public:
    Transfer(Http::Id id, HttpRequest request);
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;

    const Http::Id id;
    const HttpRequest request;
    CURL* handle() const { return curl.get(); }

    bool silentForTooLong() const;
    std::optional<double> newProgress() { return std::exchange(ratio, std::nullopt); } // 0 to 1, where it has changed
    HttpAnswer answerAfter(CURLcode result);  // once, at the end

private:
    static std::size_t onBody(const char* data, std::size_t, std::size_t length, void* transfer);
    static int onProgress(void* transfer, curl_off_t expected, curl_off_t received, curl_off_t, curl_off_t sent);
    void setHeaders();

    using Seconds = std::chrono::duration<double>;
    using Clock = std::chrono::steady_clock;

    std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> curl{curl_easy_init(), curl_easy_cleanup};
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers{nullptr, curl_slist_free_all};
    HttpAnswer answer;
    std::optional<double> ratio;
    curl_off_t moved = 0; // bytes in both directions
    Clock::time_point lastMove = Clock::now();
};

} // namespace olvara
