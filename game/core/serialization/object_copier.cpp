/*
 * Copies a graph of objects in two passes. First an object of the same class is made for each one
 * in the graph, then the stored members are carried over, and a pointer into the graph is aimed at
 * the copy of its target. All copies exist before the first is filled, so shared objects and
 * circles need no special care. CloneTarget runs the passes in this order and sets the caller's
 * pointer last.
 */
#include "game/core/serialization/object_copier.h"

#include "engine/base/text.h"
#include "game/core/serialization/object_graph.h"

namespace Game::ObjectCopier {
namespace {

class Copier {
 public:
  explicit Copier(const ObjectGraph& graph) : graph_(graph) {
    for (const ObjectGraph::Object& object : graph.Objects()) {
      if (!object.about->CanMake()) throw SerializationError(Engine::Format("{0} can't be made", object.about->Name()));
      // Added in the order of graph.Objects(), so the copy of object 2 is copies_[2]. CopyAll and
      // PointToCopy find copies by that place alone.
      copies_.push_back(object.about->Make());
    }
  }

  void CopyAll() {
    for (size_t place = 0; place < copies_.size(); ++place) {
      const ObjectGraph::Object& object = graph_.Objects()[place];
      CopyMembers(*object.about, object.address.get(), copies_[place].get());
    }
  }

  // The two types differ only for the root, where a const T* is read and a shared_ptr<T> is
  // written; a member's pointer passes its own type twice. A target without a place in the graph
  // gives nullptr.
  void PointToCopy(const Engine::PointerType& sourceType, const void* source, const Engine::PointerType& type,
                   void* pointer) const {
    const std::optional<size_t> place = graph_.PlaceOfTarget(sourceType, source);
    type.Set(pointer, place ? graph_.Objects()[*place].about->CastTo(copies_[*place], type.TargetInfo()) : nullptr);
  }

 private:
  void CopyMembers(const Engine::Class& about, const void* source, void* copy) const {
    ForEachStoredValue(about, source, [&](const Engine::Member& member, const void* value) {
      member.Change(copy, [&](void* copied) {
        CopyValue(member.type(), value, copied);
        return true;
      });
    });
  }

  void CopyValue(const Engine::Type& type, const void* source, void* copy) const {
    switch (type.Kind()) {
      case Engine::TypeKind::Shared:
      case Engine::TypeKind::Weak: {
        const auto& pointer = static_cast<const Engine::PointerType&>(type);
        return PointToCopy(pointer, source, pointer, copy);
      }
      case Engine::TypeKind::Object:
        return CopyMembers(*type.Target(), source, copy);
      case Engine::TypeKind::Optional:
        return CopyOptional(static_cast<const Engine::OptionalType&>(type), source, copy);
      case Engine::TypeKind::List:
        return CopyList(static_cast<const Engine::ListType&>(type), source, copy);
      case Engine::TypeKind::Map:
        return CopyMap(static_cast<const Engine::MapType&>(type), source, copy);
      default:
        // Other kinds are assigned as they are. A plain pointer therefore leads to the same object
        // as in the source.
        return type.Assign(copy, source);
    }
  }

  void CopyOptional(const Engine::OptionalType& type, const void* source, void* copy) const {
    // Emptied first, because the constructor of the copy may have filled it and an empty source
    // writes nothing.
    type.Clear(copy);
    if (const void* held = type.Get(source)) CopyValue(type.Element(), held, type.Fill(copy));
  }

  void CopyList(const Engine::ListType& type, const void* source, void* copy) const {
    type.Assign(copy, type.Make().get());  // the constructor may have left something in it
    for (size_t i = 0; i < type.Size(source); ++i) {
      type.Append(copy, [&](void* element) {
        CopyValue(type.Element(), type.At(source, i), element);
        return true;
      });
    }
  }

  void CopyMap(const Engine::MapType& type, const void* source, void* copy) const {
    type.Assign(copy, type.Make().get());
    type.ForEach(source, [&](const void* key, const void* value) {
      // The key is handed over as it is; only the element goes through CopyValue.
      type.Set(copy, key, [&](void* element) {
        CopyValue(type.Element(), value, element);
        return true;
      });
    });
  }

  const ObjectGraph& graph_;
  std::vector<std::shared_ptr<void>> copies_;
};

}  // namespace

void Detail::CloneTarget(const Engine::Type& sourceType, const void* source, const Engine::Type& copyType, void* copy) {
  if (!copyType.Target() || !IsSerializable(*copyType.Target())) {
    throw std::invalid_argument("The type must be serializable. (source)");
  }
  const auto& pointer = static_cast<const Engine::PointerType&>(sourceType);
  const ObjectGraph graph(pointer, source);
  Copier copier(graph);
  copier.CopyAll();
  copier.PointToCopy(pointer, source, static_cast<const Engine::PointerType&>(copyType), copy);
}

}  // namespace Game::ObjectCopier
