#include "engine/view/draw/FigurePass.h"
#include <epoxy/gl.h>

static void* BufferPlace(std::size_t offset) { return reinterpret_cast<void*>(offset); }

FigurePass::FigurePass(MeshPool& pool) : pool(pool) {
    glGenVertexArrays(1, &array);
    glGenBuffers(1, &instanceBuffer);
    glGenBuffers(1, &rowBuffer);
    glBindVertexArray(array);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, pool.GetIndexBuffer());
    glBindBuffer(GL_ARRAY_BUFFER, pool.GetVertexBuffer());
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), BufferPlace(offsetof(Vertex, position)));
    glVertexAttribPointer(1, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), BufferPlace(offsetof(Vertex, normal)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), BufferPlace(offsetof(Vertex, color)));
    glVertexAttribIPointer(3, 2, GL_UNSIGNED_BYTE, sizeof(Vertex), BufferPlace(offsetof(Vertex, joint)));
    glBindBuffer(GL_ARRAY_BUFFER, instanceBuffer);
    glVertexAttribIPointer(4, 1, GL_UNSIGNED_INT, sizeof(Instance), nullptr);
    glVertexAttribPointer(5, 4, GL_FLOAT, GL_FALSE, sizeof(Instance), BufferPlace(offsetof(Instance, cover)));
    glVertexAttribPointer(6, 4, GL_FLOAT, GL_FALSE, sizeof(Instance), BufferPlace(offsetof(Instance, tint)));
    glVertexAttribPointer(7, 4, GL_FLOAT, GL_FALSE, sizeof(Instance), BufferPlace(offsetof(Instance, state)));
    for (GLuint place = 0; place < 8; ++place) glEnableVertexAttribArray(place);
    for (GLuint place = 4; place < 8; ++place) glVertexAttribDivisor(place, 1);
    glGenTextures(1, &rowTexture);
    glBindTexture(GL_TEXTURE_BUFFER, rowTexture);
    glBindBuffer(GL_TEXTURE_BUFFER, rowBuffer);
    glBufferData(GL_TEXTURE_BUFFER, 64, nullptr, GL_STREAM_DRAW);
    glTexBuffer(GL_TEXTURE_BUFFER, GL_RGBA32F, rowBuffer);
}

FigurePass::~FigurePass() {
    glDeleteVertexArrays(1, &array);
    for (unsigned buffer : {instanceBuffer, rowBuffer}) glDeleteBuffers(1, &buffer);
    glDeleteTextures(1, &rowTexture);
}

void FigurePass::BeginPlaces() {
    rows.clear();
    AddPlace(Matrix(1));  // row 0, the default of Instance: for what never moves
}

std::uint32_t FigurePass::AddPlace(const Matrix& place) {
    auto row = std::uint32_t(rows.size());
    for (int axis = 0; axis < 3; ++axis) rows.emplace_back(place[0][axis], place[1][axis], place[2][axis], place[3][axis]);
    return row;
}

void FigurePass::SendPlaces() {
    pool.Upload();
    glBindBuffer(GL_TEXTURE_BUFFER, rowBuffer);
    glBufferData(GL_TEXTURE_BUFFER, GLsizeiptr(rows.size() * sizeof(Vector4)), rows.data(), GL_STREAM_DRAW);
}

std::size_t FigurePass::HashPlaces() const {
    return std::hash<std::string_view>()({reinterpret_cast<const char*>(rows.data()), rows.size() * sizeof(Vector4)});
}

/// Flushes every few thousand triangles: without a graphics card their pixels are then filled while the next ones are prepared.
void FigurePass::CountTriangles(int more) {
    if ((unfilled += more) > 12'000) {
        glFlush();
        unfilled = 0;
    }
}

void FigurePass::Draw(const Shader& shader, DrawList& list, bool inOrder) {
    if (list.items.empty()) return;
    auto& items = list.items;
    if (!inOrder)
        std::ranges::sort(items, {}, [](const DrawList::Item& item) { return std::pair(item.isMirrored, item.mesh.firstIndex); });
    instances.clear();
    for (auto& item : items) instances.push_back(item.instance);

    shader.Use();
    glBindVertexArray(array);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_BUFFER, rowTexture);
    glBindBuffer(GL_ARRAY_BUFFER, instanceBuffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(instances.size() * sizeof(Instance)), instances.data(), GL_STREAM_DRAW);
    for (std::size_t from = 0, to; from < items.size(); from = to) {
        auto& [mesh, _, isMirrored] = items[from];
        for (to = from + 1; to < items.size() && items[to].mesh.firstIndex == mesh.firstIndex && items[to].isMirrored == isMirrored;) ++to;
        glFrontFace(isMirrored ? GL_CCW : GL_CW);  // the world is left-handed: x to the right, y up, z ahead
        glDrawElementsInstancedBaseVertexBaseInstance(GL_TRIANGLES, mesh.indexCount, GL_UNSIGNED_SHORT, BufferPlace(std::size_t(mesh.firstIndex) * 2),
                                                      GLsizei(to - from), mesh.firstVertex, GLuint(from));
        CountTriangles(mesh.indexCount / 3 * int(to - from));
    }
    glFrontFace(GL_CW);
}
