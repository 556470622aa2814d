// The look of the whole interface, content/look/interface/theme.json: colours, spaces, inks of letters, surfaces, and the
// drawings that the icon set lacks. A button of the colour "Green" has the surfaces "Green", "Green/pressed" and
// "Green/disabled"; a rarity is a surface too.
#pragma once
#include "engine/data/Fields.h"
#include "engine/object/Statics.h"
#include "engine/ui/look/Surface.h"
#include "engine/ui/look/TextLook.h"
#include <map>
#include <optional>

/// A surface as a designer writes it, with the names of its colours.
struct SurfacePlan {
    std::vector<std::string> fill;
    std::string edge, shadow;
    float radius = 0, edgeWidth = 0, shine = 0, burn = 0, drop = 0, blur = 0, spread = 0, lip = 0;
    FIELDS(SurfacePlan, NoBase, fill, edge, shadow, radius, edgeWidth, shine, burn, drop, blur, spread, lip)
};

struct InkPlan {
    std::string font;
    float size = 0, outline = 0, drop = 0;
    bool isRays = false;
    std::vector<std::string> fill;
    std::string line = "ink";  // the outline's colour
    static constexpr Limit limits[] = {{"size", {40, 400}}};
    FIELDS(InkPlan, NoBase, font, size, outline, drop, isRays, fill, line)
};

struct FontPlan {
    std::string family;
    int weight = 400;
    float wideBold = 0;  // how much the letters of the Asian fonts are thickened, as a share of their size
    FIELDS(FontPlan, NoBase, family, weight, wideBold)
};

class Theme {
public:
    Theme();
    static const Theme& Get() { return Statics<Theme>(); }

    /// "#rrggbb" or a name of the palette, and "@40" behind it for 40 percent opacity.
    std::optional<Color> FindColor(std::string_view) const;
    std::shared_ptr<const Surface> FindSurface(std::string_view name) const;
    const Ink* FindInk(std::string_view name) const;
    std::optional<float> FindSpace(std::string_view name) const;
    const std::string* FindDrawing(std::string_view name) const { return Find(drawings, name); }
    const std::map<std::string, FontPlan, std::less<>>& GetFonts() const { return fonts; }
    const std::vector<std::string>& GetProblems() const { return problems; }

    // All return "; did you mean ...?", or "" if no name is similar.
    std::string SuggestColor(std::string_view wrong) const { return Suggest(palette, wrong); }
    std::string SuggestSurface(std::string_view wrong) const { return Suggest(surfaces, wrong); }
    std::string SuggestInk(std::string_view wrong) const { return Suggest(inks, wrong); }
    std::string SuggestSpace(std::string_view wrong) const { return Suggest(spaces, wrong); }

    /// Replaces the names of colours by their values, and adds a problem for each unknown one.
    Surface Resolve(const SurfacePlan&, std::vector<std::string>& problems) const;

private:
    template <class T> using Named = std::map<std::string, T, std::less<>>;
    template <class T> static const T* Find(const Named<T>& all, std::string_view name) {
        auto found = all.find(name);
        return found == all.end() ? nullptr : &found->second;
    }
    template <class T> static std::string Suggest(const Named<T>&, std::string_view wrong);
    Color ReadColor(const std::string&, std::vector<std::string>& problems) const;
    void AddInk(const std::string& name, InkPlan);
    void AddFilled(const std::string& name, const SurfacePlan& shape, const std::vector<std::string>& colors, std::string_view state = {});

    Named<Color> palette;
    Named<float> spaces;
    Named<FontPlan> fonts;
    Named<Ink> inks;
    Named<std::shared_ptr<const Surface>> surfaces;
    Named<std::string> drawings;
    std::vector<std::string> problems;
};
