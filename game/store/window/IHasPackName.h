// A card that sells something for real money, as analytics know it.
#pragma once
#include <string>

struct IHasPackName {
    virtual std::string PackName() const = 0;
protected:
    ~IHasPackName() = default;
};
