/*
 * Small, independent components that tie parts of the screen to shared variables, events and the
 * pointer. Some react to each change, while SetButtonInteractable looks at its variable only when
 * enabled. TextDotsAnimation alone works every frame.
 */
#include "game/spare/screens/InterfaceParts.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ui/windows/PauseManager.h"

REGISTER(ObjectActiveBool);
REGISTER(SceneObjectEnableByBoolVariable);
REGISTER(ToggleHideUI);
REGISTER(SetAnchorPosition);
REGISTER(SetButtonInteractable);
REGISTER(PauseMenuRequestPause);
REGISTER(UIButtonHelperContent);
REGISTER(TextDotsAnimation);

void SceneObjectEnableByBoolVariable::OnCreate() {
    isEnable->onChange.Register(this, [this](bool to) { go->SetActive(to); });
    // Applies the value that the variable already has, without waiting for its first change.
    go->SetActive(isEnable->GetValue());
}

/// The object with this component only becomes transparent, so that it can still be pressed.
void ToggleHideUI::SetState(bool to) {
    state = to;
    for (auto& image : images) {
        if (!image) continue;
        if (image == &GetObject()) Get<Element>()->SetAlpha(to ? 1.f : 0.f);
        else image->SetActive(to);
    }
}

void SetAnchorPosition::UpdatePosition() { anchorPositionVariable->SetValue(Get<Element>()->GetAnchoredPosition()); }

void SetButtonInteractable::OnEnable() { Get<Button>()->SetInteractable(variable->GetValue() == targetValue); }

void PauseMenuRequestPause::OnCreate() {
    requestGamePause->Register(this, [this](bool isOpen) { PauseManager::PauseGame(GetObject(), isOpen); });
}

void UIButtonHelperContent::Move(float way) {
    for (auto& moved : contents) {
        if (!moved.part) continue;
        if (moved.type == UIContentMove::TypeContent::Scale) moved.part->SetLocalScale(moved.part->GetLocalScale() + moved.offset * way);
        else moved.part->SetLocalPosition(moved.part->GetLocalPosition() + moved.offset * way);
    }
}

void TextDotsAnimation::OnFrame() {
    waited += Time::UnscaledDelta();
    // While dots is 0 the wait is skipped, so the text appears in the first frame.
    if (waited <= timeAnimation && dots > 0) return;
    waited = 0;
    // The remainder makes the dots run 0, 1, 2, 3 and 0 again. The text is fetched anew at each
    // step, so it isn't tied to the language at the start.
    Get<Label>()->SetText(localizedString.Get() + std::string(dots++ % 4, '.'));
}
