// The card of an ally that the player owns: face, tier, name and strength, in the colour of its rarity.
//   {"name": "Card", "use": "OwnedAlly"}        card->Show(ally);
#pragma once
#include "engine/text/Texts.h"
#include "game/allies/types.h"

class AlliesManager;
class Label;
class Picture;

class UIAllyCard : public Component {
public:
    Needed<Picture> allyIcon, allyTypeIcon;
    Needed<Label> nameText, tierText, dpsText;
    TextWith<1> LOC_DPS = "ally.Dps"_text;
    std::string typeMelee = "crossed-swords", typeRanged = "target-arrows";

    void Show(const SavedAlly&);
    void Hide() { GetObject().SetActive(false); }
    const SavedAlly& AllySave() const { return ally; }
    int Tier() const { return tier; }  // as the card shows it

    FIELDS(UIAllyCard, Component, allyIcon, allyTypeIcon, nameText, tierText, dpsText, LOC_DPS, typeMelee, typeRanged)

private:
    SavedAlly ally;
    int tier = 0;
};
