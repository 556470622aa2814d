// Keeps the marks of the whole game. What has happened is added, and goes when the player looks there:
//     KV_AlertManager::AddAlert("Hero/Weapon/New");
// What is so is only answered: the manager asks twice a second, and its mark comes and goes by itself. It remembers what the player has
// seen as long as that is so, also when the game starts again.
//     KV_AlertManager::OnAsk().Register(this, [this](const Mark& mark) { mark("Main/Train", IsFreeAccess()); });
// Only what is a gift calls in red, with its number, and once he has seen it quietly, until he takes it: who has one joins its path to
// "gifts", and answers for it. What comes before the save group has loaded waits until it has.
#pragma once
#include "engine/data/TextMap.h"
#include "engine/object/Component.h"
#include "engine/time/Interval.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/ui/alerts/KV_Alert.h"

class KV_AlertManager;
class KV_SaveGroup;

/// An answer to what calls the player now. Whoever has looked there isn't called again until there are more of it, none for a while, or he
/// comes back after hours. What is new only once, such as an offer, also says which one it is, by its day or its level, from 1 on: then
/// nothing but another one calls again.
class Mark {
public:
    explicit Mark(KV_AlertManager& manager) : manager(manager) {}
    void operator()(std::string_view path, int howMany, std::int64_t which = 0) const;

private:
    KV_AlertManager& manager;
};

class KV_AlertManager : public Component {
public:
    Usual<KV_SaveGroup> save{"AlertsSave"};
    std::vector<std::string> gifts;                       // how their paths begin
    KV_ObserverEvent<> OnLoad;
    KV_ObserverEvent<std::string> OnAddAlert, OnRemoveAlert;  // with the path

    static void AddAlert(std::string_view path);
    static void RemoveAlert(std::string_view path);  // only what has nothing below it
    static Event<Mark>& OnAsk();              // answered quickly, and by whoever is there as long as this manager
    static void ClearGroup(std::string_view path);   // with all below it
    static void ClearNews(std::string_view path);    // ... but the gifts
    static void See(std::string_view path);          // the player has looked there: all but the gifts goes, and they call quietly
    static bool HasAlert(std::string_view path);
    static int CountGifts(std::string_view path);  // there and below, that he has not seen yet
    /// Told of each manager that has loaded: it outlives them.
    static KV_ObserverEvent<Ref<KV_AlertManager>>& OnManagerLoaded();
    static Ref<KV_AlertManager> TryGetLoadedManager();

    bool Loaded() const { return loaded; }

    FIELDS(KV_AlertManager, Component, save, gifts)

protected:
    void OnCreate() override;
    void OnFirstFrame() override { EnsureLoaded(); }
    void OnFrame() override;
    int GetOrder() const override { return -50; }

private:
    friend Mark;
    /// What is so, and whether he has looked there.
    struct Fact {
        int howMany = 0;
        std::int64_t which = 0;
        bool isSeen = false;
        int question = 0;  // the latest that it was an answer to
        FIELDS(Fact, NoBase, howMany, which, isSeen)
    };
    using SavedFacts = OrderedMap<std::string, Fact>;
    enum class OperationType { Add, Remove, ClearGroup, ClearNews, See };
    struct PendingOperation {
        OperationType type;
        std::string path;
    };
    struct Known;
    static void Queue(OperationType, std::string_view path);

    bool EnsureLoaded();
    void Load();
    void CallAgain();
    void Migrate();
    void FlushPendingOperations();
    void Apply(const PendingOperation&);
    void Look(const PendingOperation&);
    bool SetSeen(const PendingOperation&);
    void ForgetEnded();
    bool IsGift(const std::string& path) const;
    bool IsNewGift(const std::string& path) const;
    void Save();

    KV_Alert root;
    TextMap<Fact> facts;  // by path
    int question = 0;
    Interval ask{0.5f};
    bool loaded = false, flushing = false, isUnsaved = false;
};
