// More small components for screens, which are connected by wired events and shared variables.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "engine/text/Texts.h"
#include "engine/ui/pointer/PointerEvents.h"

/// Shows or hides an object, as the latest event said.
class ObjectActiveBool : public Component {
public:
    Ref<SharedBoolEvent> boolEvent;
    Ref<SceneObject> reference;

    FIELDS(ObjectActiveBool, Component, boolEvent, reference)

protected:
    void OnEnable() override { if (boolEvent) boolEvent->Register(this, &ObjectActiveBool::Show); }
    void OnDisable() override { if (boolEvent) boolEvent->Unregister(this, &ObjectActiveBool::Show); }

private:
    void Show(bool isActive) { if (reference) reference->SetActive(isActive); }
};

/// Shows an object while a variable is true.
class SceneObjectEnableByBoolVariable : public Component {
public:
    Needed<SceneObject> go;
    Needed<SharedBool> isEnable;
    FIELDS(SceneObjectEnableByBoolVariable, Component, go, isEnable)
protected:
    void OnCreate() override;
};

/// Hides several parts of the screen together, to take pictures of the game.
class ToggleHideUI : public Component {
public:
    std::vector<Ref<SceneObject>> images;
    bool state = true;
    void Toggle() { SetState(!state); }
    void SetState(bool);
    FIELDS(ToggleHideUI, Component, images, state)
    OPERATIONS(ToggleHideUI, Toggle, SetState)
};

/// Writes the position of its element into a shared variable.
class SetAnchorPosition : public Component {
public:
    Needed<SharedVector2> anchorPositionVariable;
    void UpdatePosition();
    FIELDS(SetAnchorPosition, Component, anchorPositionVariable)
    OPERATIONS(SetAnchorPosition, UpdatePosition)
protected:
    void OnFirstFrame() override { UpdatePosition(); }
};

/// Lets its button be pressed only if a variable has the target value, which is checked when it is enabled.
class SetButtonInteractable : public Component {
public:
    Needed<SharedBool> variable;
    bool targetValue = true;
    FIELDS(SetButtonInteractable, Component, variable, targetValue)
protected:
    void OnEnable() override;
};

/// Pauses and continues the game when the pause menu raises requestGamePause: through the PauseManager, like every other pause.
class PauseMenuRequestPause : public Component {
public:
    Needed<SharedBoolEvent> requestGamePause;
    FIELDS(PauseMenuRequestPause, Component, requestGamePause)
protected:
    void OnCreate() override;
};

/// Moves or grows parts of a button while it is held.
class UIButtonHelperContent : public Component, public PointerPressed {
public:
    struct UIContentMove {
        enum class TypeContent { Position, Scale };
        Ref<SceneObject> part;
        TypeContent type = TypeContent::Position;
        Vector3 offset{0};
        FIELDS(UIContentMove, NoBase, part, type, offset)
    };
    std::vector<UIContentMove> contents;
    FIELDS(UIButtonHelperContent, Component, contents)
protected:
    void OnPointerDown(const PointerEvent&) override { Move(1); }
    void OnPointerUp(const PointerEvent&) override { Move(-1); }
private:
    void Move(float way);
};
NAMES(UIButtonHelperContent::UIContentMove::TypeContent, Position, Scale)

/// Adds animated dots to the label on its object, as a sign of waiting. The loading screen uses a UITextLoadingAnimation.
class TextDotsAnimation : public Component {
public:
    float timeAnimation = 0.4f;
    LocalizedString localizedString;
    FIELDS(TextDotsAnimation, Component, timeAnimation, localizedString)
protected:
    void OnFrame() override;
private:
    float waited = 0;
    std::size_t dots = 0;
};
