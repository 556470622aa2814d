// Reads and writes shared variables of any simple type as text, since remote values are text.
#pragma once
#include "engine/shared/SharedVariable.h"
#include <memory>

class IVariableAdapter {
public:
    virtual ~IVariableAdapter() = default;
    virtual const char* TypeName() const = 0;
    virtual std::string GetValue() const = 0;
    virtual void SetValue(const std::string&) = 0;  // throws if the text doesn't fit the type, and changes nothing then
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

using BoolVariableAdapter = VariableAdapter<bool>;      // "true" and "false" in upper or lower case, 1 and 0
using IntVariableAdapter = VariableAdapter<int>;
using FloatVariableAdapter = VariableAdapter<float>;
using DoubleVariableAdapter = VariableAdapter<double>;
using StringVariableAdapter = VariableAdapter<std::string>;  // "null" means an empty text

/// nullptr for variables of other types.
std::unique_ptr<IVariableAdapter> AdaptVariable(SharedVariableBase&);
