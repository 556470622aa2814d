/*
 * Finds the SVG text of icons by name and renders it to coverage values. Find asks the theme, then
 * the drawings known from earlier runs, and only then the whole icon set; what it takes from there
 * becomes known, and the destructor saves it for the next run. GetSpan builds on Find and Render
 * and remembers each result.
 */
#include "engine/ui/draw/Drawings.h"
#include "engine/data/Json.h"
#include "engine/data/Registry.h"
#include "engine/system/Folders.h"
#include "engine/system/Log.h"
#include "engine/ui/look/Theme.h"
#include <SDL2/SDL_image.h>
#include <unistd.h>
#include <fstream>
#include <sstream>

// A file that can't be opened gives an empty text, not an error.
static std::string ReadWhole(const std::filesystem::path& path) {
    std::ifstream file(path);
    std::stringstream text;
    text << file.rdbuf();
    return text.str();
}

Drawings::Drawings() : shelf(Folders::Made() / "drawings.json") {
    if (!std::filesystem::exists(shelf)) return;
    try {
        JsonDocument document("drawings.json", ReadWhole(shelf));
        for (auto& [name, drawing] : document.GetRoot().GetMembers()) known.emplace(name.GetText(), drawing.GetText());
    } catch (const JsonError&) {}  // a damaged file is written anew
}

/// Saves the drawings in use. Another instance of the game may write the file, too: so it is replaced as a whole, and a drawing
/// that gets lost is added again by the next run that needs it.
Drawings::~Drawings() {
    if (!hasNew) return;
    JsonWriter text;
    text.BeginObject();
    for (auto& [name, drawing] : known) {
        text.Key(name);
        text.Text(drawing);
    }
    text.EndObject();
    // The process number keeps two instances from writing into the same draft. The stream is a
    // temporary, so the draft is complete and closed before it is renamed.
    auto draft = shelf.string() + "." + std::to_string(::getpid());
    std::ofstream(draft) << text.GetResult();
    // With an error code the rename doesn't throw, which would end the program in a destructor.
    std::error_code ignored;
    std::filesystem::rename(draft, shelf, ignored);
}

std::string Drawings::Find(std::string_view name) {
    if (const std::string* own = Theme::Get().FindDrawing(name)) return *own;
    if (auto found = known.find(std::string(name)); found != known.end()) return found->second;
    if (!LoadAll()) return {};
    auto found = all.find(std::string(name));
    if (found == all.end()) return {};
    // Only drawings from the large set get here, so those of the theme are never saved.
    hasNew = true;
    return known[found->first] = found->second;
}

bool Drawings::LoadAll() {
    // Marked as loaded before the attempt: if the set can't be read, later calls return at once
    // instead of reading and logging again.
    if (std::exchange(hasLoadedAll, true)) return !all.empty();
    try {
        JsonDocument set("icons.json", ReadWhole(Folders::Game() / "node_modules/@iconify-json/game-icons/icons.json"));
        if (const JsonValue* icons = set.GetRoot().Find("icons"))
            for (auto& [name, icon] : icons->GetMembers())
                if (const JsonValue* body = icon.Find("body")) all.emplace(name.GetText(), body->GetText());
    } catch (const JsonError& error) {
        Log::Error("the icon set can't be read: {}", error.what());
    }
    return !all.empty();
}

std::string Drawings::Suggest(std::string_view wrong) {
    // The known drawings are only those in use, so the whole set is needed to find similar names.
    LoadAll();
    std::vector<std::string> names;
    for (auto& [name, _] : all) names.push_back(name);
    // The order of a hash map is arbitrary; sorted names give the same suggestion in each run.
    std::ranges::sort(names);
    return DidYouMean(wrong, names);
}

std::vector<std::uint8_t> Drawings::Render(const std::string& drawing, int side) {
    std::string svg = "<svg xmlns='http://www.w3.org/2000/svg' width='512' height='512' viewBox='0 0 512 512'>" + drawing + "</svg>";
    // The source only points into the text, so the text must live until the image is loaded.
    SDL_RWops* source = SDL_RWFromConstMem(svg.data(), int(svg.size()));
    SDL_Surface* image = IMG_LoadSizedSVG_RW(source, side, side);
    SDL_RWclose(source);
    if (!image) return {};
    std::vector<std::uint8_t> coverage(std::size_t(side) * std::size_t(side));
    // Keeps the fourth byte of each pixel, its opacity. Rows are pitch bytes apart, which may be
    // more than four times the side. At a side of 32, i = 70 is row 2, column 6: byte 2 * pitch +
    // 27.
    for (int i = 0; i < side * side; ++i)
        coverage[i] = static_cast<std::uint8_t*>(image->pixels)[i / side * image->pitch + i % side * 4 + 3];
    SDL_FreeSurface(image);
    return coverage;
}

Drawings::Span Drawings::GetSpan(const std::string& name) {
    // The new entry starts as 0 to 1, so a drawing that is missing or empty counts as full width,
    // and isn't rendered again either.
    auto [place, isNew] = spans.try_emplace(name);
    if (!isNew) return place->second;
    constexpr int side = 32;
    const auto coverage = Render(Find(name), side);
    int first = side, last = -1;
    // Finds the outermost columns with more than about a quarter of coverage; fainter traces at
    // the edges don't count. Columns 8 to 23 of 32 give 0.25 to 0.75.
    for (int i = 0; i < int(coverage.size()); ++i)
        if (coverage[i] > 64) {
            first = std::min(first, i % side);
            last = std::max(last, i % side);
        }
    if (last >= first) place->second = {float(first) / side, float(last + 1) / side};
    return place->second;
}
