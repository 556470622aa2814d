/*
 * Connects objects in memory with their JSON form. Types are registered with their fields and
 * operations, and must be in the table before content that names them is read. A Reader matches
 * the keys of an object to fields, has the type of each field convert its value, and then checks
 * the object as a whole. References and wired calls are looked up by name among the existing
 * objects. Mistakes in the data are collected as messages with their place, often with a suggested
 * spelling, and reading goes on. Writing walks the same lists of fields.
 */
#include "engine/data/Registry.h"
#include "engine/data/Filled.h"
#include "engine/text/Ascii.h"
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <algorithm>
#include <charconv>
#include <cxxabi.h>
#include <mutex>
#include <numeric>
#include <unordered_map>

// What ReadCall makes of a "call" and Invoke runs. An empty `with` lets the values of the caller
// through.
struct WiredCall {
    Ref<Object> receiver;
    const Operation* operation = nullptr;
    std::vector<Argument> with;
};

void Call::Invoke(Argument* given, std::size_t count) const {
    if (!wired || !wired->receiver) return;
    auto [receiver, operation, with] = *wired;  // copies: the operation may wire this very call anew
    // Bit n of `accepts` says that the operation takes n values: with accepts 5 (binary 101) it
    // takes none or two. Values written in the data go before those given by the caller, which are
    // dropped if their number doesn't fit.
    if (with.empty() && count > 0 && operation->accepts >> count & 1) return operation->call(*receiver, {given, count});
    operation->call(*receiver, with);
}

std::string Call::Describe() const { return wired && wired->receiver ? wired->receiver->Describe() : "nobody"; }

// ---- the type table ----

struct TypeTable {
    // The keys are views and the types are pointers, so both must live as long as the table.
    std::map<std::string_view, const TypeInfo*> byName;
    std::unordered_map<std::string_view, const TypeInfo*> byEither;  // by the name in content and that in code; the first wins
    std::unordered_map<std::type_index, const TypeInfo*> byType;
};
// The table is made at the first call, so it also exists when a static initialiser of another
// source file registers a type.
static TypeTable& Table() {
    static TypeTable table;
    return table;
}
const std::map<std::string_view, const TypeInfo*>& Types() { return Table().byName; }

// Returns false if the name in content is already taken. The type can then still be found by its
// C++ type, and by its name in code if that was free.
bool Register(const TypeInfo& type, std::string_view codeName) {
    Table().byType.emplace(type.type, &type);
    Table().byEither.emplace(codeName, &type);
    bool isNew = Table().byName.emplace(type.name, &type).second;
    // Overwrites on purpose: a name in content beats an equal name in code that another type
    // registered earlier. A later name in code can't take it back, because emplace keeps what is
    // there.
    if (isNew) Table().byEither.insert_or_assign(type.name, &type);
    return isNew;
}

const TypeInfo* FindType(std::string_view name) {
    auto found = Table().byEither.find(name);
    return found == Table().byEither.end() ? nullptr : found->second;
}

static std::vector<const TypeInfo*>& LookTable() {
    static std::vector<const TypeInfo*> looks;
    return looks;
}
bool RegisterLook(const TypeInfo& type) { LookTable().push_back(&type); return true; }
// The span points into the vector, so a later RegisterLook can make it invalid.
std::span<const TypeInfo* const> Looks() { return LookTable(); }

const std::vector<Field>& FieldsOf(const TypeInfo& type) {
    // The lock is held while the object is created and listed. It isn't recursive, so neither step
    // may call FieldsOf.
    static std::mutex lock;
    static std::unordered_map<const TypeInfo*, const std::vector<Field>*> known;
    std::lock_guard guard(lock);
    auto& fields = known[&type];
    if (!fields) {  // listing them takes an object; the result holds for all of the type
        auto object = type.create();
        // Only the address of the list is kept, and the object is gone after this block. The list
        // must therefore not be a part of the object.
        fields = &type.fields(type.cast(*object));
    }
    return *fields;
}

// Looks for the exact dynamic type: an object of an unregistered subclass gives null, even if its
// base is registered.
const TypeInfo* TypeOf(const Object& object) {
    auto found = Table().byType.find(typeid(object));
    return found == Table().byType.end() ? nullptr : found->second;
}

std::string NameOfType(const Object& object) {
    if (const TypeInfo* type = TypeOf(object)) return std::string(type->name);
    int status = 0;
    char* text = abi::__cxa_demangle(typeid(object).name(), nullptr, nullptr, &status);
    std::string name = text ? text : "?";
    // __cxa_demangle allocates its result with malloc, so it must be freed here; freeing null does
    // nothing.
    std::free(text);
    return name;
}

// Calls the first operation of this name that can do without values (bit 0 of `accepts`). One that
// needs values is passed over. False means that nothing was called.
bool CallByName(Object& object, std::string_view name) {
    const TypeInfo* type = TypeOf(object);
    if (!type) return false;
    for (auto& operation : type->operations)
        if (operation.name == name && operation.accepts & 1) {
            operation.call(object, {});
            return true;
        }
    return false;
}

/// How many letters to add, drop or change to get from one word to the other.
static int Difference(std::string_view a, std::string_view b) {
    // The Levenshtein distance, with a single row kept: row[j] is the distance from the letters of
    // `a` handled so far to the first j letters of `b`. It starts as 0, 1, 2 and so on, the cost
    // of adding j letters to nothing. Case is ignored, so "cot" and "Cost" differ by 1.
    std::vector<int> row(b.size() + 1);
    std::iota(row.begin(), row.end(), 0);
    for (std::size_t i = 0; i < a.size(); ++i) {
        // `corner` is the value diagonally above, which must be saved before the row is
        // overwritten.
        int corner = row[0]++;
        for (std::size_t j = 0; j < b.size(); ++j) {
            int same = corner + (Ascii::ToLower(a[i]) != Ascii::ToLower(b[j]));
            corner = row[j + 1];
            // The three ways to get here: keep or change a letter, add one of `b`, or drop one of
            // `a`. At this point `corner` already holds the old value of row[j + 1].
            row[j + 1] = std::min({same, row[j] + 1, corner + 1});
        }
    }
    return row.back();
}

static bool HoldsWord(std::string_view name, std::string_view word) {
    return !std::ranges::search(name, word, {}, Ascii::ToLower, Ascii::ToLower).empty();
}

/// The name with the nearest spelling, else the shortest that contains the wrong one: "Cooldown" means "AttackCooldown".
static std::string FindMeant(std::string_view wrong, const auto& names) {
    std::string_view best;
    // One more than the greatest difference that is accepted, since the comparison is strict: 4
    // letters allow 2 changes, 8 letters allow 3, and a single letter only another case. Among
    // equally near names the first wins.
    int least = std::min(int(wrong.size()) / 2, 3) + 1;
    for (std::string_view name : names)
        if (int difference = Difference(wrong, name); difference < least) {
            least = difference;
            best = name;
        }
    // Drops a leading '@', which would keep a reference from being found inside a longer name.
    // Words of one or two letters are not searched for, as they occur in too many names.
    std::string_view word = wrong.substr(wrong.starts_with('@'));
    if (best.empty() && word.size() > 2)
        for (std::string_view name : names)
            if (HoldsWord(name, word) && (best.empty() || name.size() < best.size())) best = name;
    return best.empty() ? "" : fmt::format("; did you mean \"{}\"?", best);
}

std::string DidYouMean(std::string_view wrong, std::span<const std::string> names) { return FindMeant(wrong, names); }
std::string DidYouMean(std::string_view wrong, std::span<const std::string_view> names) { return FindMeant(wrong, names); }

// The views point into the list, which must outlive the result. `name` can be a pointer to a
// member, thanks to std::invoke.
static std::vector<std::string_view> NamesIn(const auto& list, auto name) {
    std::vector<std::string_view> names;
    for (auto& one : list) names.push_back(std::invoke(name, one));
    return names;
}

void FieldLister::Add(std::string_view& names, void* member, const ValueType& type) {
    std::string_view name = TakeName(names);
    // The member is kept as its distance in bytes from the start of the object, so that one list
    // serves other objects of the type too. The range guessed from the name can be replaced by
    // Apply.
    fields.push_back({name, static_cast<char*>(member) - object, &type, FindRange(name)});
}

void FieldLister::Apply(std::span<const Limit> limits) {
    for (auto& [name, range] : limits) {
        auto field = std::ranges::find(fields, name, &Field::name);
        // Has to run after the fields are added. Throwing makes sure that a renamed field doesn't
        // silently lose its limits.
        if (field == fields.end()) throw std::logic_error(fmt::format("limits for a field \"{}\" that doesn't exist", name));
        field->range = range;
    }
}

// ---- reading ----

Reader::Reader(const JsonDocument& document, const Names& names, Form form)
    : names(names), form(form), document(document) {}

/// The path of a value in its file, for messages: "slots[3].CommonEnemies".
static std::string PathTo(const JsonValue& root, const JsonValue& target) {
    std::string path;
    for (const JsonValue* here = &root;;) {
        const JsonValue* next = nullptr;
        std::string step;
        // Relies on offsets that grow in the order of the text: the way to the target leads
        // through the last child that doesn't start after it. With items at 10, 30 and 50 and a
        // target at 40, the loops end with the item at 30. Requiring a greater offset than that of
        // `here` makes each round go deeper, so the search ends.
        auto mayLead = [&](const JsonValue& to) { return to.GetOffset() > here->GetOffset() && to.GetOffset() <= target.GetOffset(); };
        for (auto& [key, value] : here->GetMembers())
            if (mayLead(key)) {
                // The key is compared, not the value, so a problem with a key itself also gets a
                // path that ends in its name.
                next = &value;
                step = fmt::format("{}{}", path.empty() ? "" : ".", key.GetText());
            }
        for (std::size_t i = 0; auto& item : here->GetItems()) {
            if (mayLead(item)) {
                next = &item;
                step = fmt::format("[{}]", i);
            }
            ++i;
        }
        if (!next) return path;
        path += step;
        here = next;
    }
}

void Reader::AddProblem(const JsonValue& at, std::string_view what) {
    // Compares addresses, not contents. Once set, the flag stays set.
    isRootWrong |= &at == &GetRoot();
    std::string path = PathTo(document.SourceOf(at).GetRoot(), at);
    problems.push_back(fmt::format("{}: {}{}{}", document.Where(at), path, path.empty() ? "" : ": ", what));
}

bool Reader::Expect(const JsonValue& value, JsonKind kind, std::string_view what, std::string_view ofType) {
    static constexpr std::string_view kinds[] = {  // in the order of JsonKind
        "nothing", "true or false", "a whole number", "a number", "text", "a list", "an object"};
    if (value.GetKind() == kind) return true;
    AddProblem(value, fmt::format("expected {}{}, not {}", what, ofType, kinds[int(value.GetKind())]));
    return false;
}

void Reader::Read(Object& object, const TypeInfo& type, const JsonValue& from) {
    // The offsets of the fields count from the pointer that `cast` returns, which need not be the
    // address of the Object.
    void* asType = type.cast(object);
    ReadFields(asType, type.fields(asType), type.name, from);
}

/// In content, a number outside of the field's range is reported and leaves the field as it was.
void Reader::ReadField(void* asItsType, const Field& field, const JsonValue& from) {
    if (form == Form::Saved || ExpectIn(field.range, from)) field.type->read(static_cast<char*>(asItsType) + field.offset, from, *this);
}

bool Reader::ExpectIn(const Range& range, const JsonValue& value) {
    bool isNumber = value.GetKind() == JsonKind::Whole || value.GetKind() == JsonKind::Float;
    // Goes into lists, so [1, -2] for a range from 0 is reported at the -2, and ReadField then
    // leaves the whole field alone. Something without items passes here; whether its kind fits is
    // up to the type of the field.
    if (!isNumber) return std::ranges::all_of(value.GetItems(), [&](auto& item) { return ExpectIn(range, item); });
    if (range.Holds(value.GetNumber())) return true;
    AddProblem(value, std::isinf(range.most) ? fmt::format("is at least {}", range.least) : fmt::format("goes from {} to {}", range.least, range.most));
    return false;
}

static bool IsSameInAnyCase(std::string_view a, std::string_view b) {
    return std::ranges::equal(a, b, {}, Ascii::ToLower, Ascii::ToLower);
}

void Reader::ReadFields(void* object, const std::vector<Field>& fields, std::string_view owner, const JsonValue& from) {
    if (!Expect(from, JsonKind::Object, "the fields of a ", owner)) return;
    std::vector<bool> isGiven(fields.size());
    for (auto& [key, value] : from.GetMembers()) {
        auto field = std::ranges::find(fields, key.GetText(), &Field::name);
        if (field == fields.end()) {
            if (form == Form::Saved) {  // upper and lower case count as equal: a service may write "Success"
                auto alike = std::ranges::find_if(fields, [&](auto& one) { return IsSameInAnyCase(one.name, key.GetText()); });
                // This match isn't marked as given, so the exact spelling wins in either order: if
                // it comes later it overwrites the value, and if it came before, this one is
                // skipped. Keys that fit no field are ignored in saved data.
                if (alike != fields.end() && !isGiven[alike - fields.begin()]) ReadField(object, *alike, value);
                continue;
            }
            auto known = DidYouMean(key.GetText(), NamesIn(fields, &Field::name));
            AddProblem(key, fmt::format("{} has no field \"{}\"{}", owner, key.GetText(), known));
        } else if (isGiven[field - fields.begin()]) {
            // The first value stays.
            AddProblem(key, "is given twice");
        } else {
            isGiven[field - fields.begin()] = true;
            ReadField(object, *field, value);
        }
    }
    // Waits until all given fields are read, because it compares values in the object. A given
    // minimum is thus also held against a maximum that was left at its default.
    if (IsChecking()) for (auto& member : from.GetMembers()) CheckOrder(object, fields, member);
    for (std::size_t i = 0; i < fields.size(); ++i)
        if (fields[i].type->getUsual && !isGiven[i] && form != Form::Saved) ReadUsual(object, fields[i], from);
    // Must come last, since it looks at the values that the steps above have set.
    CheckNeeded(object, fields, from);
}

/// Reports a "MinDifficulty" that is greater than its "MaxDifficulty".
void Reader::CheckOrder(void* object, const std::vector<Field>& fields, const JsonMember& given) {
    std::string_view name = given.key.GetText();
    bool isLeast = name.starts_with("Min") || name.starts_with("min");
    if (!isLeast && !name.starts_with("Max") && !name.starts_with("max")) return;
    auto get = [&](const char* end) -> std::optional<double> {
        // Builds both names of the pair from the given one and keeps the case of its first letter:
        // "maxSpeed" leads to "minSpeed" and "maxSpeed".
        auto field = std::ranges::find(fields, fmt::format("{}{}{}", name[0], end, name.substr(3)), &Field::name);
        if (field == fields.end()) return {};
        JsonWriter value;
        // Writing the field as JSON and parsing that text works for any type of number. If the
        // text isn't a number from start to end, as with a list, there is nothing to compare.
        field->type->write(static_cast<char*>(object) + field->offset, value, names);
        const std::string& text = value.GetResult();
        double number = 0;
        auto [rest, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        return rest == text.data() + text.size() ? std::optional(number) : std::nullopt;
    };
    auto least = get("in"), most = get("ax");
    if (least && most && *least > *most) AddProblem(given.value, fmt::format("from {} to {}?", *least, *most));
}

void Reader::Judge(const JsonValue& record, const std::function<void(Mistakes&)>& findMistakes) {
    struct Placed final : Mistakes {
        Reader& reader;
        const JsonValue& record;
        Placed(Reader& reader, const JsonValue& record) : reader(reader), record(record) {}
        void Add(std::string_view field, std::string_view what) override {
            // A mistake in a field that was left out has no value to point at, so it is placed at
            // the record.
            auto* given = record.Find(field);
            reader.AddProblem(given ? *given : record, what);
        }
    };
    if (form != Form::Checked) return;
    Placed mistakes(*this, record);
    findMistakes(mistakes);
}

// Finds what a left out reference means: "door" looks for "@door" and then "@Door", and `own`
// replaces the field's name if it isn't empty. One object of the wanted type is enough here. The
// result is empty if there is none.
std::string FindUsual(const Field& field, std::string_view own, const Names& names) {
    const TypeInfo* wanted = FindType(field.type->refersTo);
    std::string name = fmt::format("@{}", own.empty() ? field.name : own);
    auto isThere = [&] {
        std::vector<Object*> meant;
        names.Find(name, meant);
        return wanted && std::ranges::any_of(meant, [&](Object* object) { return wanted->cast(*object) != nullptr; });
    };
    if (isThere()) return name;
    name[1] = Ascii::ToUpper(name[1]);
    return isThere() ? name : "";
}

void Reader::ReadUsual(void* object, const Field& field, const JsonValue& at) {
    std::string_view own = field.type->getUsual(static_cast<char*>(object) + field.offset);
    std::string name = FindUsual(field, own, names);
    // The name is read as if it had been written, with the offset of the object around it, so that
    // problems with it still get a place in the file.
    if (!name.empty()) return ReadField(object, field, JsonValue::OfText(name, at.GetOffset()));
    std::string_view wanted = own.empty() ? field.name : own;
    AddProblem(at, fmt::format("leaves out \"{}\", and there is no {} \"{}\" that it could mean", field.name, field.type->refersTo, wanted));
}

void Reader::CheckNeeded(void* object, const std::vector<Field>& fields, const JsonValue& at) {
    // A field that was written, even wrongly, isn't reported as needed.
    for (auto& field : fields)
        if (field.type->isMissing && field.type->isMissing(static_cast<char*>(object) + field.offset) && !at.Find(field.name))
            AddProblem(at, fmt::format("needs \"{}\"", field.name));
}

// Looks only at the kind, not at the number of items, so it may only be called once the list is
// known to be empty.
void RefuseEmptyList(const JsonValue& list, Reader& reader) {
    if (list.GetKind() == JsonKind::List) reader.AddProblem(list, "this list needs at least one");
}

std::optional<std::int64_t> Reader::ReadEnum(const JsonValue& from, const EnumTable& table, std::string_view type) {
    // Saved data holds the number of the value, content its name. Either must be in the table;
    // otherwise the problem is reported and the result is empty.
    if (form == Form::Saved && from.GetKind() != JsonKind::Text) {  // the key of a map is text, and holds the name
        if (!Expect(from, JsonKind::Whole, "the number of a ", type)) return {};
        for (auto& [_, number] : table) if (number == from.GetWhole()) return number;
        AddProblem(from, fmt::format("no {} has the number {}", type, from.GetWhole()));
    } else {
        if (!Expect(from, JsonKind::Text, "the name of a ", type)) return {};
        for (auto& [name, number] : table) if (name == from.GetText()) return number;
        auto names = NamesIn(table, &EnumTable::value_type::first);
        auto meant = DidYouMean(from.GetText(), names);
        if (meant.empty()) meant = fmt::format("; there is {}", fmt::join(names, ", "));
        AddProblem(from, fmt::format("no {} \"{}\"{}", type, from.GetText(), meant));
    }
    return {};
}

std::optional<Reader::Found> Reader::FindReference(const JsonValue& from, std::string_view type) {
    if (!Expect(from, JsonKind::Text, "the name of a ", type)) return {};
    auto fail = [&](std::string_view why) { AddProblem(from, why); return std::nullopt; };
    const TypeInfo* wanted = FindType(type);
    if (!wanted) return fail(fmt::format("no source file registers {}", type));

    std::string_view name = from.GetText();
    std::vector<Object*> meant;
    names.Find(name, meant);
    // Objects of other types may share the name: only those that can be cast to the wanted type
    // count, and exactly one must remain.
    std::vector<Found> found;
    for (Object* object : meant)
        if (void* asWanted = wanted->cast(*object)) found.push_back({asWanted, object->id});
    if (found.empty()) return fail(fmt::format("no {} \"{}\"{}", wanted->name, name, DidYouMean(name, NamesOf(*wanted))));
    if (found.size() > 1) return fail(fmt::format("\"{}\" could mean {} different {}s", name, found.size(), wanted->name));
    return found[0];
}

/// Names that a reference to the type could have, to suggest one of them.
std::vector<std::string> Reader::NamesOf(const TypeInfo& wanted) const {
    // Looks up all names again, which is slow with many objects; FindReference only does it once a
    // reference has failed.
    std::vector<std::string> all = names.All();
    std::erase_if(all, [&](const std::string& name) {
        std::vector<Object*> meant;
        names.Find(name, meant);
        return std::ranges::none_of(meant, [&](Object* object) { return wanted.cast(*object) != nullptr; });
    });
    return all;
}

// ---- wired calls ----

struct CallInData {
    std::string call;
    // Kept unread, because what the values must be depends on the operation, which is found later.
    const JsonValue* with = nullptr;
    FIELDS(CallInData, NoBase, call, with)
};

/// Finds the first receiver that has the operation. `known` collects the names of all operations, for suggestions.
static std::shared_ptr<WiredCall> FindOperation(const std::vector<Object*>& receivers, std::string_view name, std::vector<std::string_view>& known) {
    auto wired = std::make_shared<WiredCall>();
    for (Object* receiver : receivers) {
        const TypeInfo* type = TypeOf(*receiver);
        for (auto& operation : type ? type->operations : std::span<const Operation>()) {
            // The loop goes on after a match, so `known` is complete. Receivers of unregistered
            // types have no operations.
            known.push_back(operation.name);
            if (operation.name == name && !wired->operation) {
                wired->receiver = receiver;
                wired->operation = &operation;
            }
        }
    }
    return wired;
}

std::shared_ptr<const WiredCall> Reader::ReadCall(const JsonValue& from, std::size_t valuesGiven) {
    CallInData data;
    // Problems from before this call must not make it fail, so only new ones count.
    std::size_t before = problems.size();
    Read(data, from);
    if (data.with) Expect(*data.with, JsonKind::List, "a list of values");
    if (problems.size() > before) return nullptr;

    const JsonValue* place = from.Find("call");
    auto fail = [&](std::string_view why) { AddProblem(place ? *place : from, why); return nullptr; };
    // The last dot separates the operation, so the path may contain dots itself: "Gate.Door.Open"
    // calls "Open" on "Gate.Door".
    std::size_t dot = data.call.rfind('.');
    if (dot == data.call.npos) return fail("expected \"call\": \"Object.Operation\"");
    std::string path = data.call.substr(0, dot), name = data.call.substr(dot + 1);

    std::vector<Object*> receivers;
    names.Find(path, receivers);
    if (receivers.empty()) return fail(fmt::format("no object \"{}\"{}", path, DidYouMean(path, names.All())));
    std::vector<std::string_view> known;
    auto wired = FindOperation(receivers, name, known);
    if (!wired->operation) return fail(fmt::format("\"{}\" can't \"{}\"{}", path, name, DidYouMean(name, known)));

    std::size_t count = data.with ? data.with->GetItems().size() : 0, unread = count;
    // Without "with", an operation that takes as many values as the caller will give is wired with
    // none, and Invoke passes the given ones on. Otherwise it must accept the number written,
    // which is 0 if "with" is left out.
    bool takesGiven = !data.with && valuesGiven > 0 && wired->operation->accepts >> valuesGiven & 1;
    if (takesGiven) return wired;
    // The test for 31 comes first, so that the shift never goes beyond bit 31.
    if (count > 31 || !(wired->operation->accepts >> count & 1))
        return fail(fmt::format("{} can't be called with {} values", name, count));
    for (std::size_t i = 0; i < count; ++i) wired->with.emplace_back(data.with->GetItems()[i], *this, unread);
    // A trial call in which the operation asks for its values and so converts them, while the
    // Reader and `unread` still exist. AllAreRead ends it before the operation does its work.
    // Without values nothing would stop it and the operation would really run, hence the test of
    // `count`.
    if (count > 0) try { wired->operation->call(*wired->receiver, wired->with); } catch (Argument::AllAreRead) {}  // only reads the values
    return wired;
}

std::string Save(const Object& object, const TypeInfo& type, const Names& names) {
    JsonWriter saved;
    // `cast` takes an object that isn't const, but WriteFields gets the result as const again.
    void* asType = type.cast(const_cast<Object&>(object));
    WriteFields(asType, type.fields(asType), saved, names);
    return saved.GetResult();
}

// The list must be that of the object's own type, since its offsets are applied without a check.
// Fields with default values are written too.
void WriteFields(const void* object, const std::vector<Field>& fields, JsonWriter& to, const Names& names) {
    to.BeginObject();
    for (auto& field : fields) {
        to.Key(field.name);
        field.type->write(static_cast<const char*>(object) + field.offset, to, names);
    }
    to.EndObject();
}

void ValueIo<Color>::Read(Color& color, const JsonValue& from, Reader& reader) {
    if (from.GetKind() == JsonKind::List) {
        Vector4 parts{0};
        reader.Read(parts, from);
        color = {parts.r, parts.g, parts.b, parts.a};
    } else if (reader.Expect(from, JsonKind::Text, "a colour like \"#ffc758\"")) {
        std::string_view text = from.GetText();
        // A '#' with 6 or 8 hex digits. The check comes before FromHex, and a text that fails it
        // leaves the colour as it was.
        bool isHex = (text.size() == 7 || text.size() == 9) && text[0] == '#' &&
                     text.find_first_not_of("0123456789abcdefABCDEF", 1) == text.npos;
        if (isHex) color = Color::FromHex(text);
        else reader.AddProblem(from, "expected a colour like \"#ffc758\"");
    }
}
void ValueIo<Color>::Write(const Color& color, JsonWriter& to, const Names& names) {
    // Written by way of Vector4, as Read does with a list, and not as hex text.
    ValueIo<Vector4>::Write({color.r, color.g, color.b, color.a}, to, names);
}
