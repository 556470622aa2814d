// A sound or a piece of music: "@pistol-1". The build renders them from the descriptions in content/look/sounds.
#pragma once
#include "engine/object/ConfigAsset.h"

class Content;

class AudioClip : public ConfigAsset {
public:
    float length = 0;  // seconds at its own speed
    float bar = 0;     // of music: seconds

    bool IsMusic() const { return bar > 0; }
    std::string GetFile() const;
    static void AddAll(Content&);                   // before the game's own content, which refers to them
    static std::vector<std::string> GetProblems();  // mistakes in the descriptions

    FIELDS(AudioClip, ConfigAsset, length, bar)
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
