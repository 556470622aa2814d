// A range of whole numbers, both ends included.
#pragma once
#include "engine/data/Fields.h"
#include "engine/system/Random.h"

struct KV_MinMaxInt {
    int Min = 0, Max = 0;

    int GetRandValue() const { return Random::Range(Min, Max + 1); }
    bool operator==(const KV_MinMaxInt&) const = default;
    FIELDS(KV_MinMaxInt, NoBase, Min, Max)
};
