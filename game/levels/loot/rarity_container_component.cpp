/*
 * Adds effects and an opening sound to a chest, chosen by the best rarity it holds. The overrides
 * let the base class do its work and place the effects around it. UpdateChestContent sets rarity_,
 * which then picks the entry from each list.
 */
#include "engine/render/particles/particle_system.h"
#include "engine/scene/game_object.h"
#include "game/items/inventories/inventory.h"
#include "game/levels/loot/chest_component.h"
#include "game/presentation/sound/sound_manager.h"

namespace Game {

// An empty one for no rarity, and beyond the list.
template <class T>
static T EntryOfRarity(const std::vector<T>& fromCommonUpwards, Rarity rarity) {
  // Rarity 1 gives entry 0. A rarity of 0 wraps round to the largest size_t, so the one comparison
  // below turns it away together with those past the end.
  const auto place = static_cast<size_t>(rarity) - 1;
  return place < fromCommonUpwards.size() ? fromCommonUpwards[place] : T();
}

void RarityContainerComponent::OnStarted() {
  for (const auto& effect : RarityVFX) {
    if (effect) effect->SetActive(false);
  }
  ChestComponent::OnStarted();
}

void RarityContainerComponent::UpdateChestContent() {
  // The old effect must go out before rarity_ changes, because ShowIdleEffect finds it by that
  // value. Afterwards it would stay lit beside the new one.
  ShowIdleEffect(false);
  ChestComponent::UpdateChestContent();
  rarity_ = Inventory() ? Inventory()->GetBestRarity() : Game::Rarity::None;
  ShowIdleEffect(true);
}

bool RarityContainerComponent::InteractWithChest(CharacterComponent& character, Item usableItemInstance) {
  // If the base class refuses, the idle effect stays on and nothing is opened.
  if (!ChestComponent::InteractWithChest(character, std::move(usableItemInstance))) return false;
  ShowOpeningEffect();
  ShowIdleEffect(false);
  return true;
}

void RarityContainerComponent::PlayOpenSFX() {
  if (const std::string sound = EntryOfRarity(RaritySFX, rarity_); !sound.empty()) PlaySound(sound, Object());
}

void RarityContainerComponent::ShowIdleEffect(bool show) {
  if (const auto effect = EntryOfRarity(RarityVFX, rarity_)) effect->SetActive(show);
}

void RarityContainerComponent::ShowOpeningEffect() {
  const auto effect = EntryOfRarity(RarityOpenedVFX, rarity_);
  const auto* particles = effect ? effect->GetBelow<Engine::ParticleSystem>(Engine::GameObject::Which::All) : nullptr;
  // The particles tell how long the effect lasts, so one without them is neither shown nor
  // destroyed.
  if (!particles) return;
  effect->SetActive(true);
  Engine::Destroy(*effect, particles->Duration());
}

std::string RarityContainerComponent::GetDebugInfo() const {
  return ChestComponent::GetDebugInfo() + "\n Container Rarity: " + ToText(rarity_);
}

}  // namespace Game
