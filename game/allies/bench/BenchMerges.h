// The animation of merging allies on the bench: their cards fly together, and the stronger ally appears in a flash of light.
//   merges->Remember();     // before the rows change
//   merges->Play(merged);   // after it
#pragma once
#include "engine/data/Template.h"
#include "game/allies/types.h"

class KV_SoundSet;
class UIBench;

class BenchMerges : public Component {
public:
    Needed<UIBench> bench;
    Needed<Template> flyingCard;
    float secondsToFly = 0.3f, secondsBetween = 0.12f;
    Ref<KV_SoundSet> landSFX;

    void Remember();  // stores the places of all cards, as the player still sees them
    void Play(std::vector<SavedAlly>);
    bool IsComing(const SavedAlly&) const;  // the cards of this merge are still flying: its place looks empty
    void Finish();

    FIELDS(BenchMerges, Component, bench, flyingCard, secondsToFly, secondsBetween, landSFX)

protected:
    void OnDisable() override { Finish(); }

private:
    struct Seat {
        SavedAlly ally;
        int tier;
        Vector3 place;
    };
    std::vector<Seat> TakeParts(const SavedAlly&);
    Routine Fuse(SavedAlly, std::vector<Seat>, float delay);
    std::optional<Vector3> FindPlace(const SavedAlly&) const;
    void Land(const SavedAlly&, int tierBefore);

    std::vector<Seat> seats;
    std::vector<SavedAlly> coming;
    std::vector<Ref<SceneObject>> flying;
};
