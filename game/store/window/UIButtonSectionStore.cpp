/*
 * Dresses one section button from its SectionData and passes taps to the callback given by its
 * owner.
 */
#include "game/store/window/UIButtonSectionStore.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Toggle.h"
#include "game/store/catalogue/SectionData.h"
#include "game/ui/alerts/KV_UIAlert.h"

REGISTER(UIButtonSectionStore);

void UIButtonSectionStore::Setup(const SectionData& section, std::function<void()> onClick) {
    for (auto& text : buttonTexts) text->SetLocalized(section.Button);
    for (auto& picture : pictures) picture->SetSprite(section.BookmarkSprite);
    // Setup leaves the toggle alone; the owner marks the current section through Select and
    // Unselect.
    button->onClick.Register(this, std::move(onClick));
    uIAlert->Setup(section.Alert);
}

void UIButtonSectionStore::Select() { selected->Set(true); }
void UIButtonSectionStore::Unselect() { selected->Set(false); }
