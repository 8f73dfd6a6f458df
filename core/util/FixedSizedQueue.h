#pragma once
#include <cstddef>
#include <deque>

namespace torvane {

// First in, first out, and never more than `Size` entries: what is too much goes at the front.
template <class T>
class FixedSizedQueue : public std::deque<T> {
public:
    explicit FixedSizedQueue(size_t size) : Size(size) {}

    void Enqueue(T value) {
        this->push_back(std::move(value));
        while (this->size() > Size) this->pop_front();
    }

    size_t Size;
};

} // namespace torvane
