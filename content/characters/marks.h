#pragma once

#include <string_view>

#include "engine/scene/game_object.h"

// What shows on and around a character: its ailments, its words, the hits that it takes.
namespace Game::Characters {

void AddCues(Engine::GameObject& root, bool hasWords);
void AddImpacts(Engine::GameObject& root, std::string_view effect, float height);  // the address of a template

void AddBlink(Engine::GameObject& root);     // it flashes when it is hit
void AddBursting(Engine::GameObject& root);  // a blast leaves no body
void AddSinking(Engine::GameObject& root);   // its body goes down in dust before it is taken away

}  // namespace Game::Characters
