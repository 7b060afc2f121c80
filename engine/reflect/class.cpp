/*
 * Holds the registry of described classes and the look-ups, casts and member access built on it.
 * RegisterClass stores just the names and a describe function; the first look-up that reaches an
 * entry runs it through Described, which then indexes the members. From there a Class answers IsA
 * and CastTo from a flat list of casts, and Member moves values in and out of an object, straight
 * at its address for a field and through a temporary for a property.
 */
#include "engine/reflect/class.h"

#include <cxxabi.h>
#include <stdexcept>
#include <typeindex>

#include "engine/base/text.h"
#include "engine/base/type_name.h"
#include "engine/reflect/described.h"

namespace Engine {

// For objects of which only the class is known: they are made, but not copied.
class ClassType final : public Type {
 public:
  explicit ClassType(const Class& about) : Type(about.Info()), class_(about) {}
  TypeKind Kind() const override { return TypeKind::Object; }
  const Class* Target() const override { return &class_; }
  std::shared_ptr<void> Make() const override { return class_.CanMake() ? class_.Make() : nullptr; }
  void Assign(void*, const void*) const override {}
  Value Box(const void*) const override { return Value(); }

 private:
  const Class& class_;
};

// Classes register before main begins; each is described when somebody first asks, so their order never matters.
class ClassRegistry {
 public:
  // Made on first use, so that classes can register from static initialisers in whatever order
  // these run.
  static ClassRegistry& Get() {
    static ClassRegistry registry;
    return registry;
  }

  void Register(std::string_view name, const std::type_info& info, void (*describe)(Class&)) {
    // Pointers to the entry are kept in both name maps, and its ClassType refers to the Class
    // inside it. That works because an unordered_map doesn't move its elements when it grows.
    Entry& entry = entries_[info];
    // Catches both a type registered a second time and a full name already taken by another type.
    if (entry.describe || !names_.emplace(name, &entry).second) {
      throw std::logic_error(Format("{0} is described twice", name));
    }
    entry.describe = describe;
    entry.about.name_ = name;
    entry.about.info_ = &info;
    entry.about.valueType_ = std::make_unique<ClassType>(entry.about);
    shortNames_.emplace(entry.about.ShortName(), &entry);
  }

  const Class* Find(const std::type_info& info) {
    const auto found = entries_.find(info);
    return found == entries_.end() ? nullptr : &found->second.Described();
  }

  const Class* Find(std::string_view name, const std::type_info& base) {
    // A full name settles it: if that class doesn't fit the base, the answer is none and short
    // names aren't tried.
    if (const auto found = names_.find(name); found != names_.end()) return found->second->As(base);
    // Classes in different namespaces can share a short name; the first registered one that fits
    // the base wins.
    const auto [first, last] = shortNames_.equal_range(name);
    for (auto place = first; place != last; ++place) {
      if (const Class* fitting = place->second->As(base)) return fitting;
    }
    return nullptr;
  }

  std::vector<const Class*> All() {
    std::vector<const Class*> all;
    for (auto& [name, entry] : names_) all.push_back(&entry->Described());
    return all;
  }

  std::vector<const Class*> DerivedFrom(const std::type_info& base) {
    std::vector<const Class*> derived;
    for (const auto& [name, entry] : names_) {
      if (const Class* fitting = entry->As(base)) derived.push_back(fitting);
    }
    return derived;
  }

 private:
  struct Entry {
    Class about;
    void (*describe)(Class&) = nullptr;
    bool isDescribed = false;

    const Class& Described() {
      if (!isDescribed) {
        // Set before describing, so that a description that leads back to this class gets it as
        // far as it is filled instead of recursing without end.
        isDescribed = true;
        describe(about);
        about.IndexMembers();
      }
      return about;
    }
    // IsA needs the casts, which exist only once the class has been described.
    const Class* As(const std::type_info& base) { return Described().IsA(base) ? &about : nullptr; }
  };

  std::unordered_map<std::type_index, Entry> entries_;
  // The keys are views, so the text of each name must outlive the registry.
  std::map<std::string_view, Entry*> names_;
  std::multimap<std::string_view, Entry*> shortNames_;
};

void Detail::RegisterClass(std::string_view name, const std::type_info& info, void (*describe)(Class&)) {
  ClassRegistry::Get().Register(name, info, describe);
}

const Class& Detail::NeedClass(const std::type_info& info) {
  if (const Class* about = FindClass(info)) return *about;
  throw std::logic_error(Format("{0} isn't described: its .cpp needs an Engine::Described", TypeName(info)));
}

const Class* FindClass(const std::type_info& info) {
  return ClassRegistry::Get().Find(info);
}
const Class* FindClass(std::string_view name, const std::type_info& expectedBase) {
  return ClassRegistry::Get().Find(name, expectedBase);
}
std::vector<const Class*> AllClasses() {
  return ClassRegistry::Get().All();
}
std::vector<const Class*> ClassesDerivedFrom(const std::type_info& base) {
  return ClassRegistry::Get().DerivedFrom(base);
}

std::string_view Class::ShortName() const {
  // For "Game.ResourceData" the dot is at 4 and the rest begins at 5. Without a dot, npos + 1
  // wraps round to 0 and the whole name is returned.
  return name_.substr(name_.rfind('.') + 1);
}

bool Class::IsA(const std::type_info& base) const {
  if (base == *info_) return true;
  // Inherit has already copied in the bases of the bases, so one pass reaches distant ones too.
  for (const auto& [info, cast] : casts_) {
    if (*info == base) return true;
  }
  return false;
}

void* Class::CastTo(void* object, const std::type_info& base) const {
  if (base == *info_) return object;
  for (const auto& [info, cast] : casts_) {
    if (*info == base) return cast(object);
  }
  return nullptr;
}

std::string_view Class::Attribute(std::string_view name) const {
  for (const auto& [attribute, value] : attributes_) {
    if (attribute == name) return value;
  }
  return {};
}

const Member* Class::FindMember(std::string_view name) const {
  const auto found = memberPlaces_.find(name);
  return found == memberPlaces_.end() ? nullptr : &members_[found->second];
}

void Class::AfterLoad(void* object, const Value& context) const {
  for (const LoadStep& step : afterLoad_) step(object, context);
}

void Class::AddCast(const std::type_info& base, Cast cast) {
  casts_.emplace_back(&base, std::move(cast));
}

// Takes over all that the base has gathered so far, so the base must be fully described by then.
// Its casts and load steps expect the address of a base object, so each is wrapped to go through
// the cast first.
void Class::Inherit(const Class& base, const Cast& cast, ptrdiff_t offset) {
  AddCast(*base.info_, cast);
  for (const auto& [info, further] : base.casts_) {
    AddCast(*info, [cast, further](void* object) { return further(cast(object)); });
  }
  for (const LoadStep& step : base.afterLoad_) {
    afterLoad_.push_back([cast, step](void* object, const Value& context) { step(cast(object), context); });
  }
  savesOnlyMarked_ = savesOnlyMarked_ || base.savesOnlyMarked_;
  // Inherited members are copied with their offsets and readers unchanged, which is right only
  // where base and derived object begin at the same address.
  if (offset != 0) throw std::logic_error(Format("{0}: a base with members must be the first base", name_));
  members_.insert(members_.begin(), base.members_.begin(), base.members_.end());
}

void Class::IndexMembers() {
  // A member that is described again in a derived class replaces the inherited one, in its place.
  std::vector<Member> kept;
  for (const Member& member : members_) {
    // The place is used only if the name is new; otherwise emplace returns the earlier one.
    // Members A, B and again B end up as A and the second B, with places 0 and 1.
    const auto [place, isNew] = memberPlaces_.emplace(member.name, kept.size());
    if (isNew) {
      kept.push_back(member);
    } else {
      kept[place->second] = member;
    }
  }
  members_ = std::move(kept);
}

Value Member::Get(const void* object) const {
  if (IsField()) return type().Box(Address(object));
  // A property has no storage to look at, so its reader fills a fresh value of the member's type.
  const std::shared_ptr<void> value = type().Make();
  read(object, value.get());
  return type().Box(value.get());
}

bool Member::Set(void* object, const Value& value) const {
  if (!CanWrite()) return false;
  if (IsField()) return value.ConvertTo(type(), Address(object));
  // Converted aside first, so that the writer isn't called at all when the value doesn't fit.
  const std::shared_ptr<void> converted = type().Make();
  if (!value.ConvertTo(type(), converted.get())) return false;
  write(object, converted.get());
  return true;
}

std::string Type::Name() const {
  return Target() ? std::string(Target()->Name()) : TypeName(info_);
}

}  // namespace Engine
