// A long list that only has objects for the rows in view, and calls a function to fill each row that comes into view:
//   {"use": "Scroll", "content": [{"name": "Rows", "layers": [], "RowList": {"row": "@RewardRow"}}]}
//   rows->Show(99, [this](int index, SceneObject& row) { row.Get<RewardRow>()->Setup(index + 2); });
#pragma once
#include "engine/data/Template.h"
#include "engine/ui/Element.h"
#include <functional>

class ScrollView;

class RowList : public Component {
public:
    Needed<Template> row;
    float rowHeight = 160;  // units

    using Fill = std::function<void(int index, SceneObject& row)>;
    using Height = std::function<float(int index)>;
    void Show(int count, Fill, Height = {});  // without a Height, all rows are rowHeight high
    void Refresh();                           // fills the rows in view again
    void ScrollToRow(int index);              // scrolls until the row is at the top, or as near as the end of the list allows
    int GetCount() const { return int(tops.size()) - 1; }

    FIELDS(RowList, Component, row, rowHeight)
    OPERATIONS(RowList, Refresh, ScrollToRow)

protected:
    void OnCreate() override;
    void OnAfterFrame() override;

private:
    struct Shown {
        int index = -1;
        Ref<SceneObject> object;
    };
    void ShowVisible();
    SceneObject& TakeRow(int first, int last);

    std::vector<float> tops{0};  // where each row begins, in units from the top; the last value is the end of the list
    std::vector<Shown> shown;
    Fill fill;
};
