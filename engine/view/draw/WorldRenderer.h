// Draws the world that the cameras show: the sky, then the ground, shadows on it, figures, the outlines of some of them, and
// glowing sprites. The order matters, because the ground's alpha says how much shadow it still takes. What stands still is drawn
// before all that moves, and kept as a picture (Stillness).
#pragma once
#include "engine/view/draw/FigurePass.h"
#include "engine/view/draw/SpritePass.h"
#include "engine/view/draw/Stillness.h"
#include "engine/view/surroundings/RoadArt.h"

class Camera;
class FigureModel;
class LivePicture;

class WorldRenderer {
public:
    WorldRenderer();

    /// Draws the LivePictures that the interface shows in this frame. Returns whether any of them wasn't there before.
    bool DrawPictures();
    // Draw what the main camera sees, and copy it into a framebuffer. `hidden` is how many rows at the foot the interface covers.
    // Draw returns the number of the picture, which is another one whenever it looks different; 0 if there is no camera.
    int Draw(Vector2Int size, int hidden);
    void Show(unsigned frame, Vector2Int size, int hidden) { Smooth(canvas, frame, size, hidden); }
    void Tidy(bool isInView);  // drops the meshes if there are many
    void Forget();             // drops all that was drawn in earlier frames and would be shown again

private:
    struct Eye {  // the view of the camera that is drawn
        Matrix view{1};
        Vector3 at{0}, right{1, 0, 0}, up{0, 1, 0}, ahead{0, 0, 1};
        float zoom = 1;  // 1 for a field of view of 60 degrees
        float tall = 1;  // above 1 for pictures taller than 9:16, which show more above and below, not smaller figures
        float nearZ = 0, farZ = 0;  // the stretch of road in view
        int hidden = 0;  // rows at the foot that the interface covers
        bool isPicture = false;
        const Camera* camera = nullptr;
    };

    bool DrawPicture(Camera&);
    bool DrawStill(LivePicture&);
    void DropOldPictures();
    void DrawWorld(DrawTarget&, Vector2Int size);
    void LookThrough(const Camera&, bool isPicture);
    void MeasureRoad(const Camera&);

    void Gather();
    std::size_t HashView(Vector2Int size);  // changes whenever the picture would, but for the weather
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
    void Smooth(const DrawTarget& from, unsigned frame, Vector2Int size, int hidden = 0);

    MeshPool pool;
    FigurePass pass{pool};
    SpritePass sprites;
    RoadArt road;
    Shader figure, shadow, line, dissolve, smooth, enlarge;
    DrawTarget canvas, scratch, rest;
    struct Drawn {
        Ref<LivePicture> picture;
        std::unique_ptr<DrawTarget> target;
    };
    std::vector<Drawn> pictures;
    unsigned noArray = 0;

    Eye eye;
    struct Stretch {
        float from, to;
    };
    static bool IsOpen(const std::vector<Stretch>& taken, Stretch);
    std::vector<Stretch> grounds, sceneries;  // stretches of road that RoadPieces of the scene cover
    DrawList ground, details, restingShadows, restingFigures, shadows, figures, outlined, dissolving;
    Stillness stillness;
    struct Halt {
        std::size_t view = 0;  // its HashView
        Weather weather;
        bool operator==(const Halt&) const = default;
    };
    std::optional<Halt> halted;  // while the game is paused: what the canvas shows
    int drawn = 0;  // how often the canvas was drawn
    SpriteView light;
};
