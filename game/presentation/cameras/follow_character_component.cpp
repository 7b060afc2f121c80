/*
 * Keeps a follower object level with the local player, who comes from the party spawner at the
 * start and from its events later. Until player, follower and reference are all set, frames do
 * nothing.
 */
#include "game/presentation/cameras/follow_character_component.h"

#include "engine/physics/colliders.h"
#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"
#include "game/characters/player/player_party_spawner_component.h"

namespace Game {

void FollowCharacterComponent::OnStarted() {
  if (const auto* party = Engine::Scenes::FindFirst<PlayerPartySpawnerComponent>()) {
    PlayerPartySpawnerEventHandler_OnUpdateLocalPlayer(party->LocalPlayer());
  }
}

void FollowCharacterComponent::PlayerPartySpawnerEventHandler_OnUpdateLocalPlayer(Engine::GameObject* player) {
  // A null player is ignored, and the previous one stays.
  if (player) Player = player->Get<CharacterComponent>();
}

void FollowCharacterComponent::OnFrame() {
  if (!Player || !followerObject || !reference) return;
  // Index 0 is x and 2 is z; a square collider gives z.
  const int along = reference->Size().x > reference->Size().z ? 0 : 2;
  Engine::Vector3 place = followerObject->Transform.Position();
  place[along] = Player->Position()[along];
  followerObject->Transform.SetPosition(place);
  // Measured after the slide and in three dimensions, so height counts too.
  followerObject->SetActive(glm::distance(place, Player->Position()) <= distanceToshow);
}

}  // namespace Game
