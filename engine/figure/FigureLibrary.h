// All figures, weapons and props of content/look by the names of their files, with the palette and the movements that they
// share. Each is read when it is first asked for.
#pragma once
#include "engine/figure/Figure.h"
#include "engine/object/Statics.h"
#include <deque>
#include <set>

class FigureLibrary {
public:
    FigureLibrary();

    /// None if there is no such file, which is logged once. What it returns lives as long as the game.
    const Figure* Find(std::string_view name);
    bool Has(std::string_view name) const { return files.contains(std::string(name)); }
    std::vector<std::string> GetNames() const;
    const std::deque<Figure>& GetAll() const { return figures; }  // that were read so far, by their numbers

    /// Every movement that its joints can make, by its own name.
    void AddMotions(Figure&) const;

    std::optional<Vector3> FindColor(const std::string& name) const;  // of the palette, or "#rrggbb"
    static const Names& NoReferences();  // figures refer to nothing outside their folder
    std::vector<std::string> Check();                                 // reads everything and says what is wrong
    /// Whether any figure has such a joint, and else what to say about it. "hand" is both hands, where both can be meant.
    std::string JudgeJoint(std::string_view name, bool canBeBoth);
    std::string JudgeMotion(std::string_view name);
    bool CanBeHeld(std::string_view joint) const { return heldJoints.contains(joint); }  // once a joint was judged

private:
    friend class FigureReader;
    using File = std::shared_ptr<const JsonDocument>;
    File Load(const std::string& path);
    void Add(const std::string& path);
    void LoadMotions(const std::string& folder);
    std::string SuggestMotion(std::string_view wrong) const;
    void ReadJoints();
    void CheckMotions();
    void CheckPalette();

    std::unordered_map<std::string, std::string> files;  // their paths
    std::unordered_map<std::string, const Figure*> byName;
    std::deque<Figure> figures;
    OrderedMap<std::string, std::string> palette;
    std::unordered_map<std::string, MotionPlan> motions;
    std::set<std::string, std::less<>> joints, heldJoints, roles;  // of all figures, and of weapons, once the content check has asked
    std::vector<std::string> problems;
    std::size_t told = 0;  // of the problems
};

inline FigureLibrary& Figures() { return Statics<FigureLibrary>(); }
