// Keeps the alerts (marks, red dots) of the whole game. For an event, such as a new weapon, add an alert: it goes when the player
// looks there.
//     KV_AlertManager::AddAlert("Hero/Weapon/New");
// For a state, such as a free ride that waits, answer OnAsk(), which the manager raises twice a second: the mark comes and goes
// with the answer. The manager remembers what the player has seen for as long as the state lasts, also when the game starts again.
//     KV_AlertManager::OnAsk().Register(this, [this](const Mark& mark) { mark("Main/Train", IsFreeAccess()); });
// Marks are quiet, but for gifts: these are red and show their number until the player has seen them, then quiet until he takes
// them. To have something count as a gift, join its path to "gifts" and answer for it in OnAsk(). Alerts that are added before the
// save group has loaded wait until it has.
#pragma once
#include "engine/data/TextMap.h"
#include "engine/object/Component.h"
#include "engine/time/Interval.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/ui/alerts/KV_Alert.h"

class KV_AlertManager;
class KV_SaveGroup;

/// The argument of OnAsk(). mark(path, howMany) says how many things wait for the player at that path now. Once he has looked
/// there, the mark only returns when there are more of them, when there were none in between, or when he comes back after hours.
/// For something that is new only once, such as an offer, `which` says which one it is, by its day or its level, from 1 on: the
/// mark returns for another one, and not after hours.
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
    std::vector<std::string> gifts;                       // how the paths of gifts begin
    KV_ObserverEvent<> OnLoad;
    KV_ObserverEvent<std::string> OnAddAlert, OnRemoveAlert;  // with the path

    static void AddAlert(std::string_view path);
    static void RemoveAlert(std::string_view path);  // unless there are others below it
    static Event<Mark>& OnAsk();              // to be answered quickly, by objects that live as long as this manager
    static void ClearGroup(std::string_view path);   // removes a path with all below it
    static void ClearNews(std::string_view path);    // the same, but gifts stay
    static void See(std::string_view path);          // the player has looked there: only gifts stay, as quiet marks
    static bool HasAlert(std::string_view path);
    static int CountGifts(std::string_view path);  // at that path and below, as far as the player hasn't seen them yet
    /// Raised with each manager that has loaded. The event outlives the managers.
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
    /// A state that was told in OnAsk(), and whether the player has seen it.
    struct Fact {
        int howMany = 0;
        std::int64_t which = 0;
        bool isSeen = false;
        int question = 0;  // number of the latest OnAsk() in which it was told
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
