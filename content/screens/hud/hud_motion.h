// What makes the pieces of both HUDs move.
#pragma once

#include <initializer_list>

#include "content/theme/theme.h"
#include "engine/animation/animation_clip.h"
#include "engine/animation/animator.h"

namespace Engine {
class ParticleSystem;
}  // namespace Engine

namespace Game {
class UiBinderComponent;
}

namespace Game::HudLook {

using namespace Theme::Words;

Engine::Pose Faded(std::string part, float alpha);  // a part with a canvas group
Engine::CanvasGroup& AddGroup(const Piece& piece);

// An animator that waits until one of the clips is played by its name.
Engine::Animator& AddClips(const Piece& piece, std::initializer_list<Engine::AnimationClip> clips);
Piece Pulsing(const Piece& piece, std::string stateName = "Pulse");  // for as long as it is shown
Piece PoppingUp(const Piece& piece);                                 // whenever it is shown

// For what a binder keeps over an object of the world; see WorldLabel.
void KeepLegible(const Piece& label, UiBinderComponent& binder);
Piece CoveringLabels(const Piece& panel);

// Golden sparks that burst from the middle of the piece, once.
Engine::ParticleSystem& AddSparkles(const Piece& piece, int count, float speed);

}  // namespace Game::HudLook
