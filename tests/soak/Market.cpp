#include "tests/soak/Market.h"

#include "tests/soak/Audit.h"
#include "tests/soak/Buyer.h"
#include "tests/soak/Chance.h"
#include "tests/soak/Life.h"
#include "tests/support/ServerProgram.h"

#include <chrono>
#include <new>
#include <stdexcept>
#include <sys/mman.h>
#include <thread>

namespace olvara::soak {

namespace {

using std::chrono::microseconds;

constexpr const char* kNoServer = "http://127.0.0.1:1";
constexpr int kLongestVisit = 120'000, kLongestStart = 150'000; // microseconds
constexpr auto kPatience = std::chrono::minutes(2);

// What the server does meanwhile; the first is good weather.
constexpr const char* kWeathers[] = {
    "{}",
    "{}",
    R"({"receiptStatus": 801})",
    R"({"fail": {"/verifyAndroidPayments": ["drop", 3], "/verifyInAppiOSPayments": ["drop", 3]}})",
    R"({"fail": {"/verifyAndroidPayments": ["500", 2], "CallsService.processCalls": ["drop", 2]}})",
    R"({"fail": {"DailyBonusService.spin": ["drop", 2], "CallsService.processCalls": ["fault", 1]}})",
};

class Market {
public:
    Market(const std::filesystem::path& folder, const char* device, unsigned seed)
        : folder(folder), device(device), till(shared()), server(prepared(folder)), chance(seed) {}
    ~Market() { munmap(&till, sizeof(Till)); }

    Sales run(int purchases) {
        while (sales.purchases < purchases)
            visit(chance.oneIn(6) ? kNoServer : address());
        visit(address()); // what the last one left
        sales.crashes = till.crashes;
        return sales;
    }

private:
    static Till& shared() {
        void* const memory = mmap(nullptr, sizeof(Till), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
        if (memory == MAP_FAILED)
            throw std::runtime_error("there is no memory to share");
        return *new (memory) Till;
    }
    static const std::filesystem::path& prepared(const std::filesystem::path& folder) {
        Phone::furnish(folder);
        return folder;
    }
    std::string address() const { return "http://127.0.0.1:" + std::to_string(server.port); }
    void pause(int longest) { std::this_thread::sleep_for(microseconds(chance.below(static_cast<unsigned>(longest)))); }
    void setWeather(const char* weather) { Phone::setServer(folder, weather); }

    void visit(const std::string& address) {
        const bool hasServer = address != kNoServer, findsNetworkLater = hasServer && !isFirst && chance.oneIn(4);
        setWeather(kWeathers[0]);
        till.isSettled = till.isOpen = till.isStuck = false;
        const Life life(
            [&, seed = chance.seed()] {
                Phone phone(folder, address, device, findsNetworkLater ? "off" : "on");
                Buyer buyer(phone, till, seed);
                buyer.start();
                if (findsNetworkLater)
                    buyer.findNetwork();
                if (hasServer)
                    buyer.showPurse();
                buyer.buy();
            },
            till.crashes);
        if (chance.oneIn(8)) { // in the middle of the start
            till.isOpen = true;
            pause(kLongestStart);
            return;
        }
        if (hasServer) {
            waitForPurse();
            if (till.isCertain)
                judge();
        }
        setWeather(chance.any(kWeathers));
        till.isOpen = true;
        pause(kLongestVisit);
        if (chance.oneIn(4)) {
            server.restart();
            pause(kLongestVisit);
        }
    }

    void waitForPurse() const {
        const auto since = std::chrono::steady_clock::now();
        while (!till.isSettled) {
            std::this_thread::sleep_for(microseconds(200));
            if (std::chrono::steady_clock::now() - since > kPatience)
                throw std::runtime_error("the game doesn't start");
        }
    }

    void judge() {
        audit.read();
        sales.purchases = audit.purchases();
        if (!isFirst && !audit.agrees(till.seen))
            complain();
        isFirst = false;
        audit.startFrom(till.seen);
    }
    void complain() {
        bool hasMore = false;
        for (int good = 0; good < kGoods; ++good) {
            const int has = till.seen[good], due = audit.due()[good];
            if (has != due)
                std::fprintf(stderr, "%s: %d, but %d paid for; ", kNames[good], has, due);
            hasMore |= has > due;
        }
        std::fprintf(stderr, "%s, purchase %d\n", device, sales.purchases);
        ++(hasMore ? sales.doubled : sales.lost);
    }

    const std::filesystem::path folder;
    const char* const device;
    Till& till;
    ServerProgram server;
    Chance chance;
    Sales sales;

    Audit audit{till};
    bool isFirst = true;
};

} // namespace

Sales sell(int purchases, const std::filesystem::path& folder, const char* device, unsigned seed) {
    return Market(folder, device, seed).run(purchases);
}

} // namespace olvara::soak
