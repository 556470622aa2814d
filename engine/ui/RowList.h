// A long list that only makes the rows on the screen, and fills them as they come:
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
    void Show(int count, Fill, Height = {});  // without heights of their own all are as high as rowHeight
    void Refresh();                           // fills those on the screen anew
    void ScrollToRow(int index);              // to the top, as far as the list is long enough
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

    std::vector<float> tops{0};  // units from the top; the last one is the end
    std::vector<Shown> shown;
    Fill fill;
};
