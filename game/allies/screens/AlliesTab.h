// A plain way to recruit, merge and place allies: a tap sends one from the bench to a free slot, or back. Until the section has
// its own screens.
#pragma once
#include "engine/data/Template.h"
#include "game/allies/types.h"
#include "game/core/economy/Purchase.h"
#include "game/ui/tabs/Tab.h"

class AlliesManager;
class KV_SkeletalButton;
class Label;

class AlliesTab : public Tab {
public:
    Needed<AlliesManager> alliesManager;
    Needed<Template> card;
    Needed<SceneObject> cards;
    Needed<Label> count;
    Needed<KV_SkeletalButton> recruit, mergeAll;
    Purchase price;  // of one recruit; the first ones are free

    FIELDS(AlliesTab, Tab, alliesManager, card, cards, count, recruit, mergeAll, price)

protected:
    void OnTabStart() override;
    void OnOpen() override { UpdateVisual(); }

private:
    void Recruit();
    void Tap(const SavedAlly&);
    void UpdateVisual();
    void AddCard(const SavedAlly&);
};
