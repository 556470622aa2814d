// Coroutines, for work that has to wait.
//   Routine   belongs to an object and ends with it:   routines.Start(Blink());
//   Task<T>   ends by itself and has a result:         int coins = co_await LoadCoins();
// Both run to their first wait inside the call that starts them, and may await
//   NextFrame{}   EndOfFrame{}   Seconds{1.5}   RealSeconds{1.5}   Until([&] { return isOpen; })
//   a Routine   a Task   an Answer
// Take parameters by value, and let a lambda that is a coroutine capture nothing: it would outlive its captures.
#pragma once
#include "engine/time/Schedule.h"
#include <exception>
#include <memory_resource>
#include <optional>
#include <variant>

void LogFailure(std::string_view whose, std::exception_ptr);  // the engine's log

/// A result that comes later: a value or a failure, set by Give() or Fail(). Any number of routines and tasks may await it.
template <class T = void>
class Answer {
public:
    using Value = std::conditional_t<std::is_void_v<T>, std::monostate, T>;

    bool IsHere() const { return value || failure; }
    bool HasFailed() { return isFailureSeen = failure != nullptr; }
    T Get();  // throws the failure

    // Only the first of these calls counts.
    void Give(Value given = {}) {
        if (!IsHere()) {
            value = std::move(given);
            WakeWaiters();
        }
    }
    void Fail(std::exception_ptr why) {
        if (!IsHere()) {
            failure = why;
            WakeWaiters();
        }
    }

protected:
    template <class> friend struct AnswerWait;
    void WakeWaiters();

    std::optional<Value> value;
    std::exception_ptr failure;
    bool isFailureSeen = false;
    Waiter waiters;
};

/// Made by a coroutine; nothing runs before Routines::Start or a co_await takes it.
class [[nodiscard]] Routine {
public:
    struct promise_type;
    Routine(Routine&& other) : promise(std::exchange(other.promise, nullptr)) {}
    ~Routine();

private:
    friend struct RoutineWait;
    friend class Routines;
    explicit Routine(promise_type& promise) : promise(&promise) {}
    promise_type* promise;
};

/// Starts routines, and ends them when it is destroyed. Component has one; other classes that start routines hold their own.
class Routines {
public:
    using Id = std::uint64_t;

    explicit Routines(const Object* owner = nullptr) : owner(owner) {}
    ~Routines() { StopAll(); }
    Id Start(Routine);
    bool IsRunning(Id id) const { return Find(id); }
    void Stop(Id id) { if (Strand* strand = Find(id)) strand->End(); }
    void StopAll();  // a routine may stop itself: it still runs up to its next wait

private:
    Strand* Find(Id) const;
    const Object* owner;  // named in the log when a routine fails
    Member strands;
};

/// Made by a coroutine that has already begun. Copies refer to the same run; it goes on even if all of them are destroyed.
/// A task that is a member function keeps its object's memory until it ends.
template <class T = void>
class Task {
public:
    struct promise_type;
    Task(const Task& other) : promise(other.promise) { ++promise->holders; }
    Task& operator=(Task other) { std::swap(promise, other.promise); return *this; }
    ~Task() { promise->LetGo(); }

    bool IsDone() const { return GetAnswer().IsHere(); }
    bool HasFailed() const { return GetAnswer().HasFailed(); }
    T Get() const { return GetAnswer().Get(); }
    Answer<T>& GetAnswer() const { return *promise; }

private:
    explicit Task(promise_type& promise) : promise(&promise) { ++promise.holders; }
    promise_type* promise;
};

// ---- the waits ----

struct SleepWait {
    Strand& strand;
    Sleep sleep;

    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<> here) {
        strand.innermost = here;
        sleep.queue.Add(strand, sleep.due);
    }
    void await_resume() {}
};

template <class T>
struct AnswerWait {
    Strand& strand;
    Answer<T>& answer;

    bool await_ready() const { return answer.IsHere(); }
    void await_suspend(std::coroutine_handle<> here) {
        strand.innermost = here;
        strand.Waiter::JoinEndOf(answer.waiters);
    }
    T await_resume() { return answer.Get(); }
};

struct RoutineWait {
    Strand& strand;
    Routine routine;  // owned by the coroutine that awaits it, so that destroying that one frees the whole chain

    bool await_ready() const { return false; }
    std::coroutine_handle<> await_suspend(std::coroutine_handle<> here);
    void await_resume();
};

#if __has_feature(address_sanitizer)
inline std::pmr::memory_resource& frameMemory = *std::pmr::new_delete_resource();  // lets the sanitizer see uses after the end
#else
inline std::pmr::unsynchronized_pool_resource frameMemory;
#endif

/// What the promises of routines and tasks share: how each wait begins, and where frames live.
struct Waits {
    Strand* strand = nullptr;

    template <class Time>
        requires requires(Schedule& schedule, Time time) { schedule.For(time); }
    SleepWait await_transform(Time time) { return {*strand, Statics<Schedule>().For(time)}; }
    template <class T> AnswerWait<T> await_transform(Answer<T>& answer) { return {*strand, answer}; }
    template <class T> AnswerWait<T> await_transform(const Task<T>& task) { return {*strand, task.GetAnswer()}; }
    RoutineWait await_transform(Routine routine) { return {*strand, std::move(routine)}; }

    static void* operator new(std::size_t size) { return frameMemory.allocate(size); }
    static void operator delete(void* frame, std::size_t size) { frameMemory.deallocate(frame, size); }
};

// ---- routines ----

struct Routine::promise_type : Strand, Waits {
    std::coroutine_handle<> caller;  // the routine that awaits this one
    std::exception_ptr failure;
    const Object* owner = nullptr;
    bool isRunning = false;
    bool hasEnded = false;

    Routine get_return_object() { return Routine(*this); }
    std::suspend_always initial_suspend() { return {}; }
    auto final_suspend() noexcept { return BackToCaller{}; }
    void return_void() {}
    void unhandled_exception() { failure = std::current_exception(); }

    std::coroutine_handle<promise_type> Handle() { return std::coroutine_handle<promise_type>::from_promise(*this); }
    void GoOn() override;
    void End() override;

private:
    struct BackToCaller {
        bool await_ready() noexcept { return false; }
        std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> here) noexcept {
            auto caller = here.promise().caller;
            return caller ? caller : std::noop_coroutine();
        }
        void await_resume() noexcept {}
    };
};

/// Waits until something is true; goes on at once if it already is.
template <std::predicate Condition>
Routine Until(Condition isTrue) {
    while (!isTrue()) co_await NextFrame{};
}

inline Routine::~Routine() { if (promise) promise->Handle().destroy(); }

inline void Routine::promise_type::GoOn() {
    isRunning = true;
    innermost.resume();
    isRunning = false;
    if (failure) LogFailure(owner ? "a routine of " + owner->Describe() : "a routine", failure);
    if (Handle().done() || hasEnded) Handle().destroy();
}
inline void Routine::promise_type::End() {
    Member::Leave();
    hasEnded = true;
    if (!isRunning) Handle().destroy();  // else GoOn does it
}

inline std::coroutine_handle<> RoutineWait::await_suspend(std::coroutine_handle<> here) {
    routine.promise->strand = &strand;
    routine.promise->caller = here;
    return routine.promise->Handle();
}
inline void RoutineWait::await_resume() {
    if (routine.promise->failure) std::rethrow_exception(routine.promise->failure);
}

inline Routines::Id Routines::Start(Routine routine) {
    auto& promise = *std::exchange(routine.promise, nullptr);
    promise.strand = &promise;
    promise.owner = owner;
    promise.innermost = promise.Handle();
    promise.Member::JoinEndOf(strands);
    Statics<Schedule>().Enter(promise);
    Id id = promise.started;
    promise.GoOn();  // may run to the end, and free the promise
    return id;
}
inline void Routines::StopAll() { while (!strands.IsAlone()) FirstOf(strands).End(); }
inline Strand* Routines::Find(Id id) const {
    for (Link* link = strands.next; link != &strands; link = link->next)
        if (auto* strand = static_cast<Strand*>(static_cast<Member*>(link)); strand->started == id) return strand;
    return nullptr;
}

// ---- tasks ----

template <class T> struct TaskAnswer : Answer<T> {
    void return_value(T result) { this->value = std::move(result); }
};
template <> struct TaskAnswer<void> : Answer<void> {
    void return_void() { value.emplace(); }
};

template <class T>
struct Task<T>::promise_type : Strand, Waits, TaskAnswer<T> {
    int holders = 1;  // the run itself; then every Task
    std::shared_ptr<const void> object;

    promise_type() { Begin(); }
    template <class Self, class... Parameters>
        requires requires(Self& self) { self.weak_from_this(); }
    promise_type(Self& self, Parameters&...) : object(self.weak_from_this().lock()) { Begin(); }

    Task get_return_object() { return Task(*this); }
    std::suspend_never initial_suspend() { return {}; }
    auto final_suspend() noexcept { return Finish{}; }
    void unhandled_exception() { this->failure = std::current_exception(); }

    void GoOn() override { innermost.resume(); }
    void End() override;  // called when the game ends: nothing may wake it any more
    void LetGo();

private:
    struct Finish {
        bool await_ready() noexcept { return false; }
        void await_suspend(std::coroutine_handle<promise_type> here) noexcept {
            here.promise().Member::Leave();
            here.promise().WakeWaiters();
            here.promise().LetGo();  // may free this coroutine: nothing may follow
        }
        void await_resume() noexcept {}
    };
    void Begin();
};

template <class T>
void Task<T>::promise_type::Begin() {
    strand = this;
    Statics<Schedule>().Enter(*this);
    Member::JoinEndOf(Statics<Schedule>().tasks);
}
template <class T>
void Task<T>::promise_type::End() {
    Member::Leave();
    Waiter::Leave();
    if (asleepIn) asleepIn->Remove(*this);
    LetGo();
}
template <class T>
void Task<T>::promise_type::LetGo() {
    if (--holders > 0) return;
    if (this->failure && !this->isFailureSeen) LogFailure("a task that nobody looked at", this->failure);
    std::coroutine_handle<promise_type>::from_promise(*this).destroy();
}

template <class T>
T Answer<T>::Get() {
    if (HasFailed()) std::rethrow_exception(failure);
    if constexpr (!std::is_void_v<T>) return value.value();
}
template <class T>
void Answer<T>::WakeWaiters() {
    Waiter woken;  // takes the ring over, since a woken strand may destroy this answer or end others in the ring
    woken.JoinEndOf(waiters);
    waiters.Leave();
    while (!woken.IsAlone()) {
        Strand& strand = FirstOf(woken);
        strand.Waiter::Leave();
        strand.GoOn();
    }
}
