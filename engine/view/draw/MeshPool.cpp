#include "engine/view/draw/MeshPool.h"
#include <epoxy/gl.h>
#include <bit>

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

bool MeshPool::StartAnew(bool isInView) {
    const std::size_t many = isInView ? 240'000 : 180'000;  // vertices; a battle needs 80,000. The buffers have room for 262,144, 8 MB
    if (store.vertices.size() < many) return false;
    store.vertices.clear();
    store.indices.clear();
    byFigure.clear();
    vertices.count = indices.count = 0;
    return true;
}

/// Sends what was added since the last time. The buffer doubles when it is full: if it grew with each mesh, a driver that draws without a
/// graphics card would leave a hole in the heap each time, too small for the next buffer.
template <class T>
static void SendNew(GLenum kind, const std::vector<T>& all, MeshPool::Sent& sent) {
    if (all.size() > sent.room) {
        sent = {.room = std::bit_ceil(std::max(all.size(), std::size_t(1 << 16)))};
        glBufferData(kind, GLsizeiptr(sent.room * sizeof(T)), nullptr, GL_STATIC_DRAW);
    }
    glBufferSubData(kind, GLintptr(sent.count * sizeof(T)), GLsizeiptr((all.size() - sent.count) * sizeof(T)), all.data() + sent.count);
    sent.count = all.size();
}

void MeshPool::Upload() {
    if (vertices.count == store.vertices.size()) return;
    glBindVertexArray(0);
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    SendNew(GL_ARRAY_BUFFER, store.vertices, vertices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    SendNew(GL_ELEMENT_ARRAY_BUFFER, store.indices, indices);
}
