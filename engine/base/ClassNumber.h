#pragma once
#include <cstddef>

namespace torvane {

// Numbers classes from 0 on, in the order in which the program first asks for them: a table by these numbers is much
// faster than one by names or types. Each kind of classes has its own numbers.
//
//     ClassNumber<Component>::Of<Camera>()
template <class Kind>
class ClassNumber {
public:
    template <class T>
    static size_t Of() {
        static const size_t number = s_count++;
        return number;
    }

private:
    inline static size_t s_count = 0;
};

} // namespace torvane
