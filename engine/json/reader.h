#pragma once

#include "engine/json/converter.h"
#include "engine/json/known_objects.h"
#include "engine/json/place.h"

namespace Engine {

// Reads one document. What reads a value answers false when the target stays as it was.
class DocumentReader {
 public:
  explicit DocumentReader(Serializer& serializer) : serializer_(serializer) {}
  void Read(const Json& document, const Type& type, void* target);

  // What a converter asks for while it reads a value.
  bool ReadForConverter(const Json& token, const Type& type, void* target);
  bool ReadPlainlyForConverter(const Json& token, const Type& type, void* target);

 private:
  // A part of something that goes on without it when its object is lost, and in a Salvage whatever is wrong with it.
  bool ReadPart(const Json& token, const Type& type, void* target, const Place& place);
  template <class Function>
  bool Attempt(Function read);  // the same for any work that answers whether it has read something
  bool ReadValue(const Json& token, const Type& type, void* target, const Place& place);
  bool ReadPlainly(const Json& token, const Type& type, void* target, const Place& place);

  bool ReadPlainValue(const Json& token, const Type& type, void* target, const Place& place);
  bool ReadEnumeration(const Json& token, const EnumerationType& type, void* target, const Place& place);
  bool ReadOptional(const Json& token, const OptionalType& type, void* target, const Place& place);
  bool ReadList(const Json& token, const ListType& type, void* list, const Place& place);
  bool ReadMap(const Json& token, const MapType& type, void* map, const Place& place);
  bool ReadKey(const std::string& name, const Type& type, void* key, const Place& place);
  bool ReadObject(const Json& token, const Type& type, void* object, const Place& place);
  void ReadMember(const Json& token, const Member& member, void* object, const Place& place);
  bool ReadPointer(const Json& token, const PointerType& type, void* pointer, const Place& place);

  Serializer& serializer_;
  const Place* converted_ = nullptr;  // the value that a converter is reading
  KnownObjects objects_;
};

}  // namespace Engine
