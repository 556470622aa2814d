// What a file below content/look/figures or content/look/props says. A body is put together from simple solids that hang
// on joints; x is right, y up, z ahead; metres and degrees; the feet stand at 0.
#pragma once
#include "engine/data/Registry.h"

/// The colours of one name: a single one, or one for each look.
struct ColorChoice {
    std::vector<std::string> names;  // of the palette, or "#rrggbb"
};
/// ["chest", 0.3, 0.4, 0]: what it hangs on, and where. Beside the middle it exists on both sides: armR and armL.
struct JointPlan {
    std::string parent;
    Vector3 at{0};
};

/// One solid, as width, height and depth.
struct PartPlan {
    std::string on;                                   // a joint; "arm" means both
    std::optional<Vector3> box, wedge, ball, tube, pill;
    Vector3 at{0}, turn{0};
    std::string color = "#808080", fade;              // fade: the colour at its lower end
    Vector3 top{1}, lean{0};                          // its upper end is so much wider, and so far aside
    float soft = 0.16f;                               // the bevel, as a share of its thinnest side
    float glow = 0;
    int look = -1;                                    // only on that look
    int since = 0;                                    // on that look and all later ones: a building grows
    bool near = false;                                // left out far away
    bool both = false;                                // and its mirror image
    Vector4 repeat{1, 0, 0, 0};                       // how often, and how far apart
    FIELDS(PartPlan, NoBase, on, box, wedge, ball, tube, pill, at, turn, color, fade, top, lean, soft, glow, look, since, near, both, repeat)
};

struct FigurePlan {
    std::string about;
    std::string extends;                            // takes over all of another figure; the rest is laid over it
    OrderedMap<std::string, ColorChoice> colors;
    int looks = 0;
    OrderedMap<std::string, JointPlan> joints;
    OrderedMap<std::string, Vector3> posture;       // pitch, yaw and roll of joints at rest
    OrderedMap<std::string, std::string> motions;   // what it does in a role: "walk": "shamble"; any other movement goes by its own name
    OrderedMap<std::string, std::string> holds;     // a joint, and what it has there
    float width = 0;                                // room that it takes in a crowd
    float dust = -1;                                // how much of the place's dust lies on it
    float varies = -1;                              // how far one differs from the next in size and step
    std::vector<PartPlan> parts;
    FIELDS(FigurePlan, NoBase, about, extends, colors, looks, joints, posture, motions, holds, width, dust, varies, parts)
};

/// Numbers that a joint runs through, spread evenly over the movement and added to its posture.
struct JointMoves {
    std::vector<float> pitch, yaw, roll, side, up, ahead;
    std::vector<float> size;  // 0.5: half as large again, with all that hangs on it
    static constexpr Limit limits[] = {{"size", {-1, 100}}};
    FIELDS(JointMoves, NoBase, pitch, yaw, roll, side, up, ahead, size)
};
struct MotionPlan {
    float seconds = 1;
    bool loops = false;  // and the left side follows half a cycle later
    float stride = 0;    // metres that a cycle of steps covers
    OrderedMap<std::string, JointMoves> joints;  // one motion fits many bodies: joints that a body lacks are left out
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
