#pragma once

#include "core/utils/MathUtil.h"
#include "platform/base/Random.h"
#include "platform/value/Value.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <iterator>
#include <limits>
#include <type_traits>
#include <utility>
#include <vector>

namespace olvara {

// Lists. Where an element is asked for and there is none, the answer is an empty one: no object, no text, 0. A filter says
// what counts of an element: a member, or a function of it.
class ArrayUtil {
public:
    template <class T> static std::vector<T> shuffle(std::vector<T> list, Random& random = MathUtil::playRandom()) {
        for (std::size_t i = 0; i < list.size(); ++i)
            std::swap(list[i], list[indexIn(list, random)]);
        return list;
    }

    // In place, by so many swaps; 0: twice as many as there are elements.
    template <class T> static void shuffleArray(std::vector<T>& list, int swaps = 0, Random& random = MathUtil::playRandom()) {
        if (list.empty())
            return;
        for (std::size_t left = swaps > 0 ? static_cast<std::size_t>(swaps) : 2 * list.size(); left > 0; --left) {
            const std::size_t first = indexIn(list, random);
            std::swap(list[first], list[indexIn(list, random)]);
        }
    }

    template <class T> static T getRandomElement(const std::vector<T>& list, Random& random = MathUtil::playRandom()) {
        return list.empty() ? T() : list[indexIn(list, random)];
    }
    template <class T> static T getRandomElement(std::vector<T>& list, bool removeElement, Random& random = MathUtil::playRandom()) {
        if (list.empty())
            return T();
        const auto place = list.begin() + static_cast<std::ptrdiff_t>(indexIn(list, random));
        T element = *place;
        if (removeElement)
            list.erase(place);
        return element;
    }

    template <class T> static bool arrayContainsValue(const std::vector<T>& list, const std::type_identity_t<T>& value) {
        return std::ranges::find(list, value) != list.end();
    }
    template <class T> static void removeValueFromArray(std::vector<T>& list, const std::type_identity_t<T>& value) {
        std::erase(list, value);
    }
    static void removeValueFromArray(std::vector<Value>& list, const Value& value); // the text "1" is the number 1 here

    template <class T> static std::vector<T> intersect(const std::vector<T>& list, const std::vector<T>& other) {
        std::vector<T> common;
        std::ranges::copy_if(list, std::back_inserter(common), [&](const T& element) { return arrayContainsValue(other, element); });
        return common;
    }
    template <class T> static bool arraysAreEqual(const std::vector<T>& list, const std::vector<T>& other) { return list == other; }

    // The first of each value, in order.
    template <class T> static std::vector<T> createUniqueCopy(const std::vector<T>& list) {
        return getUniqueArrayByProperty(list, std::identity());
    }
    template <class T> static std::vector<T> getUniqueArray(const std::vector<T>& list) { return createUniqueCopy(list); }
    template <class T, class Filter> static std::vector<T> getUniqueArrayByProperty(const std::vector<T>& list, Filter property) {
        std::vector<T> unique;
        for (const T& element : list) {
            const auto same = [&](const T& other) { return std::invoke(property, other) == std::invoke(property, element); };
            if (std::ranges::none_of(unique, same))
                unique.push_back(element);
        }
        return unique;
    }

    // The first of the greatest or smallest.
    template <class T, class Filter = std::identity> static T getMaxElement(const std::vector<T>& list, Filter filter = {}) {
        return first(list, filter, std::greater());
    }
    template <class T, class Filter = std::identity> static T getMinElement(const std::vector<T>& list, Filter filter = {}) {
        return first(list, filter, std::less());
    }
    // Elements that are no numbers count as 0.
    template <class T, class Filter = std::identity>
    static double getAvgValue(const std::vector<T>& list, Filter filter = {}, bool round = false) {
        double sum = 0;
        for (const T& element : list)
            if (const double number = numberOf(std::invoke(filter, element)); !std::isnan(number))
                sum += number;
        const double average = sum / static_cast<double>(list.size());
        return round ? MathUtil::roundHalfUp(average) : average;
    }

private:
    template <class T> static std::size_t indexIn(const std::vector<T>& list, Random& random) {
        return static_cast<std::size_t>(random.next() * static_cast<double>(list.size()));
    }

    static double numberOf(double number) { return number; }
    static double numberOf(const Value& value) { return value.toReal(); }

    template <class T, class Filter, class Before> static T first(const std::vector<T>& list, Filter filter, Before before) {
        const T* best = nullptr;
        double bestNumber = 0;
        for (const T& element : list) {
            const double number = numberOf(std::invoke(filter, element));
            if (std::isnan(number) || (best && !before(number, bestNumber)))
                continue;
            best = &element;
            bestNumber = number;
        }
        return best ? *best : T();
    }
};

} // namespace olvara
