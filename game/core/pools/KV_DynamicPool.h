// The core of every object pool: hands objects out and takes them back. When it is full, it hands out the object again that has
// been in use the longest. Its owner passes the functions that create, activate, recycle and destroy an object.
#pragma once
#include "engine/object/Ref.h"
#include <functional>
#include <vector>

/// T needs a member "int poolPlace = -1", by which the pool finds an object without a search. Only the pool may change it.
template <class T>
class KV_DynamicPool {
public:
    enum class GetResult { NewObjectCreated, InactiveRecycled, ActiveRecycled, Failed };
    using Act = std::function<void(T&)>;

    bool AllowRecyclingActiveObjectsWhenFull = true;

    KV_DynamicPool(int capacity, int backlog, std::function<T*()> createFunction, Act destroyFunction, Act onGet = {}, Act onRecycle = {});

    int Count() const { return actives.count + inactives.count; }
    int ActivesCount() const { return actives.count; }
    int InactivesCount() const { return inactives.count; }
    int Capacity() const { return capacity; }
    bool IsFull() const { return Count() == capacity; }
    std::vector<Ref<T>> Actives() const;  // the one in use the longest comes first

    T* Get() { GetResult result; return Get(result); }
    T* Get(GetResult&);
    void Recycle(T&);  // does nothing for an object that isn't in use
    void RecycleAll();
    void Remove(T&);
    void Clear();

private:
    /// A linked list of places, so that one can leave from the middle without moving the others.
    struct Chain {
        int first = -1, last = -1, count = 0;
    };
    struct Place {
        Ref<T> object;
        int previous = -1, next = -1;
        Chain* chain = nullptr;
    };
    Place* Find(T& object) {
        auto index = std::size_t(object.poolPlace);
        return index < places.size() && places[index].object == &object ? &places[index] : nullptr;
    }
    void Append(int place, Chain&);
    void Detach(int place);
    void Forget(int place);
    T* Create(Chain&);
    int FindLiving(int from, int Place::*step) const;
    void DestroyAll(Chain&);

    int capacity;
    std::function<T*()> createFunction;
    Act destroyFunction, onGet, onRecycle;
    std::vector<Place> places;
    std::vector<int> free;
    Chain actives, inactives;
};

template <class T>
KV_DynamicPool<T>::KV_DynamicPool(int capacity, int backlog, std::function<T*()> create, Act destroy, Act get, Act recycle)
    : capacity(std::max(capacity, 0)), createFunction(std::move(create)), destroyFunction(std::move(destroy)),
      onGet(std::move(get)), onRecycle(std::move(recycle)) {
    for (int i = std::min(backlog, capacity); i > 0; --i)
        if (T* made = Create(inactives); made && onRecycle) onRecycle(*made);
}

template <class T>
std::vector<Ref<T>> KV_DynamicPool<T>::Actives() const {
    std::vector<Ref<T>> all;
    for (int i = actives.first; i >= 0; i = places[i].next)
        if (auto& object = places[i].object) all.push_back(object);
    return all;
}

template <class T>
T* KV_DynamicPool<T>::Get(GetResult& result) {
    T* object = nullptr;
    if (int idle = FindLiving(inactives.last, &Place::previous); idle >= 0) {
        result = GetResult::InactiveRecycled;
        object = places[idle].object.Get();
        Detach(idle);
        Append(idle, actives);
    } else if (Count() < capacity) {
        result = GetResult::NewObjectCreated;
        object = Create(actives);
    } else if (int oldest = FindLiving(actives.first, &Place::next); oldest >= 0 && AllowRecyclingActiveObjectsWhenFull) {
        result = GetResult::ActiveRecycled;
        object = places[oldest].object.Get();
        Detach(oldest);
        Append(oldest, actives);
    }
    if (!object) result = GetResult::Failed;
    else if (onGet) onGet(*object);
    return object;
}

template <class T>
void KV_DynamicPool<T>::Recycle(T& object) {
    Place* place = Find(object);
    if (!place || place->chain != &actives) return;
    Detach(object.poolPlace);
    Append(object.poolPlace, inactives);
    if (onRecycle) onRecycle(object);
}

template <class T>
void KV_DynamicPool<T>::RecycleAll() {
    for (int last; (last = FindLiving(actives.last, &Place::previous)) >= 0;) Recycle(*places[last].object);
}

template <class T>
void KV_DynamicPool<T>::Remove(T& object) {
    if (!Find(object)) return;
    destroyFunction(object);
    if (Find(object)) Forget(object.poolPlace);
}

template <class T>
void KV_DynamicPool<T>::Clear() {
    DestroyAll(actives);
    DestroyAll(inactives);
}
template <class T>
void KV_DynamicPool<T>::DestroyAll(Chain& chain) {
    while (chain.last >= 0) {
        int place = chain.last;
        Ref<T> object = places[place].object;
        Forget(place);
        if (object) destroyFunction(*object);
    }
}

/// Skips objects that were destroyed but exist until the end of the frame.
template <class T>
int KV_DynamicPool<T>::FindLiving(int from, int Place::*step) const {
    while (from >= 0 && !places[from].object) from = places[from].*step;
    return from;
}

template <class T>
T* KV_DynamicPool<T>::Create(Chain& chain) {
    T* object = createFunction();
    if (!object) return nullptr;
    if (free.empty()) {
        free.push_back(int(places.size()));
        places.emplace_back();
    }
    object->poolPlace = free.back();
    free.pop_back();
    places[object->poolPlace].object = object;
    Append(object->poolPlace, chain);
    return object;
}

template <class T>
void KV_DynamicPool<T>::Append(int index, Chain& chain) {
    Place& place = places[index];
    place.chain = &chain;
    place.previous = chain.last;
    place.next = -1;
    (chain.last >= 0 ? places[chain.last].next : chain.first) = index;
    chain.last = index;
    ++chain.count;
}

template <class T>
void KV_DynamicPool<T>::Detach(int index) {
    Place& place = places[index];
    (place.previous >= 0 ? places[place.previous].next : place.chain->first) = place.next;
    (place.next >= 0 ? places[place.next].previous : place.chain->last) = place.previous;
    --place.chain->count;
}

template <class T>
void KV_DynamicPool<T>::Forget(int index) {
    Detach(index);
    places[index] = {};
    free.push_back(index);
}
