#pragma once

#include "engine/base/binary.h"
#include "game/effects/effect_context.h"

namespace Game::GameplayEffects {

// How the players of a room know an object. The room service answers as a global component.
class INetworkViews : public virtual Engine::Referable {
 public:
  static constexpr int none = -1;
  virtual int GetViewID(const Engine::GameObject& object) const = 0;
  virtual Engine::GameObject* FindObject(int viewID) const = 0;  // none when nobody in the room has that view
};

// An application on its way to another player. Room messages carry it as the custom type 69.
class EffectContextNetwork {
 public:
  static constexpr uint8_t customTypeCode = 69;

  static void Serialize(const EffectContext& context, Engine::BinaryWriter& writer);
  // None when the effect has no row here, or when instigator or target are unknown or have no effect host. What a peer
  // sends is not trusted: data that ends early throws, and numbers that are none are left out.
  static std::shared_ptr<EffectContext> Deserialize(Engine::BinaryReader& reader);

  static std::vector<uint8_t> SerializeToBytes(const EffectContext& context);
  static std::shared_ptr<EffectContext> DeserializeFromBytes(std::span<const uint8_t> bytes);
};

}  // namespace Game::GameplayEffects
