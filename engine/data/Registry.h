// Reflection: the table of all types that data can name, and the code that reads, saves and calls what their FIELDS, OPERATIONS and
// NAMES list. For source files that REGISTER a class, load or save; a class's own header only needs Fields.h, which is much cheaper.
#pragma once
#include "engine/data/EnumNames.h"
#include "engine/data/Fields.h"
#include "engine/data/Json.h"
#include "engine/object/Math.h"
#include <array>
#include <functional>
#include <map>
#include <optional>
#include <span>
#include <type_traits>
#include <typeindex>

class Reader;
class Names;
class Component;
class ConfigAsset;

struct ValueType {
    void (*read)(void* value, const JsonValue& from, Reader&) = nullptr;
    void (*write)(const void* value, JsonWriter& to, const Names&) = nullptr;
    bool (*isMissing)(const void* value) = nullptr;  // null if data may leave the value out
    std::string_view (*getUsual)(const void* value) = nullptr;  // null for all but a Usual<T>; the asset's name, or "" for the field's own
    std::string_view refersTo;  // for references: the name of the type that they point to; else empty
};

struct Field {
    std::string_view name;
    std::ptrdiff_t offset;
    const ValueType* type;
    Range range;  // the limits of its numbers
};

struct Operation {
    std::string_view name;
    unsigned accepts;  // bit n: it can be called with n values
    void (*call)(Object&, std::span<Argument>);
};

struct TypeInfo {
    std::string_view name;
    std::type_index type;
    std::shared_ptr<Object> (*create)();  // null for a type that only serves as a base
    void* (*cast)(Object&);               // the object as this type, or null
    const std::vector<Field>& (*fields)(void* asThisType);
    std::span<const Operation> operations;
    bool isComponent, isAsset;
    void (*findMistakes)(Object&, Mistakes&);  // null if the class has no FindMistakes()
    /// Null if the class has no IDENTITY. Else adds the asset's name to that enumeration; false if another name has the same number.
    bool (*identify)(Object&, std::string_view ownName, const JsonValue& fields);
};

/// All registered types by the names that content uses; complete when main begins.
const std::map<std::string_view, const TypeInfo*>& Types();
bool Register(const TypeInfo&, std::string_view codeName);
const TypeInfo* FindType(std::string_view name);
/// Components whose fields may stand directly in a node: see REGISTER_LOOK.
bool RegisterLook(const TypeInfo&);
std::span<const TypeInfo* const> Looks();
const TypeInfo* TypeOf(const Object&);   // of the object's exact class; null if that isn't registered
std::string NameOfType(const Object&);
const std::vector<Field>& FieldsOf(const TypeInfo&);  // for a type that can be created
/// Calls an operation without values; false if the object has none of that name.
bool CallByName(Object&, std::string_view operation);

/// A name that was probably meant, as "; did you mean \"Brute\"?", or nothing.
std::string DidYouMean(std::string_view wrong, std::span<const std::string> names);
std::string DidYouMean(std::string_view wrong, std::span<const std::string_view> names);

/// Resolves the references of data: "@Money" is an asset, anything else the path of an object in the same template.
/// An object and its components share one path, so Find() returns them all, and the caller picks by type.
class Names {
public:
    virtual void Find(std::string_view name, std::vector<Object*>& found) const = 0;
    virtual std::vector<std::string> All() const = 0;  // for suggestions in error messages
    virtual std::string NameOf(ObjectId) const { return {}; }

protected:
    ~Names() = default;
};

/// The default asset of a Usual field: "@GameState" for the field gameState, or "@" and `ownName` if that isn't empty.
/// Returns "" if there is no such asset of the field's type.
std::string FindUsual(const Field&, std::string_view ownName, const Names&);

enum class Form {
    Content,  // written by people: anything unexpected is an error
    Checked,  // the same for the content check, which also looks up names that code resolves later (Word.h)
    Saved     // written by the game: unknown fields are skipped, unreadable ones keep their default; enumerations are numbers
};

/// Reads the values of one JSON file into objects. Collects every problem with its place in the file, and goes on.
/// Create and name the objects of all files before you read any fields: so every reference finds its object.
class Reader {
public:
    Reader(const JsonDocument&, const Names&, Form = Form::Content);
    Reader(const Reader&) = delete;

    const JsonValue& GetRoot() const { return document.GetRoot(); }
    void Read(Object&, const TypeInfo&, const JsonValue& from);
    void ReadField(void* asItsType, const Field&, const JsonValue& from);
    void CheckNeeded(void* asItsType, const std::vector<Field>&, const JsonValue& at);
    void ReadUsual(void* asItsType, const Field&, const JsonValue& at);  // sets a Usual field that data leaves out to its default asset
    const Names& GetNames() const { return names; }
    bool IsChecking() const { return form == Form::Checked; }
    template <class T> void Read(T& value, const JsonValue& from);
    const std::vector<std::string>& GetProblems() const { return problems; }
    bool IsRootWrong() const { return isRootWrong; }  // true if a problem concerns the whole file, not only a part of it

    /// Reports what a record's own FindMistakes() finds. Only the content check does so.
    void Judge(const JsonValue& record, const std::function<void(Mistakes&)>& findMistakes);

    // For the ValueIo of a type.
    struct Found {
        void* asWanted;
        ObjectId id;
    };
    void AddProblem(const JsonValue& at, std::string_view text);
    bool ExpectIn(const Range&, const JsonValue& numbers);
    bool Expect(const JsonValue&, JsonKind, std::string_view what, std::string_view ofType = {});
    void ReadFields(void* object, const std::vector<Field>&, std::string_view type, const JsonValue& from);
    std::optional<std::int64_t> ReadEnum(const JsonValue&, const EnumTable&, std::string_view type);
    std::optional<Found> FindReference(const JsonValue&, std::string_view type);
    /// `valuesGiven`: how many values the game passes when it makes the call. The operation gets them if data says no "with".
    std::shared_ptr<const WiredCall> ReadCall(const JsonValue&, std::size_t valuesGiven = 0);

private:
    void CheckOrder(void* object, const std::vector<Field>&, const JsonMember& given);
    std::vector<std::string> NamesOf(const TypeInfo&) const;

    const Names& names;
    Form form;
    const JsonDocument& document;
    std::vector<std::string> problems;
    bool isRootWrong = false;
};

/// The present state of an object or a record, in the saved form.
std::string Save(const Object&, const TypeInfo&, const Names&);
template <class T> std::string Save(const T& value, const Names&);
void WriteFields(const void* object, const std::vector<Field>&, JsonWriter& to, const Names&);

// ---- one ValueIo for each kind of value ----

template <class T> struct ValueIo {
    static_assert(!sizeof(T), "data can't hold this type: give it FIELDS or NAMES, or write a ValueIo for it");
};

template <class T>
void ReadValue(void* value, const JsonValue& from, Reader& reader) { ValueIo<T>::Read(*static_cast<T*>(value), from, reader); }
template <class T>
void WriteValue(const void* value, JsonWriter& to, const Names& names) { ValueIo<T>::Write(*static_cast<const T*>(value), to, names); }

template <class T>
constexpr ValueType TypeOfValue() {
    ValueType type{.read = ReadValue<T>, .write = WriteValue<T>};
    if constexpr (requires { &ValueIo<T>::IsMissing; })
        type.isMissing = [](const void* value) { return ValueIo<T>::IsMissing(*static_cast<const T*>(value)); };
    if constexpr (requires { &ValueIo<T>::GetUsual; })
        type.getUsual = [](const void* value) { return ValueIo<T>::GetUsual(*static_cast<const T*>(value)); };
    if constexpr (requires { ValueIo<T>::refersTo; }) type.refersTo = ValueIo<T>::refersTo;
    return type;
}
template <class T> inline constexpr ValueType valueType = TypeOfValue<T>();

template <class T>
concept HasFields = requires { typename T::FieldsOwner; };

/// Lists the fields of a class: ListFields() calls it with the members of one object, whose offsets hold for every other.
struct FieldLister {
    char* object;
    std::vector<Field> fields;

    template <class... Member>
    void operator()(std::string_view names, Member&... members) { (Add(names, &members, valueType<Member>), ...); }

    template <class T>
    void AddAll(T& object) {
        static_assert(std::is_same_v<typename T::FieldsOwner, T>, "give this class FIELDS of its own, be they empty");
        if constexpr (HasFields<typename T::FieldsBase>) AddAll<typename T::FieldsBase>(object);
        object.T::ListFields(*this);
        if constexpr (requires { T::limits; }) Apply(T::limits);
    }

private:
    void Add(std::string_view& names, void* member, const ValueType&);
    void Apply(std::span<const Limit>);
};

template <class T>
const std::vector<Field>& FieldsOf(T& object) {
    static const std::vector<Field> fields = [&] {
        FieldLister lister{reinterpret_cast<char*>(&object), {}};
        lister.AddAll(object);
        return std::move(lister.fields);
    }();
    return fields;
}

template <HasFields T> struct ValueIo<T> {
    static void Read(T& record, const JsonValue& from, Reader& reader) {
        reader.ReadFields(&record, FieldsOf(record), TypeName<T>(), from);
        if constexpr (requires(Mistakes& mistakes) { record.FindMistakes(mistakes); })
            reader.Judge(from, [&](Mistakes& mistakes) { record.FindMistakes(mistakes); });
    }
    static void Write(const T& record, JsonWriter& to, const Names& names) {
        WriteFields(&record, FieldsOf(const_cast<T&>(record)), to, names);
    }
};

template <> struct ValueIo<bool> {
    static void Read(bool& value, const JsonValue& from, Reader& reader) {
        if (reader.Expect(from, JsonKind::Bool, "true or false")) value = from.IsTrue();
    }
    static void Write(bool value, JsonWriter& to, const Names&) { to.Bool(value); }
};

template <std::integral T> struct ValueIo<T> {
    static void Read(T& value, const JsonValue& from, Reader& reader) {
        if (!reader.Expect(from, JsonKind::Whole, "a whole number")) return;
        if (std::in_range<T>(from.GetWhole())) value = T(from.GetWhole());
        else reader.AddProblem(from, "the number is too large or too small");
    }
    static void Write(T value, JsonWriter& to, const Names&) { to.Whole(std::int64_t(value)); }
};

template <std::floating_point T> struct ValueIo<T> {
    static void Read(T& value, const JsonValue& from, Reader& reader) {
        if (from.GetKind() == JsonKind::Whole || reader.Expect(from, JsonKind::Float, "a number"))
            value = T(from.GetNumber());
    }
    static void Write(T value, JsonWriter& to, const Names&) { to.Number(value); }
};

template <> struct ValueIo<std::string> {
    static void Read(std::string& value, const JsonValue& from, Reader& reader) {
        if (reader.Expect(from, JsonKind::Text, "text")) value = from.GetText();
    }
    static void Write(const std::string& value, JsonWriter& to, const Names&) { to.Text(value); }
};

/// Vectors are lists of their numbers; one number stands for all of them.
template <glm::length_t size, class T> struct ValueIo<glm::vec<size, T>> {
    static void Read(glm::vec<size, T>& value, const JsonValue& from, Reader& reader) {
        if (from.GetKind() != JsonKind::List) {
            T all{};
            ValueIo<T>::Read(all, from, reader);
            value = glm::vec<size, T>(all);
        } else if (from.GetItems().size() != size) {
            reader.AddProblem(from, "expected " + std::to_string(size) + " numbers");
        } else {
            for (glm::length_t i = 0; i < size; ++i) ValueIo<T>::Read(value[i], from.GetItems()[std::size_t(i)], reader);
        }
    }
    static void Write(const glm::vec<size, T>& value, JsonWriter& to, const Names& names) {
        to.BeginList();
        for (glm::length_t i = 0; i < size; ++i) ValueIo<T>::Write(value[i], to, names);
        to.EndList();
    }
};

template <> struct ValueIo<Color> {  // "#ffc758", or [red, green, blue, opacity] where parts go beyond 1
    static void Read(Color&, const JsonValue&, Reader&);
    static void Write(const Color&, JsonWriter&, const Names&);
};

template <class T> requires std::is_enum_v<T> struct ValueIo<T> {
    static void Read(T& value, const JsonValue& from, Reader& reader) {
        if (auto number = reader.ReadEnum(from, EnumNames<T>(), TypeName<T>())) value = T(*number);
    }
    static void Write(T value, JsonWriter& to, const Names&) { to.Whole(std::int64_t(value)); }
};

template <class T> struct ValueIo<std::vector<T>> {
    static void Read(std::vector<T>& list, const JsonValue& from, Reader& reader) {
        if (!reader.Expect(from, JsonKind::List, "a list")) return;
        list.clear();
        for (const JsonValue& item : from.GetItems()) {
            T value{};
            ValueIo<T>::Read(value, item, reader);
            list.push_back(std::move(value));
        }
    }
    static void Write(const std::vector<T>& list, JsonWriter& to, const Names& names) {
        to.BeginList();
        for (const T& value : list) ValueIo<T>::Write(value, to, names);
        to.EndList();
    }
};

template <class Key, class T> struct ValueIo<OrderedMap<Key, T>> {
    static void Read(OrderedMap<Key, T>& map, const JsonValue& from, Reader& reader) {
        if (!reader.Expect(from, JsonKind::Object, "an object")) return;
        auto members = from.GetMembers();
        map.entries.clear();
        map.entries.reserve(members.size());
        for (std::size_t i = 0; i < members.size(); ++i) {
            auto& [key, value] = members[i];
            for (auto& earlier : members.first(i))
                if (earlier.key.GetText() == key.GetText()) reader.AddProblem(key, "is given twice");
            auto& entry = map.entries.emplace_back();
            std::size_t problems = reader.GetProblems().size();
            ValueIo<Key>::Read(entry.first, hasTextKeys ? key : key.KeyAsNumber(), reader);
            bool isUnknown = reader.GetProblems().size() > problems;
            ValueIo<T>::Read(entry.second, value, reader);
            if (isUnknown) map.entries.pop_back();  // a save may have a key that no longer exists
        }
    }
    static void Write(const OrderedMap<Key, T>& map, JsonWriter& to, const Names& names) {
        to.BeginObject();
        for (auto& [key, value] : map.entries) {
            to.Key(TextOf(key, names));
            ValueIo<T>::Write(value, to, names);
        }
        to.EndObject();
    }

private:
    static constexpr bool hasTextKeys = std::is_same_v<Key, std::string>;

    static std::string TextOf(const Key& key, const Names& names) {
        if constexpr (hasTextKeys) return key;
        else if constexpr (requires { key.GetId(); }) return names.NameOf(key.GetId());
        else if constexpr (std::is_enum_v<Key>) return std::string(EnumName(key));
        else return std::to_string(std::int64_t(key));
    }
};

template <class T> struct ValueIo<std::optional<T>> {
    static void Read(std::optional<T>& value, const JsonValue& from, Reader& reader) {
        if (from.IsNull()) value.reset();
        else ValueIo<T>::Read(value.emplace(), from, reader);
    }
    static void Write(const std::optional<T>& value, JsonWriter& to, const Names& names) {
        if (value) ValueIo<T>::Write(*value, to, names);
        else to.Null();
    }
};

template <class T> struct ValueIo<std::shared_ptr<T>> {  // each pointer gets a record of its own
    static void Read(std::shared_ptr<T>& value, const JsonValue& from, Reader& reader) {
        value = from.IsNull() ? nullptr : std::make_shared<T>();
        if (value) ValueIo<T>::Read(*value, from, reader);
    }
    static void Write(const std::shared_ptr<T>& value, JsonWriter& to, const Names& names) {
        if (value) ValueIo<T>::Write(*value, to, names);
        else to.Null();
    }
};

struct RefFromData {
    /// T may be incomplete here: the type table has done the cast.
    template <class T>
    static void Set(Ref<T>& ref, const Reader::Found& found) {
        ref.object = static_cast<T*>(found.asWanted);
        ref.id = found.id;
    }
    /// An empty reference if the object is of another type.
    template <class T>
    static Ref<T> Cast(const Ref<Object>& from, const Ref<T>&) {
        Ref<T> ref;
        const TypeInfo* wanted = from ? FindType(TypeName<T>()) : nullptr;
        if (void* asWanted = wanted ? wanted->cast(*from) : nullptr) Set(ref, {asWanted, from.GetId()});
        return ref;
    }
};

template <class T> struct ValueIo<Ref<T>> {
    static constexpr std::string_view refersTo = TypeName<T>();

    static void Read(Ref<T>& ref, const JsonValue& from, Reader& reader) {
        if (from.IsNull()) ref = nullptr;
        else if (auto found = reader.FindReference(from, TypeName<T>())) RefFromData::Set(ref, *found);
    }
    static void Write(const Ref<T>& ref, JsonWriter& to, const Names& names) {
        auto name = names.NameOf(ref.GetId());
        name.empty() ? to.Null() : to.Text(name);
    }
};

template <class T> struct ValueIo<Needed<T>> : ValueIo<Ref<T>> {
    static void Read(Needed<T>& ref, const JsonValue& from, Reader& reader) {
        if (auto found = reader.FindReference(from, TypeName<T>())) RefFromData::Set(ref, *found);
    }
    static bool IsMissing(const Needed<T>& ref) { return !ref; }
};

template <class T> struct ValueIo<Usual<T>> : ValueIo<Ref<T>> {
    static std::string_view GetUsual(const Usual<T>& ref) { return ref.asset; }
};

template <> struct ValueIo<const JsonValue*> {  // the JSON itself; valid no longer than its Reader
    static void Read(const JsonValue*& value, const JsonValue& from, Reader&) { value = &from; }
    static void Write(const JsonValue* value, JsonWriter& to, const Names&) { value ? to.Copy(*value) : to.Null(); }
};

struct CallAccess {
    static std::shared_ptr<const WiredCall>& Wired(Call& call) { return call.wired; }
};
template <> struct ValueIo<Call> {
    static void Read(Call& call, const JsonValue& from, Reader& reader) {
        CallAccess::Wired(call) = reader.ReadCall(from);
    }
    static void Write(const Call&, JsonWriter& to, const Names&) { to.Null(); }  // wired by designers, never saved
};

// ---- operations ----

/// One value that a wired call passes to its operation; it converts itself to the type of the operation's parameter.
/// A value from data is read when the call is bound, and kept for each time that the call is made. To find out the types, binding calls
/// the operation, and leaves by AllAreRead before its body runs. A value from code (Of) has its type already.
class Argument {
public:
    struct AllAreRead {};

    Argument(const JsonValue& from, Reader& reader, std::size_t& unread)
        : from(&from), reader(&reader), unread(&unread) {}
    template <class T>
    static Argument Of(const T& value) {
        Argument argument;
        argument.given = &value;
        argument.givenType = &typeid(T);
        if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
            argument.number = double(value);
            argument.isNumber = true;
        }
        return argument;
    }

    template <class T> operator T() {
        if (givenType) return Given<T>();
        if (!value) {
            auto read = std::make_shared<T>();
            ValueIo<T>::Read(*read, *from, *reader);
            value = std::move(read);
            if (--*unread == 0) throw AllAreRead();  // binding must not run the operation
        }
        return *static_cast<T*>(value.get());
    }

private:
    Argument() = default;

    template <class T> T Given() const {
        if (*givenType == typeid(T)) return *static_cast<const T*>(given);
        if constexpr (std::is_arithmetic_v<T>)
            if (isNumber) return T(number);
        if constexpr (requires(T ref) { RefFromData::Cast({}, ref); })
            if (*givenType == typeid(Ref<Object>)) return RefFromData::Cast(*static_cast<const Ref<Object>*>(given), T());
        throw std::invalid_argument("the call got a value of another type than " + std::string(TypeName<T>()));
    }

    const JsonValue* from = nullptr;
    Reader* reader = nullptr;
    std::size_t* unread = nullptr;
    std::shared_ptr<void> value;

    const void* given = nullptr;
    const std::type_info* givenType = nullptr;
    double number = 0;
    bool isNumber = false;
};

/// Finds out with how many values an operation can be called, and calls it.
template <class T, class Do>
struct OperationOf {
    template <std::size_t> using Any = Argument&;
    template <std::size_t... I>
    static constexpr bool Accepts(std::index_sequence<I...>) {
        return requires(T& self, Argument& any) { Do()(self, static_cast<Any<I>>(any)...); };
    }
    template <std::size_t... Count>
    static constexpr unsigned Counts(std::index_sequence<Count...>) {
        return ((unsigned(Accepts(std::make_index_sequence<Count>())) << Count) | ...);
    }
    static constexpr unsigned accepts = Counts(std::make_index_sequence<7>());

    template <std::size_t Count = 0>
    static void Call(Object& object, std::span<Argument> with) {
        if constexpr (accepts >> Count & 1)
            if (with.size() == Count)
                return [&]<std::size_t... I>(std::index_sequence<I...>) {
                    Do()(static_cast<T&>(object), with[I]...);
                }(std::make_index_sequence<Count>());
        if constexpr (accepts >> Count > 1) Call<Count + 1>(object, with);
    }
};

/// Lists the operations of a class at compile time: ListOperations() calls it with each.
template <class T>
struct OperationLister {
    std::array<Operation, 32> operations{};
    std::size_t count = 0;

    template <class Do>
    constexpr void operator()(std::string_view name, Do) {
        static_assert(OperationOf<T, Do>::accepts, "data can't call this: do two overloads take as many arguments?");
        for (auto& known : operations) if (known.name == name) return;  // a derived class's operation hides its base's
        operations[count++] = {name, OperationOf<T, Do>::accepts, OperationOf<T, Do>::Call};
    }
    template <class Level>
    constexpr void AddAll() {
        if constexpr (requires { Level::ListOperations(*this); }) Level::ListOperations(*this);
        if constexpr (HasFields<typename Level::FieldsBase>) AddAll<typename Level::FieldsBase>();
    }
};

template <class T>
inline constexpr auto operationsOf = [] {
    OperationLister<T> lister;
    lister.template AddAll<T>();
    return lister;
}();

// ---- the type table ----

/// Sets the field that a class names as its IDENTITY (Fields.h): ListIdentity() calls it with that field.
struct Identifier {
    std::string_view ownName;
    const JsonValue& fields;
    bool isKnown = true;

    template <class Enum>
    void operator()(std::string_view field, Enum& value) {
        const JsonValue* said = fields.Find(field);
        auto number = AddName(GrowingEnumNames<Enum>(), said && said->GetKind() == JsonKind::Text ? said->GetText() : ownName);
        isKnown = number.has_value();
        value = Enum(number.value_or(0));
    }
};

template <class T>
TypeInfo MakeTypeInfo(std::string_view name) {
    std::shared_ptr<Object> (*create)() = nullptr;
    if constexpr (std::is_default_constructible_v<T>) create = [] { return Hold(new T); };
    void (*findMistakes)(Object&, Mistakes&) = nullptr;
    if constexpr (requires(const T& object, Mistakes& mistakes) { object.FindMistakes(mistakes); })
        findMistakes = [](Object& object, Mistakes& mistakes) { dynamic_cast<const T&>(object).FindMistakes(mistakes); };
    bool (*identify)(Object&, std::string_view, const JsonValue&) = nullptr;
    if constexpr (requires(T& object, Identifier& identifier) { object.ListIdentity(identifier); })
        identify = [](Object& object, std::string_view ownName, const JsonValue& fields) {
            Identifier identifier{ownName, fields};
            dynamic_cast<T&>(object).ListIdentity(identifier);
            return identifier.isKnown;
        };
    return {name, typeid(T), create,
            [](Object& object) -> void* { return dynamic_cast<T*>(&object); },
            [](void* object) -> const std::vector<Field>& { return FieldsOf(*static_cast<T*>(object)); },
            std::span(operationsOf<T>.operations).first(operationsOf<T>.count),
            std::is_base_of_v<Component, T>, std::is_base_of_v<ConfigAsset, T>, findMistakes, identify};
}
template <class T>
const TypeInfo& GetTypeInfo(std::string_view name = TypeName<T>()) {
    static const TypeInfo info = MakeTypeInfo<T>(name);
    return info;
}

/// Makes a class known to data; belongs in its source file. With another name in content: REGISTER_AS(SharedVariable<int>, SharedInt).
#define REGISTER(Type) static const bool isRegistered##Type = Register(GetTypeInfo<Type>(), TypeName<Type>())
/// Registers a component whose fields may also stand directly in a template's node: {"figure": "hero", "play": "idle"}.
#define REGISTER_LOOK(Type) \
    REGISTER(Type);         \
    static const bool isLook##Type = RegisterLook(GetTypeInfo<Type>())
#define REGISTER_AS(Type, Name) \
    static const bool isRegistered##Name = Register(GetTypeInfo<Type>(#Name), TypeName<Type>())

template <class T>
void Reader::Read(T& value, const JsonValue& from) { ValueIo<T>::Read(value, from, *this); }

template <class T>
std::string Save(const T& value, const Names& names) {
    JsonWriter saved;
    ValueIo<T>::Write(value, saved, names);
    return saved.GetResult();
}
