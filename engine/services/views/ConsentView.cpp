#include "engine/services/views/ConsentView.h"
#include "engine/data/Registry.h"
#include "engine/services/Consent.h"
#include "engine/ui/BackKey.h"
#include "engine/ui/Element.h"
#include "engine/ui/Toggle.h"

REGISTER(ConsentView);

void ConsentView::OnFirstFrame() {
    allowsSuitedAds->onChange.Register(this, [](bool isAllowed) { Statics<ConsentService>().AllowSuitedAds(isAllowed); });
}

void ConsentView::Show(const ServicePrompt& prompt) {
    PromptView::Show(prompt);
    auto& consent = Statics<ConsentService>();
    Close();
    veil->SetActive(consent.HasAnswered());
    popup->SetAt({0.5f, consent.HasAnswered() ? 0.5f : 1});
    if (consent.HasAnswered()) buttons.front()->GetOrAdd<BackKey>();  // before, to go away is no answer
    choice->SetActive(consent.GetPrivacyOptionsStatus() == PrivacyOptionsStatus::Required);
    allowsSuitedAds->SetSilently(consent.AllowsSuitedAds());
}

void ConsentView::Close() {
    for (auto& page : pages) page->SetActive(false);
}
