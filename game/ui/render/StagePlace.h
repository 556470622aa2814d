// Gives the stage of a LivePicture a place of its own, far below the road: if two stood in one place, each camera would see both.
//   "HeroStage": {"StagePlace": {}, "children": [{"name": "Camera", "Camera": {"picture": "@HeroPicture"}}]}
#pragma once
#include "engine/object/Component.h"

class StagePlace : public Component {
public:
    FIELDS(StagePlace, Component)

protected:
    void OnCreate() override;

private:
    int number = 0;  // from 1 on, once it has one
};
