// A sound or a piece of music, such as "@pistol-1". The build renders them from the descriptions in content/look/sounds.
#pragma once
#include "engine/object/ConfigAsset.h"

class Content;

class AudioClip : public ConfigAsset {
public:
    float length = 0;  // seconds at normal pitch
    float bar = 0;     // for music: the length of a bar in seconds; 0 for sounds

    bool IsMusic() const { return bar > 0; }
    static std::string GetFile(const std::string& clip);  // of the clip with this name
    static void AddAll(Content&);                   // to be called before the game's own content is loaded, which refers to the clips
    static std::vector<std::string> GetProblems();  // mistakes that the build found in the descriptions

    FIELDS(AudioClip, ConfigAsset, length, bar)
};

/// Several clips, of which one is played at random. Content lists them, or names all takes of a sound at once: "@pistol".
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
