// The least and the greatest value of something random, as two numbers in data: [2, 5]. A single number stands for both.
#pragma once
#include "engine/object/Math.h"

struct Span : Vector2 {
    using Vector2::Vector2;
};

#include "engine/data/Registry.h"

template <> struct ValueIo<Span> : ValueIo<Vector2> {
    static void Read(Vector2& span, const JsonValue& from, Reader& reader) {
        ValueIo<Vector2>::Read(span, from, reader);
        if (span.x > span.y) reader.AddProblem(from, fmt::format("from {} to {}?", span.x, span.y));
    }
};
