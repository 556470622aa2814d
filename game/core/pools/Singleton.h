// Base class of managers of which there is one: class PauseManager : public Singleton<PauseManager>. If a scene contains it, it
// is destroyed with that scene. Else Instance() makes it on its first call, and it outlives the scenes.
#pragma once
#include "engine/data/Content.h"
#include "engine/object/World.h"

/// The code that is the same for all types.
struct Singletons {
    static bool AreOver();  // the game has ended
    static void Refuse(std::string_view type);
    static SceneObject& MakeHome(std::string_view type);
    static void Wire(Component&);  // sets Usual fields to the assets of their names, as in a scene that sets no field
};

template <class T>
class Singleton : public Component {
public:
    /// The instance, made if there is none yet. Null once the game has ended.
    static Ref<T> Instance();
    static bool HasInstance() { return !Singletons::AreOver() && FindInstance(); }  // doesn't make one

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
        instance = made;  // since creating it may call Instance()
        auto held = Hold(made);
        Singletons::Wire(*made);
        TheWorld().AddAsleep(home, std::move(held));
        TheWorld().Wake(home);
    }
    return instance;
}

/// Base class of assets of which there is one.
template <class T>
class SingletonConfigAsset : public ConfigAsset {
public:
    static Ref<T> Instance() {
        auto all = Statics<Content>().All<T>();
        return all.empty() ? nullptr : all.front();
    }
    FIELDS(SingletonConfigAsset, ConfigAsset)
};
