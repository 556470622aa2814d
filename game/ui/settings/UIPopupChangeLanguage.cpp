/*
 * Changes the language in two steps: a button stores its index in localeID and brings up the
 * question, and a yes runs Change, which sets and stores the language and restarts the program.
 * The same index is a place in the button list, a place in languageNames and a value of Language,
 * so the three orders must agree.
 */
#include "game/ui/settings/UIPopupChangeLanguage.h"
#include "engine/system/Application.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/animations/KV_Sequence.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(UIPopupChangeLanguage);

/// The names in upper case, as the question shows them, and in the order of Language.
static constexpr std::array<std::string_view, Texts::languageCount> languageNames{
    "简体中文", "繁體中文", "ENGLISH", "FRANÇAIS", "DEUTSCH", "ITALIANO", "日本語", "한국어", "PORTUGUÊS", "РУССКИЙ", "ESPAÑOL"};

void UIPopupChangeLanguage::OnStart() {
    yesButton->onClick.Register(this, &UIPopupChangeLanguage::Confirm);
    noButton->onClick.Register(this, &UIPopupChangeLanguage::CloseConfirm);
    // This order differs from that of the fields in the header: ruButton has index 9, as the
    // Russian name does.
    const Needed<Button>* buttons[] = {&zhHansButton, &zhHantButton, &enButton, &frButton, &deButton, &itButton,
                                       &jpButton, &krButton, &ptButton, &ruButton, &esButton};
    for (int i = 0; i < int(std::size(buttons)); ++i) {
        Button& button = **buttons[i];
        // Marking the language once is enough, since a change ends in a restart.
        bool isChosen = i == int(Statics<Texts>().GetLanguage());
        if (isChosen) button.SetColour(chosenColour);
        button.SetInteractable(!isChosen);
        button.onClick.Register(this, [this, i] { ChangeLocale(i); });
    }
}

void UIPopupChangeLanguage::ChangeLocale(int index) {
    localeID = index;
    bool isKnown = index >= 0 && index < int(languageNames.size());
    confirmText->SetText(confirmChangeLanguage.Get(isKnown ? languageNames[index] : ""));
    showConfirmAnimation->Play();
}

void UIPopupChangeLanguage::CloseConfirm() { hideConfirmAnimation->Play(); }

void UIPopupChangeLanguage::Confirm() {
    if (!changingLanguage) StartRoutine(Change());
}

Routine UIPopupChangeLanguage::Change() {
    Hide();
    hideConfirmAnimation->Play();
    // Stays set through the wait of a second, so that another yes can't start a second change.
    changingLanguage = true;
    Statics<Texts>().SetLanguage(Language(localeID));
    playerConfigs->Set("Language", localeID);
    co_await RealSeconds{1};
    changingLanguage = false;
    Application::Get().Restart();
}
