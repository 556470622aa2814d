// What a class says of itself beside its declaration: its fields, its operations, the names of an enumeration.
// The lists are templates that nobody has instantiated yet: a header with them costs next to nothing, and may
// forward-declare what its references mean. REGISTER(Type) in the class's source file (engine/data/Registry.h) wakes them.
#pragma once
#include "engine/data/Range.h"
#include "engine/object/Ref.h"
#include <vector>

/// FIELDS(KV_Currency, SharedDouble, key, startAmount): plain members, which data may set. NoBase for a plain record.
#define FIELDS(Type, Base, ...)                                                          \
    using FieldsOwner = Type;                                                            \
    using FieldsBase = Base;                                                             \
    template <class List>                                                                \
    void ListFields(List& list) { list(#__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__); }

struct NoBase {};

/// OPERATIONS(KV_Currency, Earn, Spend): what data may call. Overloads may differ in their number of arguments.
#define OPERATIONS(Type, ...)                                                            \
    template <class List>                                                                \
    static constexpr void ListOperations(List& list) { LIST_EACH(LIST_OPERATION, __VA_ARGS__) }

#define LIST_OPERATION(Name) \
    list(#Name, [](auto& self, auto&... with) -> decltype(self.Name(with...)) { return self.Name(with...); });

/// NAMES(Rarity, Common, Rare): beside an enumeration. Content uses the names, saved data the numbers.
#define NAMES(Enum, ...)                                                                 \
    template <class List>                                                                \
    void ListNames(Enum, List& list) { using enum Enum; list(#__VA_ARGS__, __VA_ARGS__); }

/// IDENTITY(Weapon): for an asset's field of an enumeration that grows with the content. Each asset brings a name of its own: the one
/// that data says there, or else the asset's. Its number follows from the name, so that saved data know it again.
#define IDENTITY(Field)                                                                  \
    template <class Add>                                                                 \
    void ListIdentity(Add& add) { add(#Field, Field); }

// LIST_EACH(DO, a, b) is DO(a) DO(b), for up to 100 names.
#define LIST_EACH(DO, ...) __VA_OPT__(LIST_RESCAN(LIST_NEXT(DO, __VA_ARGS__)))
#define LIST_NEXT(DO, first, ...) DO(first) __VA_OPT__(LIST_NEXT_LATER LIST_PARENTHESES(DO, __VA_ARGS__))
#define LIST_NEXT_LATER() LIST_NEXT
#define LIST_PARENTHESES ()
#define LIST_RESCAN(...) LIST_RESCAN_16(LIST_RESCAN_16(LIST_RESCAN_16(LIST_RESCAN_16(__VA_ARGS__))))
#define LIST_RESCAN_16(...) LIST_RESCAN_4(LIST_RESCAN_4(LIST_RESCAN_4(LIST_RESCAN_4(__VA_ARGS__))))
#define LIST_RESCAN_4(...) LIST_RESCAN_1(LIST_RESCAN_1(LIST_RESCAN_1(LIST_RESCAN_1(__VA_ARGS__))))
#define LIST_RESCAN_1(...) __VA_ARGS__

/// A reference that data must set; every other one may stay empty.
template <class T>
struct Needed : Ref<T> {
    using Ref<T>::Ref;
    Needed() = default;
    Needed(const Ref<T>& other) : Ref<T>(other) {}
};

/// A reference that means its usual asset until data says otherwise, or null: the one of the field's own name, or another.
///     Usual<KV_Currency> money;  // @Money
///     Usual<SharedVoidEvent> closeNavigation{"OnCloseTabs"};
template <class T>
struct Usual : Ref<T> {
    Usual() = default;
    explicit Usual(const char* asset) : asset(asset) {}
    Usual& operator=(const Ref<T>& other) { Ref<T>::operator=(other); return *this; }
    const char* asset = "";
};

/// Takes what a class or a record finds wrong with what data gave it: void FindMistakes(Mistakes&) const. The content check asks a class.
class Mistakes {
public:
    virtual void Add(std::string_view field, std::string_view what) = 0;

protected:
    ~Mistakes() = default;
};

/// A map that keeps the order in which a person wrote it.
template <class Key, class Value>
struct OrderedMap {
    struct Entry {
        Key first;
        Value second;
        bool operator==(const Entry&) const = default;
    };
    std::vector<Entry> entries;

    const Value* Find(const Key& key) const {
        for (auto& [name, value] : entries) if (name == key) return &value;
        return nullptr;
    }
    Value* Find(const Key& key) { return const_cast<Value*>(std::as_const(*this).Find(key)); }
    Value& operator[](const Key& key) {
        if (Value* known = Find(key)) return *known;
        entries.push_back({key, Value()});
        return entries.back().second;
    }
    bool Remove(const Key& key) { return std::erase_if(entries, [&](auto& entry) { return entry.first == key; }) > 0; }
    bool operator==(const OrderedMap&) const = default;
};

class Argument;

/// A call that a designer wired in data: {"call": "Panel/Popup.Open", "with": [5]}.
/// It does nothing when it was left out or its receiver is gone.
class Call {
public:
    void operator()() const { Invoke(nullptr, 0); }
    /// Values that the moment gives, for an operation that takes them and got none in data.
    void Invoke(Argument* given, std::size_t count) const;
    std::string Describe() const;  // its receiver, for messages
    explicit operator bool() const { return wired != nullptr; }

private:
    friend struct CallAccess;
    std::shared_ptr<const struct WiredCall> wired;
};
