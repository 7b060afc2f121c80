/*
 * Reads table cells into enumerations, lists, maps and vectors by way of run-time type
 * descriptions instead of one converter for each C++ type. Accepts must have agreed to a type
 * before Read gets it, as Read casts the type without checking again. Lists and maps split their
 * text at commas and pass each piece to ReadPiece, which fills one number, text or enumeration
 * member in place. A piece that doesn't fit throws JsonError.
 */
#include "game/data/cells/plain_cells.h"

#include "engine/base/vectors.h"
#include "game/data/cells/cell_text.h"

namespace Game {

using Engine::Type;
using Engine::TypeKind;
using Reading = Engine::Converter::Reading;

Reading NullableStringEnumConverter::Read(const Engine::Json& token, const Type& type, void* target,
                                          Engine::Serializer&) {
  const auto& enumeration = static_cast<const Engine::EnumerationType&>(type);
  const std::string name = token.is_string() ? token.get<std::string>() : std::string();
  // An empty name takes the smallest member, while an unknown one leaves the target untouched and
  // reports NoValue instead of throwing as ReadPiece does.
  const auto value = name.empty() ? enumeration.Names().SmallestValue() : enumeration.Names().ValueOf(name);
  if (!value) return Reading::NoValue;
  enumeration.Set(target, *value);
  return Reading::Converted;
}

Engine::Json NullableStringEnumConverter::Write(const void* value, const Type& type, Engine::Serializer&) {
  const auto& enumeration = static_cast<const Engine::EnumerationType&>(type);
  const int64_t member = enumeration.Get(value);
  const auto name = enumeration.Names().NameOf(member);
  return name ? Engine::Json(*name) : Engine::Json(member);
}

// What can stand between two commas.
static bool IsPiece(const Type& type) {
  return type.Kind() == TypeKind::Number || type.Kind() == TypeKind::Text || type.Kind() == TypeKind::Enumeration;
}

static void ReadPiece(std::string_view piece, const Type& type, void* target) {
  if (type.Kind() == TypeKind::Text) {
    *static_cast<std::string*>(target) = piece;
    return;
  }
  if (type.Kind() == TypeKind::Number) {
    if (static_cast<const Engine::NumberType&>(type).SetText(target, piece)) return;
    throw Engine::JsonError(Engine::Format("\"{0}\" is no number that fits here", piece));
  }
  const auto& enumeration = static_cast<const Engine::EnumerationType&>(type);
  const auto member = enumeration.Names().ValueOf(piece);
  if (!member) throw Engine::JsonError(Engine::Format("\"{0}\" is no {1}", piece, enumeration.Names().Name()));
  enumeration.Set(target, *member);
}

bool StringToListConverter::Accepts(const Type& type) const {
  return type.Kind() == TypeKind::List && IsPiece(static_cast<const Engine::ListType&>(type).Element());
}

Reading StringToListConverter::Read(const Engine::Json& token, const Type& type, void* target, Engine::Serializer&) {
  if (!token.is_string()) return Reading::Declined;
  const auto& list = static_cast<const Engine::ListType&>(type);
  // Starts from a new empty list, so that entries the target held before don't stay in front of
  // the appended ones.
  list.Assign(target, list.Make().get());
  for (const std::string_view piece : Engine::Split(token.get_ref<const std::string&>(), ',')) {
    list.Append(target, [&](void* element) {
      ReadPiece(piece, list.Element(), element);
      return true;
    });
  }
  return Reading::Converted;
}

bool StringToDictionnaryConverter::Accepts(const Type& type) const {
  if (type.Kind() != TypeKind::Map) return false;
  const auto& map = static_cast<const Engine::MapType&>(type);
  // Key and value may be two different enumerations, because ReadPiece is given each side's own
  // type; otherwise both must be the same type. Either way they are of one kind, so testing the
  // key with IsPiece covers the value as well.
  const bool isOneKind = map.Key().Info() == map.Element().Info() ||
                         (map.Key().Kind() == TypeKind::Enumeration && map.Element().Kind() == TypeKind::Enumeration);
  return isOneKind && IsPiece(map.Key());
}

static size_t SizeOf(const Engine::MapType& type, const void* map) {
  size_t size = 0;
  type.ForEach(map, [&](const void*, const void*) { ++size; });
  return size;
}

Reading StringToDictionnaryConverter::Read(const Engine::Json& token, const Type& type, void* target,
                                           Engine::Serializer&) {
  if (!token.is_string()) return Reading::Declined;
  const auto& map = static_cast<const Engine::MapType&>(type);
  map.Assign(target, map.Make().get());
  for (const std::string_view entry : Engine::Split(token.get_ref<const std::string&>(), ',')) {
    const std::vector<std::string_view> parts = Engine::Split(entry, ':');
    if (parts.size() < 2) throw Engine::JsonError(Engine::Format("\"{0}\" has no value", entry));
    const std::shared_ptr<void> key = map.Key().Make();
    ReadPiece(parts[0], map.Key(), key.get());
    // The entries are counted before and after Set, since a key that is there already doesn't make
    // the map grow. With "1:5,1:8" the count goes from 0 to 1 and then stays at 1, which throws.
    // Each count walks the whole map, so the cost grows with the square of the entries.
    const size_t before = SizeOf(map, target);
    map.Set(target, key.get(), [&](void* value) {
      ReadPiece(parts[1], map.Element(), value);
      return true;
    });
    if (SizeOf(map, target) == before) throw Engine::JsonError(Engine::Format("\"{0}\" comes twice", parts[0]));
  }
  return Reading::Converted;
}

bool StringToVectorConverter::Accepts(const Type& type) const {
  return type.Info() == typeid(Engine::Vector2) || type.Info() == typeid(Engine::Vector3);
}

Reading StringToVectorConverter::Read(const Engine::Json& token, const Type& type, void* target, Engine::Serializer&) {
  if (!token.is_string()) return Reading::Declined;
  const std::vector<std::string_view> numbers = Engine::Split(token.get_ref<const std::string&>(), ',');
  const size_t expected = type.Info() == typeid(Engine::Vector3) ? 3 : 2;
  // The count is checked before anything is written, so a text with too few or too many numbers
  // leaves the target as it was.
  if (numbers.size() != expected) throw Engine::JsonError(Engine::Format("the vector needs {0} numbers", expected));
  // Treats the vector as consecutive floats, which holds only while Vector2 and Vector3 begin with
  // their coordinates in order.
  for (size_t i = 0; i < expected; ++i) static_cast<float*>(target)[i] = ReadCellNumber<float>(numbers[i]);
  return Reading::Converted;
}

}  // namespace Game
