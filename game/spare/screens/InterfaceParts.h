// More small parts that screens are wired together with.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "engine/text/Texts.h"
#include "engine/ui/pointer/PointerEvents.h"

/// Shows an object while an event last said so.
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

/// Hides parts of the screen at once: for pictures of the game.
class ToggleHideUI : public Component {
public:
    std::vector<Ref<SceneObject>> images;
    bool state = true;
    void Toggle() { SetState(!state); }
    void SetState(bool);
    FIELDS(ToggleHideUI, Component, images, state)
    OPERATIONS(ToggleHideUI, Toggle, SetState)
};

/// Tells others where an element lies.
class SetAnchorPosition : public Component {
public:
    Needed<SharedVector2> anchorPositionVariable;
    void UpdatePosition();
    FIELDS(SetAnchorPosition, Component, anchorPositionVariable)
    OPERATIONS(SetAnchorPosition, UpdatePosition)
protected:
    void OnFirstFrame() override { UpdatePosition(); }
};

/// Sets a button by a value whenever it appears.
class SetButtonInteractable : public Component {
public:
    Needed<SharedBool> variable;
    bool targetValue = true;
    FIELDS(SetButtonInteractable, Component, variable, targetValue)
protected:
    void OnEnable() override;
};

/// The pause menu asks like everybody else.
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

/// The label beside it gets dots that come and go: somebody waits. The loading screen has a UITextLoadingAnimation.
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
