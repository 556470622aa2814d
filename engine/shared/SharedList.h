// A list as an asset, which tells its listeners of every change: the names of completed tutorials, the weapons that are for sale.
#pragma once
#include "engine/shared/SharedVariable.h"
#include <algorithm>

template <class T>
class SharedList : public SharedVariable<std::vector<T>> {
public:
    Event<T> onAdd, onRemove;  // raised for each item, before onChange

    const std::vector<T>& GetItems() const { return this->value; }
    bool Contains(const T& item) const { return std::ranges::find(this->value, item) != this->value.end(); }
    void Add(T item) {
        this->value.push_back(item);
        onAdd.Raise(item);
        this->onChange.Raise(this->value);
    }
    void Remove(const T& item) {
        auto at = std::ranges::find(this->value, item);
        if (at == this->value.end()) return;
        T removed = std::move(*at);
        this->value.erase(at);
        onRemove.Raise(removed);
        this->onChange.Raise(this->value);
    }

    using Base = SharedVariable<std::vector<T>>;
    FIELDS(SharedList, Base)
    OPERATIONS(SharedList, Add, Remove)
};

using SharedIntList = SharedList<int>;
using SharedStringList = SharedList<std::string>;
