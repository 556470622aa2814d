/*
 * Fills one button with a face, a name and a coloured surface for a worker, a reserved kind of
 * ally, a hero or nobody. Both Setup() methods store the tap handler and end in ShowFace(), which
 * sets face, free mark, name and surface together, so that nothing remains from an earlier use of
 * the button.
 */
#include "game/expeditions/team/UIAddAllyButton.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/AllyFaces.h"
#include "game/camp/model/Worker.h"
#include "game/hero/HeroData.h"

REGISTER(UIAddAllyButton);

void UIAddAllyButton::OnCreate() { button->onClick.Register(this, &UIAddAllyButton::OnClick); }

void UIAddAllyButton::OnClick() {
    // Empty until the first Setup(), and calling an empty std::function throws.
    if (onClick) onClick();
}

/// If only one kind of ally may have this place, the free place shows it in grey.
void UIAddAllyButton::Setup(const Ref<Worker>& worker, const Ref<AllyData>& onlyFor, std::function<void()> does) {
    onClick = std::move(does);
    // A worker goes before the reservation: with both given, his own kind is shown.
    auto kind = worker ? TheAllies().roster->allies[worker->IndexAlly] : onlyFor;
    if (!kind) return ShowFace(false, roleLocalized.Get(), "well");
    auto strongest = TheAllies().roster->GetHigherAllyTier(kind);
    // Tier 1 is used when the roster finds no ally of this kind.
    AllyFaces::Show(*allyIcon, kind, strongest ? strongest->Tier : 1);
    allyIcon->SetGrey(!worker);
    ShowFace(true, kind->Name, worker ? std::string(EnumName(kind->Rarity)) : "well");
}

void UIAddAllyButton::Setup(const Ref<HeroData>& hero, std::function<void()> does) {
    onClick = std::move(does);
    if (!hero) return ShowFace(false, roleLocalized.Get(), "well");
    AllyFaces::Show(*allyIcon, hero->name, hero->RenderMenuData.Template);
    ShowFace(true, hero->Name.Get(), GetSurface(*hero));
}

void UIAddAllyButton::ShowFace(bool isThere, const std::string& name, const std::string& surface) {
    allyIcon->GetObject().SetActive(isThere);
    free->SetActive(!isThere);
    nameText->SetText(name);
    imageButton->SetSurface(surface);
}

void UIAddAllyButton::SetNext(bool to) { next->SetActive(to); }
void UIAddAllyButton::Show() { GetObject().SetActive(true); }
void UIAddAllyButton::Hide() { GetObject().SetActive(false); }

// A gives Rare, S gives Epic and whatever other rank gives Legendary.
const char* UIAddAllyButton::GetSurface(const HeroData& hero) {
    return hero.Rank == HeroRank::A ? "Rare" : hero.Rank == HeroRank::S ? "Epic" : "Legendary";
}
