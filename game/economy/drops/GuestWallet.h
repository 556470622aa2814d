// A wallet panel that is shown only for a moment, for a currency that has no permanent one on the battle's screen: it appears
// when drops of that currency fall, and leaves again. It stays away while the open page shows the currency itself.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "engine/time/Interval.h"
#include "engine/time/Tween.h"
#include "game/core/economy/KV_DropSpawnData.h"

class Element;
class KV_UtilityAnimations;

class GuestWallet : public Component {
public:
    Needed<KV_DropSpawnDataEvent> drops;
    Needed<KV_UtilityAnimations> purse;
    float seconds = 4;

    FIELDS(GuestWallet, Component, drops, purse, seconds)

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    void Come();
    void Leave();
    bool IsShownBeside() const;

    Tween leaving;
    Interval look{1.5f};  // how often to look for such a page; drops on their way here have arrived by then
};

/// Places the panels of all GuestWallets: in a battle at the edge, one below the other; in a section in place of its title.
class GuestPurses : public Component {
public:
    Needed<Element> purses;
    Needed<SceneObject> inBattle, inSection;
    FIELDS(GuestPurses, Component, purses, inBattle, inSection)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void MoveTo(SceneObject& place);
    float FindWayToTitle() const;  // in interface units, from where the layout puts the purses
};

/// Hides its element, such as a section's title, while the panels of GuestWallets stand in its place.
class GivesWayToGuests : public Component {
public:
    FIELDS(GivesWayToGuests, Component)

protected:
    void OnFirstFrame() override;
};
