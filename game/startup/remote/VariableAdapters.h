// Shared variables as text, whatever their type: values that come from afar are text.
#pragma once
#include "engine/shared/SharedVariable.h"
#include <memory>

class IVariableAdapter {
public:
    virtual ~IVariableAdapter() = default;
    virtual const char* TypeName() const = 0;
    virtual std::string GetValue() const = 0;
    virtual void SetValue(const std::string&) = 0;  // throws when it doesn't fit, and changes nothing
};

template <class T>
class VariableAdapter final : public IVariableAdapter {
public:
    explicit VariableAdapter(Ref<SharedVariable<T>> variable) : variable(std::move(variable)) {}
    const char* TypeName() const override;
    std::string GetValue() const override;
    void SetValue(const std::string&) override;

private:
    Ref<SharedVariable<T>> variable;
};

using BoolVariableAdapter = VariableAdapter<bool>;      // "true" and "false" in any case, 1 and 0
using IntVariableAdapter = VariableAdapter<int>;
using FloatVariableAdapter = VariableAdapter<float>;
using DoubleVariableAdapter = VariableAdapter<double>;
using StringVariableAdapter = VariableAdapter<std::string>;  // "null" is an empty one

/// None for a variable of another type.
std::unique_ptr<IVariableAdapter> AdaptVariable(SharedVariableBase&);
