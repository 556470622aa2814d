// A list that data must fill, as a Needed reference must be set: Filled<Needed<BenchRowPrice>> prices. It always has an element: one
// that says nothing, until data gives better ones. So whoever takes the last one gets one.
#pragma once
#include "engine/data/Fields.h"

class JsonValue;
class Reader;
template <class T> struct ValueIo;

template <class T>
struct Filled : std::vector<T> {
    Filled() : std::vector<T>(1) {}
    using std::vector<T>::operator=;
    bool isGiven = false;  // by data
};

void RefuseEmptyList(const JsonValue&, Reader&);

template <class T> struct ValueIo<Filled<T>> : ValueIo<std::vector<T>> {
    static void Read(Filled<T>& list, const JsonValue& from, Reader& reader) {
        std::vector<T> given;
        ValueIo<std::vector<T>>::Read(given, from, reader);
        list.isGiven = true;
        if (given.empty()) RefuseEmptyList(from, reader);
        else list = std::move(given);
    }
    static bool IsMissing(const Filled<T>& list) { return !list.isGiven; }
};
