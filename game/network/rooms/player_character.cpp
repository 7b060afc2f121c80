/*
 * Destroys a player's figure that this client owns, provided its view still belongs to a client.
 */
#include "game/network/rooms/player_character.h"

#include "engine/online/rooms/network_view.h"
#include "engine/online/rooms/room_client.h"

namespace Game {

void IPlayerCharacter::RefuseHandOver(Engine::NetworkView& view) {
  if (view.IsMine() && view.Client()) view.Client()->Objects().Destroy(view);
}

}  // namespace Game
