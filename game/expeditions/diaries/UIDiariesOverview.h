// The diaries' first page: the expeditions that left, and below them those that came home, the latest first.
#pragma once
#include "engine/data/Template.h"
#include <vector>

class UIDirariesExpedition;
class UIDirariesExpeditionHistoric;

class UIDiariesOverview : public Component {
public:
    std::vector<Ref<UIDirariesExpedition>> slots;
    Needed<Template> templateExpedition;  // a UIDirariesExpeditionHistoric
    Needed<SceneObject> content;          // holds them
    Needed<SceneObject> outThere, before;  // their headings
    Needed<SceneObject> blank;            // as long as there is nothing to tell

    FIELDS(UIDiariesOverview, Component, slots, templateExpedition, content, outThere, before, blank)

protected:
    void OnFirstFrame() override;
    void OnEnable() override { UpdateVisual(); }

private:
    void UpdateVisual();
    bool UpdateSlots();  // whether there is any
    bool UpdatePast();
    std::vector<Ref<UIDirariesExpeditionHistoric>> expeditions;
};
