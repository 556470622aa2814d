// Draws what the cameras show. Sky first, then the ground, shadows on it, figures, the line round some of them, and light:
// the order matters, because the ground's alpha says how much shadow it still takes. Whatever rests comes before all that
// moves, and is kept as a picture.
#pragma once
#include "engine/view/draw/FigurePass.h"
#include "engine/view/draw/SpritePass.h"
#include "engine/view/draw/Stillness.h"
#include "engine/view/surroundings/RoadArt.h"

class Camera;
class FigureModel;

class WorldRenderer {
public:
    WorldRenderer();

    void DrawPictures();  // of the cameras that have one of their own
    // What the main camera sees, but for the hidden rows at its foot: drawn, if there is one, and then shown in a frame.
    bool Draw(Vector2Int size, int hidden);
    void Show(unsigned frame, Vector2Int size, int hidden);

private:
    struct Eye {  // one camera's view, worked out once
        Matrix view{1};
        Vector3 at{0}, right{1, 0, 0}, up{0, 1, 0}, ahead{0, 0, 1};
        float zoom = 1;  // 1 at 60 degrees
        float tall = 1;  // a taller picture has more room above and below, and nobody in it is smaller
        float nearZ = 0, farZ = 0;  // the stretch of road that can be seen
        int hidden = 0;  // rows at the foot
        bool isPicture = false;
        const Camera* camera = nullptr;
    };

    void DrawPicture(Camera&);
    void DrawWorld(DrawTarget&, Vector2Int size);
    void LookThrough(const Camera&, bool isPicture);
    void MeasureRoad(const Camera&);

    void Gather();
    std::size_t HashView(Vector2Int size);  // other for whatever looks otherwise
    void AddFigure(const FigureModel&);
    float GetShareBehindStage(Vector3 at) const;
    void AddShape(const Figure&, int look, std::span<const Matrix> pose, const Matrix& place, Instance, float dust, float size, const Color* outline);
    float DistanceTo(Vector3) const;
    void AddRoad();
    void AddUsualRoad(const Landscape&);
    void AddGround(float z, float length, int variant, const Landscape&);
    void AddScenery(float z, float length, int variant, const Landscape&);
    void AddProps(const std::vector<PlacedProp>&, const Matrix& place);
    void AddLamp(Vector3 at, bool isCarried, int number);
    static void ShareLight(std::vector<Lamp>&);
    void AddAir();

    bool KeepRest(Vector2Int size);
    void CopyRest();
    void DrawRest();
    void DrawShadows(DrawList&);
    void DrawDissolving();
    void SetLight(const Shader&) const;
    void SetAir(const Shader&) const;
    void SetLamps(const Shader&) const;
    void DrawSky();
    void DrawSprites();
    void Smooth(const DrawTarget& from, unsigned frame, Vector2Int size);

    MeshPool pool;
    FigurePass pass{pool};
    SpritePass sprites;
    RoadArt road;
    Shader figure, shadow, line, dissolve, smooth, enlarge;
    DrawTarget canvas, scratch, rest;
    std::vector<std::pair<ObjectId, std::unique_ptr<DrawTarget>>> pictures;
    unsigned noArray = 0;

    Eye eye;
    struct Stretch {
        float from, to;
    };
    static bool IsOpen(const std::vector<Stretch>& taken, Stretch);
    std::vector<Stretch> grounds, sceneries;  // of the road that pieces in the scene cover
    DrawList ground, details, restingShadows, restingFigures, shadows, figures, outlined, dissolving;
    Stillness stillness;
    std::size_t halted = 0;  // what the canvas shows, while the game's time stands still
    SpriteView light;
};
