#pragma once

#include "platform/net/Transfer.h"
#include "platform/net/TransferNews.h"

#include <atomic>
#include <deque>
#include <filesystem>
#include <map>
#include <mutex>
#include <thread>
#include <vector>

namespace olvara {

// Carries out requests on a thread of its own. What it hands back has no values in it, only bytes and texts, so the
// two threads share nothing but the boxes between them.
class TransferWorker {
public:
    explicit TransferWorker(std::filesystem::path package);
    ~TransferWorker();

    void start(Http::Id id, HttpRequest request); // its fields already in address or body
    void cancel(Http::Id id);
    void setMostDownloads(int most);

    TransferNews takeNews();

private:
    struct Order {
        Http::Id id;
        HttpRequest request;
    };
    using Multi = std::unique_ptr<CURLM, decltype(&curl_multi_cleanup)>;

    void run(const std::stop_token& stop);
    void takeOrders();
    void carryOut(Order order);
    void startDownloads();
    void begin(Order order);
    void takeFinished();
    void endSilentOnes();
    void tellProgress();
    void end(const Transfer& transfer);
    void tell(Http::Id id, const HttpRequest& request, HttpAnswer answer);
    HttpAnswer readPackaged(std::string_view address) const;

    const std::filesystem::path package;

    std::mutex boxes; // guards the three beneath
    std::vector<Order> orders;
    std::vector<Http::Id> cancelled;
    TransferNews news;

    std::atomic<int> mostDownloads = 8;
    Multi multi;
    std::map<Http::Id, std::unique_ptr<Transfer>> running;
    std::deque<Order> downloads; // waiting for a place
    std::jthread thread;
};

} // namespace olvara
