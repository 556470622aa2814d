/*
 * Treats a tree of objects as a Figure, so that motions made for joints can move them. The
 * constructor records where each object rests; Show sums the motions and writes the result over
 * that rest. Joints, limbs and moves share one index.
 */
#include "engine/figure/ObjectBody.h"
#include "engine/figure/FigureLibrary.h"

ObjectBody::ObjectBody(SceneObject& root) {
    shape.joints.clear();
    Add(root, -1);
    shape.joints.front().name = "root";
    Figures().AddMotions(shape);
}

void ObjectBody::Add(SceneObject& object, int parent) {
    int index = int(limbs.size());
    shape.joints.push_back({object.name, parent});
    limbs.push_back({&object, object.GetLocalPosition(), object.GetLocalDegrees(), object.GetLocalScale()});
    for (auto& child : object.GetChildren()) Add(*child, index);
}

/// Applies the motions to the objects. Only changes what a motion moves: the layout or other code may place the rest.
void ObjectBody::Show() {
    moves.assign(limbs.size(), {});
    for (const PlayedMotion& one : motions) LayMotion(shape, one, moves);
    for (std::size_t i = 0; i < limbs.size(); ++i) {
        auto& [object, position, degrees, scale, last] = limbs[i];
        const JointMove& now = moves[i];
        // When a motion ends, its channels return to 0 and differ from the last frame once more,
        // which puts the object back at rest.
        if (!object || now == last) continue;
        // Compares a range including its last channel, so Pitch to Roll and Side to Ahead must
        // stay adjacent.
        auto differs = [&](Channel from, Channel to) { return !std::equal(now.begin() + from, now.begin() + to + 1, last.begin() + from); };
        if (differs(Pitch, Roll)) object->SetLocalDegrees(degrees + Vector3(now[Pitch], now[Yaw], now[Roll]));
        if (differs(Side, Ahead)) object->SetLocalPosition(position + Vector3(now[Side], now[Up], now[Ahead]));
        if (differs(Size, Size)) object->SetLocalScale(scale * (1 + now[Size]));
        last = now;
    }
}
