// The purse of a currency for which the battle's screen has no room: it comes when some of that falls, and leaves again.
// Where a page shows that currency itself, it stays away.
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
    Interval look{1.5f};  // what flies here has arrived by then
};

/// All of them: at the battle's edge, one below the other; or in place of the title of the section that is open.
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
    float FindWayToTitle() const;  // in units, from where the layout puts them
};

/// Lies on what isn't seen while guests stand there.
class GivesWayToGuests : public Component {
public:
    FIELDS(GivesWayToGuests, Component)

protected:
    void OnFirstFrame() override;
};
