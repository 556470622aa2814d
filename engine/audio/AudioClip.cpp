#include "engine/audio/AudioClip.h"
#include "engine/data/Content.h"
#include "engine/system/Folders.h"
#include "engine/system/Log.h"
#include <fstream>
#include <sstream>

REGISTER(AudioClip);

std::string AudioClip::GetFile(const std::string& clip) { return Folders::Sounds() / (clip + ".flac"); }

void AudioClip::AddAll(Content& content) {
    std::ifstream file(Folders::Sounds() / "clips.json");
    std::stringstream text;
    if (text << file.rdbuf()) content.Add("sounds/clips.json", text.str());
    else Log::Warning("There are no sounds in {}: ./play renders them.", Folders::Sounds().string());
}

std::vector<std::string> AudioClip::GetProblems() {
    std::vector<std::string> problems;
    std::ifstream file(Folders::Sounds() / "problems.txt");
    for (std::string line; std::getline(file, line);) problems.push_back(line);
    return problems;
}

static AudioClip* FindTake(std::string_view sound, std::size_t number) {
    return Statics<Content>().Find<AudioClip>(fmt::format("{}-{}", sound.substr(1), number));
}

static void AddClips(AudioClips& clips, const JsonValue& from, Reader& reader) {
    const std::string_view name = from.GetText();
    if (name.starts_with('@') && FindTake(name, 1)) {
        for (std::size_t i = 1; AudioClip* take = FindTake(name, i); ++i) clips.push_back(take);
        return;
    }
    Ref<AudioClip> clip;
    reader.Read(clip, from);
    if (clip) clips.push_back(clip);
}

void ValueIo<AudioClips>::Read(AudioClips& clips, const JsonValue& from, Reader& reader) {
    clips.clear();
    if (from.GetKind() != JsonKind::List) return AddClips(clips, from, reader);
    for (const JsonValue& item : from.GetItems()) AddClips(clips, item, reader);
}
void ValueIo<AudioClips>::Write(const AudioClips& clips, JsonWriter& to, const Names& names) {
    ValueIo<std::vector<Ref<AudioClip>>>::Write(clips, to, names);
}
