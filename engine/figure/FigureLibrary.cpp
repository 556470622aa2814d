/*
 * Indexes the figure files below content by their bare names and loads the shared palette and
 * movements at once, but no figure yet. Find reads a figure on the first request and keeps it,
 * while ReadJoints reads all of them just to collect the names of joints and movements, against
 * which the Judge functions test a name. Problems pile up in one list from the constructor on:
 * Find logs those it hasn't logged yet, and Check returns the whole list.
 */
#include "engine/figure/FigureLibrary.h"
#include "engine/figure/FigureName.h"
#include "engine/figure/FigureReader.h"
#include "engine/figure/Words.h"
#include "engine/system/Application.h"
#include "engine/system/Folders.h"
#include "engine/system/Log.h"
#include <filesystem>
#include <fstream>
#include <sstream>

namespace fs = std::filesystem;

const Names& FigureLibrary::NoReferences() {
    struct None final : Names {
        void Find(std::string_view, std::vector<Object*>&) const override {}
        std::vector<std::string> All() const override { return {}; }
    };
    static const None none;
    return none;
}

/// A content folder without looks of its own uses the game's, as those of most tests do.
static fs::path FindLooks() {
    fs::path own = Application::Get().GetOptions().content / "look";
    return fs::exists(own / "palette.json") ? own : Folders::Game() / "content/look";
}

FigureLibrary::FigureLibrary() {
    fs::path looks = FindLooks();
    // Folders called "figures" count at any depth below content, and the props of the looks. Add
    // keeps their paths only.
    for (auto& folder : fs::recursive_directory_iterator(looks.parent_path()))
        if (folder.path().filename() == "figures" || folder.path() == looks / "props")
            for (auto& entry : fs::recursive_directory_iterator(folder))
                if (entry.path().extension() == ".json") Add(entry.path());
    if (File file = Load(looks / "palette.json")) {
        Reader reader(*file, NoReferences());
        reader.Read(palette, file->GetRoot());
        problems.insert(problems.end(), reader.GetProblems().begin(), reader.GetProblems().end());
    }
    LoadMotions(looks / "motions");
}

void FigureLibrary::Add(const std::string& path) {
    // The key is the file name without folder or extension, so "a/chair.json" and "b/chair.json"
    // clash: the first stays and the second is only reported.
    auto [known, isNew] = files.try_emplace(fs::path(path).stem().string(), path);
    if (!isNew) problems.push_back(fmt::format("{} and {} are figures of the same name", known->second, path));
}

void FigureLibrary::LoadMotions(const std::string& folder) {
    if (!fs::exists(folder)) return;
    for (auto& entry : fs::directory_iterator(folder)) {
        File file = Load(entry.path());
        if (!file) continue;
        Reader reader(*file, NoReferences());
        OrderedMap<std::string, MotionPlan> read;
        reader.Read(read, file->GetRoot());
        for (auto& [name, motion] : read.entries) motions[name] = std::move(motion);
        problems.insert(problems.end(), reader.GetProblems().begin(), reader.GetProblems().end());
    }
}

FigureLibrary::File FigureLibrary::Load(const std::string& path) try {
    std::ifstream stream(path);
    std::stringstream text;
    text << stream.rdbuf();
    // Messages get a short path such as "content/look/palette.json", wherever the folder lies on
    // the disk.
    return std::make_shared<const JsonDocument>(("content" / fs::relative(path, FindLooks().parent_path())).string(), text.str());
} catch (const JsonError& error) {
    problems.push_back(error.what());
    return nullptr;
}

const Figure* FigureLibrary::Find(std::string_view name) {
    if (name.empty()) return nullptr;
    // The entry is made before the file is looked for and stays null if there is none, so a wrong
    // name is reported here once and later calls return early.
    auto [known, isNew] = byName.try_emplace(std::string(name));
    if (!isNew) return known->second;
    if (Has(name)) {
        // A deque doesn't move its elements when it grows at the end, so the pointers in byName
        // stay valid.
        Figure& figure = figures.emplace_back(FigureReader(*this, problems).Read(std::string(name)));
        figure.number = int(figures.size()) - 1;
        known->second = &figure;
    } else {
        problems.push_back(fmt::format("there is no figure \"{}\"{}", name, DidYouMean(name, GetNames())));
    }
    for (; told < problems.size(); ++told) Log::Error("{}", problems[told]);
    return known->second;
}

void FigureLibrary::AddMotions(Figure& figure) const {
    for (auto& [name, plan] : motions) {
        Motion motion{plan.seconds, plan.loops, plan.stride, {}};
        // "arm" with keys for pitch and roll gives four curves to a figure that has armR and armL,
        // and none to one without arms.
        for (auto& [joint, moves] : plan.joints.entries)
            for (int index : figure.FindBoth(joint)) {
                // The order must be that of the enum Channel, because the position in this array
                // becomes the channel.
                const std::vector<float>* channels[] = {&moves.pitch, &moves.yaw, &moves.roll, &moves.side, &moves.up, &moves.ahead, &moves.size};
                for (int channel = 0; channel < channelCount; ++channel)
                    if (!channels[channel]->empty()) motion.curves.push_back({index, Channel(channel), *channels[channel]});
            }
        // A movement without a curve for this figure is left out; otherwise it replaces one of the
        // same name.
        if (!motion.curves.empty()) figure.motions[name] = std::move(motion);
    }
}

std::vector<std::string> FigureLibrary::GetNames() const {
    std::vector<std::string> names;
    for (auto& [name, _] : files) names.push_back(name);
    std::ranges::sort(names);
    return names;
}

std::optional<Vector3> FigureLibrary::FindColor(const std::string& name) const {
    const std::string* known = palette.Find(name);
    // The palette is followed for one step: an entry must be a hex colour itself, not another
    // name. "#ffc758" passes, "#fc5" gives nothing.
    const std::string& hex = known ? *known : name;
    if (hex.size() != 7 || hex[0] != '#' || hex.find_first_not_of("0123456789abcdefABCDEF", 1) != hex.npos) return {};
    Color color = Color::FromHex(hex);
    return Vector3(color.r, color.g, color.b);
}

void FigureLibrary::CheckPalette() {
    // Loaded again because the palette map has only the texts, while a message needs the place in
    // the file.
    File file = Load(FindLooks() / "palette.json");
    for (auto& [name, color] : file ? file->GetRoot().GetMembers() : std::span<const JsonMember>())
        if (!FindColor(std::string(name.GetText()))) problems.push_back(fmt::format("{}: expected a colour like \"#ffc758\"", file->Where(color)));
}

std::string FigureLibrary::SuggestMotion(std::string_view wrong) const {
    std::vector<std::string_view> names;
    for (auto& [name, _] : motions) names.push_back(name);
    return DidYouMean(wrong, names);
}

void FigureLibrary::ReadJoints() {
    for (auto& name : GetNames()) {
        std::vector<std::string> known;  // problems of figures that were read before are already known
        Figure figure = FigureReader(*this, byName.contains(name) ? known : problems).Read(name);
        for (auto& joint : figure.joints) {
            joints.insert(joint.name);
            if (figure.isHeld) heldJoints.insert(joint.name);
        }
        for (auto& [role, _] : figure.motions.entries) roles.insert(role);
    }
}

std::string FigureLibrary::JudgeJoint(std::string_view name, bool canBeBoth) {
    // An empty set means that the figures haven't been read for their joints yet, so the first
    // call reads them all.
    if (joints.empty()) ReadJoints();
    if (joints.contains(name) || (canBeBoth && joints.contains(std::string(name) + "R"))) return "";
    return fmt::format("no figure has a joint \"{}\"{}", name, DidYouMean(name, std::vector<std::string>(joints.begin(), joints.end())));
}

std::string FigureLibrary::JudgeMotion(std::string_view name) {
    if (joints.empty()) ReadJoints();
    // An empty name passes. The shared movements are asked too, since one that moves no figure is
    // missing in roles.
    if (name.empty() || roles.contains(name) || motions.contains(std::string(name))) return "";
    return fmt::format("no figure moves like \"{}\"{}", name, DidYouMean(name, std::vector<std::string>(roles.begin(), roles.end())));
}

/// A movement may name joints that only some figures have, but one that no figure has is a mistake.
void FigureLibrary::CheckMotions() {
    // Goes through the JSON itself instead of motions, so that a message can point to the joint's
    // place in the file. Both sides are allowed, as in AddMotions.
    for (auto& entry : fs::directory_iterator(FindLooks() / "motions"))
        if (File file = Load(entry.path()))
            for (auto& [_, motion] : file->GetRoot().GetMembers())
                if (auto* moves = motion.Find("joints"))
                    for (auto& [joint, moved] : moves->GetMembers())
                        if (auto problem = JudgeJoint(joint.GetText(), true); !problem.empty()) problems.push_back(file->Where(joint) + ": " + problem);
}

std::vector<std::string> FigureLibrary::Check() {
    CheckPalette();
    // Needed even if no movement names a joint, because reading the figures brings up their own
    // problems.
    if (joints.empty()) ReadJoints();
    CheckMotions();
    return problems;
}

std::string JudgeMotion(std::string_view name) { return Figures().JudgeMotion(name); }
std::string JudgeFigure(std::string_view name) {
    return Figures().Has(name) ? "" : fmt::format("there is no figure \"{}\"{}", name, DidYouMean(name, Figures().GetNames()));
}
void ValueIo<FigureName>::Read(FigureName& name, const JsonValue& from, Reader& reader) {
    reader.Read(name.text, from);
    // An empty name is accepted. A wrong one stays in name.text and is reported.
    if (name.text.empty()) return;
    if (auto why = JudgeFigure(name.text); !why.empty()) reader.AddProblem(from, why);
}
void ValueIo<FigureName>::Write(const FigureName& name, JsonWriter& to, const Names&) { to.Text(name.text); }
