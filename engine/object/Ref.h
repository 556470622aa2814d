// Ref<T>: how anything holds an object, component or asset that it does not own.
#pragma once
#include <concepts>
#include <cstdint>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>

/// The name of a type as the code writes it; the type may be incomplete.
template <class T>
consteval std::string_view TypeName() {
    std::string_view text = __PRETTY_FUNCTION__;  // "... [T = Sprite]"
    text.remove_prefix(text.find("T = ") + 4);
    text = text.substr(0, text.find_last_of("]"));
    constexpr std::string_view hidden = "(anonymous namespace)::";  // of a test's own types
    return text.starts_with(hidden) ? text.substr(hidden.size()) : text;
}

/// Identifies an object for ever: a later object in the same slot has another `life`.
struct ObjectId {
    std::uint32_t slot = 0;  // no object has slot 0
    std::uint32_t life = 1;
    bool operator==(const ObjectId&) const = default;
};

template <>
struct std::hash<ObjectId> {
    std::size_t operator()(ObjectId id) const { return std::uint64_t{id.life} << 32 | id.slot; }
};

/// Knows which objects are alive. It outlives the game, so that a Ref which was kept over a restart still reads as null.
class Lives {
public:
    static bool IsAlive(ObjectId id) { return current[id.slot] == id.life; }

    static ObjectId Begin();
    static void Hide(ObjectId id) { if (HasNotEnded(id)) current[id.slot] = id.life | hidden; }  // destroyed; End() follows later
    static void Show(ObjectId id) { if (HasNotEnded(id)) current[id.slot] = id.life; }  // while its last calls run
    static void End(ObjectId id);
    static std::uint32_t Count() { return count; }

private:
    static bool HasNotEnded(ObjectId id) { return (current[id.slot] & ~hidden) == id.life; }

    static constexpr std::uint32_t room = 1 << 20;  // only what is used takes memory
    static constexpr std::uint32_t hidden = 1u << 31;

    static inline constinit std::uint32_t current[room] = {};
    static inline constinit std::uint32_t nextFree[room] = {};
    static inline std::uint32_t firstFree = 0;
    static inline std::uint32_t used = 1;
    static inline std::uint32_t count = 0;
};

/// Base class of all that a Ref can point to. The world holds objects by shared_ptr, because a task may need their memory longer.
class Object : public std::enable_shared_from_this<Object> {
public:
    const ObjectId id = Lives::Begin();

    Object() = default;
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object() { Lives::End(id); }

    /// What messages call it: "Main/Hud/Title (UIText)", or an asset's name.
    virtual std::string Describe() const { return "an object"; }

    /// A number for its class, by which As<T>() remembers casts.
    std::uint32_t GetKind() const { return kind ? kind : kind = FindKind(); }

private:
    std::uint32_t FindKind() const;

    mutable std::uint32_t kind = 0;
};

/// A shared_ptr to a new object. This isn't a template, so that the compiler needn't generate it for each class.
std::shared_ptr<Object> Hold(Object* made);
std::shared_ptr<void> Hold(void* made, void (*end)(void*));

/// Thrown when an empty Ref is used, or one whose object is gone.
struct EmptyRef : std::logic_error {
    using logic_error::logic_error;
    [[noreturn, gnu::cold]] static void Throw(std::string_view type, bool wasSet);
};

/// A checked pointer. It reads as null once its object is destroyed, yet it stays equal to itself and keeps its hash,
/// so that it can still be removed from a list or a set. T may be incomplete where the Ref is only held.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object(object), id(object ? object->id : ObjectId{}) {}
    template <class U>
        requires requires(U* from, T*& to) { to = from; }
    Ref(const Ref<U>& other) : object(other.object), id(other.id) {}

    ObjectId GetId() const { return id; }
    bool WasSet() const { return id != ObjectId{}; }
    explicit operator bool() const { return Lives::IsAlive(id); }
    T* Get() const { return *this ? object : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!*this) [[unlikely]] EmptyRef::Throw(TypeName<T>(), WasSet());
        return *object;
    }

    bool operator==(const Ref& other) const { return id == other.id; }
    bool operator==(std::nullptr_t) const { return !*this; }

private:
    template <class> friend class Ref;
    friend struct RefFromData;

    T* object = nullptr;
    ObjectId id;
};

template <class T>
struct std::hash<Ref<T>> {
    std::size_t operator()(const Ref<T>& ref) const { return std::hash<ObjectId>()(ref.GetId()); }
};
