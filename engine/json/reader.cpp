/*
 * Turns a tree of JSON tokens into values in memory, guided by the type description of each
 * target. Read starts at the root; ReadValue offers a token to the converters and otherwise lets
 * ReadPlainly choose by the kind of type, whose lists, maps, optionals and members lead back to
 * ReadValue through ReadPart. Places on the stack, each pointing to the one around it, let an
 * error name its way. Attempt decides whether an error costs a part or ends the reading.
 * References that can't be linked at once wait in objects_ until the root is read.
 */
#include "engine/json/reader.h"

#include "engine/base/log.h"
#include "engine/base/temporarily.h"
#include "engine/json/salvage.h"
#include "engine/json/serializer.h"

namespace Engine {

static std::string Found(const Json& token) {
  if (token.is_object()) return "an object";
  if (token.is_array()) return "a list";
  return PrintJson(token).substr(0, 40);
}

// Empty pointers are written in lists and maps, to keep their places.
static bool CanBeNull(const Type& type) {
  return type.Kind() == TypeKind::Shared || type.Kind() == TypeKind::Weak || type.Kind() == TypeKind::Pointer ||
         type.Kind() == TypeKind::Optional;
}

static void TellSkipped(const Json& token, const Place& place) {
  // Silent outside a Salvage. In one, it is the error in the log that sets HasFoundDamage.
  if (Salvage::IsUnderWay()) Log::Error("{0}: {1} means nothing here", place.ToText(), Found(token));
}

void DocumentReader::Read(const Json& document, const Type& type, void* target) {
  // Points at the target without owning it; it only gives the first Place an object to start from.
  const std::shared_ptr<void> root(std::shared_ptr<void>(), target);
  try {
    ReadValue(document, type, target, Place{.object = &root});
    // Only now has the whole document been read, so a reference that stands before its object can
    // be linked.
    objects_.LinkLate(serializer_.Context());
    // The writer throws when the nesting passes its limit; the JSON it returns is dropped.
    if (objects_.MayLieTooDeep()) serializer_.WriteDocument(target, type);  // what is read can be saved again
  } catch (const std::exception& error) {
    throw JsonError(error.what());  // no longer a PlacedError: the place lies in this document, not in one around it
  }
}

bool DocumentReader::ReadForConverter(const Json& token, const Type& type, void* target) {
  // With no member, container or object the place is marked as the converter's own. ReadValue
  // keeps converted_ set while the converter runs.
  return ReadPart(token, type, target, Place{.outer = converted_});
}

bool DocumentReader::ReadPlainlyForConverter(const Json& token, const Type& type, void* target) {
  // ReadPlainly doesn't look for null itself. It passes the converters by, so one that asks for
  // its own type isn't called again for the same value.
  return !token.is_null() && ReadPlainly(token, type, target, Place{.outer = converted_});
}

bool DocumentReader::ReadPart(const Json& token, const Type& type, void* target, const Place& place) {
  return Attempt([&] { return ReadValue(token, type, target, place); });
}

// A LostObject always costs just the part; another PlacedError does so only in a Salvage and
// otherwise goes on to the caller. What the part has already written into its target isn't undone
// here.
template <class Function>
bool DocumentReader::Attempt(Function read) {
  const size_t lateCount = objects_.LateCount();
  try {
    return read();
  } catch (const PlacedError& error) {
    if (!Salvage::IsUnderWay() && !dynamic_cast<const LostObject*>(&error)) throw;
    Log::Write(LogLevel::Error, error.what());
    // References noted while the lost part was read must not be linked later, as their targets may
    // be gone with it.
    objects_.ForgetLateAfter(lateCount);
    return false;
  }
}

bool DocumentReader::ReadValue(const Json& token, const Type& type, void* target, const Place& place) {
  // Null keeps the value there is, whatever the type, and converters don't get to see it from
  // here.
  if (token.is_null()) return false;
  if (type.Kind() == TypeKind::Enumeration && !token.is_string()) TellSkipped(token, place);
  size_t next = 0;
  // NextConverter moves next on, so a converter that declines hands the token to the one after it.
  // The plain rules apply when none is left.
  while (Converter* converter = serializer_.NextConverter(type, next)) {
    const Temporarily converted(converted_, &place);
    const auto reading = At(place, [&] { return converter->Read(token, type, target, serializer_); });
    if (reading == Converter::Reading::NoValue) TellSkipped(token, place);
    if (reading != Converter::Reading::Declined) return reading == Converter::Reading::Converted;
  }
  return ReadPlainly(token, type, target, place);
}

bool DocumentReader::ReadPlainly(const Json& token, const Type& type, void* target, const Place& place) {
  switch (type.Kind()) {
    case TypeKind::Flag:
    case TypeKind::Number:
    case TypeKind::Text:
    case TypeKind::Date:
      return ReadPlainValue(token, type, target, place);
    case TypeKind::Enumeration:
      return ReadEnumeration(token, static_cast<const EnumerationType&>(type), target, place);
    case TypeKind::Optional:
      return ReadOptional(token, static_cast<const OptionalType&>(type), target, place);
    case TypeKind::List:
      return ReadList(token, static_cast<const ListType&>(type), target, place);
    case TypeKind::Map:
      return ReadMap(token, static_cast<const MapType&>(type), target, place);
    case TypeKind::Pointer:
    case TypeKind::Shared:
    case TypeKind::Weak:
      return ReadPointer(token, static_cast<const PointerType&>(type), target, place);
    case TypeKind::Object:
      return ReadObject(token, type, target, place);
    case TypeKind::Other:
      if (type.Info() != typeid(Json)) throw PlacedError(place, type.Name() + " is neither described nor converted");
      *static_cast<Json*>(target) = token;
      return true;
  }
  return false;
}

static std::string Expected(const Type& type) {
  switch (type.Kind()) {
    case TypeKind::Flag:
      return "true or false";
    case TypeKind::Text:
      return "a text";
    case TypeKind::Date:
      return "a date";
    case TypeKind::Enumeration:
      return std::string(static_cast<const EnumerationType&>(type).Names().Name());
    case TypeKind::List:
      return "a list";
    case TypeKind::Map:
      return "an object";
    default:
      return type.Name();
  }
}

// Made apart from throwing it, because ReadPlainValue also logs the text for a value that it could
// convert.
static PlacedError Misfit(const Json& token, const Type& type, const Place& place) {
  return {place, Format("expected {0}, found {1}", Expected(type), Found(token))};
}

[[noreturn]] static void Refuse(const Json& token, const Type& type, const Place& place) {
  throw Misfit(token, type, place);
}

// Sets what the token holds as it is.
static bool SetPlainValue(const Json& token, const Type& type, void* target) {
  if (token.is_string()) {
    const std::string& text = token.get_ref<const std::string&>();
    if (type.Kind() == TypeKind::Text) {
      *static_cast<std::string*>(target) = text;
      return true;
    }
    // A text for a flag or a number ends here with false too, which leaves it to the conversion in
    // ReadPlainValue.
    const auto date = type.Kind() == TypeKind::Date ? ParseDate(text) : std::nullopt;
    if (date) *static_cast<DateTime*>(target) = *date;
    return date.has_value();
  }
  if (token.is_boolean() && type.Kind() == TypeKind::Flag) {
    *static_cast<bool*>(target) = token.get<bool>();
    return true;
  }
  if (!token.is_number() || type.Kind() != TypeKind::Number) return false;
  const auto& number = static_cast<const NumberType&>(type);
  // An unsigned number counts as an integer as well, so this has to be asked first:
  // 18446744073709551615 read as a signed number would come out as -1.
  if (token.is_number_unsigned()) return number.SetUnsigned(target, token.get<uint64_t>());
  if (token.is_number_integer()) return number.SetInteger(target, token.get<int64_t>());
  return number.SetReal(target, token.get<double>());
}

bool DocumentReader::ReadPlainValue(const Json& token, const Type& type, void* target, const Place& place) {
  if (SetPlainValue(token, type, target)) return true;
  if (!serializer_.settings_.convertsPlainValues || !ToValue(token).ConvertTo(type, target)) Refuse(token, type, place);
  // The converted value is kept, but a Salvage counts the wrong kind of token as damage.
  if (Salvage::IsUnderWay()) Log::Error("{0}", Misfit(token, type, place).what());
  return true;
}

bool DocumentReader::ReadEnumeration(const Json& token, const EnumerationType& type, void* target, const Place& place) {
  if (token.is_string()) {
    const std::string& name = token.get_ref<const std::string&>();
    std::optional<int64_t> value = type.Names().ValueOf(name);
    // Names go first: "3" is taken as the number 3 only when no member is called that.
    if (!value && serializer_.settings_.convertsPlainValues) value = Parse<int32_t>(name);
    // An unknown name doesn't throw. The target keeps its value, and the answer false lets a list
    // do without the entry.
    value ? type.Set(target, *value) : TellSkipped(token, place);
    return value.has_value();
  }
  // A fraction such as 2.5 or a flag is no integer and is refused, unlike an unknown name.
  const std::optional<int32_t> number = token.is_number_integer() ? ToValue(token).To<int32_t>() : std::nullopt;
  if (!number) Refuse(token, type, place);
  type.Set(target, *number);
  return true;
}

bool DocumentReader::ReadOptional(const Json& token, const OptionalType& type, void* target, const Place& place) {
  // Has to be asked before Fill, which puts a value into an empty optional. If nothing is read,
  // only an optional that was empty is cleared again.
  const bool wasEmpty = !type.Get(target);
  const bool isRead = ReadPart(token, type.Element(), type.Fill(target), Place{.outer = &place, .container = &type});
  if (!isRead && wasEmpty) type.Clear(target);
  return isRead;
}

// Entries are added to what the list holds, so index and position can differ: with two elements
// present, the document's entry 0 gets position 2, and if it is dropped, entry 1 gets position 2
// as well.
bool DocumentReader::ReadList(const Json& token, const ListType& type, void* list, const Place& place) {
  if (!token.is_array()) Refuse(token, type, place);
  const Type& elementType = type.Element();
  // Holds only for a list that is itself the member's value; for a list within that list,
  // place.member is null.
  const bool keepsPlaces = place.member && place.member->keepsPlaces;
  Place here{.outer = &place, .container = &type};
  for (const Json& entry : token) {
    here.position = type.Size(list);
    if (entry.is_null() && !CanBeNull(elementType)) TellSkipped(entry, here);
    // The answer says whether the element stays. A null entry stays as it was made, and with
    // keepsPlaces so does one that couldn't be read, so that later entries don't move up.
    const auto fill = [&](void* element) {
      return entry.is_null() || ReadPart(entry, elementType, element, here) || keepsPlaces;
    };
    type.Append(list, std::ref(fill));
    ++here.index;
  }
  return true;
}

bool DocumentReader::ReadMap(const Json& token, const MapType& type, void* map, const Place& place) {
  if (!token.is_object()) Refuse(token, type, place);
  for (const auto& [name, entry] : token.get_ref<const Json::object_t&>()) {
    // BeginObject in the writer gives maps an "$id" too, which is no entry.
    if (name == "$id" || name == "$type") continue;
    const std::shared_ptr<void> key = type.Key().Make();
    const Place here{.outer = &place, .container = &type, .name = name, .key = &key};
    // A key that can't be read costs its entry, and the value isn't looked at.
    if (!Attempt([&] { return ReadKey(name, type.Key(), key.get(), here); })) continue;
    if (entry.is_null() && !CanBeNull(type.Element())) TellSkipped(entry, here);
    const auto fill = [&](void* value) { return entry.is_null() || ReadPart(entry, type.Element(), value, here); };
    type.Set(map, key.get(), std::ref(fill));
  }
  return true;
}

// Keys are always texts in the document.
bool DocumentReader::ReadKey(const std::string& name, const Type& type, void* key, const Place& place) {
  // Other keys pass through ReadPart as JSON texts, so converters and enumeration names work for
  // them. A number is parsed from the text directly, so "12" gives 12 even when
  // convertsPlainValues is off.
  if (type.Kind() != TypeKind::Number) return ReadPart(name, type, key, place);
  if (!static_cast<const NumberType&>(type).SetText(key, name)) Refuse(name, type, place);
  return true;
}

static bool IsRead(const Class& about, const Member& member) {
  return member.isRead && member.CanWrite() && (member.isSaved || !about.SavesOnlyMarked());
}

// The text stays part of the token. A mark that isn't a text counts as absent.
static const std::string* FindMark(const Json& token, const char* name) {
  if (!token.is_object()) return nullptr;
  const auto mark = token.find(name);
  return mark != token.end() && mark->is_string() ? &mark->get_ref<const std::string&>() : nullptr;
}

bool DocumentReader::ReadObject(const Json& token, const Type& type, void* object, const Place& place) {
  if (!token.is_object()) Refuse(token, type, place);
  // As a LostObject this costs only the value, where a Misfit would end the reading outside a
  // Salvage.
  if (FindMark(token, "$ref")) throw LostObject(place, "only a pointer can lead to an object that stands elsewhere");
  const Class& about = *type.Target();
  const size_t lateCount = objects_.LateCount();
  for (const auto& [name, value] : token.get_ref<const Json::object_t&>()) {
    const Member* member = about.FindMember(name);
    const bool isMark = name.starts_with('$') && value.is_string();
    if (value.is_null() || (!member && !isMark)) TellSkipped(value, {.outer = &place, .name = name});
    if (value.is_null() || !member || !IsRead(about, *member)) continue;
    ReadMember(value, *member, object, Place{.outer = &place, .member = member});
  }
  // A reference somewhere in this object still waits to be linked, and the after-load step would
  // find it unset. If PutOffAfterLoad doesn't take the step over, it runs now.
  if (objects_.LateCount() > lateCount && objects_.PutOffAfterLoad(about, place)) return true;
  try {
    about.AfterLoad(object, serializer_.Context());
  } catch (const std::exception& error) {
    throw LostObject(place, error.what());
  }
  return true;
}

void DocumentReader::ReadMember(const Json& token, const Member& member, void* object, const Place& place) {
  const Type& type = member.type();
  const auto read = [&](void* value) {
    // Starts from a fresh value; otherwise new entries would join those that a list already has.
    if (member.isReplaced) type.Assign(value, type.Make().get());
    return ReadPart(token, type, value, place);
  };
  // ReadPart deals with errors in the value itself. This second Attempt is for what Change throws
  // besides, which At gives the place.
  Attempt([&] {
    At(place, [&] { member.Change(object, read); });
    return true;
  });
}

// By "$type": "Game.WeaponInstance, Game". What follows the comma is of no interest.
static const Class* FindNamedClass(const Json& token, const PointerType& type, const Place& place) {
  const std::string* mark = FindMark(token, "$type");
  if (!mark) return nullptr;
  const std::string_view name = Trim(std::string_view(*mark).substr(0, mark->find(',')));
  const Class* named = FindClass(name, type.TargetInfo());
  if (!named) throw LostObject(place, Format("there is no {0} that is a {1}", name, type.Name()));
  return named;
}

static std::shared_ptr<void> MakeObject(const Class* about, const PointerType& type, const Place& place) {
  if (!about || !about->CanMake()) throw LostObject(place, Format("a {0} can't be made", type.Name()));
  return At(place, [&] { return about->Make(); });
}

bool DocumentReader::ReadPointer(const Json& token, const PointerType& type, void* pointer, const Place& place) {
  if (const std::string* reference = FindMark(token, "$ref")) {
    objects_.Link(*reference, type, pointer, place);
    return true;
  }
  const Class* named = FindNamedClass(token, type, place);
  // A record that a plain pointer leads to belongs to a table and isn't changed from here.
  std::shared_ptr<void> object = type.Kind() == TypeKind::Pointer ? nullptr : type.Get(pointer);
  const Class* about = object ? FindClass(type.ClassOfTarget(pointer)) : nullptr;
  // An object with a described class is filled where it is, unless "$type" names another class: a
  // held Sword stays for "Sword" or no mark, and gives way to a new object for "Bow".
  const bool isNew = !about || (named && named != about);
  if (isNew) {
    about = named ? named : type.Target();
    object = MakeObject(about, type, place);
  }

  const std::string* id = FindMark(token, "$id");
  if (id) objects_.Add(*id, object, *about);  // first, because what is in it may refer to it
  const KnownObjects::Reading reading(objects_, id);
  try {
    // Goes by the object's own class and not the declared one, so converters for that class are
    // found.
    if (!ReadValue(token, about->ValueType(), object.get(), Place{.outer = &place, .object = &object})) return false;
  } catch (const PlacedError&) {
    // A later reference must not find the half-read object under this id.
    if (id) objects_.Remove(*id);
    throw;
  }
  // Comes last: if reading the new object fails, the pointer still holds what it held.
  if (isNew) KnownObjects::Point(type, pointer, object, *about);
  return true;
}

}  // namespace Engine
