// A sound or a piece of music: "@pistol-1". The build renders them from the descriptions in content/look/sounds.
#pragma once
#include "engine/object/ConfigAsset.h"

class Content;

class AudioClip : public ConfigAsset {
public:
    float length = 0;  // seconds at its own speed
    bool isMusic = false;

    std::string GetFile() const;
    static void AddAll(Content&);                   // before the game's own content, which refers to them
    static std::vector<std::string> GetProblems();  // mistakes in the descriptions

    FIELDS(AudioClip, ConfigAsset, length, isMusic)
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
