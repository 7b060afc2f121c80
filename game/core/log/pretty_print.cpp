/*
 * Keeps a table from class to colour and wraps texts in colour tags by it. PrettyColor objects
 * fill the table while static objects are built, and the PrettyPrint templates then come here with
 * a type and a finished text. The lookup either takes the type as it is or climbs to a base that
 * has a colour. With pretty logging off, the texts come back without tags.
 */
#include "game/core/log/pretty_print.h"

#include <typeindex>
#include <unordered_map>

#include "engine/reflect/class.h"
#include "engine/scene/game_object.h"
#include "game/core/log/slog.h"

namespace Game {

// The colour of each class. Classes register before main begins.
static std::unordered_map<std::type_index, std::string_view>& TypeColors() {
  // Built at the first call, so a PrettyColor in another .cpp can register however the static
  // objects of the files are ordered.
  static std::unordered_map<std::type_index, std::string_view> colors;
  return colors;
}

void Detail::RegisterPrettyColor(const std::type_info& type, std::string_view color) {
  // A class that registers twice keeps its first colour, since emplace leaves an existing entry
  // alone.
  TypeColors().emplace(type, color);
}

static constexpr std::string_view plainValue = "#95ed64";
static const PrettyColor<float> floatColor(plainValue);
static const PrettyColor<int32_t> integerColor(plainValue);
static const PrettyColor<int16_t> shortColor(plainValue);
static const PrettyColor<uint8_t> byteColor(plainValue);
static const PrettyColor<bool> flagColor(plainValue);
// PrettyPrint looks up string literals and string views as std::string too, so this one entry
// colours them as well.
static const PrettyColor<std::string> textColor(plainValue);
static const PrettyColor<Engine::Vector2> vector2Color(plainValue);
static const PrettyColor<Engine::Vector3> vector3Color(plainValue);
static const PrettyColor<Engine::Quaternion> quaternionColor(plainValue);
static const PrettyColor<Engine::GameObject> objectColor("#64daed");
static const PrettyColor<std::type_info> typeColor("#bd64ed");

static std::string Colored(std::string_view color, std::string_view text) {
  return Engine::Format("<color='{0}'>{1}</color>", color, text);
}

std::string Detail::PrettyNull() {
  return SLog::PrettyLogging() ? "<color='red'>(null)</color>" : "(null)";
}

std::string Detail::InColorOfExactly(const std::type_info& type, std::string text) {
  if (!SLog::PrettyLogging()) return text;
  const auto color = TypeColors().find(type);
  return color == TypeColors().end() ? text : Colored(color->second, text);
}

// Climbs from the class to its base until one has an entry. A described class derived from
// GameObject without a colour of its own ends at "#64daed". A type without a description, or a
// chain without a colour, leaves the text plain.
std::string Detail::InColorOf(const std::type_info& type, std::string text) {
  const std::type_info* nearest = &type;
  const Engine::Class* about = Engine::FindClass(type);
  while (!TypeColors().contains(*nearest) && about && about->Base()) {
    about = about->Base();
    nearest = &about->Info();
  }
  return InColorOfExactly(*nearest, std::move(text));
}

std::string Detail::PrettyType(const std::type_info& type) {
  return InColorOfExactly(typeid(std::type_info), Engine::ShortTypeName(type));
}

// An empty function has no target to name, so it shows as null.
std::string Detail::PrettyCallback(const std::function<void()>& callback) {
  return callback ? InColorOfExactly(typeid(std::type_info), Engine::TypeName(callback.target_type())) : PrettyNull();
}

}  // namespace Game
