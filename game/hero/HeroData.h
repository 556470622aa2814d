// One of the heroes: who he is, how he looks, how strong he grows.
#pragma once
#include "engine/data/Template.h"
#include "engine/text/Texts.h"
#include "game/economy/Purchase.h"
#include "game/hero/HeroShared.h"
#include "game/ui/UIRenderObjectData.h"

class HeroTree;
class KV_SaveGroup;
class KV_SoundSet;
class KnackData;
class Sprite;
class StatValueData;

class HeroData : public ConfigAsset {
public:
    std::string NameTrack, Alert;  // his name in analytics; the path of his red dot
    LocalizedString Name, Background, Story, KnackName;  // Background is one line, Story a page
    TextWith<1, 0> KnackDescription;                     // {0}: GetKnackPercent()
    Ref<Sprite> Icon, KnackIcon;
    HeroRank Rank = HeroRank::A;
    Ref<::Template> Template;  // the fighting figure: a Hero component at its root
    UIRenderObjectData RenderData, RenderMenuData;  // his figure in pictures: with a HeroRender, for weapon pages; and for all others
    Ref<KV_SaveGroup> heroSave;
    Ref<HeroTree> TrainingTree;
    bool NeedPurchase = false;                // a new player must buy him first
    ::Purchase PurchaseConfiguration;
    std::vector<Ref<KnackData>> Knacks;       // at most one of each type
    Color FeverBarColor;
    Ref<KV_SoundSet> SFX_Hit, SFX_Death, SFX_Selected, SFX_Win;
    Needed<StatValueData> AttackValueConfiguration, HealthValueConfiguration;

    int GetKnackPercent() const;  // by which his first knack makes blows harder, or income higher

    bool Locked() const;
    void CheckLock() { checkLocked = false; }  // forces Locked() to read the save again
    void Purchase();                           // buys him, if he is locked and the player can pay
    void Unlock();                             // gives him to the player for nothing
    void Give();                               // the same for rewards: if the player has him already, he gets the hero's price instead
    template <class T, class Does> void Register(T* receiver, Does does) { onPurchase.Register(receiver, does); }
    template <class T, class Does> void Unregister(T* receiver, Does does) { onPurchase.Unregister(receiver, does); }

    FIELDS(HeroData, ConfigAsset, NameTrack, Alert, Name, Background, Story, KnackName, KnackDescription, Icon, KnackIcon, Rank,
           Template, RenderData, RenderMenuData, heroSave, TrainingTree, NeedPurchase, PurchaseConfiguration, Knacks, FeverBarColor,
           SFX_Hit, SFX_Death, SFX_Selected, SFX_Win, AttackValueConfiguration, HealthValueConfiguration)
    OPERATIONS(HeroData, Purchase, Unlock)

private:
    Event<> onPurchase;
    mutable bool locked = false, checkLocked = false;
};
