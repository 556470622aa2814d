// The diaries' second page: what all past expeditions have found, how many there were, and the player's favourite leader, ally
// and place. It is updated each time the page is opened.
#pragma once
#include "engine/text/Texts.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/expeditions/types.h"
#include "game/hero/HeroShared.h"

class Element;
class KV_SkeletalButton;
class Label;
class Picture;
class UIPopupLocationsList;

class UIDiariesStatistics : public Component {
public:
    Needed<KV_SkeletalButton> buttonLocationList;
    Ref<UIPopupLocationsList> popupLocationsList;  // outside of the diaries' own tree of objects
    Needed<Label> totalCompleted, locationsCompleteds;
    std::vector<Ref<Label>> completeds;  // one for each danger, from white to black
    Needed<SceneObject> noData;          // covers the favourites while one of them is unknown
    Needed<Picture> leaderImage, allyImage;
    Needed<Element> placeMap;            // the map behind a photo's frame, moved so that the place is in its middle
    float placeMapScale = 0.4f;          // scale relative to the map's own units
    Needed<Label> leaderName, leaderCompleteds, allyName, allyCompleteds, placeName, placeCompleteds;
    Needed<Label> ingotsFound, foodFound, moneyFound, suppliesFound, materialsFound, radiosFound;

    /// The key with the highest value; of equal ones the last. The map mustn't be empty.
    template <class Key>
    static Key GetKeyWithHigherValue(const KV_Dictionary<Key, int>&);

    FIELDS(UIDiariesStatistics, Component, buttonLocationList, popupLocationsList, totalCompleted, locationsCompleteds, completeds, noData,
           leaderImage, allyImage, placeMap, placeMapScale, leaderName, leaderCompleteds, allyName, allyCompleteds, placeName,
           placeCompleteds, ingotsFound, foodFound, moneyFound, suppliesFound, materialsFound, radiosFound)

protected:
    void OnCreate() override;
    void OnEnable() override;

private:
    void UpdateFound();
    void UpdateFavourites();
    void UpdateCompleteds();
};

template <class Key>
Key UIDiariesStatistics::GetKeyWithHigherValue(const KV_Dictionary<Key, int>& counts) {
    auto* best = &counts.entries.front();
    for (auto& entry : counts.entries) if (entry.second >= best->second) best = &entry;
    return best->first;
}
