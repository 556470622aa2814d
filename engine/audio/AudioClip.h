// A sound or a piece of music: "@pistol-1". content/look/sounds describes them, and the build renders them from there.
#pragma once
#include "engine/object/ConfigAsset.h"

class AudioClip : public ConfigAsset {
public:
    /// Seconds at its own speed; 0 if it was never rendered, which is logged once.
    float GetLength() const;

    FIELDS(AudioClip, ConfigAsset)

private:
    mutable float length = -1;
};

/// Clips of which one is picked each time. Data lists them, or names all takes of a sound at once: "@pistol".
struct AudioClips : std::vector<Ref<AudioClip>> {
    using vector::vector;
};

class JsonValue;
class JsonWriter;
class Names;
class Reader;
template <class T> struct ValueIo;
template <> struct ValueIo<AudioClips> {
    static void Read(AudioClips&, const JsonValue&, Reader&);
    static void Write(const AudioClips&, JsonWriter&, const Names&);
};
