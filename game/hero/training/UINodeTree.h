// A node on the screen of a hero's tree, with the lines that lead from it to the next ones. UIHeroTree makes it.
#pragma once
#include "engine/object/Component.h"
#include "engine/services/Haptics.h"
#include "engine/ui/look/Words.h"
#include "game/hero/training/HeroTreeNode.h"
#include <functional>

class Button;
class Element;
class HeroAssets;
class HeroTree;
class Label;
class Picture;

/// A line to another node. It burns once its own node is fully trained; its end only burns when the other node is open.
class UIBranch : public Component {
public:
    std::vector<Ref<Element>> image;
    Needed<Element> end;
    SurfaceWord normalBranch, activeBranch;  // surfaces of the theme

    void SetIsCompleted(bool isCompleted, bool isOpen);

    FIELDS(UIBranch, Component, image, end, normalBranch, activeBranch)
};

/// How nodes look by their state, as surfaces of the theme.
struct NodeLooks {
    SurfaceWord skillUnlocked, skillLocked, skillCompleted, skillWorking;
    const std::string& Get(const HeroTree&, const std::string& id) const;
    FIELDS(NodeLooks, NoBase, skillUnlocked, skillLocked, skillCompleted, skillWorking)
};

class UINodeTree : public Component {
public:
    Needed<Button> nodeButton;
    Needed<Element> nodeImage;
    Needed<Picture> icon, progressBar;
    Needed<Label> progressText, textTime;
    Needed<SceneObject> selected, lockedImage, trainingPanel;
    Needed<UIBranch> branchShortLeft, branchLeft, branchStraight, branchShortRight, branchRight;
    NodeLooks looks;
    Usual<HeroAssets> heroAssets{"SkillIcons"};
    HapticType vibrationSelect = HapticType::Selection;

    void Show(const Ref<HeroTree>&, const std::string& id, std::function<void()> onSelect);
    void UpdateVisual();
    void UpdateTime();
    void Select(bool);
    const std::string& ID() const { return nodeID; }

    FIELDS(UINodeTree, Component, nodeButton, nodeImage, icon, progressBar, progressText, textTime, selected, lockedImage, trainingPanel,
           branchShortLeft, branchLeft, branchStraight, branchShortRight, branchRight, looks, heroAssets, vibrationSelect)

protected:
    void OnFirstFrame() override;

private:
    UIBranch& GetBranch(BranchType) const;
    void ShowBranches();

    Ref<HeroTree> tree;
    std::string nodeID;
    std::function<void()> selectSkill;
};
