// Puts a figure together from its file and all that it extends.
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
    void Report(std::string_view word, const std::string& what);  // where the word stands in its files
    std::string SuggestJoint(std::string_view wrong) const;
    std::string SuggestColor(std::string_view wrong) const;

    FigureLibrary& library;
    std::vector<std::string>& problems;
    Figure figure;
    OrderedMap<std::string, ColorChoice> colors;
    OrderedMap<std::string, std::string> roles;
    std::vector<PartPlan> parts;
    std::vector<FigureLibrary::File> files;  // its own first
    int depth = 0;
};
