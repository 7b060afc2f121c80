/*
 * Reads and writes vectors and amounts of resources as JSON objects. The converters differ in how
 * they meet bad input: Vec2Conv declines or throws, Vec3Conv logs and falls back to zero, and
 * ResourceDictionaryConverter throws for a wrong token or amount but only logs an unknown
 * resource. Coordinate and ReadQuantity also take numbers held in texts; Vec3Conv depends on this
 * to read back what it wrote.
 */
#include "game/data/cells/saved_forms.h"

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/json/serializer.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"

namespace Game {

using Reading = Engine::Converter::Reading;

// A number, or a text that holds one; what is missing is 0.
static float Coordinate(const Engine::Json& vector, const char* name) {
  const auto member = vector.find(name);
  if (member == vector.end() || member->is_null()) return 0;
  if (member->is_number()) return member->get<float>();
  const auto number = member->is_string() ? Engine::Parse<float>(member->get_ref<const std::string&>()) : std::nullopt;
  if (!number) throw Engine::JsonError(Engine::Format("{0} is no number", name));
  return *number;
}

Reading Vec2Conv::Read(const Engine::Json& token, Engine::Vector2& target, Engine::Serializer&) {
  if (!token.is_object()) return Reading::Declined;
  target = {Coordinate(token, "x"), Coordinate(token, "y")};
  return Reading::Converted;
}

Engine::Json Vec2Conv::Write(const Engine::Vector2& value, Engine::Serializer& serializer) {
  return serializer.WritePlainly(&value, Engine::TypeOf<Engine::Vector2>());
}

Reading Vec3Conv::Read(const Engine::Json& token, Engine::Vector3& target, Engine::Serializer&) {
  try {
    // Thrown inside the try block so that a wrong token and an unreadable coordinate end in the
    // same handler.
    if (!token.is_object()) throw Engine::JsonError("A vector is an object with the members x, y and z");
    target = {Coordinate(token, "x"), Coordinate(token, "y"), Coordinate(token, "z")};
  } catch (const Engine::JsonError& error) {
    Engine::Log::Error("{0}", error.what());
    target = {0, 0, 0};
  }
  return Reading::Converted;
}

Engine::Json Vec3Conv::Write(const Engine::Vector3& value, Engine::Serializer&) {
  Engine::Json json = Engine::Json::object();
  // 1.5 becomes "1.50"; digits beyond the second decimal are lost, so a value read back can differ
  // slightly.
  json["x"] = Engine::ToText(value.x, "0.00");
  json["y"] = Engine::ToText(value.y, "0.00");
  json["z"] = Engine::ToText(value.z, "0.00");
  return json;
}

static ResourceList& ListAt(const void* list, const Engine::Type& type) {
  // The const is cast away so that Read and Write can share this helper; Write only reads through
  // the result.
  void* address = const_cast<void*>(list);
  // The address must first be cast to the type it really points to: from an untyped pointer the
  // compiler can't adjust for where the ResourceList part of a CurrencyList lies.
  if (type.Info() == typeid(CurrencyList)) return *static_cast<CurrencyList*>(address);
  return *static_cast<ResourceList*>(address);
}

bool ResourceDictionaryConverter::Accepts(const Engine::Type& type) const {
  return type.Info() == typeid(ResourceList) || type.Info() == typeid(CurrencyList);
}

static int ReadQuantity(const Engine::Json& token) {
  if (token.is_null()) return 0;
  if (token.is_boolean()) return token.get<bool>() ? 1 : 0;
  // Fractions are rounded here, so 2.7 gives 3, while a text has to parse as an integer.
  if (token.is_number()) return Engine::RoundToInteger(token.get<double>());
  const auto number = token.is_string() ? Engine::Parse<int>(token.get_ref<const std::string&>()) : std::nullopt;
  if (!number) throw Engine::JsonError("an amount is a whole number");
  return *number;
}

Reading ResourceDictionaryConverter::Read(const Engine::Json& token, const Engine::Type& type, void* target,
                                          Engine::Serializer&) {
  if (!token.is_object()) throw Engine::JsonError("amounts of resources are an object of identifiers and numbers");
  ResourceList& list = ListAt(target, type);
  // Empties the list, so that resources the object doesn't name don't keep earlier amounts.
  list = ResourceList();
  for (const auto& [id, quantity] : token.items()) {
    if (ResourceData* resource = MetaData().Resources.GetResource(id)) {
      list.SetQuantity(resource, ReadQuantity(quantity));
    } else {
      Engine::Log::Error("There is no resource called {0}: its amount is left out", id);
    }
  }
  return Reading::Converted;
}

Engine::Json ResourceDictionaryConverter::Write(const void* value, const Engine::Type& type, Engine::Serializer&) {
  Engine::Json json = Engine::Json::object();
  for (const auto& [resource, quantity] : ListAt(value, type)) json[resource->ID()] = quantity;
  return json;
}

}  // namespace Game
