#pragma once

#include <optional>
#include <string>

#include "engine/base/colors.h"
#include "engine/base/handle.h"

namespace Engine {
class GameObject;
class SpriteRenderer;
}  // namespace Engine

namespace Game {
struct PublicPlayerData;
}

// What is seen of real and of simulated players alike.
namespace Game::PlayerLabel {

std::optional<Engine::Color> ColorOfFaction(const std::string& factionID);  // none for an unknown one
// Nobody waits for it. The picture is fitted to a width of one unit of the renderer's parent.
std::string PortraitOf(const PublicPlayerData& player);  // one that the game has, whatever his record says
void LoadPortrait(Engine::Ref<Engine::SpriteRenderer> portrait, std::string address);
void ShowBody(const Engine::GameObject& figure, const PublicPlayerData& player);  // that goes with his portrait

}  // namespace Game::PlayerLabel
