// The least and the most of something that is drawn by lot, as two numbers in data; a single one stands for both.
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
