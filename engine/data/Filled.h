// A list that data must fill, just as it must set a Needed reference: Filled<Needed<BenchRowPrice>> prices. It is never empty: until
// data gives elements it holds a default one, so that code may use front() and back() without a check.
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
