#include "game/ui/alerts/KV_AlertManager.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "game/core/library/Utility.h"
#include "game/save/KV_SaveGroup.h"
#include <deque>

REGISTER(KV_AlertManager);

static constexpr int formatVersion = 1;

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
    return found ? manager->CountGifts(*found, std::string(path)) : 0;
}

bool KV_AlertManager::IsGift(const std::string& path) const {
    return std::ranges::any_of(gifts, [&](auto& gift) { return path.starts_with(gift); });
}

int KV_AlertManager::CountGifts(const KV_Alert& alert, const std::string& path) const {
    if (alert.IsEmpty()) return IsGift(path) && !seenGifts.contains(path);
    int count = 0;
    for (auto& [name, below] : alert.subAlerts.entries) if (below) count += CountGifts(*below, path + "/" + name);
    return count;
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
    root.subAlerts = save->Get("Alerts", root.subAlerts);
    if (save->Get("AlertFormatVersion", 0) < formatVersion) Migrate();
    FlushPendingOperations();
    OnLoad.Raise();
    OnManagerLoaded().Raise(this);
    return true;
}

// ---- what is so

void KV_AlertManager::OnFrame() {
    if (!loaded || !ask.IsDue()) return;
    ++question;
    OnAsk().Raise(Mark(*this));
    for (auto& [path, answer] : answers)
        if (answer.question != question && std::exchange(answer.howMany, 0) > 0) End(path);
}

/// What an earlier run has left is put right by the first answer.
void Mark::operator()(std::string_view path, int howMany) const {
    auto answer = manager.answers.find(path);
    bool isFirst = answer == manager.answers.end();
    if (isFirst) answer = manager.answers.emplace(path, KV_AlertManager::Answer{}).first;
    answer->second.question = manager.question;
    int before = std::exchange(answer->second.howMany, howMany);
    if (howMany > before) KV_AlertManager::AddAlert(path);
    else if (howMany == 0 && (isFirst || before > 0)) manager.End(path);
}

/// The last one below a path takes the path along, which may still call by itself.
void KV_AlertManager::End(std::string_view path) {
    std::string_view above = path.substr(0, std::min(path.rfind('/'), path.size()));
    bool calledAbove = HasAlert(above);
    RemoveAlert(path);
    auto answer = answers.find(above);
    if (calledAbove && !HasAlert(above) && answer != answers.end() && answer->second.howMany > 0) AddAlert(above);
}

// ---- its tree

/// Others left sections without anything in them, a place on the bench that does not exist, and the diaries' gifts under another name.
void KV_AlertManager::Migrate() {
    std::erase_if(root.subAlerts.entries, [](auto& section) { return !section.second || section.second->IsEmpty(); });
    for (auto* outdated : {"Allies/Bench/Ally-1", "Camp/Diaries"}) root.RemoveGroup(outdated);
    save->Set("AlertFormatVersion", formatVersion, false);
    Save();
}

/// What handlers ask for meanwhile is done in its turn.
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

/// Who takes a gift removes its alert.
void KV_AlertManager::Clear(const KV_Alert& alert, const std::string& path, bool sawGifts) {
    for (auto& [name, below] : alert.subAlerts.entries) if (below) Clear(*below, path + "/" + name, sawGifts);
    if (!IsGift(path)) return RemoveAlert(path);
    if (!sawGifts) return;
    seenGifts.insert(path);
    OnRemoveAlert.Raise(path);
}

void KV_AlertManager::Apply(const PendingOperation& operation) {
    if (operation.type == OperationType::See || operation.type == OperationType::ClearNews) {
        if (auto* alert = root.Get(operation.path)) Clear(*alert, operation.path, operation.type == OperationType::See);
        return;
    }
    bool adds = operation.type == OperationType::Add;
    bool isAnother = adds && seenGifts.erase(operation.path) > 0;
    if (root.HasAlert(operation.path) == adds && !isAnother) return;
    if (adds) root.AddAlert(operation.path);
    else if (operation.type == OperationType::Remove) root.RemoveAlert(operation.path);
    else root.RemoveGroup(operation.path);
    if (root.HasAlert(operation.path) != adds) return;
    Save();
    (adds ? OnAddAlert : OnRemoveAlert).Raise(operation.path);
}

void KV_AlertManager::Save() { save->Set("Alerts", root.subAlerts); }
