// An asset of the content, by its type and name.
#pragma once
#include "engine/data/Content.h"

template <class T>
T& Find(std::string_view name) { return *Statics<Content>().Find<T>(name); }
