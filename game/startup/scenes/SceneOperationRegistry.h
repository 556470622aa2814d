// Loads that several callers share, by key. The first lease of a key loads its content, releasing the last one unloads
// it, and every overlap of the two is settled here: a lease taken during an unload gets a fresh load, a load that nobody
// waits for any more is unloaded at once.
#pragma once
#include "engine/shared/Event.h"
#include "engine/time/Routine.h"
#include <functional>

/// An answer that several hold: it is given once, and each may await or ask it.
template <class T = void>
using SharedAnswer = std::shared_ptr<Answer<T>>;

/// What an answer fails with when its question has lapsed.
struct Cancelled : std::runtime_error {
    Cancelled() : runtime_error("cancelled") {}
};

template <class Value>
class SceneOperationRegistry {
    struct Entry;

public:
    enum class State { Loading, Loaded, Unloading, Failed };  // Failed: it has left the registry

    /// One caller's claim. It lasts until it is released: dropping it keeps the content loaded.
    class Lease {
    public:
        /// The value once it is loaded, or why it was not; Cancelled when the lease was released before.
        const SharedAnswer<Value> Ready;
        const Value& GetValue() const { return entry->value; }
        const std::string& GetKey() const { return entry->key; }
        bool IsReleased() const { return release != nullptr; }
        /// True: whatever had to be unloaded is. The same answer at every call.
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

    /// A new load first waits for another release, if it is given one, and fails when that fails.
    std::shared_ptr<Lease> Acquire(const std::string& key, SharedAnswer<bool> waitForRelease = nullptr);
    bool IsLoaded(const std::string& key) const;
    /// Unloads what nobody holds: what an earlier unload failed to remove. All keys, if none are given.
    Task<bool> DrainUnusedAsync(std::optional<std::vector<std::string>> keys = {});
    int Count() const { return int(entries.size()); }

    Event<std::string, Value> BeforeUnload;

private:
    struct Entry {
        std::string key;
        Value value;
        State state = State::Loading;
        int owners = 0;  // leases that are not released yet
        SharedAnswer<Value> ready = std::make_shared<Answer<Value>>();
        std::vector<SharedAnswer<bool>> draining;  // wait for the unload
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
    if (known && known->state == State::Loaded && !functions.isLoaded(known->value)) Remove(EntryRef(known));  // it went behind our back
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
    if (entry->state == State::Loaded) BeginUnload(entry);  // else the running load or unload answers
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
    if (entry->state != State::Loaded) co_return;  // somebody who waited has released it already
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
    entry->state = State::Loaded;  // the content stayed
    auto ready = entry->ready;
    FinishDrain(*entry, false);
    ready->Give(entry->value);
}

template <class Value>
void SceneOperationRegistry<Value>::FinishUnload(EntryRef entry, bool hasSucceeded) {
    if (entry->owners > 0) {  // they came while it was unloading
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
    if (known != entries.end() && known->second == entry) entries.erase(known);  // a newer one of that key stays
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
