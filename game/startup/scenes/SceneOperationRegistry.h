// A registry of loads that several callers share by a key. The first lease of a key loads its content, and releasing the last one
// unloads it. It also resolves overlaps: a lease taken during an unload gets a fresh load, and a load whose leases were all
// released is unloaded as soon as it ends.
#pragma once
#include "engine/shared/Event.h"
#include "engine/time/Routine.h"
#include <functional>

/// An answer with several holders: it is given once, and each of them can await or check it.
template <class T = void>
using SharedAnswer = std::shared_ptr<Answer<T>>;

/// The failure of an answer that is no longer needed.
struct Cancelled : std::runtime_error {
    Cancelled() : runtime_error("cancelled") {}
};

template <class Value>
class SceneOperationRegistry {
    struct Entry;

public:
    enum class State { Loading, Loaded, Unloading, Failed };  // Failed entries have left the registry

    /// One caller's claim to the content. It lasts until ReleaseAsync(): merely dropping the lease keeps the content loaded.
    class Lease {
    public:
        /// The loaded value, or why it failed; Cancelled if the lease was released before.
        const SharedAnswer<Value> Ready;
        const Value& GetValue() const { return entry->value; }
        const std::string& GetKey() const { return entry->key; }
        bool IsReleased() const { return release != nullptr; }
        /// True if everything that had to be unloaded was. Every call returns the same answer.
        SharedAnswer<bool> ReleaseAsync();

        Lease(SceneOperationRegistry& registry, std::shared_ptr<Entry> entry) : Ready(entry->ready), registry(registry), entry(std::move(entry)) {}

    private:
        SceneOperationRegistry& registry;
        std::shared_ptr<Entry> entry;
        SharedAnswer<bool> release;
    };

    struct Functions {
        std::function<Value(const std::string& key)> create;
        std::function<Task<>(Value)> load, unload;
        std::function<bool(const Value&)> isLoaded;
        std::function<void(std::exception_ptr)> reportError;
    };
    explicit SceneOperationRegistry(Functions functions) : functions(std::move(functions)) {}
    SceneOperationRegistry(const SceneOperationRegistry&) = delete;

    /// If waitForRelease is given, a new load first waits for it, and fails if that release fails.
    std::shared_ptr<Lease> Acquire(const std::string& key, SharedAnswer<bool> waitForRelease = nullptr);
    bool IsLoaded(const std::string& key) const;
    /// Unloads content without leases, which an earlier unload failed to remove: of these keys, or of all.
    Task<bool> DrainUnusedAsync(std::optional<std::vector<std::string>> keys = {});
    int Count() const { return int(entries.size()); }

    Event<std::string, Value> BeforeUnload;

private:
    struct Entry {
        std::string key;
        Value value;
        State state = State::Loading;
        int owners = 0;  // leases that weren't released yet
        SharedAnswer<Value> ready = std::make_shared<Answer<Value>>();
        std::vector<SharedAnswer<bool>> draining;  // waiting for the unload
        SharedAnswer<bool> waitForRelease;
    };
    using EntryRef = std::shared_ptr<Entry>;

    void Drain(EntryRef, SharedAnswer<bool>);
    Task<> LoadAsync(EntryRef);
    Task<> LoadNow(EntryRef, SharedAnswer<Value>);
    void BeginUnload(EntryRef);
    Task<> UnloadAsync(EntryRef);
    void FinishUnload(EntryRef, bool hasSucceeded);
    void FinishDrain(Entry&, bool hasSucceeded);
    void Remove(EntryRef);
    void Report(std::exception_ptr error) { if (functions.reportError) functions.reportError(error); }

    Functions functions;
    std::map<std::string, EntryRef> entries;
};

template <class Value>
auto SceneOperationRegistry<Value>::Acquire(const std::string& key, SharedAnswer<bool> waitForRelease) -> std::shared_ptr<Lease> {
    if (key.empty()) throw std::invalid_argument("A scene key is required. (key)");
    EntryRef& known = entries[key];
    if (known && known->state == State::Loaded && !functions.isLoaded(known->value)) Remove(EntryRef(known));  // unloaded elsewhere
    EntryRef entry = entries[key];
    bool isNew = !entry;
    if (isNew) {
        entry = std::make_shared<Entry>();
        entry->key = key;
        entry->value = functions.create(key);
        entry->waitForRelease = std::move(waitForRelease);
        entries[key] = entry;
    }
    auto lease = std::make_shared<Lease>(*this, entry);
    ++entry->owners;
    if (isNew) LoadAsync(entry);
    return lease;
}

template <class Value>
SharedAnswer<bool> SceneOperationRegistry<Value>::Lease::ReleaseAsync() {
    if (release) return release;
    auto answer = release = std::make_shared<Answer<bool>>();
    if (--entry->owners > 0 || entry->state == State::Failed) answer->Give(true);
    else registry.Drain(entry, answer);
    return answer;
}

template <class Value>
void SceneOperationRegistry<Value>::Drain(EntryRef entry, SharedAnswer<bool> answer) {
    entry->draining.push_back(std::move(answer));
    if (entry->state == State::Loaded) BeginUnload(entry);  // else the running load or unload gives the answer
}

template <class Value>
Task<> SceneOperationRegistry<Value>::LoadAsync(EntryRef entry) {
    auto ready = entry->ready;
    std::exception_ptr failure;
    try {
        co_await LoadNow(entry, ready);
    } catch (...) {
        failure = std::current_exception();
    }
    if (!failure) co_return;
    Remove(entry);
    ready->Fail(failure);
    FinishDrain(*entry, true);
    Report(failure);
}

template <class Value>
Task<> SceneOperationRegistry<Value>::LoadNow(EntryRef entry, SharedAnswer<Value> ready) {
    if (auto release = entry->waitForRelease) {
        if (!co_await *release) throw std::logic_error("Previous navigation scene failed to unload before " + entry->key + ".");
        entry->waitForRelease = nullptr;
        if (entry->owners == 0) {
            Remove(entry);
            ready->Fail(std::make_exception_ptr(Cancelled()));
            FinishDrain(*entry, true);
            co_return;
        }
    }
    co_await functions.load(entry->value);
    entry->state = State::Loaded;
    ready->Give(entry->value);
    if (entry->state != State::Loaded) co_return;  // a caller that awaited it has already released its lease
    if (entry->owners == 0) BeginUnload(entry);
    else FinishDrain(*entry, true);
}

template <class Value>
void SceneOperationRegistry<Value>::BeginUnload(EntryRef entry) {
    entry->state = State::Unloading;
    entry->ready = std::make_shared<Answer<Value>>();  // new leases wait for the next load
    UnloadAsync(entry);
}

template <class Value>
Task<> SceneOperationRegistry<Value>::UnloadAsync(EntryRef entry) {
    BeforeUnload.Raise(entry->key, entry->value);
    std::exception_ptr failure;
    try {
        co_await functions.unload(entry->value);
    } catch (...) {
        failure = std::current_exception();
    }
    if (failure) Report(failure);
    if (!failure || !functions.isLoaded(entry->value)) {
        FinishUnload(entry, !failure);
        co_return;
    }
    entry->state = State::Loaded;  // the content is still loaded
    auto ready = entry->ready;
    FinishDrain(*entry, false);
    ready->Give(entry->value);
}

template <class Value>
void SceneOperationRegistry<Value>::FinishUnload(EntryRef entry, bool hasSucceeded) {
    if (entry->owners > 0) {  // leases taken during the unload
        entry->value = functions.create(entry->key);
        entry->state = State::Loading;
        FinishDrain(*entry, hasSucceeded);
        LoadAsync(entry);
        return;
    }
    Remove(entry);
    entry->ready->Fail(std::make_exception_ptr(Cancelled()));
    FinishDrain(*entry, hasSucceeded);
}

template <class Value>
void SceneOperationRegistry<Value>::FinishDrain(Entry& entry, bool hasSucceeded) {
    for (auto& answer : std::exchange(entry.draining, {})) answer->Give(hasSucceeded);
}

template <class Value>
void SceneOperationRegistry<Value>::Remove(EntryRef entry) {
    entry->state = State::Failed;
    auto known = entries.find(entry->key);
    if (known != entries.end() && known->second == entry) entries.erase(known);  // a newer entry with the same key stays
}

template <class Value>
bool SceneOperationRegistry<Value>::IsLoaded(const std::string& key) const {
    auto known = entries.find(key);
    if (known == entries.end()) return false;
    const Entry& entry = *known->second;
    return entry.state == State::Loaded && entry.owners > 0 && functions.isLoaded(entry.value);
}

template <class Value>
Task<bool> SceneOperationRegistry<Value>::DrainUnusedAsync(std::optional<std::vector<std::string>> keys) {
    if (!keys) {
        keys.emplace();
        for (auto& [key, entry] : entries) keys->push_back(key);
    }
    std::vector<SharedAnswer<bool>> answers;
    for (auto& key : *keys) {
        auto known = entries.find(key);
        if (known == entries.end() || known->second->owners > 0) continue;
        answers.push_back(std::make_shared<Answer<bool>>());
        Drain(EntryRef(known->second), answers.back());
    }
    bool areAllGone = true;
    for (auto& answer : answers) areAllGone = co_await *answer && areAllGone;
    co_return areAllGone;
}
