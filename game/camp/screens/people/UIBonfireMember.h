// Somebody who could work in the camp, in the overview at the bonfire: what he is good at, and whether he is busy.
#pragma once
#include "engine/object/Component.h"

class Element;
class Label;
class Picture;
class Worker;

class UIBonfireMember : public Component {
public:
    Needed<Label> workerName, bonusesBuilding, bonusesExpedition, statusText;
    Needed<Picture> workerImage, buildingImage;  // of what is made where he is good
    Needed<Element> workerPanel;      // of the colour of his rarity
    Needed<SceneObject> labelStatus;  // while he is busy

    void Setup(const Worker&);

    FIELDS(UIBonfireMember, Component, workerName, bonusesBuilding, bonusesExpedition, statusText, workerImage, buildingImage, workerPanel, labelStatus)
};
