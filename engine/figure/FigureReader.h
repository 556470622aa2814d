// Builds a Figure out of its file and the files that this one extends.
#pragma once
#include "engine/figure/FigureLibrary.h"

class FigureReader {
public:
    FigureReader(FigureLibrary& library, std::vector<std::string>& problems) : library(library), problems(problems) {}
    Figure Read(const std::string& name);

private:
    void Include(const std::string& name);
    void Take(const FigurePlan&);
    void AddJoint(const std::string& name, const JointPlan&);
    void AddParts();
    void AddMotions();
    void Measure();
    std::vector<Vector3> ColorsOf(const std::string& name);
    void Report(std::string_view word, const std::string& what);  // adds a problem, with file and line of the word
    std::string SuggestJoint(std::string_view wrong) const;
    std::string SuggestColor(std::string_view wrong) const;

    FigureLibrary& library;
    std::vector<std::string>& problems;
    Figure figure;
    OrderedMap<std::string, ColorChoice> colors;
    OrderedMap<std::string, std::string> roles;
    std::vector<PartPlan> parts;
    std::vector<FigureLibrary::File> files;  // the figure's own first, then those that it extends
    int depth = 0;
};
