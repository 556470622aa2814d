/*
 * Builds one Figure out of its file and the chain of files that it extends. Include goes down to
 * the most basic file, then lays each plan over the ones before it, while colours, roles and parts
 * are merely collected in members. Those are resolved after the whole chain is taken, so a file
 * can recolour parts that it inherits. Mistakes in content go to the list of problems, and the
 * work goes on with what is left.
 */
#include "engine/figure/FigureReader.h"
#include "engine/data/ContentCheck.h"

// Works once for each reader: the figure is moved out of its member at the end, and nothing resets
// the collected parts or the depth. AddParts needs the joints of Include, and Measure needs the
// parts.
Figure FigureReader::Read(const std::string& name) {
    figure.name = name;
    Include(name);
    AddParts();
    AddMotions();
    Measure();
    for (std::size_t i = 0; i < figure.joints.size(); ++i) {
        if (figure.joints[i].name.starts_with("light")) figure.lights.push_back(int(i));
        if (figure.joints[i].name.starts_with("scarf")) figure.cloth.push_back(int(i));
    }
    return std::move(figure);
}

void FigureReader::Include(const std::string& name) {
    auto known = library.files.find(name);
    if (known == library.files.end()) return Report(name, "there is no figure \"" + name + "\" to extend" + DidYouMean(name, library.GetNames()));
    // AddJoint asks for isHeld, so it must be set before a plan is taken.
    figure.isHeld = known->second.find("/weapons/") != std::string::npos;
    // Eight files may form a chain; the ninth is refused, which also ends a circle.
    if (++depth > 8) return Report(name, "figures extend each other in a circle");
    auto document = library.Load(known->second);
    if (!document) return;
    // Added before going deeper, so the figure's own file stays first and Report searches it
    // first.
    files.push_back(document);
    Reader reader(*document, FigureLibrary::NoReferences());
    FigurePlan plan;
    reader.Read(plan, document->GetRoot());
    problems.insert(problems.end(), reader.GetProblems().begin(), reader.GetProblems().end());

    if (!plan.extends.empty()) Include(plan.extends);
    Take(plan);
    if (plan.dust < 0 && known->second.find("/look/props/") != std::string::npos) figure.dust = 1;
}

/// Adds a plan to the figure, over the one that it extends.
void FigureReader::Take(const FigurePlan& plan) {
    for (auto& [color, choice] : plan.colors.entries) colors[color] = choice;
    for (auto& [joint, where] : plan.joints.entries) AddJoint(joint, where);
    for (auto& [joint, turn] : plan.posture.entries) {
        auto both = figure.FindBoth(joint);
        if (both.empty()) Report(joint, "posture: there is no joint \"" + joint + "\"" + SuggestJoint(joint));
        for (int one : both) figure.joints[one].posture = turn;
    }
    for (auto& [role, motion] : plan.motions.entries) roles[role] = motion;
    for (auto& [joint, held] : plan.holds.entries) figure.holds[joint] = held;
    // Parts add up: a file can't remove those that it extends. Below, varies and dust accept 0,
    // because there -1 means that the file says nothing.
    parts.insert(parts.end(), plan.parts.begin(), plan.parts.end());
    figure.looks = std::max(figure.looks, plan.looks);
    if (plan.width > 0) figure.width = plan.width;
    if (plan.varies >= 0) figure.varies = plan.varies;
    if (plan.dust >= 0) figure.dust = plan.dust;
}

void FigureReader::Report(std::string_view word, const std::string& what) {
    if (files.empty()) return problems.push_back(figure.name + ": " + what);
    for (auto& file : files)
        if (auto* found = FindWord(file->GetRoot(), word)) return problems.push_back(file->Where(*found) + ": " + what);
    problems.push_back(files.front()->GetFile() + ": " + what);
}

std::string FigureReader::SuggestColor(std::string_view wrong) const {
    std::vector<std::string_view> names;
    for (auto& [name, _] : colors.entries) names.push_back(name);
    for (auto& [name, _] : library.palette.entries) names.push_back(name);
    return DidYouMean(wrong, names);
}

std::string FigureReader::SuggestJoint(std::string_view wrong) const {
    std::vector<std::string_view> names;
    for (auto& joint : figure.joints) names.push_back(joint.name);
    return DidYouMean(wrong, names);
}

/// Adds a joint; one on each side if it lies beside the middle line, or hangs on a joint that does.
void FigureReader::AddJoint(const std::string& name, const JointPlan& plan) {
    std::vector<int> parents = plan.parent.empty() ? std::vector{0} : figure.FindBoth(plan.parent);
    if (parents.empty())
        return Report(plan.parent, "joint \"" + name + "\" hangs on \"" + plan.parent + "\", which does not exist" + SuggestJoint(plan.parent));
    // "arm" at x 0.2 on a single "chest" becomes armR at 0.2 and armL at -0.2. A "hand" at x 0 on
    // "arm" finds two parents and becomes handR on armR and handL on armL.
    bool isPair = parents.size() == 2 || (plan.at.x != 0 && !figure.isHeld);
    for (int side = 0; side < (isPair ? 2 : 1); ++side) {
        std::string full = isPair ? name + "RL"[side] : name;
        Joint joint{full, parents[std::size_t(side) % parents.size()], plan.at * Vector3(side ? -1 : 1, 1, 1), Vector3(0), side == 1};
        // A known joint is moved but keeps its index, by which its children refer to it. New ones
        // are appended, so a parent stands before its children.
        int known = figure.Find(full);
        if (known < 0) figure.joints.push_back(joint);
        else figure.joints[known].at = joint.at;
    }
}

// A name among the figure's own colours gives its whole list; another name is looked up itself. An
// unknown colour becomes magenta, which keeps the list as long as the names.
std::vector<Vector3> FigureReader::ColorsOf(const std::string& name) {
    const ColorChoice* choice = colors.Find(name);
    std::vector<Vector3> found;
    for (auto& one : choice ? choice->names : std::vector{name}) {
        auto color = library.FindColor(one);
        if (!color) Report(one, "there is no colour \"" + one + "\" here or in palette.json" + SuggestColor(one));
        found.push_back(color.value_or(Vector3(1, 0, 1)));
    }
    return found;
}

void FigureReader::AddParts() {
    for (PartPlan& plan : parts) {
        Part part{plan, plan.on.empty() ? std::vector{0} : figure.FindBoth(plan.on), ColorsOf(plan.color), {}};
        if (part.joints.empty()) Report(plan.on, "a part hangs on \"" + plan.on + "\", which does not exist" + SuggestJoint(plan.on));
        if (!plan.box && !plan.wedge && !plan.ball && !plan.tube && !plan.pill) Report("parts", "a part needs a box, wedge, ball, tube or pill");
        part.fades = plan.fade.empty() ? part.colors : ColorsOf(plan.fade);
        figure.parts.push_back(std::move(part));
    }
}

void FigureReader::AddMotions() {
    library.AddMotions(figure);
    // Each role gets its own copy of a movement: after "walk": "shamble", motions["walk"] holds
    // the shamble.
    for (auto& [role, name] : roles.entries) {
        if (!library.motions.contains(name)) Report(name, "there is no movement \"" + name + "\" in content/look/motions" + library.SuggestMotion(name));
        else if (const Motion* motion = figure.FindMotion(name)) figure.motions[role] = Motion(*motion);
    }
}

/// Finds the sphere around the figure at rest, with some room for its movements.
void FigureReader::Measure() {
    figure.rest = WorkOutRest(figure);
    Vector3 low(1e9f), high(-1e9f);
    for (auto& [plan, joints, colors, fades] : figure.parts)
        for (int joint : joints) {
            // Half the diagonal reaches far enough in each direction, so the part's turn doesn't
            // matter: a box of 2 by 1 by 2 has a diagonal of 3 and a reach of 1.5.
            float reach = glm::length(plan.GetSize()) * 0.5f;
            // The first and last of a row enclose the others: 5 copies at a distance of 0.2 are
            // measured at 0 and 0.8.
            for (float copy : {0.f, plan.repeat.x - 1})
                for (float side : {1.f, plan.both ? -1.f : 1.f}) {
                    Vector3 at = (plan.at + Vector3(plan.repeat.y, plan.repeat.z, plan.repeat.w) * copy) * Vector3(side, 1, 1);
                    Vector3 spot = figure.rest[joint] * Vector4(at, 1);
                    low = glm::min(low, spot - reach);
                    high = glm::max(high, spot + reach);
                }
        }
    // Still the starting values, so no part hangs on a joint; middle and reach stay as they were.
    if (low.x > high.x) return;
    figure.middle = (low + high) * 0.5f;
    figure.reach = glm::length(high - low) * 0.5f;
}
