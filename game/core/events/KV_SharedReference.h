// A field whose value a designer writes out, or takes from a shared variable or constant, or from a variable in the same scene.
//   "duration": 0.3        "duration": "@SlowDuration"        "duration": {"from": "Panel/Timing"}
#pragma once
#include "engine/shared/SceneLocal.h"
#include "engine/system/Log.h"

// Lets a field hold either a plain value or a link to a shared source, without the code that reads
// or sets it having to know which. ValueIo's Read picks the mode from the form of the JSON, and
// GetValue and SetValue then branch on that mode. Outside Value mode the field's own value is
// unused: reads go through the source, and writes through the variable.
enum class SharedReferenceMode { Value, Constant, Variable, Instancer };

template <class T>
class KV_SharedReference {
public:
    KV_SharedReference() = default;
    KV_SharedReference(T value) : value(std::move(value)) {}
    // Both refs point at the same variable. A null one still gives Variable mode, so GetValue
    // returns the default and SetValue does nothing.
    KV_SharedReference(Ref<SharedVariable<T>> variable) : source(variable), variable(variable), mode(SharedReferenceMode::Variable) {}

    SharedReferenceMode GetMode() const { return mode; }
    /// Returns the type's default if the source is gone.
    T GetValue() const {
        if (mode == SharedReferenceMode::Value) return value;
        return source ? source->GetValue() : T{};
    }
    void SetValue(T to);

private:
    friend struct ValueIo<KV_SharedReference>;

    T value{};
    Ref<SharedValue<T>> source;
    Ref<SharedVariable<T>> variable;  // the source, if it can be written
    SharedReferenceMode mode = SharedReferenceMode::Value;
};

using KV_SharedBoolReference = KV_SharedReference<bool>;
using KV_SharedIntReference = KV_SharedReference<int>;
using KV_SharedFloatReference = KV_SharedReference<float>;
using KV_SharedDoubleReference = KV_SharedReference<double>;
using KV_SharedStringReference = KV_SharedReference<std::string>;
using KV_SharedVector2Reference = KV_SharedReference<Vector2>;
using KV_SharedVector3Reference = KV_SharedReference<Vector3>;
using KV_SharedSceneObjectReference = KV_SharedReference<Ref<SceneObject>>;

template <class T>
void KV_SharedReference<T>::SetValue(T to) {
    // Writing in Variable or Instancer mode changes the shared variable itself, so others that
    // read it see the new value. If the source is gone, the write is dropped without a message.
    if (mode == SharedReferenceMode::Value) value = std::move(to);
    else if (mode == SharedReferenceMode::Constant) Log::Warning("Cannot modify the value of shared constants.");
    else if (source && variable) variable->SetValue(std::move(to));
}

#include "engine/data/Registry.h"

template <class T> struct ValueIo<KV_SharedReference<T>> {
    static void Read(KV_SharedReference<T>& reference, const JsonValue& from, Reader& reader) {
        // Clears what an earlier read left, so going from "@SlowDuration" to 0.3 keeps neither the
        // old source nor its mode.
        reference = {};
        const JsonValue* inScene = from.GetKind() == JsonKind::Object ? from.Find("from") : nullptr;
        // An object without "from" is read as a T as well. Text that begins with @ is taken as a
        // link even where T is a string.
        if (!inScene && !from.GetText().starts_with('@')) return reader.Read(reference.value, from);
        reader.Read(reference.source, inScene ? *inScene : from);
        // The mode is still Value here, so an unresolved link acts as a plain field that holds T's
        // default.
        if (!reference.source) return;
        SharedValue<T>* source = reference.source.Get();
        // Writes go to the variable inside the instance, while reads still go through the
        // instance.
        if (auto* local = dynamic_cast<SharedVariableInstance<T>*>(source)) {
            reference.variable = &local->variable;
            reference.mode = SharedReferenceMode::Instancer;
        } else if (auto* variable = dynamic_cast<SharedVariable<T>*>(source)) {
            reference.variable = variable;
            reference.mode = SharedReferenceMode::Variable;
        } else {
            reference.mode = SharedReferenceMode::Constant;
        }
    }
    static void Write(const KV_SharedReference<T>& reference, JsonWriter& to, const Names& names) {
        // Writes the present value and not the link: a field read from "@SlowDuration" that now
        // gives 0.3 is written as 0.3.
        ValueIo<T>::Write(reference.GetValue(), to, names);
    }
};
