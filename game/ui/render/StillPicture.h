// A still picture of figures: they stand on a small stage and are drawn once. Then the stage is destroyed, and the picture stays.
//   {"name": "Picture", "live": "@AnyBundle", "StillPicture": {"stage": "@MedicStage"}}     StillPicture::Show(*picture, bundle->Stage);
#pragma once
#include "engine/data/Template.h"
#include "game/core/pools/Singleton.h"

class LivePicture;
class Picture;

class StillPicture : public Component {
public:
    Needed<Template> stage;  // with a Camera

    static void Show(Picture&, const Ref<Template>& stage);
    FIELDS(StillPicture, Component, stage)

protected:
    void OnEnable() override;
};

/// Draws all StillPictures one after the other, so that a page full of them opens at once.
class StillStudio : public Singleton<StillStudio> {
public:
    void Order(LivePicture&, const Ref<Template>& stage);
    FIELDS(StillStudio, Singleton<StillStudio>)

protected:
    void OnFrame() override;

private:
    void SetUp();

    std::vector<std::pair<Ref<LivePicture>, Ref<Template>>> orders;
    Ref<SceneObject> standing;  // the stage of the first order
};
