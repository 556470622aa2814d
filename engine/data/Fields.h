// Macros that tell data what it may set and call: FIELDS and OPERATIONS in a class, NAMES beside an enumeration.
// They only declare templates, which REGISTER(Type) in the class's source file instantiates (engine/data/Registry.h). So they cost
// a header next to nothing, and the types that its references point to may be forward-declared.
#pragma once
#include "engine/data/Range.h"
#include "engine/object/Ref.h"
#include <vector>

/// FIELDS(KV_Currency, SharedDouble, key, startAmount): the class, its base and the members that data may set. A plain record says NoBase.
#define FIELDS(Type, Base, ...)                                                          \
    using FieldsOwner = Type;                                                            \
    using FieldsBase = Base;                                                             \
    template <class List>                                                                \
    void ListFields(List& list) { list(#__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__); }

struct NoBase {};

/// OPERATIONS(KV_Currency, Earn, Spend): the methods that data may call. Overloads must differ in their number of arguments.
#define OPERATIONS(Type, ...)                                                            \
    template <class List>                                                                \
    static constexpr void ListOperations(List& list) { LIST_EACH(LIST_OPERATION, __VA_ARGS__) }

#define LIST_OPERATION(Name) \
    list(#Name, [](auto& self, auto&... with) -> decltype(self.Name(with...)) { return self.Name(with...); });

/// NAMES(Rarity, Common, Rare): beside an enumeration. Content uses the names, saved data the numbers.
#define NAMES(Enum, ...)                                                                 \
    template <class List>                                                                \
    void ListNames(Enum, List& list) { using enum Enum; list(#__VA_ARGS__, __VA_ARGS__); }

/// IDENTITY(Weapon): the field that says which asset this is, of an enumeration that grows with the content. Each asset adds a value to it,
/// named as data says in this field, or else as the asset. The value's number is a hash of its name, so saves stay valid.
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

/// A reference with a default: the asset of the field's own name, or of the name given here. Data may set another asset, or null.
///     Usual<KV_Currency> money;  // @Money
///     Usual<SharedVoidEvent> closeNavigation{"OnCloseTabs"};
template <class T>
struct Usual : Ref<T> {
    Usual() = default;
    explicit Usual(const char* asset) : asset(asset) {}
    Usual& operator=(const Ref<T>& other) { Ref<T>::operator=(other); return *this; }
    const char* asset = "";
};

/// Collects what a class or record finds wrong with its own fields, in its void FindMistakes(Mistakes&) const. The content check calls that.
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
    /// Makes the call with values from code. The operation gets them only if it takes that many and data says no "with".
    void Invoke(Argument* given, std::size_t count) const;
    std::string Describe() const;  // its receiver, for messages
    explicit operator bool() const { return wired != nullptr; }

private:
    friend struct CallAccess;
    std::shared_ptr<const struct WiredCall> wired;
};
