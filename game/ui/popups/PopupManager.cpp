/*
 * Makes popups from the catalog's templates, shows them and destroys them. Both kinds of Show go
 * through ShowBy, which pauses the game, takes an instance from GetOrCreate and hands it to a
 * request that opens it. The list open holds the finished instances in the order they were made,
 * and showing one again doesn't move it. The list inFlight holds creations still under way, so
 * that callers can share them.
 */
#include "game/ui/popups/PopupManager.h"
#include "engine/data/Streaming.h"
#include "engine/system/Guarded.h"
#include "engine/system/Log.h"
#include "engine/ui/pointer/Pointer.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/windows/LevelBreak.h"
#include "game/ui/windows/PauseManager.h"
#include "game/ui/windows/UIWindow.h"

REGISTER(PopupManager);
REGISTER(PopupCatalogSO);
REGISTER(PopupKeySO);

const PopupCatalogSO::Entry& PopupCatalogSO::Get(const Ref<PopupKeySO>& key) const {
    if (!key) throw std::invalid_argument("PopupCatalogSO: key is null.");
    auto found = std::ranges::find(entries, key, &Entry::key);
    // An entry without a valid template counts as missing, so Create can load what it gets without
    // checking.
    if (found == entries.end() || !found->popup.IsValid())
        throw std::invalid_argument(fmt::format("PopupCatalogSO: missing entry/template for key '{}'.", key->name));
    return *found;
}

Ref<SceneObject> PopupManager::FindOpen(const Ref<PopupKeySO>& key) const {
    // Searches from the end to find the latest, and passes over entries whose object is gone.
    auto latest = std::find_if(open.rbegin(), open.rend(), [&](auto& one) { return one.key == key && one.object; });
    return latest == open.rend() ? nullptr : latest->object;
}

Task<Ref<SceneObject>> PopupManager::Create(Ref<PopupKeySO> key, std::optional<UIRootId> overrideRoot) {
    auto& entry = catalog->Get(key);
    UIRootId rootId = overrideRoot.value_or(entry.rootId);
    Ref<SceneObject> root = roots.Get(rootId);
    if (!root) throw std::runtime_error(fmt::format("UIRootRegistry: missing root for '{}'.", EnumName(rootId)));
    auto load = Streaming::Load(entry.popup);
    co_await load.GetEnd();
    // The root is checked a second time, because it may have been destroyed during the load.
    if (!load.HasSucceeded() || !root) throw std::runtime_error(fmt::format("PopupManager: failed to instantiate popup '{}'.", key->name));
    SceneObject& made = load.GetResult()->Instantiate(root.Get());
    if (!made.GetInChildren<IPopup>(true)) {
        // The object isn't in open yet, so no Close would ever reach it.
        TheWorld().Destroy(made);
        throw std::runtime_error(fmt::format("PopupManager: template for '{}' has no IPopup component.", key->name));
    }
    open.push_back({key, &made});
    co_return &made;
}

/// Callers that want the same popup while it is being made all get that one, in the order of their calls.
Task<Ref<SceneObject>> PopupManager::GetOrCreate(Ref<PopupKeySO> key, std::optional<UIRootId> overrideRoot) {
    if (!catalog) throw std::logic_error("PopupManager: catalog is not assigned.");  // no scene has brought one
    // Such keys skip both reuse and sharing: two calls make two objects.
    if (catalog->Get(key).allowMultipleInstances) co_return co_await Create(key, overrideRoot);
    if (auto made = FindOpen(key)) co_return made;
    auto creation = std::ranges::find_if(inFlight, [&](auto& one) { return one.first == key; });
    bool isFirst = creation == inFlight.end();
    auto answer = isFirst ? std::make_shared<Answer<Ref<SceneObject>>>() : creation->second;
    // Not awaited, as the result reaches all callers through answer. CreateForAll has to enter
    // inFlight before it first waits, or a second call would start another creation. The first
    // caller's overrideRoot decides for those who join.
    if (isFirst) CreateForAll(key, overrideRoot, answer);
    co_return co_await *answer;
}

Task<> PopupManager::CreateForAll(Ref<PopupKeySO> key, std::optional<UIRootId> overrideRoot, SharedAnswer<Ref<SceneObject>> answer) {
    inFlight.emplace_back(key, answer);
    std::exception_ptr failure;
    Ref<SceneObject> result;
    try {
        result = co_await Create(key, overrideRoot);
    } catch (...) {
        failure = std::current_exception();
    }
    // Removed before the answer is given, so that a caller who tries again after a failure starts
    // a new creation instead of joining the failed one.
    std::erase_if(inFlight, [&](auto& one) { return one.second == answer; });
    if (failure) answer->Fail(failure);
    else answer->Give(result);
}

Task<> PopupManager::Show(Ref<PopupKeySO> key, std::optional<UIRootId> overrideRoot, std::function<void()> onOpened) {
    return ShowBy(key, overrideRoot, [this, onOpened = std::move(onOpened)](IPopup& popup) {
        // Only a UIWindow can report that it opened. With another kind of popup, onOpened isn't
        // called.
        Ref<UIWindow> window = onOpened ? dynamic_cast<UIWindow*>(&popup) : nullptr;
        if (!window) return popup.RequestShow();
        struct Listening {  // also if the popup throws
            Ref<UIWindow> window;
            Handler<> handler;
            // The listener lasts for this one RequestShow, so later openings don't call onOpened.
            // The window may have been destroyed during the request.
            ~Listening() { if (window) window->OnOpenEvent.Unregister(handler); }
        } listening{window, Handler<>(this, onOpened)};
        window->OnOpenEvent.Register(listening.handler);
        popup.RequestShow();
    });
}

void PopupManager::Refuse(const PopupKeySO& key, const IPopup& popup, std::string_view payload) {
    throw std::invalid_argument(fmt::format("Popup '{}' does not accept payload type '{}'. Popup component is '{}'.", key.name, payload,
                                            NameOfType(dynamic_cast<const Object&>(popup))));
}

Task<> PopupManager::ShowBy(Ref<PopupKeySO> key, std::optional<UIRootId> overrideRoot, std::function<void(IPopup&)> request) {
    struct Wait {  // lasts until the popup is shown, or has failed
        Ref<PopupManager> manager;
        explicit Wait(PopupManager* manager) : manager(manager) {
            PauseManager::PauseGame(manager->GetObject(), true);
            TheInterface().showLoading->Raise();
        }
        // Runs on every way out of the coroutine, exceptions included, so the pause and the
        // loading sign don't outlast the request.
        ~Wait() {
            if (!manager) return;
            TheInterface().hideLoading->Raise();
            PauseManager::PauseGame(manager->GetObject(), false);
        }
    } wait(this);
    // Read before the first wait, as both tell about the moment of the call and may have changed
    // once the popup is ready.
    bool wasAsked = Pointer::IsAnswering() || LevelBreak::IsOpening();
    Ref<SceneObject> popup = co_await GetOrCreate(key, overrideRoot);
    if (!popup) co_return;  // closed meanwhile
    popup->MoveToFront();
    auto& asked = *popup->GetInChildren<IPopup>(true);
    if (!wasAsked) co_return request(asked);
    std::exception_ptr failure;
    // The exception is carried around GoOn and thrown again below, so it reaches the caller as in
    // the direct case. The lambda refers to local variables, so it must have run by the time GoOn
    // returns.
    LevelBreak::GoOn([&] { try { request(asked); } catch (...) { failure = std::current_exception(); } });
    if (failure) std::rethrow_exception(failure);
}

bool PopupManager::IsOpen(const Ref<PopupKeySO>& key) const { return key && FindOpen(key); }

void PopupManager::Release(const PopupInstance& instance) {
    if (!instance.object) return;
    auto* popup = instance.object->GetInChildren<IPopup>(true);
    const std::string who = "[PopupManager] " + instance.key->name;
    // The steps are guarded one by one, so that a popup that throws while closing is still
    // destroyed.
    Guarded(who, [&] { if (popup) popup->RequestClose(); });
    // RequestClose does nothing by default, so a window that is still open is closed here.
    Guarded(who, [&] { if (auto* window = dynamic_cast<UIWindow*>(popup); window && window->IsOpen()) window->Close(); });
    PauseManager::PauseGame(*instance.object, false);  // the popup may still hold a pause
    TheWorld().Destroy(*instance.object);
}

bool PopupManager::Close(const Ref<PopupKeySO>& key) {
    for (std::size_t i = open.size(); i-- > 0;) {
        if (open[i].key != key) continue;
        // Copied and taken out before Release, which runs the popup's own code and may lead back
        // here. With the keys A, B, A, closing A removes the third entry and leaves A, B.
        PopupInstance closed = open[i];
        open.erase(open.begin() + std::ptrdiff_t(i));
        Release(closed);
        return true;
    }
    return false;
}

void PopupManager::CloseAll(const Ref<PopupKeySO>& key) { while (Close(key)) {} }
// Passes a copy of the key, because Close erases the entry that holds it.
void PopupManager::CloseTop() { if (keepStack && !open.empty()) Close(Ref<PopupKeySO>(open.back().key)); }
// Empties the list first, so that popups opened or closed during a Release don't disturb the loop.
// The oldest goes first.
void PopupManager::CloseAll() { for (auto& one : std::exchange(open, {})) Release(one); }

/// Logs errors, for callers that don't wait for the task.
static Task<> Report(Task<> show) {
    try {
        co_await show;
    } catch (const std::exception& error) {
        Log::Error("[PopupManager] {}", error.what());
    }
}

void PopupKeySO::Show() { Report(PopupManager::Instance()->Show(this)); }
void PopupKeySO::ShowWithPlacement(const std::string& placement) { Report(PopupManager::Instance()->Show<std::string>(this, placement)); }
void PopupKeySO::Close() { if (PopupManager::HasInstance()) PopupManager::Instance()->Close(this); }
