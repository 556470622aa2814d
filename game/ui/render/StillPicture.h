// A still picture of figures: they stand on a small stage only while they are drawn.
//   {"name": "Picture", "live": "@AnyBundle", "StillPicture": {"stage": "@MedicStage"}}     StillPicture::Show(*picture, bundle->Stage);
#pragma once
#include "engine/data/Template.h"
#include "engine/object/Component.h"

class Picture;

class StillPicture : public Component {
public:
    Needed<Template> stage;  // with a Camera

    static void Show(Picture&, const Ref<Template>& stage);
    /// The same for a stage that code builds, asleep. All elements that show the same name share one picture, which takes at most so many units.
    static void Show(Picture&, const std::string& name, float units, std::function<SceneObject&()> stage);
    FIELDS(StillPicture, Component, stage)

protected:
    void OnEnable() override;
};
