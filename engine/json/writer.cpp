/*
 * Builds the JSON tree for a value, guided by its type description. Below the root, WriteValue
 * sorts out empty values, asks for a converter and otherwise leaves the value to WritePlainly,
 * whose lists, maps and members come back to WriteValue. Objects behind pointers, like a root
 * object, pass through WriteShared, which uses met_ to notice one it has met before. depth_ grows
 * with each nested WriteValue and bounds the nesting.
 */
#include "engine/json/writer.h"

#include <cmath>

#include "engine/base/log.h"
#include "engine/base/temporarily.h"
#include "engine/json/serializer.h"

namespace Engine {

Json DocumentWriter::Write(const void* document, const Type& type) {
  if (type.Kind() != TypeKind::Object) return WriteValue(document, type);
  // Stands in for the WriteValue call that a root object doesn't pass through. WriteShared enters
  // the root in met_, so a pointer back to it is recognised.
  const Temporarily deeper(depth_, 1);
  const std::shared_ptr<void> root(std::shared_ptr<void>(), const_cast<void*>(document));
  return WriteShared(root, *type.Target(), type.Info());
}

static bool IsEmpty(const void* value, const Type& type) {
  switch (type.Kind()) {
    case TypeKind::Optional:
      return !static_cast<const OptionalType&>(type).Get(value);
    case TypeKind::Pointer:
    case TypeKind::Shared:
    case TypeKind::Weak:
      return !static_cast<const PointerType&>(type).Get(value);
    default:
      return false;
  }
}

// The converters are asked once about a type, and not about each of its values.
Converter* DocumentWriter::WritingConverterOf(const Type& type) {
  const auto [known, isNew] = writingConverters_.try_emplace(&type, nullptr);
  if (!isNew) return known->second;
  size_t first = 0;
  // Only the first converter that accepts the type is asked. If it can't write, the plain rules
  // apply, even if a later one could.
  Converter* converter = serializer_.NextConverter(type, first);
  return known->second = converter && converter->CanWrite() ? converter : nullptr;
}

Json DocumentWriter::WriteValue(const void* value, const Type& type) {
  const Temporarily deeper(depth_, depth_ + 1);
  // Comes before the converters, so they aren't given an empty pointer or optional from here.
  if (IsEmpty(value, type)) return nullptr;
  if (Converter* converter = WritingConverterOf(type)) return converter->Write(value, type, serializer_);
  return WritePlainly(value, type);
}

Json DocumentWriter::WritePlainly(const void* value, const Type& type) {
  switch (type.Kind()) {
    case TypeKind::Flag:
      return *static_cast<const bool*>(value);
    case TypeKind::Text:
      return *static_cast<const std::string*>(value);
    case TypeKind::Date:
      return ToText(*static_cast<const DateTime*>(value));
    case TypeKind::Number:
      return WriteNumber(value, static_cast<const NumberType&>(type));
    case TypeKind::Enumeration:
      return WriteEnumeration(value, static_cast<const EnumerationType&>(type));
    case TypeKind::Optional: {
      const auto& optional = static_cast<const OptionalType&>(type);
      return WriteValue(optional.Get(value), optional.Element());
    }
    case TypeKind::List:
      return WriteList(value, static_cast<const ListType&>(type));
    case TypeKind::Map:
      return WriteMap(value, static_cast<const MapType&>(type));
    case TypeKind::Pointer:
    case TypeKind::Shared:
    case TypeKind::Weak:
      return WritePointer(value, static_cast<const PointerType&>(type));
    case TypeKind::Object: {
      Json json = BeginObject();
      WriteMembers(value, *type.Target(), json);
      return json;
    }
    case TypeKind::Other:
      if (type.Info() == typeid(Json)) return *static_cast<const Json*>(value);
      Log::Error("A {0} can't be written: it is neither described nor converted", type.Name());
      return nullptr;
  }
  return nullptr;
}

Json DocumentWriter::WriteNumber(const void* value, const NumberType& type) {
  if (type.IsReal()) {
    const double number = type.GetReal(value);
    // JSON has no form for infinity or NaN, so they become null, which keeps the target's value
    // when read.
    return std::isfinite(number) ? Json(number) : Json();
  }
  const int64_t number = type.GetInteger(value);
  // An unsigned number above the signed range arrives here negative, and the cast turns it back:
  // -1 becomes 18446744073709551615.
  return type.IsUnsigned() ? Json(static_cast<uint64_t>(number)) : Json(number);
}

Json DocumentWriter::WriteEnumeration(const void* value, const EnumerationType& type) {
  const int64_t member = type.Get(value);
  const auto name = serializer_.settings_.writesEnumerationNumbers ? std::nullopt : type.Names().NameOf(member);
  // A value without a name is written as its number, which ReadEnumeration takes too.
  return name ? Json(*name) : Json(member);
}

Json DocumentWriter::WriteList(const void* list, const ListType& type) {
  // BeginObject makes this check for objects and maps; a list has to make it itself.
  RefuseDeepNesting();
  Json json = Json::array();
  for (size_t place = 0; place < type.Size(list); ++place) {
    json.push_back(WriteValue(type.At(list, place), type.Element()));
  }
  return json;
}

Json DocumentWriter::WriteMap(const void* map, const MapType& type) {
  Json json = BeginObject();
  type.ForEach(map, [&](const void* key, const void* value) {
    const Json name = WriteValue(key, type.Key());
    // Names in JSON are texts, so a key of 12 becomes "12", and ReadKey turns it back. A key of
    // another form, null included, costs the entry.
    if (name.is_string()) {
      json[name.get_ref<const std::string&>()] = WriteValue(value, type.Element());
    } else if (name.is_number()) {
      json[PrintJson(name)] = WriteValue(value, type.Element());
    } else {
      Log::Error("An entry can't be written: its key, a {0}, has no text form", type.Key().Name());
    }
  });
  return json;
}

Json DocumentWriter::WritePointer(const void* pointer, const PointerType& type) {
  const Class* about = FindClass(type.ClassOfTarget(pointer));
  if (about) return WriteShared(type.Get(pointer), *about, type.TargetInfo());
  Log::Error("A {0} can't be written: the class of the object isn't described", type.Name());
  return nullptr;
}

Json DocumentWriter::WriteShared(const std::shared_ptr<void>& object, const Class& about,
                                 const std::type_info& declared) {
  const Type& type = about.ValueType();
  if (Converter* converter = WritingConverterOf(type)) return converter->Write(object.get(), type, serializer_);

  const bool writesReferences = serializer_.settings_.writesReferences;
  // The class is part of the key because an object and its first member can share an address.
  const auto [met, isNew] = met_.try_emplace({object, &about});
  if (!isNew) return writesReferences ? Json{{"$ref", met->second}} : Json();  // without references, a circle ends here
  Json json = BeginObject();
  if (writesReferences) {
    met->second = json["$id"];
    // Written only where the declared class would mislead the reader, which cuts the text at the
    // comma.
    if (about.Info() != declared) json["$type"] = std::string(about.Name()) + ", Game";
  }
  WriteMembers(object.get(), about, json);
  // Without references, met_ holds just the objects being written around this point. One object in
  // two members is thus written in full twice, and becomes null only within itself.
  if (!writesReferences) met_.erase(met);
  return json;
}

Json DocumentWriter::BeginObject() {
  RefuseDeepNesting();
  Json json = Json::object();
  if (serializer_.settings_.writesReferences) json["$id"] = ToText(++lastId_);
  return json;
}

void DocumentWriter::RefuseDeepNesting() const {
  // A depth equal to deepestNesting still passes. DocumentReader::Read relies on this throw to
  // turn down what couldn't be saved again.
  if (depth_ > deepestNesting) throw JsonError("What is nested so deeply can't be read again");
}

// Data members come first, then properties.
void DocumentWriter::WriteMembers(const void* object, const Class& about, Json& json) {
  for (const bool areFields : {true, false}) {
    for (const Member& member : about.Members()) {
      if (member.IsField() != areFields || (about.SavesOnlyMarked() && !member.isSaved)) continue;
      Json value = WriteMember(object, member);
      if (!value.is_null() || serializer_.settings_.writesNull) json[member.name] = std::move(value);
    }
  }
}

Json DocumentWriter::WriteMember(const void* object, const Member& member) {
  if (member.IsField()) return WriteValue(member.Address(object), member.type());
  // A property has no address to read from, so its value goes into a fresh one that lives until it
  // is written.
  const std::shared_ptr<void> value = member.type().Make();
  member.read(object, value.get());
  return WriteValue(value.get(), member.type());
}

}  // namespace Engine
