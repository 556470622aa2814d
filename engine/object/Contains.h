// Short forms for lists:  if (Contains(openTabs, tab)) ...        AddOnce(openTabs, tab);
#pragma once
#include <algorithm>

template <class List, class Item>
    requires requires(const List& list, const Item& item) { *std::ranges::begin(list) == item; }
bool Contains(const List& list, const Item& item) { return std::ranges::find(list, item) != std::ranges::end(list); }

template <class List, class Item>
void AddOnce(List& list, const Item& item) { if (!Contains(list, item)) list.push_back(item); }
