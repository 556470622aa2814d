// The page on which a hero is trained: his tree, which scrolls, and below it the panel of the chosen node. Arrows lead to the
// other heroes whom the player has.
#pragma once
#include "engine/data/Template.h"
#include "engine/time/Interval.h"
#include "game/hero/HeroShared.h"
#include "game/ui/tabs/Tab.h"

class Button;
class Element;
class HeroTree;
class Label;
class ScrollView;
class TutorialReference;
class UINodePanel;
class UINodeTree;

class UIHeroTree : public Tab {
public:
    float paddingTop = 50, paddingDown = 60;  // above the first line and below the last
    float yPos = 485;                         // units between two lines
    float xPos = 420, xShotPos = 210;         // units of a left or right node from the middle; the second on a line with only two nodes
    Needed<Label> heroNameText;
    Needed<Button> nextButton, previousButton;
    Needed<UINodePanel> uINodePanel;
    Needed<ScrollView> scrollRect;
    Needed<::Template> templateNode;
    Needed<Element> nodesContent;
    Usual<TutorialReference> nodesTree{"TreeNodes"};
    Usual<SharedVoidEvent> OnShowTree, OnSelectNode;

    void SelectSkill(const std::string& id);
    const Ref<HeroTree>& ShownTree() const { return tree; }
    const std::vector<Ref<UINodeTree>>& Nodes() const { return nodes; }

    FIELDS(UIHeroTree, Tab, paddingTop, paddingDown, yPos, xPos, xShotPos, heroNameText, nextButton, previousButton, uINodePanel,
           scrollRect, templateNode, nodesContent, nodesTree, OnShowTree, OnSelectNode)

protected:
    void OnTabStart() override;
    void OnOpen() override;
    void OnClose() override;
    void OnFrame() override;

private:
    void ShowHero(const Ref<HeroData>&);
    void ShowOther(int step);
    std::vector<Ref<HeroData>> GetTrainees() const;
    void Listen(bool isOn);
    void Forget();
    void ShowNodes();
    UINodeTree& GetNode(std::size_t place);
    Vector2 GetUINodePosition(const std::string& id) const;
    std::string GetFirstChoice() const;
    void Refresh();

    Ref<HeroData> hero;
    Ref<HeroTree> tree;
    std::vector<Ref<UINodeTree>> nodes;  // in use
    std::vector<Ref<UINodeTree>> warmedUINode;  // all that were ever made
    std::string nodeIDSelected;
    Interval contUpdate{0.5f};
};
