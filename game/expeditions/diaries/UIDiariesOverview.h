// The diaries' first page: the five expeditions on the map, and below them the past ones, the latest first.
#pragma once
#include "engine/data/Template.h"
#include <vector>

class UIDirariesExpedition;
class UIDirariesExpeditionHistoric;

class UIDiariesOverview : public Component {
public:
    std::vector<Ref<UIDirariesExpedition>> slots;
    Needed<Template> templateExpedition;  // a UIDirariesExpeditionHistoric
    Needed<SceneObject> content;          // the parent of the past expeditions
    Needed<SceneObject> blank;            // shown while there are no past expeditions

    FIELDS(UIDiariesOverview, Component, slots, templateExpedition, content, blank)

protected:
    void OnFirstFrame() override;
    void OnEnable() override { UpdateVisual(); }

private:
    void UpdateVisual();
    std::vector<Ref<UIDirariesExpeditionHistoric>> expeditions;
};
