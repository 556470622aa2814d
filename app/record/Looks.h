// Prints checksums of the game once a second, --looks: of what a player could see and hear, of his progress, and of the reports.
// Two games that look alike have the same numbers, in whatever order their objects were created. It doesn't influence the game.
//   looks: 431 figures=5be01c7a screens=90d2f1e4 effects=0 sounds=77b3a9c0 progress=275a1600 reports=d3e69085
// tools/same-game compares them.
#pragma once
#include "engine/object/Component.h"

class Looks : public Component {
public:
    static void Begin();
    FIELDS(Looks, Component)

protected:
    void OnAfterFrame() override;

private:
    int nextSecond = 0;
};
