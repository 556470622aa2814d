#include "game/hero/screens/UIHeroSelect.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/AllyFaces.h"
#include "game/hero/HeroData.h"
#include "game/ui/alerts/KV_UIAlert.h"

REGISTER(UIHeroSelect);

std::string UIHeroSelect::GetRankText(HeroRank rank) { return rank == HeroRank::SP ? "S+" : std::string(EnumName(rank)); }
std::string UIHeroSelect::GetRankColour(HeroRank rank) { return rank == HeroRank::A ? "Rare" : rank == HeroRank::S ? "Epic" : "Legendary"; }

void UIHeroSelect::Setup(const HeroData& hero, std::function<void()> onClick) {
    AllyFaces::Show(*heroImage, hero.name, hero.RenderMenuData.Template);
    tier->SetText(GetRankText(hero.Rank));
    buttonHero->SetColour(GetRankColour(hero.Rank));
    buttonHero->onClick.Register(this, std::move(onClick));
    if (uIAlert) uIAlert->Setup(hero.Alert);
    SetLocked(hero.Locked());
    SetSelected(false);
    SetEquipped(false);
}

void UIHeroSelect::SetLocked(bool to) {
    lockedImage->SetActive(to);
    heroImage->SetGrey(to);
}
void UIHeroSelect::SetSelected(bool to) { selected->SetActive(to); }
void UIHeroSelect::SetEquipped(bool to) { equipped->SetActive(to); }
