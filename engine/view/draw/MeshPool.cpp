#include "engine/view/draw/MeshPool.h"
#include <epoxy/gl.h>

MeshPool::MeshPool() { glGenBuffers(2, buffers); }
MeshPool::~MeshPool() { glDeleteBuffers(2, buffers); }

MeshRange MeshPool::Get(const Figure& figure, int look, Detail detail) {
    if (byFigure.size() <= std::size_t(figure.number)) byFigure.resize(std::size_t(figure.number) + 1);
    auto& looks = byFigure[figure.number];
    if (looks.size() <= std::size_t(look)) looks.resize(std::size_t(std::max(look + 1, figure.looks)));
    Known& known = looks[look][detail.level * 2 + detail.isShadow];
    if (!std::exchange(known.isMade, true)) known.mesh = BuildMesh(figure, look, detail, store);
    return known.mesh;
}

void MeshPool::Upload() {
    if (sentVertices == store.vertices.size()) return;
    sentVertices = store.vertices.size();
    glBindVertexArray(0);
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(store.vertices.size() * sizeof(Vertex)), store.vertices.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(store.indices.size() * sizeof(std::uint16_t)), store.indices.data(), GL_STATIC_DRAW);
}
