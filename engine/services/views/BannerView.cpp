/*
 * Looks in every frame for the first visible banner, and fills the poster from it when its title
 * differs from the last one drawn.
 */
#include "engine/services/views/BannerView.h"
#include "engine/data/Registry.h"
#include "engine/services/Ads.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"

REGISTER(BannerView);

void BannerView::OnFrame() {
    auto& banners = Statics<AdMediation>().GetBanners();
    auto shown = std::ranges::find(banners, true, &AdMediation::BannerOnScreen::isVisible);
    panel->SetActive(shown != banners.end());
    // The exchange stores the new title and returns the former one, so an unchanged banner costs
    // no refill.
    if (shown == banners.end() || std::exchange(shownTitle, shown->poster.title) == shown->poster.title) return;
    ground->SetAt({0.5f, shown->position == AdBannerPosition::TopCenter ? 0.f : 1.f});
    ground->SetSurface(shown->poster.ground);
    icon->SetIcon(shown->poster.icon);
    title->SetText(shown->poster.title.Get());
    text->SetText(shown->poster.text.Get());
}
