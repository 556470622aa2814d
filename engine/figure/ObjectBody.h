// Lets movements play on an object that is no figure: a card that lands, a button that pops. The object itself is the
// joint "root", what lies below it goes by its names. Movements are added to how everything lay when it began.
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
        JointMove last{};  // what it did in the frame before
    };
    void Add(SceneObject&, int parent);

    Figure shape;
    std::vector<Limb> limbs;
    std::vector<PlayedMotion> motions;
    std::vector<JointMove> moves;
};
