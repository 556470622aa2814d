// The format of a figure's file, for example in content/look/figures or content/look/props. A figure is built of simple solids
// that hang on joints. x is right, y up, z ahead; lengths are metres, angles degrees; the feet stand at 0.
#pragma once
#include "engine/data/Registry.h"

/// A named colour of a figure: a single one, or one for each look.
struct ColorChoice {
    std::vector<std::string> names;  // names of the palette, or "#rrggbb"
};
/// A joint: ["chest", 0.3, 0.4, 0] says which joint it hangs on, and where. If x isn't 0, it exists on both sides, as armR and
/// armL, except in weapons.
struct JointPlan {
    std::string parent;
    Vector3 at{0};
};

/// One solid. Its shape is one of box, wedge, ball, tube and pill, with width, height and depth.
struct PartPlan {
    std::string on;                                   // the joint that it hangs on; "arm" means armR and armL
    std::optional<Vector3> box, wedge, ball, tube, pill;
    Vector3 at{0}, turn{0};
    std::string color = "#808080", fade;              // fade: the colour at its lower end, if it is another one
    Vector3 top{1}, lean{0};                          // of its upper end: how much wider it is, and how far moved aside
    float soft = 0.16f;                               // the bevel, as a share of its thinnest side
    float glow = 0;
    int look = -1;                                    // exists only in that look
    int since = 0;                                    // exists in that look and all later ones, for buildings that grow
    bool near = false;                                // only seen from near
    bool both = false;                                // also adds its mirror image
    Vector4 repeat{1, 0, 0, 0};                       // how often, and the distance between two
    Vector3 GetSize() const { return box ? *box : wedge ? *wedge : ball ? *ball : tube ? *tube : pill.value_or(Vector3(0.1f)); }
    FIELDS(PartPlan, NoBase, on, box, wedge, ball, tube, pill, at, turn, color, fade, top, lean, soft, glow, look, since, near, both, repeat)
};

struct FigurePlan {
    std::string about;
    std::string extends;                            // takes over all of another figure; what is said here is added or replaces it
    OrderedMap<std::string, ColorChoice> colors;
    int looks = 0;
    OrderedMap<std::string, JointPlan> joints;
    OrderedMap<std::string, Vector3> posture;       // the turn of joints at rest: pitch, yaw and roll
    OrderedMap<std::string, std::string> motions;   // its movement for a role: "walk": "shamble". Others are found by their own names
    OrderedMap<std::string, std::string> holds;     // what it holds, by joint
    float width = 0;                                // the room that it takes in a crowd
    float dust = -1;                                // how much dust of the landscape lies on it
    float varies = -1;                              // how much figures of this kind differ in size and movement
    std::vector<PartPlan> parts;
    FIELDS(FigurePlan, NoBase, about, extends, colors, looks, joints, posture, motions, holds, width, dust, varies, parts)
};

/// How a movement moves one joint: keys that are spread evenly over its time, and added to the posture.
struct JointMoves {
    std::vector<float> pitch, yaw, roll, side, up, ahead;
    std::vector<float> size;  // 0.5: half as large again; also scales all that hangs on the joint
    static constexpr Limit limits[] = {{"size", {-1, 100}}};
    FIELDS(JointMoves, NoBase, pitch, yaw, roll, side, up, ahead, size)
};
struct MotionPlan {
    float seconds = 1;
    bool loops = false;  // the left side then follows half a cycle later
    float stride = 0;    // metres that the figure walks in one cycle
    OrderedMap<std::string, JointMoves> joints;  // joints that a figure lacks are ignored, so one movement fits many figures
    static constexpr Limit limits[] = {{"seconds", {0.01, 600}}};
    FIELDS(MotionPlan, NoBase, seconds, loops, stride, joints)
};

template <> struct ValueIo<ColorChoice> {
    static void Read(ColorChoice& choice, const JsonValue& from, Reader& reader) {
        if (from.GetKind() == JsonKind::List) reader.Read(choice.names, from);
        else reader.Read(choice.names.emplace_back(), from);
    }
    static void Write(const ColorChoice&, JsonWriter& to, const Names&) { to.Null(); }  // never saved
};
template <> struct ValueIo<JointPlan> {
    static void Read(JointPlan& joint, const JsonValue& from, Reader& reader) {
        auto items = from.GetItems();
        if (items.size() != 4) return reader.AddProblem(from, "expected [\"parent\", x, y, z]");
        reader.Read(joint.parent, items[0]);
        for (int axis = 0; axis < 3; ++axis) reader.Read(joint.at[axis], items[std::size_t(axis) + 1]);
    }
    static void Write(const JointPlan&, JsonWriter& to, const Names&) { to.Null(); }
};
