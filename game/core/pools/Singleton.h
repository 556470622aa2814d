// The base of managers of which there is one: class PauseManager : public Singleton<PauseManager>. It may stand in a
// scene, and then goes with it; else it is made when somebody asks for it, and outlives the scenes.
#pragma once
#include "engine/data/Content.h"
#include "engine/object/World.h"

/// What is the same for all of them.
struct Singletons {
    static bool AreOver();  // the game has ended
    static void Refuse(std::string_view type);
    static SceneObject& MakeHome(std::string_view type);
    static void Wire(Component&);  // to the assets of its fields' names, as in a scene that says nothing else
};

template <class T>
class Singleton : public Component {
public:
    /// None once the game has ended.
    static Ref<T> Instance();
    static bool HasInstance() { return !Singletons::AreOver() && FindInstance(); }  // asks without making one

    FIELDS(Singleton, Component)

private:
    struct Known {
        Ref<T> instance;
    };
    static Ref<T>& FindInstance();
};

template <class T>
Ref<T>& Singleton<T>::FindInstance() {
    Ref<T>& instance = Statics<Known>().instance;
    if (!instance) instance = TheWorld().Find<T>();
    return instance;
}

template <class T>
Ref<T> Singleton<T>::Instance() {
    if (Singletons::AreOver()) {
        Singletons::Refuse(TypeName<T>());
        return nullptr;
    }
    Ref<T>& instance = FindInstance();
    if (!instance) {
        SceneObject& home = Singletons::MakeHome(TypeName<T>());
        T* made = new T;
        instance = made;  // its creation may itself ask for the instance
        auto held = Hold(made);
        Singletons::Wire(*made);
        TheWorld().AddAsleep(home, std::move(held));
        TheWorld().Wake(home);
    }
    return instance;
}

/// An asset of which there is one.
template <class T>
class SingletonConfigAsset : public ConfigAsset {
public:
    static Ref<T> Instance() {
        auto all = Statics<Content>().All<T>();
        return all.empty() ? nullptr : all.front();
    }
    FIELDS(SingletonConfigAsset, ConfigAsset)
};
