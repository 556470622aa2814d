// Interface of components that a Skeleton animates. For each part the skeleton looks for an object of that name below it; if that
// has no SkeletonPart, the object itself is moved, turned and scaled.
#pragma once
#include "engine/object/Math.h"
#include <string_view>

/// How far a part is from its place at rest.
struct SkeletonPose {
    Vector2 move{0};  // interface units, y up
    float turn = 0;   // degrees
    Vector2 scale{1};
    float alpha = 1;
    bool operator==(const SkeletonPose&) const = default;
};

struct SkeletonPart {
    virtual void SetPose(const SkeletonPose&) = 0;
    virtual void SetLook(std::string_view look) = 0;  // what the skin says for this part
protected:
    ~SkeletonPart() = default;
};
