/*
 * Fits the consent form to what the ConsentService knows each time it is shown, and passes the
 * player's choice about ads on to it at once, without waiting for the form to close.
 */
#include "engine/services/views/ConsentView.h"
#include "engine/data/Registry.h"
#include "engine/services/Consent.h"
#include "engine/ui/Element.h"
#include "engine/ui/Toggle.h"

REGISTER(ConsentView);

void ConsentView::OnFirstFrame() {
    allowsSuitedAds->onChange.Register(this, [](bool isAllowed) { Statics<ConsentService>().AllowSuitedAds(isAllowed); });
}

void ConsentView::Show(const ServicePrompt& prompt) {
    PromptView::Show(prompt);
    auto& consent = Statics<ConsentService>();
    ClosePages();
    veil->SetActive(consent.HasAnswered());
    // The first time the form lies at 1, the value BannerView uses for banners that aren't at the
    // top; later it is centred.
    popup->SetAt({0.5f, consent.HasAnswered() ? 0.5f : 1});
    choice->SetActive(consent.GetPrivacyOptionsStatus() == PrivacyOptionsStatus::Required);
    allowsSuitedAds->SetSilently(consent.AllowsSuitedAds());
}

void ConsentView::Close() {
    // With a page open this closes just the page; the next call answers the prompt with its first
    // button.
    if (!ClosePages()) Choose(0);
}

/// Closes the page that the player reads. False if none was open.
bool ConsentView::ClosePages() {
    bool wasReading = false;
    for (auto& page : pages) {
        wasReading |= page->IsActiveSelf();
        page->SetActive(false);
    }
    return wasReading;
}
