/*
 * Packs and unpacks the tokens of fast member access and remembers them per class and member. A
 * token from GetFastToken goes back into GetFastValue or SetFastValue, which split it for the
 * object.
 */
#include "game/core/reflection/fast_access.h"

#include "engine/base/game_static.h"

namespace Game::FastAccess {

static constexpr int tokenBits = 24;
static constexpr int32_t tokenMask = (1 << tokenBits) - 1;
static Engine::GameStatic<std::map<std::pair<std::type_index, const Engine::Member*>, int32_t>> fastTokens;

int32_t GetFastToken(const IFastAccess& object, const FieldOrPropertyInfo& member) {
  // The key holds the object's run-time class, as a derived class may number its members
  // differently.
  const std::pair key(std::type_index(typeid(object)), &member.MemberInfo());
  if (const auto known = fastTokens->find(key); known != fastTokens->end()) return known->second;
  // The right side runs first, so a call that throws leaves no entry behind.
  return (*fastTokens)[key] = object.GetFastToken({member.DeclaringType().Name(), member.Name()});
}

Engine::Value GetFastValue(const IFastAccess& object, int32_t fastToken) {
  // 0x02000005 splits into token 5 and level 2.
  return object.GetFastValue(fastToken & tokenMask, fastToken >> tokenBits);
}

void SetFastValue(IFastAccess& object, int32_t fastToken, const Engine::Value& value) {
  object.SetFastValue(fastToken & tokenMask, fastToken >> tokenBits, value);
}

}  // namespace Game::FastAccess
