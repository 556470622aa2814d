// A picture in the round on a card of the store: figures on a small stage, drawn once. Then the stage goes, and the picture stays.
//   StoreStage::Show(*picture, bundle->Stage);
#pragma once
#include "engine/data/Template.h"
#include "engine/object/Component.h"

class LivePicture;
class Picture;

class StoreStage : public Component {
public:
    /// The template has a Camera.
    static void Show(Picture&, const Ref<Template>&);
    FIELDS(StoreStage, Component)

protected:
    void OnFrame() override;

private:
    Ref<LivePicture> picture;
    int frames = 0;  // since it was drawn first: figures may still have been missing
};
