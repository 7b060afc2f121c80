/*
 * Turns the objects of a graph into flat records that refer to each other by number. Each object
 * of the graph has the record at its own place reserved, so its number is known before it is
 * encoded. Lists, maps and parts held by value are appended behind them as they are met. Shared
 * and weak pointers become numbers of graph objects, never copies, which lets objects refer to
 * each other in circles.
 */
#include "game/core/serialization/object_encoder.h"

#include "engine/base/text.h"

namespace Game {
namespace {

// Good for one call of Encode, which gives the records away at the end. The graph is held by
// reference and must outlive the encoder.
class Encoder {
 public:
  explicit Encoder(const ObjectGraph& graph) : graph_(graph), records_(graph.Objects().size()) {}

  std::vector<ObjectRecord> Encode() {
    for (size_t place = 0; place < graph_.Objects().size(); ++place) {
      const ObjectGraph::Object& object = graph_.Objects()[place];
      // EncodeObject may append to records_ and so move its storage. The record is finished first,
      // and only then is its slot looked up.
      ObjectRecord record = EncodeObject(*object.about, object.address.get());
      records_[place] = std::move(record);
    }
    return std::move(records_);
  }

 private:
  // Numbers start at 1. With 2 objects in the graph, the first list that is appended lands at
  // place 2 and is referred to as 3.
  static ObjectReference ReferenceTo(size_t place) { return {static_cast<int32_t>(place) + 1}; }
  ObjectReference Add(ObjectRecord record) {
    records_.push_back(std::move(record));
    return ReferenceTo(records_.size() - 1);
  }

  ObjectRecord EncodeObject(const Engine::Class& about, const void* object) {
    ObjectRecord record{std::string(about.Name()), {}, {}};
    ForEachStoredValue(about, object, [&](const Engine::Member& member, const void* value) {
      record.MemberNames.emplace_back(member.name);
      record.Values.push_back(EncodeValue(member.type(), value));
    });
    return record;
  }

  Engine::Value EncodeValue(const Engine::Type& type, const void* value) {
    switch (type.Kind()) {
      case Engine::TypeKind::Flag:
      case Engine::TypeKind::Number:
      case Engine::TypeKind::Text:
      case Engine::TypeKind::Date:
        return type.Box(value);
      case Engine::TypeKind::Enumeration:
        return static_cast<int32_t>(static_cast<const Engine::EnumerationType&>(type).Get(value));
      case Engine::TypeKind::Optional: {
        const auto& optional = static_cast<const Engine::OptionalType&>(type);
        const void* held = optional.Get(value);
        return held ? EncodeValue(optional.Element(), held) : Engine::Value();
      }
      case Engine::TypeKind::List:
        // The list is encoded before Add runs, so a list inside it gets the lower number.
        return Add(EncodeList(static_cast<const Engine::ListType&>(type), value));
      case Engine::TypeKind::Map:
        return Add(EncodeMap(static_cast<const Engine::MapType&>(type), value));
      case Engine::TypeKind::Object:
        return Add(EncodeObject(*type.Target(), value));
      case Engine::TypeKind::Shared:
      case Engine::TypeKind::Weak: {
        // A weak pointer doesn't bring its target into the graph. If nobody there owns the target,
        // the pointer is sent as nothing.
        const auto place = graph_.PlaceOfTarget(static_cast<const Engine::PointerType&>(type), value);
        return place ? Engine::Value(ReferenceTo(*place)) : Engine::Value();
      }
      case Engine::TypeKind::Pointer:
        // Only an empty pointer of this kind can be sent; any other leaves the switch and throws.
        if (!static_cast<const Engine::PointerType&>(type).Get(value)) return {};
        break;
      case Engine::TypeKind::Other:
        break;
    }
    throw SerializationError(Engine::Format("A {0} can't be sent", type.Name()));
  }

  ObjectRecord EncodeList(const Engine::ListType& type, const void* list) {
    ObjectRecord record;
    for (size_t i = 0; i < type.Size(list); ++i) record.Values.push_back(EncodeValue(type.Element(), type.At(list, i)));
    return record;
  }

  ObjectRecord EncodeMap(const Engine::MapType& type, const void* map) {
    ObjectRecord record;
    // Two entries give four values: key, value, key, value.
    type.ForEach(map, [&](const void* key, const void* value) {
      record.Values.push_back(EncodeValue(type.Key(), key));
      record.Values.push_back(EncodeValue(type.Element(), value));
    });
    return record;
  }

  const ObjectGraph& graph_;
  std::vector<ObjectRecord> records_;
};

}  // namespace

std::vector<ObjectRecord> EncodeObjects(const ObjectGraph& graph) {
  return Encoder(graph).Encode();
}

}  // namespace Game
