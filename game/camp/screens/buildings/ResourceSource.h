// The line under a price that the player can't pay yet: names the building that produces the currency, with a button that leads there.
#pragma once
#include "engine/text/Texts.h"
#include "game/camp/CampShared.h"

class Button;
class Label;
struct Purchase;

class ResourceSource : public Component {
public:
    Needed<Label> text;
    Needed<Button> go;
    TextWith<2> moreLocalized = "camp.More"_text;
    Event<Ref<BuildingData>> onGo;

    void Show(const Purchase&, const BuildingData& asking);  // hidden if the price can be paid, or no other building produces its currency

    FIELDS(ResourceSource, Component, text, go, moreLocalized)

protected:
    void OnCreate() override;

private:
    Ref<BuildingData> source;
};
