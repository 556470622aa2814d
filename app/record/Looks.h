// Writes down each second, as a number for each kind, what a player could see and hear, what he would keep, and what was reported of
// him: "--looks". It only watches, and two games that look alike have the same numbers, in whatever order things were made.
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
