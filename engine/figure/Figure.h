// A kind of figure, weapon or prop, as FigureLibrary has read it: its joints, movements and solid parts. Its meshes are built
// when it is first drawn (MeshPool). A FigureModel shows one in the world.
#pragma once
#include "engine/figure/FigurePlan.h"

struct Joint {
    std::string name;
    int parent = -1;
    Vector3 at{0}, posture{0};
    bool isLeft = false;  // posture and movement are mirrored
};

enum Channel { Pitch, Yaw, Roll, Side, Up, Ahead, Size, channelCount };

struct JointCurve {
    int joint;
    Channel channel;
    std::vector<float> keys;
    float At(float time, bool loops) const;  // a smooth curve through all keys; time 1 is the end of the movement
};

using JointMove = std::array<float, channelCount>;

/// A movement, such as a step or a blow, fitted to the joints of one figure.
struct Motion {
    float seconds = 1;
    bool loops = false;
    float stride = 0;  // metres that the figure walks in one cycle
    std::vector<JointCurve> curves;
};

/// A movement's part in a pose. Each is blended over the ones before it, by its weight.
struct PlayedMotion {
    const Motion* motion = nullptr;                    // null: no movement, only the posture
    float time = 0;                                    // 1 is the end of the movement
    float weight = 1;
    const std::vector<std::uint8_t>* joints = nullptr;  // 1 for each joint that it moves; null: all
};

/// One solid of a figure, with its colours for each look.
struct Part {
    PartPlan plan;
    std::vector<int> joints;
    std::vector<Vector3> colors, fades;  // by look; if there are fewer, they repeat
};

struct Figure {
    std::string name;
    std::vector<Joint> joints{{"root"}};
    OrderedMap<std::string, Motion> motions;  // by role
    OrderedMap<std::string, std::string> holds;  // what it holds at first, by joint
    std::vector<Part> parts;
    std::vector<Matrix> rest; // the places of the joints without any movement
    std::vector<int> lights;  // joints named "light...", where lamps shine
    std::vector<int> cloth;   // joints named "scarf...", from the shoulders on: scarves, capes and plumes, moved by LetClothFollow
    int looks = 1;
    float width = 0.8f, dust = 0, varies = 0;  // as in FigurePlan
    Vector3 middle{0};        // of the sphere around it at rest; `reach` is its radius
    float reach = 1;
    bool isHeld = false;      // a weapon: isn't darkened towards the ground
    int number = 0;           // its index in the FigureLibrary

    int Find(std::string_view joint) const;                 // -1 if there is none
    std::vector<int> FindBoth(std::string_view joint) const;  // "arm" finds armR and armL; empty if there is none
    const Motion* FindMotion(std::string_view role) const;
};

/// Blends a movement over what the joints already do. Swing scales it and moment shifts its time, so that figures differ.
void LayMotion(const Figure&, const PlayedMotion&, std::span<JointMove> moves, float swing = 1, float moment = 0);

/// Moves scarves, capes and plumes: each link follows the turn of the trunk a little later than the link before it, and swings
/// past it.
void LetClothFollow(const Figure&, std::span<const PlayedMotion>, std::span<JointMove> moves, float swing = 1, float moment = 0);

/// The matrix for a position and a turn, given as pitch, yaw and roll in degrees.
Matrix PlaceOf(Vector3 at, Vector3 turn);
std::vector<Matrix> WorkOutRest(const Figure&);
/// The corners of all its solids at rest, for a picture that has to show all of it.
std::vector<Vector3> WorkOutCorners(const Figure&);
