// The faces of allies and heroes on cards, allies in the dress of their tier. Each is drawn once, when the first card asks for it, and stays:
//   AllyFaces::Show(*icon, kind, ally->Tier);
#pragma once
#include "engine/data/Template.h"
#include "game/core/pools/Singleton.h"

class AllyData;
class LivePicture;
class Picture;

class AllyFaces : public Singleton<AllyFaces> {
public:
    Needed<Template> studio;  // a camera before the empty "Place" of an ally

    /// The face comes on a picture with a "live" of its own or none: {"name": "Face", "live": "@AnyFace", "size": 300}.
    static void Show(Picture&, const Ref<AllyData>&, int tier = 1);
    static void Show(Picture&, const std::string& name, const Ref<Template>& figure);

    FIELDS(AllyFaces, Singleton<AllyFaces>, studio)

protected:
    void OnFrame() override;

private:
    /// One who sits for his picture, until it is drawn.
    struct Sitting {
        Ref<LivePicture> picture;
        Ref<Template> figure;  // none: that of the ally
        Ref<AllyData> who;
        int look = 0, frames = 0;
        Ref<SceneObject> studio;
    };
    LivePicture& Find(const std::string& name, const Sitting&);
    void SitDown(Sitting&);
    void Arrange(const Ref<LivePicture>&, const Ref<Template>& figure);

    std::vector<Sitting> sittings;
};
