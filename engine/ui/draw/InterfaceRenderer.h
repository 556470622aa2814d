// Draws the interface over the world: every layer, from its top down to the leaves.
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
    int GetHidden() const { return int(shapes.GetHidden()); }  // rows of pixels from the lower edge up that cover the world
    void Draw();                                             // what was gathered, into what is bound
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
