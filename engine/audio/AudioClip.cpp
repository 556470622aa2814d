#include "engine/audio/AudioClip.h"
#include "engine/data/Content.h"

REGISTER(AudioClip);

float AudioClip::GetLength() const { return std::max(length, 0.f); }

static void AddTakes(AudioClips& clips, const JsonValue& from, Reader& reader) {
    auto take = [&](std::size_t number) { return Statics<Content>().Find<AudioClip>(fmt::format("{}-{}", from.GetText().substr(1), number)); };
    if (from.GetText().starts_with('@') && take(1)) {
        for (std::size_t i = 1; take(i); ++i) clips.push_back(take(i));
        return;
    }
    if (Ref<AudioClip> clip; reader.Read(clip, from), clip) clips.push_back(clip);
}

void ValueIo<AudioClips>::Read(AudioClips& clips, const JsonValue& from, Reader& reader) {
    clips.clear();
    if (from.GetKind() != JsonKind::List) return AddTakes(clips, from, reader);
    for (const JsonValue& item : from.GetItems()) AddTakes(clips, item, reader);
}
void ValueIo<AudioClips>::Write(const AudioClips& clips, JsonWriter& to, const Names& names) {
    ValueIo<std::vector<Ref<AudioClip>>>::Write(clips, to, names);
}
