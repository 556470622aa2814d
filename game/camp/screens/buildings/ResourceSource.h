// Under a price that can't be paid yet: which building makes what it asks for, and the way there.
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

    void Show(const Purchase&, const BuildingData& asking);  // hides itself where it has nothing to say

    FIELDS(ResourceSource, Component, text, go, moreLocalized)

protected:
    void OnCreate() override;

private:
    Ref<BuildingData> source;
};
