// Shows popups by their keys, and makes each only when it is first shown: {"call": "@SeasonPass.Show"}, or
// co_await PopupManager::Instance()->Show(key). A popup that has hidden itself is kept and used again until Close() destroys it.
// A popup that needs data is an IPopupWith<Award> as well, and shown by Show<Award>(key, award).
#pragma once
#include "engine/data/StreamedRef.h"
#include "engine/data/Template.h"
#include "engine/shared/SharedEvent.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/core/pools/Singleton.h"
#include "game/startup/scenes/SceneOperationRegistry.h"
#include "game/ui/types.h"

class PopupKeySO;

/// The interface of a popup's own component.
struct IPopup {
    virtual void RequestShow() = 0;
    virtual void RequestClose() {}
protected:
    ~IPopup() = default;
};

template <class T>
struct IPopupWith {
    virtual void RequestShow(const T& data) = 0;
protected:
    ~IPopupWith() = default;
};

class PopupCatalogSO : public ConfigAsset {
public:
    struct Entry {
        Ref<PopupKeySO> key;
        UIRootId rootId = UIRootId::Canvas;
        StreamedRef<Template> popup;
        bool allowMultipleInstances = false;
        FIELDS(Entry, NoBase, key, rootId, popup, allowMultipleInstances)
    };
    std::vector<Entry> entries;

    const Entry& Get(const Ref<PopupKeySO>&) const;  // throws for an unknown key
    FIELDS(PopupCatalogSO, ConfigAsset, entries)
};

class PopupManager : public Singleton<PopupManager> {
public:
    Usual<PopupCatalogSO> catalog{"Popups"};
    KV_Dictionary<UIRootId, Ref<SceneObject>> roots;  // the layers that popups are put on
    bool keepStack = true;  // CloseTop needs it

    /// Calls onOpened when this opens the popup, and not if it is open already.
    Task<> Show(Ref<PopupKeySO>, std::optional<UIRootId> overrideRoot = {}, std::function<void()> onOpened = {});
    template <class T>
    Task<> Show(Ref<PopupKeySO>, std::type_identity_t<T> data, std::optional<UIRootId> overrideRoot = {});
    bool IsOpen(const Ref<PopupKeySO>&) const;
    bool Close(const Ref<PopupKeySO>&);  // the latest one with that key
    void CloseAll(const Ref<PopupKeySO>&);
    void CloseTop();
    void CloseAll();

    FIELDS(PopupManager, Component, catalog, roots, keepStack)

private:
    struct PopupInstance {
        Ref<PopupKeySO> key;
        Ref<SceneObject> object;
    };
    Task<> ShowBy(Ref<PopupKeySO>, std::optional<UIRootId>, std::function<void(IPopup&)> request);
    [[noreturn]] static void Refuse(const PopupKeySO&, const IPopup&, std::string_view payload);
    Ref<SceneObject> FindOpen(const Ref<PopupKeySO>&) const;  // the latest one with that key
    Task<Ref<SceneObject>> GetOrCreate(Ref<PopupKeySO>, std::optional<UIRootId>);
    Task<> CreateForAll(Ref<PopupKeySO>, std::optional<UIRootId>, SharedAnswer<Ref<SceneObject>>);
    Task<Ref<SceneObject>> Create(Ref<PopupKeySO>, std::optional<UIRootId>);
    static void Release(const PopupInstance&);

    std::vector<PopupInstance> open;  // the latest last
    std::vector<std::pair<Ref<PopupKeySO>, SharedAnswer<Ref<SceneObject>>>> inFlight;
};

/// The key of a popup, by which code and data show and close it.
class PopupKeySO : public ConfigAsset {
public:
    void Show();
    void ShowWithPlacement(const std::string& placement);
    void Close();
    FIELDS(PopupKeySO, ConfigAsset)
    OPERATIONS(PopupKeySO, Show, ShowWithPlacement, Close)
};

template <class T>
Task<> PopupManager::Show(Ref<PopupKeySO> key, std::type_identity_t<T> data, std::optional<UIRootId> overrideRoot) {
    return ShowBy(key, overrideRoot, [key, data = std::move(data)](IPopup& popup) {
        auto* taker = dynamic_cast<IPopupWith<T>*>(&popup);
        if (!taker) Refuse(*key, popup, std::same_as<T, std::string> ? "String" : TypeName<T>());
        taker->RequestShow(data);
    });
}
