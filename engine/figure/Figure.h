// A kind of figure, weapon or prop, read and ready to be moved: its joints and movements. Meshes are made of it when it is
// first drawn.
#pragma once
#include "engine/figure/FigurePlan.h"

struct Joint {
    std::string name;
    int parent = -1;
    Vector3 at{0}, posture{0};
    bool isLeft = false;  // mirrors posture and movement
};

enum Channel { Pitch, Yaw, Roll, Side, Up, Ahead, Size, channelCount };

struct JointCurve {
    int joint;
    Channel channel;
    std::vector<float> keys;
    float At(float time, bool loops) const;  // through all keys, without a corner; time counts whole movements
};

using JointMove = std::array<float, channelCount>;

/// A movement, fitted to the joints of one figure.
struct Motion {
    float seconds = 1;
    bool loops = false;
    float stride = 0;
    std::vector<JointCurve> curves;
};

/// A movement's part in a pose. Each lies over the ones before it, as far as its weight goes.
struct PlayedMotion {
    const Motion* motion = nullptr;                    // none: the posture alone
    float time = 0;                                    // counts whole movements
    float weight = 1;
    const std::vector<std::uint8_t>* joints = nullptr;  // those that it moves; none means all
};

/// A solid with the file's colours put in: one set for each look.
struct Part {
    PartPlan plan;
    std::vector<int> joints;
    std::vector<Vector3> colors, fades;  // by look; the last serves all further ones
};

struct Figure {
    std::string name;
    std::vector<Joint> joints{{"root"}};
    OrderedMap<std::string, Motion> motions;  // by role
    OrderedMap<std::string, std::string> holds;
    std::vector<Part> parts;
    std::vector<Matrix> rest; // where the joints stand without any movement
    std::vector<int> lights;  // joints named "light...": they shine
    std::vector<int> cloth;   // joints named "scarf...", from the shoulders on: scarves, capes and plumes follow the trunk late
    int looks = 1;
    float width = 0.8f, dust = 0, varies = 0;
    Vector3 middle{0};        // of the ball around it, as it stands at rest
    float reach = 1;
    bool isHeld = false;      // a weapon: no ground darkens it
    int number = 0;           // its own in the library

    int Find(std::string_view joint) const;                 // -1 for none
    std::vector<int> FindBoth(std::string_view joint) const;  // "arm" is both; empty for none
    const Motion* FindMotion(std::string_view role) const;
};

/// Lays a movement over what the joints do already. Swing and moment make one figure differ from the next.
void LayMotion(const Figure&, const PlayedMotion&, std::span<JointMove> moves, float swing = 1, float moment = 0);

/// Each link of the cloth shows how the trunk stood a little earlier than the one before it, and swings past.
void LetClothFollow(const Figure&, std::span<const PlayedMotion>, std::span<JointMove> moves, float swing = 1, float moment = 0);

/// Position and turn as pitch, yaw and roll.
Matrix PlaceOf(Vector3 at, Vector3 turn);
std::vector<Matrix> WorkOutRest(const Figure&);
/// The corners of all its solids at rest: a picture of it must have room for them.
std::vector<Vector3> WorkOutCorners(const Figure&);
