// The page of one section of the store. It finds its parts by reference, and reports to analytics which offers were seen.
#pragma once
#include "engine/object/Component.h"
#include <map>
#include <optional>

class Element;
class ScrollView;

class UIStoreBody : public Component {
public:
    Needed<SceneObject> content;
    Needed<ScrollView> scrollRect;
    Needed<Element> canvasGroup;

    void AddReference(const std::string& id, SceneObject&);  // of several parts with the same name, the first one counts
    bool HasItem(const std::string& id) const { return itemsReferences.contains(id); }
    Ref<SceneObject> GetReference(const std::string& id) const;
    void Show();
    void Hide();
    void ShowContentItemsAnimation();
    void HideContentItemsAnimation();
    std::string GetPackNames() const;

    FIELDS(UIStoreBody, Component, content, scrollRect, canvasGroup)

protected:
    void OnAfterFrame() override;

private:
    std::map<std::string, Ref<SceneObject>> itemsReferences;
    double shownAt = 0;
    bool isShown = false;
    std::optional<std::string> shownPacks;  // as reported to analytics
};
