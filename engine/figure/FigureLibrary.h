// Finds figures, weapons and props by the names of their files in content, and reads each when it is first needed. It also has
// the palette and the movements that they share.
#pragma once
#include "engine/figure/Figure.h"
#include "engine/object/Statics.h"
#include <deque>
#include <set>

class FigureLibrary {
public:
    FigureLibrary();

    /// Null if there is no such file, which is logged once. Figures live as long as the game.
    const Figure* Find(std::string_view name);
    bool Has(std::string_view name) const { return files.contains(std::string(name)); }
    std::vector<std::string> GetNames() const;
    const std::deque<Figure>& GetAll() const { return figures; }  // those that were read so far, by Figure::number

    /// Gives the figure every shared movement that moves any of its joints, by the movement's name.
    void AddMotions(Figure&) const;

    std::optional<Vector3> FindColor(const std::string& name) const;  // a name of the palette, or "#rrggbb"
    static const Names& NoReferences();  // for readers: figures refer to no assets
    std::vector<std::string> Check();                                 // reads everything and returns all problems
    /// Returns "" if any figure has such a joint, else a message. With canBeBoth, "hand" also stands for handR and handL.
    std::string JudgeJoint(std::string_view name, bool canBeBoth);
    std::string JudgeMotion(std::string_view name);
    bool CanBeHeld(std::string_view joint) const { return heldJoints.contains(joint); }  // whether a weapon has it; call JudgeJoint before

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

    std::unordered_map<std::string, std::string> files;  // paths, by figure
    std::unordered_map<std::string, const Figure*> byName;
    std::deque<Figure> figures;
    OrderedMap<std::string, std::string> palette;
    std::unordered_map<std::string, MotionPlan> motions;
    std::set<std::string, std::less<>> joints, heldJoints, roles;  // of all figures, and of weapons; filled by ReadJoints
    std::vector<std::string> problems;
    std::size_t told = 0;  // how many of the problems are logged
};

inline FigureLibrary& Figures() { return Statics<FigureLibrary>(); }
