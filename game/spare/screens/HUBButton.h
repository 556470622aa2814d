// The group of shortcuts: those with a red dot first. Folded up, its panel has only room for the first one.
#pragma once
#include "engine/object/Component.h"
#include "engine/services/Haptics.h"
#include "engine/shared/CallList.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "engine/time/Tween.h"

class Button;
class Element;
class HUBItem;
class KV_AlertManager;

class HUBButton : public Component {
public:
    HapticType vibrationOpen = HapticType::Selection, vibrationClose = HapticType::MediumImpact;  // at folding up, at unfolding
    Needed<Element> mainRect, panel;      // as high as what is seen of the items; the panel clips them
    Needed<SceneObject> content;          // holds the items
    float spacing = 0, margins = 0;       // between the items; above and below them together: as the content is laid out
    Ref<Button> openCloseButton;
    Ref<Element> buttonPlus;              // says that there is more
    Ref<SharedBool> hubEnable;            // there is any
    Ref<SharedVoidEvent> openHUB, closeHUB;
    CallList<> OnOpen, OnClose;

    void OnClickButton();
    void TryToOpen() { if (!isOpen) OnClickButton(); }
    void TryToClose() { if (isOpen) OnClickButton(); }
    void UpdateOrder();
    void UpateContent();
    void UpdateOpenClose();  // at once
    void CheckEnable();
    float GetHeightClosed() const;
    void RegisterAlertManager(const Ref<KV_AlertManager>&);
    void UnregisterAlertManager();

    FIELDS(HUBButton, Component, vibrationOpen, vibrationClose, mainRect, panel, content, spacing, margins, openCloseButton, buttonPlus,
           hubEnable, openHUB, closeHUB, OnOpen, OnClose)
    OPERATIONS(HUBButton, OnClickButton, TryToOpen, TryToClose)

protected:
    void OnFirstFrame() override;

private:
    std::vector<HUBItem*> GetItems() const;  // in their order, also those that are hidden
    std::vector<HUBItem*> GetVisibleItems() const;
    float GetHeight() const { return isOpen ? currentHeight : GetHeightClosed(); }
    Tween Resize(Element&);

    bool isOpen = true;
    float currentHeight = 0;  // unfolded
    Tween animationButton, animationRectPanel, animationRectMain;
    Ref<KV_AlertManager> registeredAlertManager;
};
