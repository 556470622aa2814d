// Portraits of allies and heroes for cards; allies wear the outfit of their tier. Each portrait is rendered when a card first
// asks for it, and kept as long as cards show it now and then:
//   AllyFaces::Show(*icon, kind, ally->Tier);
#pragma once
#include "engine/data/Template.h"
#include "game/core/pools/Singleton.h"

class AllyData;
class LivePicture;
class Picture;

class AllyFaces : public Singleton<AllyFaces> {
public:
    Needed<Template> studio;  // a camera in front of an empty node "Place", for the figure

    /// In content the Picture is left empty: {"name": "Face", "icon": "", "size": 300}.
    static void Show(Picture&, const Ref<AllyData>&, int tier = 1);
    static void Show(Picture&, const std::string& name, const Ref<Template>& figure);

    FIELDS(AllyFaces, Singleton<AllyFaces>, studio)

protected:
    void OnFrame() override;

private:
    /// A portrait that is being made. The entry is kept until it has been rendered.
    struct Sitting {
        Ref<LivePicture> picture;
        Ref<Template> figure;  // none: the figure of the ally below
        Ref<AllyData> who;
        int look = 0, frames = 0;
        Ref<SceneObject> studio;
    };
    static LivePicture& Find(const std::string& name, Sitting);
    void Order(const Sitting&);
    void SitDown(Sitting&);
    void Arrange(const Ref<LivePicture>&, const Ref<Template>& figure);

    std::vector<Sitting> sittings;
};
