// Loads content and scenes when they are needed, as if from a server. All of it lies beside the program, so that nothing
// takes time by itself: sizes, delays and failures are those of content/services/streaming.json, or of a test.
//
//   auto load = Streaming::Load(enemy);
//   co_await load.GetEnd();
//   if (load.HasSucceeded()) load.GetResult()->Instantiate();
#pragma once
#include "engine/data/Content.h"
#include "engine/data/StreamedRef.h"
#include "engine/data/Template.h"
#include "engine/object/World.h"
#include "engine/time/Routine.h"

/// A running load, download or the like. Copies refer to the same work. It ends on the main thread, with or without success.
class StreamedWork {
public:
    bool IsValid() const;  // it was begun, and Release() hasn't been called
    bool IsDone() const;
    bool HasSucceeded() const;
    float GetFraction() const;  // 0 to 1
    const std::string& GetError() const;
    Answer<>& GetEnd() const;
    void OnEnd(std::function<void()>);  // at once if it has ended
    void Release();

protected:
    friend class Streaming;
    struct State;
    const void* GetResultOrNone() const;
    std::shared_ptr<State> state;
};

template <class T>
class StreamedLoad : public StreamedWork {
public:
    T GetResult() const { auto* result = GetResultOrNone(); return result ? *static_cast<const T*>(result) : T(); }
};

class SceneLoad : public StreamedLoad<Ref<Scene>> {
public:
    /// Lets a scene load that began with `isHeld` finish. Until then it waits at a fraction of 0.9.
    void Activate();
};
enum class SceneMode { Alone, Additive };
NAMES(SceneMode, Alone, Additive)

struct ContentLocation {
    std::string key, type, internalId;
};

/// A group of assets that can be loaded or downloaded together, by the name of this one.
class StreamedLabel : public ConfigAsset {
public:
    std::vector<std::string> keys;
    FIELDS(StreamedLabel, ConfigAsset, keys)
};

enum class StreamedStep { Size, Download, Load, Unload, Catalogue };
NAMES(StreamedStep, Size, Download, Load, Unload, Catalogue)

/// How the stand-in for a server treats one key. The catalogue's key is "catalogue".
struct StreamedItem {
    std::string key;
    std::int64_t bytes = 0;  // to download before the first load
    float delaySeconds = 0;  // of each load
    int failures = 0;        // so many times it fails before it succeeds; -1: always
    StreamedStep failsAt = StreamedStep::Load;
    std::string error;       // the message of the failures; it may be empty
    FIELDS(StreamedItem, NoBase, key, bytes, delaySeconds, failures, failsAt, error)
};

class StreamingSettings : public ConfigAsset {
public:
    double bytesPerSecond = 5e6;
    std::vector<StreamedItem> items;
    FIELDS(StreamingSettings, ConfigAsset, bytesPerSecond, items)
};

class Streaming {
public:
    template <class T> static StreamedLoad<Ref<T>> Load(const StreamedRef<T>&);
    /// Loads all assets of the label that are a T. If one fails, the whole load fails.
    template <class T> static StreamedLoad<std::vector<Ref<T>>> LoadLabel(std::string_view label);

    /// Loads a scene at the beginning of a later frame. SceneMode::Alone unloads all others first, but for the one of kept objects.
    static SceneLoad LoadScene(std::string_view name, SceneMode = SceneMode::Alone, bool isHeld = false);
    static SceneLoad LoadScene(const StreamedRef<SceneTemplate>& scene, SceneMode mode = SceneMode::Alone, bool isHeld = false) {
        return LoadScene(scene.GetKey(), mode, isHeld);
    }
    /// Unloads a scene at the beginning of a later frame. The work ends when its objects have had their last calls.
    static StreamedWork UnloadScene(const SceneLoad&);

    // `keys` are names of assets or of labels.
    static StreamedLoad<std::int64_t> GetDownloadSize(std::vector<std::string> keys);
    static StreamedWork Download(std::vector<std::string> keys);
    static void ForgetDownload(const std::string& key);
    static StreamedLoad<std::vector<std::string>> CheckCatalogues();  // the ids of those with something new to download
    static StreamedWork UpdateCatalogues(std::vector<std::string> ids);
    static StreamedLoad<std::vector<ContentLocation>> FindLocations(std::string_view key);  // "": all

    /// For tests: says how a key behaves from now on.
    static void Script(StreamedItem);
    /// The application calls it once a frame.
    static void Advance();

private:
    struct Server;
    using Finish = std::function<std::shared_ptr<void>()>;  // gives the result; throws the failure
    static StreamedWork Begin(std::vector<std::string> keys, StreamedStep, Finish, bool isScene = false);
    static void RequireContent(bool exists, std::string_view key);
    template <class Handle> static Handle As(StreamedWork work) {
        Handle handle;
        handle.state = std::move(work.state);
        return handle;
    }
};

template <class T>
StreamedLoad<Ref<T>> Streaming::Load(const StreamedRef<T>& what) {
    if (!what.IsValid()) return {};
    return As<StreamedLoad<Ref<T>>>(Begin({what.GetKey()}, StreamedStep::Load, [key = what.GetKey()] {
        Ref<T> found = Statics<Content>().Find<T>(key);
        RequireContent(bool(found), key);
        return std::make_shared<Ref<T>>(found);
    }));
}

template <class T>
StreamedLoad<std::vector<Ref<T>>> Streaming::LoadLabel(std::string_view label) {
    return As<StreamedLoad<std::vector<Ref<T>>>>(Begin({std::string(label)}, StreamedStep::Load, [label = std::string(label)] {
        auto* known = Statics<Content>().Find<StreamedLabel>(label);
        RequireContent(known, label);
        auto found = std::make_shared<std::vector<Ref<T>>>();
        for (auto& key : known->keys)
            if (T* one = Statics<Content>().Find<T>(key)) found->emplace_back(one);
        return found;
    }));
}
