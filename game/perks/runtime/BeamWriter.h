// The orbital laser's beam, which writes on the road: it runs along the strokes of a drawing, which glow behind it and cool down.
#pragma once
#include "engine/object/Component.h"

class LineEffect;

class BeamWriter : public Component {
public:
    float seconds = 1.5f;         // battle seconds for the whole drawing
    float glowSeconds = 0.35f, coolSeconds = 0.6f;  // of each stroke, once it is written
    Needed<SceneObject> strokes;  // holds the LineEffects to write; successive ones with the same first point are one stroke and its glow
    Needed<SceneObject> beam;     // moved to the point that is being written; its LineEffects lead up to the source
    Vector3 source{0, 20, 20};    // relative to this object

    FIELDS(BeamWriter, Component, seconds, glowSeconds, coolSeconds, strokes, beam, source)

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    struct Line {
        Ref<LineEffect> line;
        std::vector<Vector3> points;
        int begins = 0;  // how many points of other strokes are written before it
        float width = 0;
    };
    void MoveBeam(Vector3 to);

    std::vector<Line> lines;
    int count = 0;
    float time = 0;
};
