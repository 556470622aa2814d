// Names a piece of content without loading it. Data writes it like any reference, "@Brute", and the check finds out
// whether it exists. Streaming.h loads it.
#pragma once
#include "engine/data/Registry.h"

template <class T>
class StreamedRef {
public:
    StreamedRef() = default;
    explicit StreamedRef(std::string key) : key(std::move(key)) {}

    bool IsValid() const { return !key.empty(); }
    const std::string& GetKey() const { return key; }
    bool operator==(const StreamedRef&) const = default;

private:
    std::string key;
};

/// A StreamedRef that data must set.
template <class T> struct Needed<StreamedRef<T>> : StreamedRef<T> {};

template <class T>
struct ValueIo<StreamedRef<T>> {
    static void Read(StreamedRef<T>& ref, const JsonValue& from, Reader& reader) {
        if (from.IsNull()) ref = {};
        else if (reader.FindReference(from, TypeName<T>())) ref = StreamedRef<T>(std::string(from.GetText().substr(1)));
    }
    static void Write(const StreamedRef<T>& ref, JsonWriter& to, const Names&) {
        ref.IsValid() ? to.Text("@" + ref.GetKey()) : to.Null();
    }
};

template <class T> struct ValueIo<Needed<StreamedRef<T>>> : ValueIo<StreamedRef<T>> {
    static void Read(StreamedRef<T>& ref, const JsonValue& from, Reader& reader) {
        if (reader.FindReference(from, TypeName<T>())) ref = StreamedRef<T>(std::string(from.GetText().substr(1)));
    }
    static bool IsMissing(const StreamedRef<T>& ref) { return !ref.IsValid(); }
};
