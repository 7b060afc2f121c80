/*
 * Converts a held value into storage of another type and writes values as text. ConvertTo copies
 * when both types match; otherwise the target's kind picks a helper, and the helper looks at the
 * source's kind. Optionals go back through ConvertTo for their element, and text targets take
 * whatever ToText gives. A false result means that no conversion was found.
 */
#include "engine/reflect/value.h"

#include "engine/reflect/type.h"

namespace Engine {

static bool SetNumber(const NumberType& type, void* target, const Type& from, const void* value) {
  switch (from.Kind()) {
    case TypeKind::Flag:
      return type.SetInteger(target, *static_cast<const bool*>(value));
    case TypeKind::Text:
      return type.SetText(target, *static_cast<const std::string*>(value));
    case TypeKind::Enumeration:
      return type.SetInteger(target, static_cast<const EnumerationType&>(from).Get(value));
    case TypeKind::Number: {
      const auto& number = static_cast<const NumberType&>(from);
      if (number.IsReal()) return type.SetReal(target, number.GetReal(value));
      // An unsigned number above the range of int64_t is negative while held here, and the cast
      // below restores it: -1 becomes 18446744073709551615.
      const int64_t integer = number.GetInteger(value);
      return number.IsUnsigned() ? type.SetUnsigned(target, static_cast<uint64_t>(integer))
                                 : type.SetInteger(target, integer);
    }
    default:
      return false;
  }
}

static bool SetFlag(void* target, const Type& from, const void* value) {
  // Stays empty for other kinds and for text that doesn't parse, so the target is written only on
  // success. A number is true unless it equals 0, so 0.5 gives true.
  std::optional<bool> flag;
  if (from.Kind() == TypeKind::Text) flag = Parse<bool>(*static_cast<const std::string*>(value));
  if (from.Kind() == TypeKind::Number) flag = static_cast<const NumberType&>(from).GetReal(value) != 0;
  if (flag) *static_cast<bool*>(target) = *flag;
  return flag.has_value();
}

static bool SetEnumeration(const EnumerationType& type, void* target, const Value& value) {
  std::optional<int64_t> member;
  if (const auto* name = value.As<std::string>()) member = type.Names().ValueOf(*name);
  // A number is taken without a look at the names, so the result may be a member that has none;
  // ToText then writes its digits.
  if (value.GetType()->Kind() == TypeKind::Number) member = value.To<int32_t>();
  if (member) type.Set(target, *member);
  return member.has_value();
}

static bool SetOptional(const OptionalType& type, void* target, const Value& value) {
  // The element is made and converted apart from the target, so a failure returns before Fill has
  // touched the optional.
  const std::shared_ptr<void> element = type.Element().Make();
  if (!value.ConvertTo(type.Element(), element.get())) return false;
  type.Element().Assign(type.Fill(target), element.get());
  return true;
}

bool Value::ConvertTo(const Type& type, void* target) const {
  // None has no type, and everything below dereferences type_.
  if (IsNone()) return false;
  if (type.Info() == type_->Info()) {
    type.Assign(target, Address());
    return true;
  }
  switch (type.Kind()) {
    // The kind is what makes each static_cast valid: a type that reports Number must be a
    // NumberType, and so on.
    case TypeKind::Number:
      return SetNumber(static_cast<const NumberType&>(type), target, *type_, Address());
    case TypeKind::Flag:
      return SetFlag(target, *type_, Address());
    case TypeKind::Enumeration:
      return SetEnumeration(static_cast<const EnumerationType&>(type), target, *this);
    case TypeKind::Optional:
      return SetOptional(static_cast<const OptionalType&>(type), target, *this);
    // Any source succeeds here, since ToText falls back to the name of the type.
    case TypeKind::Text:
      *static_cast<std::string*>(target) = ToText(*this);
      return true;
    default:
      return false;
  }
}

std::string ToText(const Value& value) {
  if (value.IsNone()) return "null";
  const Type& type = *value.GetType();
  switch (type.Kind()) {
    case TypeKind::Flag:
      // As gives null unless the type matches exactly, so this relies on bool being the one type
      // of kind Flag; the text and date cases rely on the same for theirs.
      return ToText(*value.As<bool>());
    case TypeKind::Text:
      return *value.As<std::string>();
    case TypeKind::Date:
      return ToText(*value.As<DateTime>());
    case TypeKind::Number:
      return static_cast<const NumberType&>(type).GetText(value.Address());
    case TypeKind::Enumeration: {
      const auto& enumeration = static_cast<const EnumerationType&>(type);
      const int64_t member = enumeration.Get(value.Address());
      const auto name = enumeration.Names().NameOf(member);
      return name ? std::string(*name) : ToText(member);
    }
    default:
      return type.Name();
  }
}

}  // namespace Engine
