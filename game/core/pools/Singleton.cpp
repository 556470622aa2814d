/*
 * Holds the steps of Singleton<T>::Instance() that don't depend on the type: the check for the
 * game's end, the object to live on, and the filling of fields.
 */
#include "game/core/pools/Singleton.h"
#include "engine/data/Content.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"

bool Singletons::AreOver() { return Application::Get().HasEnded(); }

void Singletons::Refuse(std::string_view type) {
    Log::Warning("[Singleton] Instance '{}' already destroyed. Returning null.", type);
}

SceneObject& Singletons::MakeHome(std::string_view type) {
    // It is made asleep so that Instance() can add the wired component before it wakes the object.
    SceneObject& home = TheWorld().CreateAsleep(std::string(type) + " (Singleton)");
    TheWorld().Keep(home);
    return home;
}

/// Fields for which there is no asset stay empty, without an error here.
void Singletons::Wire(Component& made) {
    const TypeInfo* type = TypeOf(made);
    if (!type) return;
    // Reading an empty JSON object leaves each field unset, so the reader applies what it does for
    // missing fields.
    JsonDocument nothing(std::string(type->name), "{}");
    Reader(nothing, Statics<Content>().GetNames()).Read(made, *type, nothing.GetRoot());
}
