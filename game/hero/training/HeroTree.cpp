/*
 * Sets up a hero's tree, writes the texts of its skills and checks its content. Initialize() has
 * to run before a text is asked for, since the node and its trained level both come from Data.
 * FindMistakes() doesn't need that: it builds a tree of its own from the nodes, with the same
 * constructor.
 */
#include "game/hero/training/HeroTree.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "game/save/KV_SaveGroup.h"
#include <fmt/format.h>
#include <functional>

REGISTER(HeroTree);

void HeroTree::Initialize(const std::function<void()>& listen) {
    Data = std::make_shared<HeroTreeData>(nodes);
    // Init() can open nodes and raise their event, so a listener that registers later would miss
    // them.
    if (listen) listen();
    Data->Init(heroesTreeSave);
}

static std::string ValueAt(const std::vector<float>& values, int trained) {
    // Levels count from 1, the list from 0. For the values 8 and 16, levels 0 and 1 give 8, and
    // level 2 and above give 16.
    return values.empty() ? "" : FillText("{0}", values[std::min(std::size_t(std::max(1, trained)), values.size()) - 1]);
}

std::string HeroTree::GetSkillDescription(const std::string& id, bool withNext) const {
    const PassiveSkill& skill = GetNode(id).PassiveSkill;
    int trained = Data->Purchases.GetAmountTrained(id);
    auto getValue = [&](const std::vector<float>& values) {
        std::string now = ValueAt(values, trained), next = ValueAt(values, trained + 1);
        // With values 8 and 16 a skill trained once shows both. An untrained one shows 8 alone,
        // and one trained twice 16, as next equals now.
        return withNext && trained > 0 && next != now ? now + "\u00a0→\u00a0" + next : now;  // stays in one line
    };
    std::string text = skill.Description.Get();
    for (std::size_t from = 0; (from = text.find('{', from)) != std::string::npos;) {
        std::size_t end = text.find('}', from);
        if (end == std::string::npos) break;
        std::string word = text.substr(from + 1, end - from - 1);
        std::string value = word == "x" ? getValue(skill.X) : word == "y" ? getValue(skill.Y) : "";
        text.replace(from, end + 1 - from, value);
        // Goes on behind the inserted value, so that braces in it aren't taken for placeholders.
        from += value.size();
    }
    return text;
}

using Complain = std::function<void(const std::string& what, const std::string& id)>;

static void FindMistakesOfNode(const std::string& id, const NodeInfo& info, const HeroTreeData& tree, const Complain& complain) {
    auto& node = info.NodeTree;
    if (id.empty()) complain("a node has no id: its training would be lost", id);
    if (info.Line == 0) complain(fmt::format("nothing leads to {}", id), id);
    if (node.TrainingsRequired < 1 || node.FoodCoast.empty() || node.TrainingTime.empty())
        complain(fmt::format("{} needs a price, a time and one training at least", id), id);
    // Past its end a list repeats its last value, so with 3 values the fourth training changes
    // nothing.
    if (auto& skill = node.PassiveSkill; int(std::max(skill.X.size(), skill.Y.size())) < node.TrainingsRequired)
        complain(fmt::format("{} has fewer values than trainings: the last ones teach nothing", id), id);
    for (auto& child : node.children) {
        const NodeInfo* next = tree.Infos.Find(child);
        if (!next) complain(fmt::format("{} leads to {}, which is no node", id, child), id);
        else if (next->Line != info.Line + 1) complain(fmt::format("{} must lead to the next line, where {} is not", id, child), id);
    }
}

void HeroTree::FindMistakes(Mistakes& mistakes) const {
    Complain complain = [&](const std::string& what, const std::string& id) {
        auto node = std::ranges::find(nodes, id, &HeroTreeNode::id);
        mistakes.Add(node == nodes.end() ? "nodes" : fmt::format("nodes/{}", node - nodes.begin()), what);
    };
    HeroTreeData tree(nodes);
    // Infos holds one entry for each id, so a double id leaves it with fewer entries than there
    // are nodes.
    if (tree.Infos.entries.size() != nodes.size()) complain("two nodes have the same id", "");
    for (auto& [id, info] : tree.Infos.entries) FindMistakesOfNode(id, info, tree, complain);
    for (auto& [line, ids] : tree.Tree) {
        std::vector<NodePosition> taken;
        for (auto& id : ids) {
            // The ids in Tree were found in Infos by PutOnLine(), so Find() has a result here.
            NodePosition position = tree.Infos.Find(id)->NodeTree.Position;
            if (Contains(taken, position)) complain(fmt::format("{} stands where another node of its line does", id), id);
            taken.push_back(position);
        }
    }
}
