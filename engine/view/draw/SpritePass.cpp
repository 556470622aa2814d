#include "engine/view/draw/SpritePass.h"
#include "engine/view/draw/ShaderTexts.h"
#include <epoxy/gl.h>

SpritePass::SpritePass() : shader("sprites", ShaderTexts::spriteVertex, ShaderTexts::spriteFragment) {
    glGenVertexArrays(1, &array);
    glGenBuffers(1, &buffer);
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Corner), reinterpret_cast<void*>(offsetof(Corner, position)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Corner), reinterpret_cast<void*>(offsetof(Corner, spot)));
    glVertexAttribPointer(2, 4, GL_FLOAT, GL_FALSE, sizeof(Corner), reinterpret_cast<void*>(offsetof(Corner, color)));
    for (GLuint place = 0; place < 3; ++place) glEnableVertexAttribArray(place);
}
SpritePass::~SpritePass() {
    glDeleteVertexArrays(1, &array);
    glDeleteBuffers(1, &buffer);
}

void SpritePass::AddQuad(const Vector3 (&places)[4], const Vector2 (&spots)[4], const Vector4 (&colors)[4]) {
    for (int corner : {0, 1, 2, 0, 2, 3}) corners.push_back({places[corner], spots[corner], colors[corner]});
}

void SpritePass::Add(const SoftSpot& sprite, Vector3 eye, Vector3 right, Vector3 up) {
    bool isRound = sprite.along == Vector3(0);
    Vector3 along = isRound ? right * sprite.radius : sprite.along, side = glm::cross(along, eye - sprite.at);
    float length = glm::length(side);
    if (!isRound && length < 1e-6f) return;
    Vector3 across = (isRound ? up : side / length) * sprite.radius;
    float end = sprite.isEven ? 0 : 1;
    AddQuad({sprite.at - along - across, sprite.at + along - across, sprite.at + along + across, sprite.at - along + across},
            {{-end, -1}, {end, -1}, {end, 1}, {-end, 1}}, {sprite.color, sprite.color, sprite.color, sprite.color});
}

void SpritePass::Add(const ArcPiece& piece) {
    constexpr Vector2 soft(0, -1), sharp(0, 0.35f);
    AddQuad({piece.inner[0], piece.inner[1], piece.outer[1], piece.outer[0]}, {soft, soft, sharp, sharp},
            {piece.color[0], piece.color[1], piece.color[1], piece.color[0]});
}

void SpritePass::Draw(const Matrix& view) {
    if (corners.empty()) return;
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    shader.Use();
    shader.Set("view", view);
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(corners.size() * sizeof(Corner)), corners.data(), GL_STREAM_DRAW);
    glDrawArrays(GL_TRIANGLES, 0, GLsizei(corners.size()));
    glDisable(GL_BLEND);
    corners.clear();
}
