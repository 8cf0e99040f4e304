#pragma once

#include "platform/base/Counted.h"

namespace olvara {

// A number of an object that tweens can move. Two properties are the same if their accessors are.
struct Property {
    double (*get)(const Counted& object);
    void (*set)(Counted& object, double value);
    bool operator==(const Property&) const = default;
};

namespace property_detail {
template <class Owner, class Member> Owner ownerOf(Member Owner::*);
}

// The property behind a plain member: tweens.to(holder, 1, {{property<&Holder::amount>, 100}}).
template <auto member>
inline constexpr Property property{[](const Counted& object) {
                                       using Owner = decltype(property_detail::ownerOf(member));
                                       return static_cast<double>(static_cast<const Owner&>(object).*member);
                                   },
                                   [](Counted& object, double value) {
                                       using Owner = decltype(property_detail::ownerOf(member));
                                       auto& slot = static_cast<Owner&>(object).*member;
                                       slot = static_cast<std::remove_reference_t<decltype(slot)>>(value);
                                   }};

// The property behind a getter and a setter.
template <class Owner, auto getter, auto setter>
inline constexpr Property accessors{
    [](const Counted& object) { return static_cast<double>((static_cast<const Owner&>(object).*getter)()); },
    [](Counted& object, double value) { (static_cast<Owner&>(object).*setter)(value); }};

// A bare number to tween where no object has it: a shown balance, a progress.
class Number : public Counted {
public:
    explicit Number(double value = 0) : value(value) {}
    double value;
};

} // namespace olvara
