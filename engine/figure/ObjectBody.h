// Lets an Animator move plain objects without a figure, such as a card that lands or a button that pops. The object itself is the
// joint "root", those below it are joints by their names. Movements are added to where the objects were at the beginning.
#pragma once
#include "engine/figure/Figure.h"
#include "engine/object/SceneObject.h"

class ObjectBody {
public:
    explicit ObjectBody(SceneObject& root);

    const Figure& GetShape() const { return shape; }
    std::vector<PlayedMotion>& GetMoves() { return motions; }
    void Show();

private:
    struct Limb {
        Ref<SceneObject> object;
        Vector3 position, degrees, scale;
        JointMove last{};  // its movement in the frame before
    };
    void Add(SceneObject&, int parent);

    Figure shape;
    std::vector<Limb> limbs;
    std::vector<PlayedMotion> motions;
    std::vector<JointMove> moves;
};
