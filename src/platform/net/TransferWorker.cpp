#include "platform/net/TransferWorker.h"

#include "platform/files/Files.h"

#include <algorithm>

namespace olvara {

namespace {

constexpr int kLookAtSilence = 50;      // milliseconds
constexpr int kSleepWithoutWork = 60000; // milliseconds; an order wakes the worker

CURLM* newMulti() {
    static const CURLcode started = curl_global_init(CURL_GLOBAL_DEFAULT); // once in the process
    return started == CURLE_OK ? curl_multi_init() : nullptr;
}

} // namespace

TransferWorker::TransferWorker(std::filesystem::path package)
    : package(std::move(package)), multi(newMulti(), curl_multi_cleanup), thread([this](const std::stop_token& stop) { run(stop); }) {}

TransferWorker::~TransferWorker() {
    thread.request_stop();
    curl_multi_wakeup(multi.get());
    thread.join();
    for (const auto& [id, transfer] : running)
        curl_multi_remove_handle(multi.get(), transfer->handle());
}

void TransferWorker::start(Http::Id id, HttpRequest request) {
    const std::lock_guard lock(boxes);
    orders.push_back({id, std::move(request)});
    curl_multi_wakeup(multi.get());
}

void TransferWorker::cancel(Http::Id id) {
    const std::lock_guard lock(boxes);
    cancelled.push_back(id);
    curl_multi_wakeup(multi.get());
}

void TransferWorker::setMostDownloads(int most) { mostDownloads = std::max(1, most); }

TransferNews TransferWorker::takeNews() {
    const std::lock_guard lock(boxes);
    return std::exchange(news, {});
}

void TransferWorker::tell(Http::Id id, const HttpRequest& request, HttpAnswer answer) {
    saveBody(answer, request);
    const std::lock_guard lock(boxes);
    news.answers.emplace_back(id, std::move(answer));
}

void TransferWorker::run(const std::stop_token& stop) {
    while (!stop.stop_requested()) {
        takeOrders();
        int stillRunning = 0;
        curl_multi_perform(multi.get(), &stillRunning);
        tellProgress();
        takeFinished();
        endSilentOnes();
        startDownloads();
        curl_multi_poll(multi.get(), nullptr, 0, running.empty() ? kSleepWithoutWork : kLookAtSilence, nullptr);
    }
}

void TransferWorker::takeOrders() {
    std::vector<Order> newOrders;
    std::vector<Http::Id> newlyCancelled;
    {
        const std::lock_guard lock(boxes);
        newOrders.swap(orders);
        newlyCancelled.swap(cancelled);
    }
    for (Order& order : newOrders)
        carryOut(std::move(order));
    for (const Http::Id id : newlyCancelled) {
        std::erase_if(downloads, [id](const Order& order) { return order.id == id; });
        if (const auto found = running.find(id); found != running.end())
            end(*found->second);
    }
}

void TransferWorker::carryOut(Order order) {
    if (!isOnNetwork(order.request.address))
        tell(order.id, order.request, readPackaged(order.request.address));
    else if (order.request.post)
        begin(std::move(order));
    else
        downloads.push_back(std::move(order));
}

HttpAnswer TransferWorker::readPackaged(std::string_view address) const {
    const std::filesystem::path path = fileOf(address);
    for (const auto& place : {package / path.relative_path(), path})
        if (auto data = readFile(place))
            return {.status = 200, .body = std::move(*data), .error = {}, .file = place};
    return failure("there is no file " + path.string(), 404);
}

void TransferWorker::startDownloads() {
    auto underWay = std::ranges::count_if(running, [](const auto& entry) { return !entry.second->request.post; });
    for (; underWay < mostDownloads && !downloads.empty(); ++underWay) {
        begin(std::move(downloads.front()));
        downloads.pop_front();
    }
}

void TransferWorker::begin(Order order) {
    const Http::Id id = order.id;
    auto& transfer = running[id] = std::make_unique<Transfer>(id, std::move(order.request));
    curl_multi_add_handle(multi.get(), transfer->handle());
}

void TransferWorker::end(const Transfer& transfer) {
    curl_multi_remove_handle(multi.get(), transfer.handle());
    running.erase(transfer.id);
}

void TransferWorker::tellProgress() {
    const std::lock_guard lock(boxes);
    for (const auto& [id, transfer] : running)
        if (const auto ratio = transfer->newProgress())
            news.progress[id] = *ratio;
}

void TransferWorker::takeFinished() {
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(multi.get(), &left)) {
        char* data = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &data);
        auto& transfer = *reinterpret_cast<Transfer*>(data);
        tell(transfer.id, transfer.request, transfer.answerAfter(message->data.result));
        end(transfer);
    }
}

void TransferWorker::endSilentOnes() {
    std::vector<const Transfer*> silent;
    for (const auto& [id, transfer] : running)
        if (transfer->silentForTooLong())
            silent.push_back(transfer.get());
    for (const Transfer* transfer : silent) {
        tell(transfer->id, transfer->request, failure("the server is silent"));
        end(*transfer);
    }
}

} // namespace olvara
