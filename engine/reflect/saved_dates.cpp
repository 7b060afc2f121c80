/*
 * Walks an object by the description of its class and hands the dates it reaches to a function, in
 * place. VisitMembers goes through the fields of a class and Visit enters a value by its kind;
 * they call each other down to the dates. One DateVisitor serves a whole walk, because its set of
 * shared objects must last that long.
 */
#include "engine/reflect/saved_dates.h"

#include <set>

#include "engine/reflect/class.h"

namespace Engine {
namespace {

class DateVisitor {
 public:
  explicit DateVisitor(const std::function<void(DateTime&)>& change) : change_(change) {}

  void VisitMembers(void* object, const Class& about) {
    for (const Member& member : about.Members()) {
      if (about.SavesOnlyMarked() && !member.isSaved) continue;
      if (member.IsField()) Visit(member.Address(object), member.type());
    }
  }

 private:
  void Visit(void* value, const Type& type) {
    if (type.Kind() == TypeKind::Date) change_(*static_cast<DateTime*>(value));
    // ObjectType gives this kind only when it has a Target, so the pointer is not null here.
    if (type.Kind() == TypeKind::Object) VisitMembers(value, *type.Target());
    if (type.Kind() == TypeKind::Shared) VisitShared(value, static_cast<const PointerType&>(type));
    if (type.Kind() == TypeKind::Optional) {
      const auto& optional = static_cast<const OptionalType&>(type);
      // Fill would put a value into an empty optional, so Get is asked first.
      if (optional.Get(value)) Visit(optional.Fill(value), optional.Element());
    }
    if (type.Kind() == TypeKind::List) {
      const auto& list = static_cast<const ListType&>(type);
      for (size_t place = 0; place < list.Size(value); ++place) {
        Visit(const_cast<void*>(list.At(value, place)), list.Element());
      }
    }
    if (type.Kind() == TypeKind::Map) {
      const auto& map = static_cast<const MapType&>(type);
      // Keys are left alone: changing one in place would break the order of a std::map.
      map.ForEach(value, [&](const void*, const void* element) { Visit(const_cast<void*>(element), map.Element()); });
    }
  }

  void VisitShared(const void* pointer, const PointerType& type) {
    const std::shared_ptr<void> object = type.Get(pointer);
    const Class* about = FindClass(type.ClassOfTarget(pointer));
    // Address and class are both those of the whole object, so members of a derived class are
    // reached too. Inserting before going in also ends rings of shared pointers.
    if (object && about && shared_.insert(object.get()).second) VisitMembers(object.get(), *about);
  }

  const std::function<void(DateTime&)>& change_;
  std::set<const void*> shared_;
};

}  // namespace

void ForEachSavedDate(void* object, const Class& about, const std::function<void(DateTime&)>& change) {
  DateVisitor(change).VisitMembers(object, about);
}

}  // namespace Engine
