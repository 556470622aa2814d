/*
 * Measures all figures below the object together, then scales and moves the object so that their
 * common box is centred on its parent's origin.
 */
#include "game/ui/render/ShownWhole.h"
#include "engine/data/Registry.h"
#include "engine/figure/Figure.h"
#include "engine/figure/FigureModel.h"

REGISTER(ShownWhole);

void ShownWhole::OnEnable() {
    SceneObject& object = GetObject();
    Vector3 low(1e9f), high(-1e9f);
    for (auto* model : object.GetAllInChildren<FigureModel>(true)) {
        // Measured relative to the object, so its present scale and position cancel out and
        // enabling it again doesn't add up.
        Matrix place = glm::inverse(object.GetPlace()) * model->GetObject().GetPlace();
        if (model->GetShape())
            for (Vector3 corner : WorkOutCorners(*model->GetShape())) {
                Vector3 at = place * Vector4(corner, 1);
                low = glm::min(low, at);
                high = glm::max(high, at);
            }
    }
    // Without any shape, low is still above high, and the object stays as it is.
    if (low.x > high.x) return;
    float scale = size / std::max(high.x - low.x, high.y - low.y);
    object.SetLocalScale(Vector3(scale));
    // With size 1 and a box that is widest across, from x = 1 to 3, the scale is 0.5 and x becomes
    // -1, which brings the middle to 0.
    object.SetLocalPosition((low + high) * -0.5f * scale);
}
