// Reads whole numbers from a text, "1, 2, 5", and hands them to shared variables: remote settings send lists like that.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedList.h"

class KV_IntListStringReader : public Component {
public:
    std::string separator = ",";  // one letter
    Ref<SharedIntList> outputList;
    std::vector<Ref<SharedInt>> outputElementList;
    std::vector<Ref<SharedFloat>> outputElementListFloat;

    void Read(const std::string& value);
    /// Ignores parts that are no whole numbers.
    static std::vector<int> ReadString(std::string_view value, std::string_view separator);

    FIELDS(KV_IntListStringReader, Component, separator, outputList, outputElementList, outputElementListFloat)
    OPERATIONS(KV_IntListStringReader, Read)
};
