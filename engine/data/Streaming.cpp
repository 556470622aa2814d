/*
 * Runs loads, downloads and scene changes as pieces of work that last a pretended time. Begin()
 * works out the seconds and either ends the work on the spot or lists it with the server, where
 * Advance() picks it up by the clock. Both ways lead to Server::Finish(), which throws a scripted
 * failure or runs the work's own function, then calls the callbacks and answers whoever awaits the
 * end. The handles share one State, which holds progress, error and result.
 */
#include "engine/data/Streaming.h"
#include "engine/system/Log.h"
#include "engine/time/Time.h"
#include <set>

REGISTER(StreamedLabel);
REGISTER(StreamingSettings);

struct StreamedWork::State {
    std::vector<std::string> keys;
    StreamedStep step;
    std::function<std::shared_ptr<void>()> finish;
    // `begin` is on the clock of Time::SinceStart(). `seconds` is fixed when the work begins, so a
    // later Script() doesn't change it.
    double begin = 0, seconds = 0;
    bool isHeld = false, isDone = false, hasSucceeded = false, isReleased = false;
    std::string error;
    std::shared_ptr<void> result;
    std::vector<std::function<void()>> callbacks;
    Answer<> end;
};

// ---- the stand-in for a server ----

struct Streaming::Server {
    double bytesPerSecond = 5e6;
    OrderedMap<std::string, StreamedItem> items;
    std::set<std::string> downloaded;
    std::vector<std::shared_ptr<StreamedWork::State>> running;

    Server() {
        for (auto* settings : Statics<Content>().All<StreamingSettings>()) {
            bytesPerSecond = settings->bytesPerSecond;
            for (auto& item : settings->items) items[item.key] = item;
        }
    }
    std::int64_t CountMissing(const std::vector<std::string>& keys) const;
    void Finish(StreamedWork::State&);
    void ThrowScriptedFailure(const StreamedWork::State&);
};

/// The keys, and the assets of those that are labels.
static std::set<std::string> Expand(const std::vector<std::string>& keys) {
    // A label's own key stays in the set, so an item for the label counts beside those of its
    // assets. A key named twice counts once. Labels within labels aren't opened.
    std::set<std::string> all(keys.begin(), keys.end());
    for (auto& key : keys)
        if (auto* label = Statics<Content>().Find<StreamedLabel>(key)) all.insert(label->keys.begin(), label->keys.end());
    return all;
}

std::int64_t Streaming::Server::CountMissing(const std::vector<std::string>& keys) const {
    std::int64_t bytes = 0;
    for (auto& key : Expand(keys))
        if (auto* item = items.Find(key); item && !downloaded.contains(key)) bytes += item->bytes;
    return bytes;
}

void Streaming::Server::ThrowScriptedFailure(const StreamedWork::State& work) {
    for (auto& key : Expand(work.keys)) {
        StreamedItem* item = items.Find(key);
        if (!item || item->failures == 0 || item->failsAt != work.step) continue;
        // With `failures` at 2, two attempts throw and the third passes. A negative count is left
        // alone, so it never runs out.
        if (item->failures > 0) --item->failures;
        throw std::runtime_error(item->error);
    }
}

void Streaming::Server::Finish(StreamedWork::State& work) {
    try {
        ThrowScriptedFailure(work);
        work.result = work.finish();
        work.hasSucceeded = true;
        // Reached only after success, so a failed download has to wait for its bytes again.
        if (work.step == StreamedStep::Load || work.step == StreamedStep::Download) downloaded.merge(Expand(work.keys));
    } catch (...) {
        work.error = MessageOf(std::current_exception());
    }
    work.isDone = true;
    // `isDone` is already set and the list emptied, so a callback that calls OnEnd() on this work
    // is answered at once and doesn't change the list being walked. Each call has its own try, so
    // one that throws doesn't stop the rest.
    for (auto& callback : std::exchange(work.callbacks, {})) try {
        callback();
    } catch (...) {
        Log::Error("at the end of a load: {}", MessageOf(std::current_exception()));
    }
    work.end.Give();
}

StreamedWork Streaming::Begin(std::vector<std::string> keys, StreamedStep step, Streaming::Finish finish, bool isScene) {
    auto& server = Statics<Server>();
    StreamedWork work;
    work.state = std::make_shared<StreamedWork::State>();
    auto& state = *work.state;
    state.keys = std::move(keys);
    state.step = step;
    state.finish = std::move(finish);
    state.begin = Time::SinceStart();
    // 10,000,000 missing bytes at 5,000,000 a second take 2 seconds; a delay of 0.5 below makes
    // that 2.5. The other steps move no bytes and can only be delayed.
    if (step == StreamedStep::Load || step == StreamedStep::Download)
        state.seconds = double(server.CountMissing(state.keys)) / server.bytesPerSecond;
    for (auto& key : state.keys)
        if (auto* item = server.items.Find(key); item && item->failsAt == step) state.seconds += double(item->delaySeconds);
    // A scene change is listed even if it takes no time, so it happens in Advance() and not in the
    // middle of the caller's code.
    if (state.seconds > 0 || isScene) server.running.push_back(work.state);
    else server.Finish(state);
    return work;
}

void Streaming::Advance() {
    auto& running = Statics<Server>().running;
    if (running.empty()) return;
    // Walks a copy, because ending one work may begin others, which change the list. The copy also
    // keeps the state alive once it is erased; new work waits for the next call.
    for (auto& work : std::vector(running)) {
        if (work->isHeld || Time::SinceStart() < work->begin + work->seconds) continue;
        std::erase(running, work);
        Statics<Server>().Finish(*work);
    }
}

void Streaming::RequireContent(bool exists, std::string_view key) {
    if (!exists) throw std::runtime_error(fmt::format("there is no content \"{}\"", key));
}

// ---- scenes ----

static std::shared_ptr<void> ChangeScene(const std::string& name, SceneMode mode) {
    auto* found = Statics<Content>().Find<SceneTemplate>(name);
    // Thrown before anything is unloaded, so a wrong name leaves the world as it was.
    if (!found) throw std::runtime_error(fmt::format("there is no scene \"{}\"{}", name, Statics<Content>().Suggest<SceneTemplate>(name)));
    World& world = TheWorld();
    if (mode == SceneMode::Alone) {
        while (world.GetScenes().size() > 1) world.Unload(*world.GetScenes().back());
        world.BuryDead();  // the old objects get their last calls before the new ones begin
    }
    Scene& scene = found->Load();
    if (mode == SceneMode::Alone) world.SetActiveScene(scene);
    // The type must be exactly the T of the StreamedLoad, here Ref<Scene>, since GetResult() casts
    // back from void without a check.
    return std::make_shared<Ref<Scene>>(&scene);
}

SceneLoad Streaming::LoadScene(std::string_view name, SceneMode mode, bool isHeld) {
    auto change = [name = std::string(name), mode] { return ChangeScene(name, mode); };
    auto load = As<SceneLoad>(Begin({std::string(name)}, StreamedStep::Load, change, true));
    // Early enough, because Begin() never ends a scene's work itself.
    load.state->isHeld = isHeld;
    return load;
}

StreamedWork Streaming::UnloadScene(const SceneLoad& load) {
    if (!load.state) return {};
    return Begin(load.state->keys, StreamedStep::Unload, [scene = load.GetResult()]() -> std::shared_ptr<void> {
        TheWorld().Unload(*scene);
        TheWorld().BuryDead();
        return nullptr;
    }, true);
}

void SceneLoad::Activate() { if (state) state->isHeld = false; }

// ---- downloads and the catalogue ----

StreamedLoad<std::int64_t> Streaming::GetDownloadSize(std::vector<std::string> keys) {
    auto count = [keys] { return std::make_shared<std::int64_t>(Statics<Server>().CountMissing(keys)); };
    return As<StreamedLoad<std::int64_t>>(Begin(keys, StreamedStep::Size, count));
}
StreamedWork Streaming::Download(std::vector<std::string> keys) {
    return Begin(std::move(keys), StreamedStep::Download, [] { return nullptr; });
}
// Forgets this one key; for a label, its assets still count as downloaded.
void Streaming::ForgetDownload(const std::string& key) { Statics<Server>().downloaded.erase(key); }

StreamedLoad<std::vector<std::string>> Streaming::CheckCatalogues() {
    return As<StreamedLoad<std::vector<std::string>>>(Begin({"catalogue"}, StreamedStep::Catalogue, [] {
        auto news = std::make_shared<std::vector<std::string>>();
        // The catalogue is news while its item has bytes that aren't downloaded.
        // UpdateCatalogues() downloads them, and the next check finds nothing.
        if (Statics<Server>().CountMissing({"catalogue"}) > 0) news->push_back("catalogue");
        return news;
    }));
}
StreamedWork Streaming::UpdateCatalogues(std::vector<std::string> ids) { return Download(std::move(ids)); }

StreamedLoad<std::vector<ContentLocation>> Streaming::FindLocations(std::string_view key) {
    return As<StreamedLoad<std::vector<ContentLocation>>>(Begin({"catalogue"}, StreamedStep::Catalogue, [key = std::string(key)] {
        auto found = std::make_shared<std::vector<ContentLocation>>();
        for (auto* asset : Statics<Content>().All<ConfigAsset>())
            if (key.empty() || asset->name == key) found->push_back({asset->name, NameOfType(*asset), asset->Describe()});
        return found;
    }));
}

// Replaces the whole item. Work already running meets the new failures, as they are looked up when
// it ends.
void Streaming::Script(StreamedItem item) { Statics<Server>().items[item.key] = item; }

// ---- what is known of a piece of work ----

bool StreamedWork::IsValid() const { return state && !state->isReleased; }
bool StreamedWork::IsDone() const { return state && state->isDone; }
bool StreamedWork::HasSucceeded() const { return state && state->hasSucceeded; }
float StreamedWork::GetFraction() const {
    if (!state || state->isDone) return state ? 1.f : 0.f;
    double passed = Time::SinceStart() - state->begin;
    float share = state->seconds > 0 ? float(std::min(passed / state->seconds, 1.0)) : 1.f;
    // After 1 of 2 seconds this gives 0.45. Only ended work gives 1, whether it succeeded or
    // failed.
    return share * 0.9f;  // the rest is the step that ends it
}
const std::string& StreamedWork::GetError() const {
    static const std::string none;
    return state ? state->error : none;
}
Answer<>& StreamedWork::GetEnd() const {
    if (!state) throw std::logic_error("nobody began the work that is awaited");
    return state->end;
}
void StreamedWork::OnEnd(std::function<void()> callback) {
    // Without a state there is nothing to wait for, so the callback runs at once, as it does for
    // ended work.
    if (!state || state->isDone) callback();
    else state->callbacks.push_back(std::move(callback));
}
void StreamedWork::Release() { if (state) state->isReleased = true; }
const void* StreamedWork::GetResultOrNone() const { return state ? state->result.get() : nullptr; }
