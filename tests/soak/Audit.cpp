#include "tests/soak/Audit.h"

namespace olvara::soak {

void Audit::startFrom(const Wealth& has) {
    sure = has;
    unsure.clear();
}

void Audit::read() {
    for (; next < till.size(); ++next) {
        const Till::Slip& slip = till.slip(next);
        if (slip.order != 0 && !orders.insert(slip.order).second)
            continue;
        if (slip.isSure)
            sure = sure + slip.change;
        else
            unsure.push_back(slip.change);
    }
}

bool Audit::agrees(const Wealth& has) const {
    std::set<Wealth> possible{sure}; // many ways lead to the same sum
    for (const Wealth& change : unsure)
        for (const Wealth& sum : std::vector(possible.begin(), possible.end()))
            possible.insert(sum + change);
    return possible.contains(has);
}

} // namespace olvara::soak
