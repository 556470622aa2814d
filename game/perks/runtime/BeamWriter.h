// A beam from the sky that writes on the road: it runs along its strokes, and they glow behind it, and cool down.
#pragma once
#include "engine/object/Component.h"

class LineEffect;

class BeamWriter : public Component {
public:
    float seconds = 1.5f;         // battle seconds for all of it
    float glowSeconds = 0.35f, coolSeconds = 0.6f;  // of each stroke, once it is written
    Needed<SceneObject> strokes;  // its lines; those that begin alike are one stroke and its glow
    Needed<SceneObject> beam;     // stands where it writes; its lines lead up to the source
    Vector3 source{0, 20, 20};    // beside this object

    FIELDS(BeamWriter, Component, seconds, glowSeconds, coolSeconds, strokes, beam, source)

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    struct Line {
        Ref<LineEffect> line;
        std::vector<Vector3> points;
        int begins = 0;  // so many points are written before it
        float width = 0;
    };
    void MoveBeam(Vector3 to);

    std::vector<Line> lines;
    int count = 0;
    float time = 0;
};
