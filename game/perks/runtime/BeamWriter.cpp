#include "game/perks/runtime/BeamWriter.h"
#include "engine/data/Registry.h"
#include "engine/effect/LineEffect.h"
#include "game/level/BattleBoard.h"
#include "game/level/GameSpeed.h"

REGISTER(BeamWriter);

void BeamWriter::OnCreate() {
    for (auto* line : strokes->GetAllInChildren<LineEffect>()) {
        bool isNew = lines.empty() || lines.back().points.front() != line->points.front();
        int begins = isNew ? count : lines.back().begins;
        lines.push_back({line, line->points, begins, line->width});
        count = begins + int(line->points.size());
        line->SetPointCount(0);
    }
}

void BeamWriter::OnFrame() {
    time += BattleDelta();
    float written = std::min(time / seconds, 1.f) * float(count);
    for (auto& [line, points, begins, width] : lines) {
        float writtenAt = seconds * float(begins + int(points.size())) / float(count);
        line->width = width * (1 - glm::smoothstep(0.f, coolSeconds, time - writtenAt - glowSeconds));
        if (written <= float(begins)) continue;
        int last = int(points.size()) - 1, done = std::min(int(written) - begins, last);
        Vector3 tip = glm::mix(points[done], points[std::min(done + 1, last)], written - std::floor(written));
        line->SetPoints(std::span(points).first(std::size_t(done + 1)));
        if (done < last) line->points.push_back(tip);
        MoveBeam(tip);
    }
}

void BeamWriter::MoveBeam(Vector3 to) {
    beam->SetLocalPosition(to);
    for (auto& child : beam->GetChildren())
        if (auto* line = child->Get<LineEffect>()) line->SetPoint(1, source - to);
}
