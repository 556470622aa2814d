// How the scripted player gets another hero: as soon as he can pay for a stronger one he goes there, and on to the store; then he plays him.
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/economy/stats/StatConfigurationData.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/screens/UIHero.h"
#include "game/hero/screens/UIHeroSelect.h"
#include "game/ui/tabs/TabData.h"

static double GetStrength(const HeroData& hero) { return double(hero.AttackValueConfiguration->BaseValue) * double(hero.HealthValueConfiguration->BaseValue); }

/// The strongest hero whom he has or can pay for, or else the one who plays. The second hero is left out: he comes as a gift.
static int FindBest(const HeroDataValueList& heroes, int played) {
    int best = played;
    for (int i = 0; i < int(heroes.View().size()); ++i) {
        const HeroData& hero = *heroes.View()[i];
        bool canHave = !hero.Locked() || (i != 1 && hero.PurchaseConfiguration.CanBuy());
        if (canHave && GetStrength(hero) > GetStrength(*heroes.View()[best])) best = i;
    }
    return best;
}

static bool WantsBetterHero() {
    auto& content = Statics<Content>();
    int played = TheHero().currentHero->GetValue();
    return FindBest(*TheHero().heroes, played) != played && !content.Find<TabData>("HeroesTab")->IsOpen();
}

static bool GoToBetterHero(Hand& hand) {
    Button* section = WantsBetterHero() ? Hand::FindButton("Hero") : nullptr;
    return section && !Hand::FindButton("HeroesTab") && hand.Tap(section->GetObject());
}

static bool TurnToHeroes(Hand& hand) {
    Button* page = WantsBetterHero() ? Hand::FindButton("HeroesTab") : nullptr;
    return page && hand.Tap(page->GetObject());
}

static bool TakeBetterHero(Hand& hand) {
    auto* page = TheWorld().Find<UIHero>();
    if (!page || !page->IsOpen()) return false;
    int played = TheHero().currentHero->GetValue(), best = FindBest(*TheHero().heroes, played);
    if (best == played) return false;
    auto* card = page->contentHeroButtons->GetChildren()[best]->Get<UIHeroSelect>();
    if (!card->selected->IsActive()) return hand.Tap(card->buttonHero->GetObject());
    return hand.Tap((TheHero().heroes->View()[best]->Locked() ? page->obtainButton : page->equipButton)->GetObject());
}

static const PlayerMove takeBetterHero("takes a better hero", 1, TakeBetterHero);
static const PlayerMove turnToHeroes("turns to the page of heroes", 0.5f, TurnToHeroes);
static const PlayerMove goToBetterHero("goes to a better hero", 30, GoToBetterHero);
