#pragma once

#include <string_view>
#include <typeinfo>

namespace Engine {

class Class;

// What a class declares in its header to be described: static void Describe(Engine::ClassDescription<X>& about);
template <class T>
class ClassDescription;  // whoever describes a class includes engine/reflect/description.h

// Makes a class known under its full name. One stands in the .cpp of each described class.
template <class T>
class Described {
 public:
  explicit Described(std::string_view name);
};

namespace Detail {
void RegisterClass(std::string_view name, const std::type_info& info, void (*describe)(Class& about));
const Class& NeedClass(const std::type_info& info);  // throws when it isn't described
}  // namespace Detail

}  // namespace Engine
