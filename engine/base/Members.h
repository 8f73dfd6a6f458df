#pragma once
#include <type_traits>

// A record names its members once, and whoever reads, writes, checks or fills it walks that list:
//
//     struct TireVO {
//         int _id = 0;
//         std::string Name;
//         std::vector<float> Levels;
//         MEMBERS(_id, Name, Levels)
//     };
//
// A record derived from another one says DERIVED_MEMBERS(Base, ...), which puts the base's members first.
// Visitors are called as visit("Name", record.Name).

#define MEMBERS(...)                                                  \
    template <class Self, class Visitor>                              \
    static constexpr void VisitMembers(Self& self, Visitor&& visit) { \
        (void)self, (void)visit;                                      \
        MEMBERS_EACH(__VA_ARGS__)                                     \
    }

#define DERIVED_MEMBERS(Base, ...)                                    \
    template <class Self, class Visitor>                              \
    static constexpr void VisitMembers(Self& self, Visitor&& visit) { \
        Base::VisitMembers(self, visit);                              \
        MEMBERS_EACH(__VA_ARGS__)                                     \
    }

// Repeats MEMBERS_VISIT over its arguments: each expansion pass unfolds one more of them, up to 256.
#define MEMBERS_VISIT(member) visit(MemberName(#member), self.member);
#define MEMBERS_EACH(...) __VA_OPT__(MEMBERS_PASS4(MEMBERS_STEP(__VA_ARGS__)))
#define MEMBERS_STEP(first, ...) MEMBERS_VISIT(first) __VA_OPT__(MEMBERS_AGAIN MEMBERS_PARENS(__VA_ARGS__))
#define MEMBERS_AGAIN() MEMBERS_STEP
#define MEMBERS_PARENS ()
#define MEMBERS_PASS4(...) MEMBERS_PASS3(MEMBERS_PASS3(MEMBERS_PASS3(MEMBERS_PASS3(__VA_ARGS__))))
#define MEMBERS_PASS3(...) MEMBERS_PASS2(MEMBERS_PASS2(MEMBERS_PASS2(MEMBERS_PASS2(__VA_ARGS__))))
#define MEMBERS_PASS2(...) MEMBERS_PASS1(MEMBERS_PASS1(MEMBERS_PASS1(MEMBERS_PASS1(__VA_ARGS__))))
#define MEMBERS_PASS1(...) MEMBERS_PASS0(MEMBERS_PASS0(MEMBERS_PASS0(MEMBERS_PASS0(__VA_ARGS__))))
#define MEMBERS_PASS0(...) __VA_ARGS__

// Names the operations without a result that layouts may call: with no argument, or with one that can be written in
// text.
#define OPERATIONS(...)                                   \
    template <class Self, class Visitor>                  \
    static void VisitOperations(Self&, Visitor&& visit) { \
        OPERATIONS_EACH(__VA_ARGS__)                      \
    }
#define DERIVED_OPERATIONS(Base, ...)                          \
    template <class Self, class Visitor>                       \
    static void VisitOperations(Self& self, Visitor&& visit) { \
        Base::VisitOperations(self, visit);                    \
        OPERATIONS_EACH(__VA_ARGS__)                           \
    }
#define OPERATIONS_VISIT(operation) visit(#operation, &Self::operation);
#define OPERATIONS_EACH(...) __VA_OPT__(MEMBERS_PASS4(OPERATIONS_STEP(__VA_ARGS__)))
#define OPERATIONS_STEP(first, ...) OPERATIONS_VISIT(first) __VA_OPT__(OPERATIONS_AGAIN MEMBERS_PARENS(__VA_ARGS__))
#define OPERATIONS_AGAIN() OPERATIONS_STEP

namespace torvane {

// A member of a member, "style.font", goes by its last name.
consteval const char* MemberName(const char* path) {
    const char* name = path;
    for (const char* at = path; *at; ++at) {
        if (*at == '.') name = at + 1;
    }
    return name;
}

struct AnyVisitor {
    template <class T>
    constexpr void operator()(const char*, T&&) const {}
};

template <class T>
concept HasMembers = requires(T& record) { std::remove_cv_t<T>::VisitMembers(record, AnyVisitor{}); };

} // namespace torvane
