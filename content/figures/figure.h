#pragma once

#include <string_view>
#include <vector>

#include "engine/animation/animator.h"
#include "engine/scene/game_object.h"

// The bodies of all who move. Each is also the template "Figures/<name>" and has a portrait, "2d/Portraits/<name>".
namespace Game::Figures {

std::vector<std::string> FigureNames();

// Adds bones, anchors, the skinned body and an animator. Throws std::invalid_argument for an unknown name.
Engine::Animator& AddFigure(Engine::GameObject& root, std::string_view name);

// For a person in a menu: stands at ease and shows off the weapon of "WeaponEquippedType".
std::shared_ptr<const Engine::AnimatorController> PosingController();

// Puts a model into the figure's weapon hand.
Engine::GameObject& PutInHand(Engine::GameObject& figure, std::string_view model);
Engine::Vector3 MuzzleOf(std::string_view model);  // its foremost point, where shots leave

}  // namespace Game::Figures
