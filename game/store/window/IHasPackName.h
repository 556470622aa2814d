// Cards that sell something for real money implement this, so that analytics can name them.
#pragma once
#include <string>

struct IHasPackName {
    virtual std::string PackName() const = 0;
protected:
    ~IHasPackName() = default;
};
