/*
 * Lays out many rows but keeps scene objects only for those the surrounding ScrollView shows. Show
 * computes where each row begins, and ShowVisible compares that with the scroll offset after each
 * frame, moving objects from rows that left the view to rows that entered it. Without a ScrollView
 * above it, no rows appear.
 */
#include "engine/ui/RowList.h"
#include "engine/ui/ScrollView.h"

REGISTER(RowList);

void RowList::OnCreate() { GetObject().GetOrAdd<Element>(); }

void RowList::Show(int count, Fill how, Height height) {
    fill = std::move(how);
    // The leading 0 stays even in an empty list, since GetCount is one less than the size of tops.
    tops.assign(1, 0);
    for (int i = 0; i < count; ++i) tops.push_back(tops.back() + (height ? height(i) : rowHeight));
    Get<Element>()->SetSize({0, tops.back()});
    Refresh();
}

void RowList::Refresh() {
    // An index of -1 frees the object, so ShowVisible takes it again and calls fill anew.
    for (Shown& one : shown) one.index = -1;
    ShowVisible();
}

void RowList::ScrollToRow(int index) {
    auto* view = GetInParents<ScrollView>();
    if (!view || GetCount() < 1) return;
    // With 1600 units of rows in a view of 400, 1200 are hidden: a row at 480 gives position 0.6.
    float hidden = tops.back() - view->GetViewSize().y, top = tops[std::clamp(index, 0, GetCount() - 1)];
    view->SetVertical(hidden > 0 ? 1 - std::min(top / hidden, 1.f) : 1);
    ShowVisible();
}

void RowList::OnAfterFrame() {
    if (GetCount() > 0) ShowVisible();
}

/// Shows the rows that are in view, reusing the objects of those that have left it.
void RowList::ShowVisible() {
    auto* view = GetInParents<ScrollView>();
    if (!view || !row) return;
    float top = view->GetOffset().y, bottom = top + view->GetViewSize().y;
    // With rows of 160 and a view from 200 to 400, first is 1 and last is 3: rows 1 and 2 are
    // shown.
    int first = std::max(0, int(std::ranges::upper_bound(tops, top) - tops.begin()) - 1);
    int last = std::min(GetCount(), int(std::ranges::lower_bound(tops, bottom) - tops.begin()));
    for (int i = first; i < last; ++i)
        if (std::ranges::find(shown, i, &Shown::index) == shown.end()) {
            SceneObject& object = TakeRow(first, last);
            std::ranges::find(shown, Ref<SceneObject>(&object), &Shown::object)->index = i;
            Element& element = *Element::Of(object);
            element.SetAt({0.5f, 0});
            element.SetAnchoredPosition({0, -tops[i]});
            object.SetActive(true);
            if (fill) fill(i, object);
        }
    for (Shown& one : shown)
        if (one.object && (one.index < first || one.index >= last)) {
            one.object->SetActive(false);
            one.index = -1;
        }
}

SceneObject& RowList::TakeRow(int first, int last) {
    for (Shown& one : shown)
        if (one.object && (one.index < first || one.index >= last)) return *one.object;
    // Entries whose object is gone can't be reused.
    std::erase_if(shown, [](auto& one) { return !one.object; });
    SceneObject& made = row->Instantiate(&GetObject());
    shown.push_back({-1, &made});
    return made;
}
