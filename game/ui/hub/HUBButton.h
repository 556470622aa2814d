// The group of shortcuts: those with a red dot first. Folded up, only the first one is left.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/audio_fx/vibration/KV_VibrationManager.h"

class Button;
class HUBItem;
class KV_AlertManager;

class HUBButton : public Component {
public:
    HapticType vibrationOpen = HapticType::MediumImpact, vibrationClose = HapticType::Selection;
    Needed<SceneObject> content;          // holds the items
    Ref<Button> openCloseButton;
    Ref<SceneObject> buttonPlus;          // says that there is more
    Ref<SharedBool> hubEnable;            // there is any
    Ref<SharedVoidEvent> openHUB, closeHUB;
    CallList<> OnOpen, OnClose;

    void OnClickButton() { SetOpen(!isOpen); }
    void TryToOpen() { if (!isOpen) SetOpen(true); }
    void TryToClose() { if (isOpen) SetOpen(false); }
    void UpdateOrder();

    FIELDS(HUBButton, Component, vibrationOpen, vibrationClose, content, openCloseButton, buttonPlus, hubEnable, openHUB, closeHUB, OnOpen, OnClose)
    OPERATIONS(HUBButton, OnClickButton, TryToOpen, TryToClose)

protected:
    void OnFirstFrame() override;

private:
    void SetOpen(bool);
    void Listen(const Ref<KV_AlertManager>&);
    std::vector<HUBItem*> GetItems() const;

    bool isOpen = true;
};
