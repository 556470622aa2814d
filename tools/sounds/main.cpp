// Renders the sounds and the music from their descriptions: ashwalk_sounds FOLDER FILE.json... The build runs it. It only renders
// sounds that have changed. A sound with a mistake is left out, and the mistake is written to problems.txt, from where
// --check-content reports it. clips.json is content that defines an AudioClip for each sound.
#include "tools/sounds/Mixdown.h"
#include <fmt/format.h>
#include <algorithm>
#include <atomic>
#include <cstdio>
#include <deque>
#include <fstream>
#include <mutex>
#include <sndfile.hh>
#include <sstream>
#include <thread>

namespace fs = std::filesystem;

namespace {

struct NoNames final : Names {  // sounds refer to no assets
    void Find(std::string_view, std::vector<Object*>&) const override {}
    std::vector<std::string> All() const override { return {}; }
};

std::string ReadText(const fs::path& path) {
    std::ostringstream text;
    text << std::ifstream(path).rdbuf();
    return text.str();
}

/// One sound file to render.
struct Take {
    std::string name;
    int number;
    std::string title, key;  // "pistol-1"; the key changes whenever the samples may
    std::string file;        // the file that describes it
    const SoundPlan* plan;
    const LoudnessGroup* group;
    double seconds = 0;      // 0 until it is rendered
};

class Workshop {
public:
    Workshop(fs::path folder, std::vector<std::string> files) : folder(std::move(folder)) {
        for (auto& source : {"Notes.cpp", "Synthesiser.cpp", "Orchestra.cpp", "Mixdown.cpp", "SoundPlan.h"})
            tools += ReadText(fs::path("tools/sounds") / source);
        tools += soundfont.string();
        for (auto& file : files) Read(file);
        for (std::size_t i = 0; i < contents.size(); ++i) ListTakes(documents[i], contents[i]);
    }

    void Run() {
        TakeOverOldOnes();
        std::vector<Take*> waiting;
        for (Take& take : takes) if (take.seconds == 0) waiting.push_back(&take);
        std::ranges::stable_sort(waiting, {}, [](Take* take) { return !take->plan->IsMusic(); });  // music first, as it takes longest
        std::atomic<std::size_t> next = 0;
        auto work = [&] {
            Orchestra orchestra(soundfont);
            for (std::size_t i; (i = next++) < waiting.size();) Make(*waiting[i], orchestra);
        };
        std::vector<std::jthread> workers;
        const std::size_t count = std::min<std::size_t>(waiting.size(), std::max(std::thread::hardware_concurrency() / 2, 1u));
        for (std::size_t i = 0; i < count; ++i) workers.emplace_back(work);
        workers.clear();
        if (soundfont.empty() && !waiting.empty()) std::fprintf(stderr, "There is no soundfont (timgm6mb-soundfont): sounds lack their instruments.\n");
    }

    /// Writes clips.json last, so that an interrupted run isn't taken for a finished one.
    void WriteResults() const {
        RemoveLeftovers();
        std::ofstream(folder / "problems.txt") << problems;
        std::fputs(problems.c_str(), stderr);
        JsonWriter clips;
        std::string keys;
        clips.BeginObject();
        clips.Key("AudioClip");
        clips.BeginObject();
        for (const Take& take : takes) {
            if (take.seconds == 0) continue;
            clips.Key(take.title);
            clips.BeginObject();
            clips.Key("length");
            clips.Number(float(take.seconds));
            if (take.plan->IsMusic()) {
                clips.Key("bar");
                clips.Number(240 / take.plan->tempo);
            }
            clips.EndObject();
            keys += fmt::format("{} {} {}\n", take.title, take.key, take.seconds);
        }
        clips.EndObject();
        clips.EndObject();
        std::ofstream(folder / "keys.txt") << keys;
        if (!(std::ofstream(folder / "clips.json") << clips.GetResult() << '\n')) throw std::runtime_error("cannot write to " + folder.string());
    }

private:
    /// Removes the files of sounds that no longer exist, and the .wav files of older builds.
    void RemoveLeftovers() const {
        for (auto& entry : fs::directory_iterator(folder)) {
            const bool isSound = entry.path().extension() == ".flac" || entry.path().extension() == ".wav";
            if (isSound && std::ranges::none_of(takes, [&](auto& take) { return FileOf(take) == entry.path(); })) fs::remove(entry.path());
        }
    }

    void Complain(const std::string& problem) {
        std::lock_guard guard(lock);
        problems += problem + "\n";
    }

    void Read(const std::string& file) {
        auto& content = contents.emplace_back();
        auto& document = documents.emplace_back();
        try {
            document = JsonDocument(fs::relative(file).string(), ReadText(file));
            Reader reader(document, noNames);
            reader.Read(content, document.GetRoot());
            for (auto& problem : reader.GetProblems()) Complain(problem);
        } catch (const JsonError& error) {
            Complain(error.what());
        }
        for (auto& [name, group] : content.groups.entries) groups[name] = group;
    }

    void ListTakes(const JsonDocument& document, const SoundFile& content) {
        const JsonValue* sounds = document.GetRoot().Find("sounds");
        for (auto& [name, plan] : content.sounds.entries) {
            const LoudnessGroup* group = groups.Find(plan.group);
            if (!group) { Complain(fmt::format("{}: {}: there is no group \"{}\"", document.GetFile(), name, plan.group)); continue; }
            JsonWriter text;
            text.Copy(*sounds->Find(name));
            const std::string all = fmt::format("{} {} {} {}", text.GetResult(), group->loudness, group->peak, tools);
            const std::string state = fmt::format("{:x}", std::hash<std::string>()(all));
            for (int take = 1; take <= plan.takes; ++take)
                takes.push_back({name, take, fmt::format("{}-{}", name, take), state, document.GetFile(), &plan, group});
        }
    }

    void TakeOverOldOnes() {
        std::unordered_map<std::string, double> made;
        std::ifstream old(folder / "keys.txt");
        std::string title, key;
        for (double seconds; old >> title >> key >> seconds;) made[title + " " + key] = seconds;
        for (Take& take : takes)
            if (auto known = made.find(take.title + " " + take.key); known != made.end() && fs::exists(FileOf(take))) take.seconds = known->second;
    }

    void Make(Take& take, Orchestra& orchestra) try {
        const auto channels = Render(take.name, take.number, *take.plan, *take.group, orchestra);
        if (auto fault = FindFault(channels, *take.plan, *take.group); !fault.empty() && orchestra.IsThere()) throw std::runtime_error(fault);
        Write(FileOf(take), channels);
        take.seconds = double(channels[0].size()) / sampleRate;
    } catch (const std::exception& error) {
        Complain(fmt::format("{}: {}: {}", take.file, take.title, error.what()));
    }

    fs::path FileOf(const Take& take) const { return folder / (take.title + ".flac"); }

    static void Write(const fs::path& path, const std::vector<Samples>& channels) {
        std::vector<std::int16_t> samples;
        for (std::size_t i = 0; i < channels[0].size(); ++i)
            for (auto& channel : channels) samples.push_back(std::int16_t(std::lround(channel[i] * 32767)));
        SndfileHandle file(path.string(), SFM_WRITE, SF_FORMAT_FLAC | SF_FORMAT_PCM_16, int(channels.size()), int(sampleRate));
        if (file.write(samples.data(), sf_count_t(samples.size())) != sf_count_t(samples.size())) throw std::runtime_error("cannot write " + path.string());
    }

    const fs::path folder, soundfont = Orchestra::FindSoundfont();
    std::string tools;
    const NoNames noNames;
    std::deque<JsonDocument> documents;
    std::deque<SoundFile> contents;
    OrderedMap<std::string, LoudnessGroup> groups;
    std::vector<Take> takes;
    std::mutex lock;
    std::string problems;
};

}  // namespace

int main(int count, char** words) try {
    if (count < 3) throw std::runtime_error("ashwalk_sounds FOLDER FILE.json...");
    fs::create_directories(words[1]);
    Workshop workshop(words[1], {words + 2, words + count});
    workshop.Run();
    workshop.WriteResults();
    return 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "error: %s\n", error.what());
    return 1;
}
