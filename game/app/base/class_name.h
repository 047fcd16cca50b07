#pragma once

#include <typeinfo>

// The name of a class as it is written, without namespaces and template arguments: what `GetClassName`
// answers, so that a derived class needn't repeat its own name.
const char* ClassNameOf(const std::type_info& type);
