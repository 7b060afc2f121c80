#pragma once

namespace Game {

class CharacterComponent;

CharacterComponent* FindMainCharacter();  // none where the player has none; it searches all scenes

}  // namespace Game
