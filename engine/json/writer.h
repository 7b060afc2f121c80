#pragma once

#include <map>
#include <memory>
#include <unordered_map>
#include <utility>

#include "engine/json/json.h"
#include "engine/reflect/class.h"

namespace Engine {

class Converter;
class Serializer;

// Writes one document. What has no form in JSON, such as an empty pointer or not-a-number, is null.
class DocumentWriter {
 public:
  explicit DocumentWriter(Serializer& serializer) : serializer_(serializer) {}
  Json Write(const void* document, const Type& type);

  Json WriteValue(const void* value, const Type& type);
  Json WritePlainly(const void* value, const Type& type);

 private:
  Converter* WritingConverterOf(const Type& type);  // none when it is written plainly
  Json WriteNumber(const void* value, const NumberType& type);
  Json WriteEnumeration(const void* value, const EnumerationType& type);
  Json WriteList(const void* list, const ListType& type);
  Json WriteMap(const void* map, const MapType& type);
  Json WritePointer(const void* pointer, const PointerType& type);
  // An object that can be met again. Its class is named when it isn't the declared one.
  Json WriteShared(const std::shared_ptr<void>& object, const Class& about, const std::type_info& declared);

  Json BeginObject();
  void RefuseDeepNesting() const;
  void WriteMembers(const void* object, const Class& about, Json& json);
  Json WriteMember(const void* object, const Member& member);

  Serializer& serializer_;
  int depth_ = 0;
  int lastId_ = 0;
  // With their "$id". They are kept alive, so that no other object takes the address in the meantime.
  std::map<std::pair<std::shared_ptr<void>, const Class*>, Json> met_;
  std::unordered_map<const Type*, Converter*> writingConverters_;
};

}  // namespace Engine
