#include "game/ui/alerts/KV_AlertManager.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "game/core/library/Utility.h"
#include "game/core/time/Period.h"
#include "game/save/KV_SaveGroup.h"
#include <deque>

REGISTER(KV_AlertManager);

static constexpr int formatVersion = 1;
static constexpr int questionsOfAStart = 120;  // saved states stay for a minute: by then, all who answer for them have loaded

struct KV_AlertManager::Known {
    Ref<KV_AlertManager> manager;
    std::deque<PendingOperation> pending;
    KV_ObserverEvent<Ref<KV_AlertManager>> onLoaded;
    Event<Mark> onAsk;
};

KV_ObserverEvent<Ref<KV_AlertManager>>& KV_AlertManager::OnManagerLoaded() { return Statics<Known>().onLoaded; }

Event<Mark>& KV_AlertManager::OnAsk() { return Statics<Known>().onAsk; }

Ref<KV_AlertManager> KV_AlertManager::TryGetLoadedManager() {
    auto& manager = Statics<Known>().manager;
    if (!manager) manager = TheWorld().Find<KV_AlertManager>();
    return manager && manager->EnsureLoaded() ? manager : nullptr;
}

void KV_AlertManager::AddAlert(std::string_view path) { Queue(OperationType::Add, path); }
void KV_AlertManager::RemoveAlert(std::string_view path) { Queue(OperationType::Remove, path); }
void KV_AlertManager::ClearGroup(std::string_view path) { Queue(OperationType::ClearGroup, path); }
void KV_AlertManager::ClearNews(std::string_view path) { Queue(OperationType::ClearNews, path); }
void KV_AlertManager::See(std::string_view path) { Queue(OperationType::See, path); }

void KV_AlertManager::Queue(OperationType type, std::string_view path) {
    if (Utility::IsBlank(path)) return;
    Statics<Known>().pending.push_back({type, std::string(path)});
    if (auto manager = TryGetLoadedManager()) manager->FlushPendingOperations();
}

bool KV_AlertManager::HasAlert(std::string_view path) {
    if (Utility::IsBlank(path)) return false;
    auto manager = TryGetLoadedManager();
    return manager && manager->root.HasAlert(path);
}

int KV_AlertManager::CountGifts(std::string_view path) {
    auto manager = Utility::IsBlank(path) ? nullptr : TryGetLoadedManager();
    auto* found = manager ? manager->root.Get(path) : nullptr;
    if (!found) return 0;
    return int(std::ranges::count_if(found->GetEnds(std::string(path)), [&](auto& end) { return manager->IsNewGift(end); }));
}

bool KV_AlertManager::IsGift(const std::string& path) const {
    return std::ranges::any_of(gifts, [&](auto& gift) { return path.starts_with(gift); });
}

bool KV_AlertManager::IsNewGift(const std::string& path) const {
    auto fact = facts.find(path);
    bool isSeen = fact != facts.end() && fact->second.isSeen;
    return !isSeen && IsGift(path);
}

void KV_AlertManager::OnCreate() {
    auto& manager = Statics<Known>().manager;
    if (!manager) manager = this;
    save->OnLoadSave.Register(this, &KV_AlertManager::EnsureLoaded);
    EnsureLoaded();
}

bool KV_AlertManager::EnsureLoaded() {
    if (loaded || !save->Loaded()) return loaded;
    loaded = true;
    Load();
    if (save->Get("AlertFormatVersion", 0) < formatVersion) Migrate();
    FlushPendingOperations();
    OnLoad.Raise();
    OnManagerLoaded().Raise(this);
    return true;
}

// ---- states that are told in OnAsk()

void KV_AlertManager::OnFrame() {
    if (!loaded || !ask.IsDue()) return;
    ++question;
    OnAsk().Raise(Mark(*this));
    ForgetEnded();
    for (auto& [path, fact] : facts) if (!fact.isSeen && !root.HasAlert(path)) AddAlert(path);
    if (std::exchange(isUnsaved, false)) Save();
}

void Mark::operator()(std::string_view path, int howMany, std::int64_t which) const {
    auto known = manager.facts.find(path);
    bool isNew = known == manager.facts.end();
    if (howMany <= 0) {
        if (!isNew) known->second.question = 0;  // ForgetEnded() removes it
        return;
    }
    if (isNew) known = manager.facts.emplace(path, KV_AlertManager::Fact()).first;
    auto& fact = known->second;
    bool isAnother = howMany > fact.howMany || which != fact.which;
    manager.isUnsaved |= isAnother || howMany != fact.howMany;
    fact.howMany = howMany;
    fact.which = which;
    fact.question = manager.question;
    if (isAnother && fact.isSeen) KV_AlertManager::AddAlert(path);
}

/// Removes the states that nobody has told in the latest OnAsk(), with their alerts.
void KV_AlertManager::ForgetEnded() {
    std::vector<std::string> ended;
    for (auto& [path, fact] : facts) if (fact.question < question) ended.push_back(path);
    isUnsaved |= !ended.empty();
    for (auto& path : ended) {
        facts.erase(path);
        RemoveAlert(path);
    }
}

// ---- the tree of alerts

/// Saves of older versions have no "Facts": there the gifts are only found in the tree of alerts.
void KV_AlertManager::Load() {
    root.subAlerts = save->Get("Alerts", root.subAlerts);
    for (auto& [path, fact] : save->Get<SavedFacts>("Facts").entries) facts[path] = fact;
    if (!save->HasKey("Facts"))
        for (auto& end : root.GetEnds("")) if (IsGift(end)) facts[end].howMany = 1;
    for (auto& [path, fact] : facts) fact.question = questionsOfAStart;
    CallAgain();
}

/// After four hours, marks that the player has seen return: all that he could do or take, but no offer.
void KV_AlertManager::CallAgain() {
    Period since(*save, "CalledAgain", TimeSpan::FromHours(4));
    if (!since.IsOver()) return;
    since.Begin();
    for (auto& [path, fact] : facts) fact.isSeen &= fact.which != 0;
}

/// Removes what older versions left: sections without alerts, a place on the bench that doesn't exist, an old path of the diaries.
void KV_AlertManager::Migrate() {
    std::erase_if(root.subAlerts.entries, [](auto& section) { return !section.second || section.second->IsEmpty(); });
    for (auto* outdated : {"Allies/Bench/Ally-1", "Camp/Diaries"}) root.RemoveGroup(outdated);
    save->Set("AlertFormatVersion", formatVersion, false);
    Save();
}

/// Applies the pending operations in their order, also those that handlers add meanwhile.
void KV_AlertManager::FlushPendingOperations() {
    if (flushing) return;
    struct Flush {
        bool& isRunning;
        explicit Flush(bool& isRunning) : isRunning(isRunning) { isRunning = true; }
        ~Flush() { isRunning = false; }
    } flush(flushing);
    auto& pending = Statics<Known>().pending;
    while (!pending.empty()) {
        PendingOperation next = std::move(pending.front());
        pending.pop_front();
        Apply(next);
    }
}

void KV_AlertManager::Apply(const PendingOperation& operation) {
    auto& [type, path] = operation;
    bool changes = SetSeen(operation), adds = type == OperationType::Add;
    if (type == OperationType::See || type == OperationType::ClearNews) return Look(operation);
    if (root.HasAlert(path) == adds && !changes) return;
    if (adds) root.AddAlert(path);
    else if (type == OperationType::Remove) root.RemoveAlert(path);
    else root.RemoveGroup(path);
    if (root.HasAlert(path) != adds) return;
    Save();
    (adds ? OnAddAlert : OnRemoveAlert).Raise(path);
}

/// The player looks at a path: alerts there go, but for gifts, which stay as quiet marks until they are taken.
void KV_AlertManager::Look(const PendingOperation& operation) {
    auto* alert = root.Get(operation.path);
    for (auto& end : alert ? alert->GetEnds(operation.path) : std::vector<std::string>())
        if (!IsGift(end)) RemoveAlert(end);
        else if (operation.type == OperationType::See) OnRemoveAlert.Raise(end);
}

/// Marks the states that the operation is about as seen by the player, or as new for an added alert. True if that changes anything.
bool KV_AlertManager::SetSeen(const PendingOperation& operation) {
    auto& [type, above] = operation;
    bool isSeen = type != OperationType::Add, isAlone = type == OperationType::Add || type == OperationType::Remove, changes = false;
    for (auto& [path, fact] : facts) {
        bool isMeant = isAlone ? path == above : (path + "/").starts_with(above + "/");
        if (isMeant && !(type == OperationType::ClearNews && IsGift(path))) changes |= std::exchange(fact.isSeen, isSeen) != isSeen;
    }
    isUnsaved |= changes;
    return changes;
}

void KV_AlertManager::Save() {
    SavedFacts known;
    for (auto& [path, fact] : facts) known.entries.push_back({path, fact});
    std::ranges::sort(known.entries, {}, &SavedFacts::Entry::first);
    save->Set("Facts", known, false);
    save->Set("Alerts", root.subAlerts);
}
