#pragma once
#include <concepts>
#include <stdexcept>
#include <string>
#include <typeindex>
#include <utility>

namespace torvane {

// What the game ends at a moment of its choosing while others still refer to it: scene objects and components.
// Everything runs on the main thread, so the counts are plain numbers.
class Tracked {
public:
    Tracked() : m_life(new Life{this}) {}
    virtual ~Tracked();
    Tracked(const Tracked&) = delete;
    Tracked& operator=(const Tracked&) = delete;

    // False from the moment the game destroys it. Its memory may live on for those that hold a Keep.
    bool Exists() const { return m_life->exists; }

protected:
    // From now on references read as none; the memory goes with the last Keep.
    void End();

private:
    template <class T>
    friend class Ref;
    friend class Keep;

    struct Life {
        Tracked* object;
        int references = 1;
        int keeps = 0;
        bool exists = true;

        void Release() {
            if (--references == 0) delete this;
        }
    };
    Life* m_life;
};

class MissingReference : public std::runtime_error {
public:
    explicit MissingReference(const std::type_info& wanted);

    std::type_index type;
};

// A reference that reads as none once its target is destroyed. Using it then throws, which the caller's hook logs.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(T* target) : m_target(target), m_life(target ? target->m_life : nullptr) { Hold(); }
    Ref(T& target) : Ref(&target) {}
    Ref(const Ref& other) : m_target(other.m_target), m_life(other.m_life) { Hold(); }
    Ref(Ref&& other) noexcept : m_target(other.m_target), m_life(std::exchange(other.m_life, nullptr)) {}
    template <std::derived_from<T> Derived>
    Ref(const Ref<Derived>& other) : Ref(other.Get()) {}
    ~Ref() {
        if (m_life) m_life->Release();
    }
    Ref& operator=(Ref other) noexcept {
        std::swap(m_target, other.m_target);
        std::swap(m_life, other.m_life);
        return *this;
    }

    T* Get() const { return m_life && m_life->exists ? m_target : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* target = Get()) return *target;
        throw MissingReference(typeid(T));
    }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }

private:
    void Hold() {
        if (m_life) ++m_life->references;
    }

    T* m_target = nullptr;
    Tracked::Life* m_life = nullptr;
};

// Holds the memory of a tracked object, whether or not it still exists.
class Keep {
public:
    Keep() = default;
    explicit Keep(const Tracked& target) : m_life(target.m_life) { ++m_life->keeps; }
    Keep(Keep&& other) noexcept : m_life(std::exchange(other.m_life, nullptr)) {}
    Keep& operator=(Keep&& other) noexcept {
        std::swap(m_life, other.m_life);
        return *this;
    }
    ~Keep();

private:
    Tracked::Life* m_life = nullptr;
};

} // namespace torvane
