// The bench of the allies section: a panel that slides up over the road, with all allies outside the formation in rows of four, and the
// offer of one more row. Here the player merges, sorts and discards allies. BenchInputManager lets him drag their cards.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/text/Texts.h"
#include "engine/time/Tween.h"
#include "game/allies/types.h"

class AlliesManager;
class BenchManager;
class BenchMerges;
class BenchReturn;
class Button;
class Label;
class RowList;
class ScrollView;
class TabData;
class UIBenchAlly;

class UIBench : public Component {
public:
    Usual<TabData> alliesTab;
    Needed<Element> benchPanel;
    float timeToOpen = 0.3f, timeToClose = 0.2f;
    Needed<RowList> rows;
    Needed<ScrollView> scrollRect;
    Needed<Label> count;
    Needed<BenchReturn> benchReturn;
    Needed<BenchMerges> merges;
    Needed<SceneObject> closedPanel;                  // shown in its place while the bench is closed
    Needed<SceneObject> normalPanel, discardPanel;    // the buttons below the list
    Needed<Button> benchButton, recruitButton, discardButton, orderButton, plusButton, upgradeButton, cancelButton, confirmButton;
    Usual<SharedVoidEvent> onOpenBench, onCloseBench, onOpenDiscard, benchScrollToTop;
    LocalizedString LOC_NoMerges, LOC_YouHaveInfinite, LOC_SortedDPS, LOC_SortedRarity, LOC_Empty = "ally.DragToRoad"_text;

    void Open();
    void Close();
    void ActionClose();  // closes it, and counts all new allies as seen
    bool IsOpen() const { return isOpen && !sliding.IsRunning(); }
    bool IsOpening() const { return isOpen; }
    void AskForAlly();   // opens it, and says how to fill an empty slot
    void ScrollToTop();
    void SetDiscardMode(bool);
    bool DiscardModeOn() const { return discardModeOn; }

    // ---- for the classes that move cards
    UIBenchAlly* FindCard(const SavedAlly&) const;   // nullptr while its row is out of view
    void Lift(std::vector<SavedAlly>);               // their places look empty, until the next Lift
    bool IsLifted(const SavedAlly&) const;
    void UpdateRows() { areRowsOld = true; }         // in the next frame, once for any number of changes

    FIELDS(UIBench, Component, alliesTab, benchPanel, timeToOpen, timeToClose, rows, scrollRect, count, benchReturn, merges,
           closedPanel, normalPanel, discardPanel, benchButton, recruitButton, discardButton, orderButton, plusButton, upgradeButton,
           cancelButton, confirmButton, onOpenBench, onCloseBench, onOpenDiscard, benchScrollToTop, LOC_NoMerges,
           LOC_YouHaveInfinite, LOC_SortedDPS, LOC_SortedRarity, LOC_Empty)
    OPERATIONS(UIBench, Open, Close, ActionClose, ScrollToTop, SetDiscardMode)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroy() override;

private:
    void ListenToButtons();
    void ListenToRoster();
    void ShowFirstStep();
    void Slide(bool toOpen, float seconds);
    bool SellsMore() const;  // another row can be bought
    void ShowRows();
    void FillRow(int index, SceneObject&);
    void UpdateButtons();
    void Sort();
    void ShowReturned(const SavedAlly&);
    void AddMerged(const SavedAlly&);
    void ShowMerged(const std::vector<SavedAlly>&);
    static int GetRow(const SavedAlly&);  // of an ally on the bench

    Tween sliding;
    bool isOpen = false, discardModeOn = false, areRowsOld = false;
    std::vector<SavedAlly> lifted, merged;
};
