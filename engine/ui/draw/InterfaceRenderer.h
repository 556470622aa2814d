// Draws the interface over the world: layer by layer, and each element before those below it in the tree.
#pragma once
#include "engine/ui/draw/Atlas.h"
#include "engine/ui/draw/Brush.h"
#include "engine/ui/draw/Paintings.h"
#include "engine/ui/world/WorldMarks.h"
#include "engine/view/draw/Shader.h"

class Element;

class InterfaceRenderer {
public:
    InterfaceRenderer();
    ~InterfaceRenderer();

    void Gather(Vector2Int size);
    int GetHidden() const { return int(shapes.GetHidden()); }  // how many rows of pixels, from the lower edge up, hide the world completely
    Vector4 FindChange(bool isWorldNew) { return shapes.FindChange(isWorldNew); }  // the pixels that have to be drawn again
    void Draw();  // draws what was gathered into the bound framebuffer
    std::size_t CountRuns() const { return shapes.GetRuns().size(); }

private:
    void Paint(Element&);
    static Rect GetRoomToDraw(const Element&);
    void Send();
    void SendHoles();

    Vector2 size{0};
    Atlas atlas;
    Paintings paintings;
    ShapeList shapes;
    Brush brush{atlas, paintings, shapes};
    WorldMarks marks;
    Shader plain, box, burnt, sprite, letter, veil, rays, live;
    unsigned array = 0, buffer = 0;
};
