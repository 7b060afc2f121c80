#pragma once

#include "engine/reflect/class.h"
#include "engine/reflect/described.h"

namespace Engine {

namespace Detail {
// Storage of the right size and alignment to measure distances in. Nothing is ever made there.
template <class T>
T* Yardstick() {
  alignas(T) static std::byte space[sizeof(T)];
  return reinterpret_cast<T*>(space);
}
template <class From, class To>
ptrdiff_t Distance(From* from, To* to) {
  return reinterpret_cast<std::byte*>(to) - reinterpret_cast<std::byte*>(from);
}
}  // namespace Detail

// Says which members a class has. It stands in the class's .cpp, beside its code:
//
//   static const Engine::Described<ResourceData> resourceDataClass("Game.ResourceData");
//
//   void ResourceData::Describe(Engine::ClassDescription<ResourceData>& about) {
//     about.Base<UsableItemData>().Field<&ResourceData::hcValue_>("HCValue");
//   }
template <class T>
class ClassDescription {
 public:
  explicit ClassDescription(Class& about) : class_(about) {
    if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>) {
      class_.make_ = [] { return std::shared_ptr<void>(std::make_shared<T>()); };
    }
  }

  // The class that this one continues. It must be described too.
  template <class B>
  ClassDescription& Base() {
    T* object = Detail::Yardstick<T>();
    const Class& base = Detail::NeedClass(typeid(B));
    class_.base_ = &base;
    class_.Inherit(base, &Upcast<B>, Detail::Distance(object, static_cast<B*>(object)));
    return *this;
  }
  // An interface, or a base without members of its own in data.
  template <class I>
  ClassDescription& Interface() {
    class_.AddCast(typeid(I), &Upcast<I>);
    return *this;
  }
  template <class O>
  ClassDescription& Outer() {
    class_.outer_ = &typeid(O);
    return *this;
  }
  ClassDescription& Attribute(std::string_view name, std::string_view value = "true") {
    class_.attributes_.emplace_back(name, value);
    return *this;
  }

  // Of a struct that this class holds, a member can count as its own: Field<&Player::Purse, &Purse::Coins>("Coins").
  template <auto... Path>
  ClassDescription& Field(std::string_view name) {
    T* object = Detail::Yardstick<T>();
    auto& member = (*object.*....*Path);
    return Add({.name = name,
                .type = &TypeOf<std::remove_reference_t<decltype(member)>>,
                .offset = Detail::Distance(object, &member)});
  }
  // All members of a described struct that this class holds, as if they were its own.
  template <auto... Path>
  ClassDescription& Fields() {
    T* object = Detail::Yardstick<T>();
    auto& part = (*object.*....*Path);
    const ptrdiff_t distance = Detail::Distance(object, &part);
    for (Member member : Detail::NeedClass(typeid(part)).Members()) {
      member.offset += distance;
      Add(member);
    }
    return *this;
  }
  // A value that is computed, or that a writer must hear of. Without a writer nothing is read into it.
  template <auto Reader>
  ClassDescription& Property(std::string_view name) {
    using Value = ReadValue<Reader>;
    return Add({.name = name, .type = &TypeOf<Value>, .read = &Read<Reader>, .isRead = false});
  }
  template <auto Reader, auto Writer>
  ClassDescription& Property(std::string_view name) {
    using Value = ReadValue<Reader>;
    static_assert(std::is_invocable_v<decltype(Writer), T&, const Value&>,
                  "The writer must take what the reader gives");
    return Add({.name = name, .type = &TypeOf<Value>, .read = &Read<Reader>, .write = &Write<Writer, Value>});
  }

  // These say more about the member before them.
  ClassDescription& Saved() { return Last(&Member::isSaved, true); }
  ClassDescription& Replaced() { return Last(&Member::isReplaced, true); }
  ClassDescription& KeepsPlaces() { return Last(&Member::keepsPlaces, true); }
  ClassDescription& With(std::string_view attribute, std::string_view value = "true") {
    class_.members_.back().attributes.emplace_back(attribute, value);
    return *this;
  }
  ClassDescription& ProtectedWriter() { return Last(&Member::isWriterProtected, true); }

  // Only members that are marked as saved are written and read, whoever does it.
  ClassDescription& SavesOnlyMarked() {
    class_.savesOnlyMarked_ = true;
    return *this;
  }
  // Step is void (const Engine::Value& context). It runs after those of the bases, and when all references inside the
  // object are linked.
  template <auto Step>
  ClassDescription& AfterLoad() {
    class_.afterLoad_.push_back(
        [](void* object, const Value& context) { std::invoke(Step, *static_cast<T*>(object), context); });
    return *this;
  }

 private:
  template <auto Reader>
  using ReadValue = std::remove_cvref_t<std::invoke_result_t<decltype(Reader), const T&>>;

  template <class B>
  static void* Upcast(void* object) {
    return static_cast<B*>(static_cast<T*>(object));
  }
  template <auto Reader>
  static void Read(const void* object, void* into) {
    *static_cast<ReadValue<Reader>*>(into) = std::invoke(Reader, *static_cast<const T*>(object));
  }
  template <auto Writer, class V>
  static void Write(void* object, const void* value) {
    std::invoke(Writer, *static_cast<T*>(object), *static_cast<const V*>(value));
  }
  ClassDescription& Add(Member member) {
    class_.members_.push_back(member);
    return *this;
  }
  ClassDescription& Last(bool Member::* flag, bool value) {
    class_.members_.back().*flag = value;
    return *this;
  }

  Class& class_;
};

template <class T>
Described<T>::Described(std::string_view name) {
  Detail::RegisterClass(name, typeid(T), [](Class& about) {
    ClassDescription<T> description(about);
    if constexpr (requires { T::Describe(description); }) {
      T::Describe(description);
    } else {
      static_assert(requires { Describe(description); }, "It has no public Describe: see engine/reflect/described.h");
      Describe(description);  // for a type that isn't ours to change
    }
  });
}

}  // namespace Engine
