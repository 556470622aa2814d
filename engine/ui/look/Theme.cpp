/*
 * Turns theme.json into lookup tables and lets the fields of content refer to them by name. The
 * constructor first reads the JSON into a plan that still holds names, then resolves these entry
 * by entry into colours, inks and surfaces, collecting problems on the way. Colours and fonts come
 * first, because inks and surfaces are resolved through them. After that the theme is read through
 * const access: the ValueIo readers below look names up in it and report unknown ones to their
 * Reader.
 */
#include "engine/ui/look/Theme.h"
#include "engine/data/ContentCheck.h"
#include "engine/system/Application.h"
#include "engine/system/Folders.h"
#include "engine/system/Log.h"
#include "engine/ui/look/Spacing.h"
#include "engine/ui/look/SurfaceName.h"
#include "engine/ui/look/Tint.h"
#include "engine/ui/look/Words.h"
#include <charconv>
#include <fstream>
#include <sstream>

namespace {
using ColorNames = std::vector<std::string>;
// `colours` leads from the button's colour to its states and from a state to its colour names, as
// in {"Green": {"normal": [...], "pressed": [...]}}. `shape` is shared by them all.
struct ButtonPlan {
    SurfacePlan shape;
    OrderedMap<std::string, OrderedMap<std::string, ColorNames>> colours;
    FIELDS(ButtonPlan, NoBase, shape, colours)
};
struct ThemePlan {
    OrderedMap<std::string, std::string> palette;
    OrderedMap<std::string, float> space;
    OrderedMap<std::string, FontPlan> fonts;
    OrderedMap<std::string, InkPlan> inks;
    OrderedMap<std::string, SurfacePlan> surfaces;
    ButtonPlan button;
    SurfacePlan card;
    OrderedMap<std::string, ColorNames> rarities;
    OrderedMap<std::string, std::string> drawings;
    FIELDS(ThemePlan, NoBase, palette, space, fonts, inks, surfaces, button, card, rarities, drawings)
};
struct ThemeNames final : Names {  // a theme refers to no assets
    void Find(std::string_view, std::vector<Object*>&) const override {}
    std::vector<std::string> All() const override { return {}; }
};

/// A content folder without a theme uses the game's, as those of most tests do.
std::filesystem::path FindTheme() {
    auto own = Application::Get().GetOptions().content / "look/interface/theme.json";
    return std::filesystem::exists(own) ? own : Folders::Game() / "content/look/interface/theme.json";
}
}  // namespace

// The document is handed out along with the plan, since the constructor needs it to tell where an
// entry stands. If the text can't be parsed, the plan stays empty and the error becomes a problem,
// so the theme has no entries but the program goes on.
static ThemePlan ReadPlan(JsonDocument& document, std::vector<std::string>& problems) {
    std::ifstream file(FindTheme());
    std::stringstream text;
    text << file.rdbuf();
    ThemePlan plan;
    try {
        document = JsonDocument("content/look/interface/theme.json", text.str());
        ThemeNames names;
        Reader reader(document, names);
        reader.Read(plan, document.GetRoot());
        problems = reader.GetProblems();
    } catch (const JsonError& error) {
        problems.push_back(error.what());
    }
    return plan;
}

Theme::Theme() {
    JsonDocument document;
    const ThemePlan plan = ReadPlan(document, problems);
    // Fonts have to be known before the inks, as AddInk checks an ink's font against them.
    for (auto& [name, font] : plan.fonts.entries) fonts[name] = font;
    for (auto& [name, drawing] : plan.drawings.entries) drawings[name] = drawing;
    /// Does the work for one entry, and puts file and line before the problems that it finds.
    auto add = [&](std::string_view section, const std::string& name, auto work) {
        // What `work` adds lies behind the problems known so far: with 3 before and 5 after it,
        // numbers 3 and 4 get the place put before them. An entry that isn't found in the document
        // is reported at its root.
        std::size_t known = problems.size();
        work();
        const JsonValue* all = document.GetRoot().Find(section);
        const JsonValue* place = all ? FindWord(*all, name) : nullptr;
        for (std::size_t i = known; i < problems.size(); ++i) problems[i] = document.Where(place ? *place : document.GetRoot()) + ": " + problems[i];
    };
    // ReadColor searches the palette while it is being filled, so an entry may build on one before
    // it, such as "ember@40", but not on one after it or on itself. An unknown colour still gets
    // an entry, with a default Color.
    for (auto& [name, color] : plan.palette.entries) add("palette", name, [&] { palette[name] = ReadColor(color, problems); });
    for (auto& [name, units] : plan.space.entries)
        add("space", name, [&] { if (spaces[name] = units; units < 0) problems.push_back("a space is at least 0"); });
    for (auto& [name, ink] : plan.inks.entries) add("inks", name, [&] { AddInk(name, ink); });
    // Surfaces, rarities and buttons share one map. If a name occurs twice, the later step wins,
    // so a button replaces a rarity or surface of the same name.
    for (auto& [name, surface] : plan.surfaces.entries) add("surfaces", name, [&] { surfaces[name] = std::make_shared<Surface>(Resolve(surface, problems)); });
    for (auto& [name, colors] : plan.rarities.entries) add("rarities", name, [&] { AddFilled(name, plan.card, colors); });
    for (auto& [name, states] : plan.button.colours.entries)
        for (auto& [state, colors] : states.entries) add("button", name, [&] { AddFilled(name, plan.button.shape, colors, state); });
    // Logged last, when the places have been put before the texts. The list itself stays for
    // GetProblems.
    for (auto& problem : problems) Log::Error("{}", problem);
}

// Takes the plan by value because it repairs the fill. An ink with mistakes is stored all the
// same, so that texts that name it still find it.
void Theme::AddInk(const std::string& name, InkPlan ink) {
    if (ink.fill.size() != 2) problems.push_back("an ink needs two colours to fill it");
    if (!ink.font.empty() && !fonts.contains(ink.font)) problems.push_back("there is no font \"" + ink.font + "\"" + Suggest(fonts, ink.font));
    // Makes the two accesses below valid: ["ember"] becomes ["ember", "ink"], and a third colour
    // is cut off.
    ink.fill.resize(2, "ink");
    inks[name] = {name, ink.font, ink.size, ink.outline, ink.drop, ink.isRays, ReadColor(ink.fill[0], problems),
                  ReadColor(ink.fill[1], problems), ReadColor(ink.line, problems)};
}

// Gives a shared shape its own colours: the first two are the gradient, the third is the lip. One
// colour fills evenly, none leaves the fill transparent, and those after the third are ignored.
void Theme::AddFilled(const std::string& name, const SurfacePlan& shape, const ColorNames& colors, std::string_view state) {
    SurfacePlan plan = shape;
    plan.fill = {colors.begin(), colors.begin() + std::min<std::ptrdiff_t>(2, std::ssize(colors))};
    Surface look = Resolve(plan, problems);
    if (colors.size() > 2) look.lipColor = ReadColor(colors[2], problems);
    if (state == "pressed") {
        // The face sinks by as much as the lip loses, so their sum stays the same: a lip of 10
        // becomes a sink of 7 and a lip of 3. `sink` has to be set first, as it is taken from the
        // full lip.
        look.sink = look.lip * 0.7f;
        look.lip -= look.sink;
    }
    if (state == "disabled") look.shine *= 0.4f;
    bool isPlain = state.empty() || state == "normal";
    // The normal state has the bare name, which is what designers write. Other states get a
    // suffix, as in "Green/pressed".
    surfaces[isPlain ? name : name + "/" + std::string(state)] = std::make_shared<Surface>(look);
}

// Splits the text at '@': "ember@40" gives the name "ember" and 40 percent. Without '@', `at` is
// npos and the name is the whole text. A name of the palette goes before a hex colour.
std::optional<Color> Theme::FindColor(std::string_view text) const {
    std::size_t at = text.find('@');
    std::string_view name = text.substr(0, at);
    Color color;
    if (const Color* known = Find(palette, name)) color = *known;
    else if (name.size() == 7 && name[0] == '#' && name.find_first_not_of("0123456789abcdefABCDEF", 1) == name.npos) color = Color::FromHex(name);
    else return {};
    if (at == text.npos) return color;
    int percent = 0;
    // The number has to reach to the end of the text, so "ember@", "ember@x" and "ember@40%" are
    // all unknown colours.
    auto [end, error] = std::from_chars(text.data() + at + 1, text.data() + text.size(), percent);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    // Replaces the opacity of the palette's colour and doesn't multiply it: if "mist" is
    // "#ffffff@50", then "mist@40" has an alpha of 0.4, not 0.2.
    color.a = float(percent) / 100;
    return color;
}

// Never fails: an unknown colour adds a problem to the caller's list and yields a default Color,
// so the remaining names are still checked.
Color Theme::ReadColor(const std::string& text, std::vector<std::string>& found) const {
    if (auto color = FindColor(text)) return *color;
    found.push_back("there is no colour \"" + text + "\"" + SuggestColor(text));
    return {};
}

// Starts with a transparent fill, so a plan without one shows none. Of a longer fill the first and
// last colours count, and a single colour is both. `sink` and `lipColor` keep their defaults here;
// AddFilled sets them for buttons and rarities.
Surface Theme::Resolve(const SurfacePlan& plan, std::vector<std::string>& found) const {
    Surface surface{.above = {0, 0, 0, 0}, .below = {0, 0, 0, 0}, .radius = plan.radius, .edgeWidth = plan.edgeWidth, .shine = plan.shine,
                    .burn = plan.burn, .drop = plan.drop, .blur = plan.blur, .spread = plan.spread, .lip = plan.lip};
    if (!plan.fill.empty()) {
        surface.above = ReadColor(plan.fill.front(), found);
        surface.below = ReadColor(plan.fill.back(), found);
    }
    if (!plan.edge.empty()) surface.edge = ReadColor(plan.edge, found);
    if (!plan.shadow.empty()) surface.shadow = ReadColor(plan.shadow, found);
    return surface;
}

std::shared_ptr<const Surface> Theme::FindSurface(std::string_view name) const {
    auto* found = Find(surfaces, name);
    return found ? *found : nullptr;
}
// The pointer leads into the map. It stays valid because inks are added in the constructor alone
// and a std::map doesn't move its entries; InkName relies on this and compares inks by address.
const Ink* Theme::FindInk(std::string_view name) const { return Find(inks, name); }
std::optional<float> Theme::FindSpace(std::string_view name) const {
    const float* found = Find(spaces, name);
    return found ? std::optional(*found) : std::nullopt;
}

template <class T>
std::string Theme::Suggest(const Named<T>& all, std::string_view wrong) {
    std::vector<std::string_view> names;
    for (auto& [name, _] : all) names.push_back(name);
    return DidYouMean(wrong, names);
}

// ---- words of the theme in content

std::string JudgeSurface(std::string_view name) {
    // The Judge functions return "" for a known name and otherwise the text of the problem. They
    // don't excuse an empty name, so the readers below deal with that before they call them.
    const Theme& theme = Theme::Get();
    return theme.FindSurface(name) ? "" : fmt::format("there is no surface \"{}\"{}", name, theme.SuggestSurface(name));
}
std::string JudgeInk(std::string_view name) {
    const Theme& theme = Theme::Get();
    return theme.FindInk(name) ? "" : fmt::format("there is no ink \"{}\"{}", name, theme.SuggestInk(name));
}
std::string JudgeColour(std::string_view name) {
    const Theme& theme = Theme::Get();
    return theme.FindColor(name) ? "" : fmt::format("there is no colour \"{}\"{}", name, theme.SuggestColor(name));
}

SurfaceName::SurfaceName(std::string_view wanted) : name(wanted) {
    // An empty name means no surface and is no mistake.
    if (name.empty()) return;
    look = Theme::Get().FindSurface(name);
    if (!look) Log::Error("{}", JudgeSurface(name));
}

// An object is resolved on the spot and has no name, so one from an earlier value is cleared.
// Resolve gets a list of its own, whose problems are then reported at the object's place. A value
// of the wrong kind leaves the surface as it was.
void ValueIo<SurfaceName>::Read(SurfaceName& surface, const JsonValue& from, Reader& reader) {
    const Theme& theme = Theme::Get();
    if (from.GetKind() == JsonKind::Object) {
        SurfacePlan plan;
        std::vector<std::string> problems;
        reader.Read(plan, from);
        surface.name.clear();
        surface.look = std::make_shared<Surface>(theme.Resolve(plan, problems));
        for (auto& problem : problems) reader.AddProblem(from, problem);
    } else if (reader.Expect(from, JsonKind::Text, "the name of a surface")) {
        surface.name = from.GetText();
        surface.look = theme.FindSurface(surface.name);
        if (!surface.look && !surface.name.empty())
            reader.AddProblem(from, JudgeSurface(surface.name));
    }
}

void ValueIo<Tint>::Read(Tint& tint, const JsonValue& from, Reader& reader) {
    if (from.IsNull() || (from.GetKind() == JsonKind::Text && from.GetText().empty())) {
        tint = {};
        return;
    }
    if (from.GetKind() == JsonKind::List) {
        ValueIo<Color>::Read(tint.color, from, reader);
        // The colour was read straight into its field, past the constructor that sets this flag.
        // The assignment from a text's colour below does go through that constructor.
        tint.isSet = true;
        return;
    }
    if (!reader.Expect(from, JsonKind::Text, "a colour")) return;
    if (auto color = Theme::Get().FindColor(from.GetText())) tint = *color;
    else reader.AddProblem(from, JudgeColour(from.GetText()));
}

InkName::InkName(std::string_view name) {
    if (name.empty()) return;
    look = Theme::Get().FindInk(name);
    if (!look) Log::Error("{}", JudgeInk(name));
}

void ValueIo<InkName>::Read(InkName& ink, const JsonValue& from, Reader& reader) {
    if (!reader.Expect(from, JsonKind::Text, "the name of an ink")) return;
    // An unknown name resets the ink to null, and so does an empty one, but without a problem.
    ink.look = Theme::Get().FindInk(from.GetText());
    if (!ink.look && !from.GetText().empty())
        reader.AddProblem(from, JudgeInk(from.GetText()));
}

// Anything but text is read as a number of units. An unknown word is reported and leaves the
// length unchanged.
void ValueIo<Length>::Read(Length& length, const JsonValue& from, Reader& reader) {
    if (from.GetKind() != JsonKind::Text) return ValueIo<float>::Read(length.units, from, reader);
    if (auto space = Theme::Get().FindSpace(from.GetText())) length.units = *space;
    else reader.AddProblem(from, fmt::format("there is no space \"{}\"{}", from.GetText(), Theme::Get().SuggestSpace(from.GetText())));
}

void ValueIo<Padding>::Read(Padding& padding, const JsonValue& from, Reader& reader) {
    // Starts with one side, so that a single length has a place to go.
    std::vector<Length> sides(1);
    if (from.GetKind() == JsonKind::List) ValueIo<std::vector<Length>>::Read(sides, from, reader);
    else ValueIo<Length>::Read(sides[0], from, reader);
    if (sides.size() != 1 && sides.size() != 2 && sides.size() != 4) return reader.AddProblem(from, "expected 1, 2 or 4 lengths");
    // Repeats a short list: [24, 40] gives left 24, top 40, right 24 and bottom 40, and a single
    // length serves all four sides. The check above also keeps out an empty list, which would
    // divide by zero here.
    auto side = [&](std::size_t i) { return sides[i % sides.size()].units; };
    padding = {side(0), side(1), side(2), side(3)};
}

/// Accepts numbers, too.
static std::string TextOfValue(const JsonValue& value) {
    if (value.GetKind() == JsonKind::Text) return std::string(value.GetText());
    // Whole numbers are written as integers, so 5 becomes "5" without a fraction or exponent.
    if (value.GetKind() == JsonKind::Whole) return std::to_string(value.GetWhole());
    return fmt::format("{}", value.GetNumber());
}
void ValueIo<AnyText>::Read(AnyText& any, const JsonValue& from, Reader&) { any.text = TextOfValue(from); }
void ValueIo<TextValues>::Read(TextValues& values, const JsonValue& from, Reader&) {
    values.all.clear();
    if (from.GetKind() != JsonKind::List) {
        // A single empty text means no values at all. In a list, empty texts are kept, since the
        // second item has to remain the value for {1}.
        if (auto text = TextOfValue(from); !text.empty()) values.all.push_back(text);
        return;
    }
    for (auto& item : from.GetItems()) values.all.push_back(TextOfValue(item));
}
