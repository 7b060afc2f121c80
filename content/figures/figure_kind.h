#pragma once

#include "content/figures/clips/repertoire.h"
#include "content/kit/model.h"
#include "content/kit/studio.h"

namespace Game::Figures {

struct FigureKind {
  std::string Name;
  Repertoire (*Plays)() = PersonRepertoire;
  Kit::Physique Physique{};
  float Scale = 1.08f;
  Kit::Shot::Cutout Face{{0, 1.72f, 0}, 1.02f};
  Kit::Model::Builder Body{};
  void (*Complete)(Engine::GameObject& root) = nullptr;  // adds what is not of one piece with the body
};

// Enters a figure: its template, its portrait, and what AddFigure builds under its name.
class Figure {
 public:
  explicit Figure(const FigureKind& kind);
};

// Lets an object show a model that moves with the bones of a figure.
void ShowOnBones(Engine::GameObject& object, std::string_view model, Engine::GameObject& figure);

}  // namespace Game::Figures
