// An ally in the bonfire's overview: his talents in the camp and on expeditions, and whether he is busy.
#pragma once
#include "engine/object/Component.h"

class Element;
class Label;
class Picture;
class Worker;

class UIBonfireMember : public Component {
public:
    Needed<Label> workerName, bonusesBuilding, bonusesExpedition, statusText;
    Needed<Picture> workerImage, buildingImage;  // buildingImage: what the building produces where his talent counts
    Needed<Element> workerPanel;      // coloured by the ally's rarity
    Needed<SceneObject> labelStatus;  // while he is busy

    void Setup(const Worker&);

    FIELDS(UIBonfireMember, Component, workerName, bonusesBuilding, bonusesExpedition, statusText, workerImage, buildingImage, workerPanel, labelStatus)
};
