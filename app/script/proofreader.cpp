/*
 * Looks over the screen and tells each flaw in a sentence; an empty list means that none was
 * found. FlawsOfScreen only reads the scene, going through seen texts, then buttons, then
 * pictures. FlawsOfMarkers changes it for a while: it hangs dots on controls, runs a frame,
 * measures them and takes them away. Each FlawOf gives the first flaw it meets, or null, so a text
 * or button is named once at most.
 */
#include "app/script/proofreader.h"

#include <algorithm>

#include "engine/assets/catalogue.h"
#include "engine/base/text.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas/canvas.h"
#include "engine/ui/events/event_system.h"
#include "engine/ui/events/seen_controls.h"
#include "engine/ui/text/text_block.h"
#include "engine/ui/text/text_label.h"
#include "game/core/localization/languages.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/tutorial/tutorial_object_component.h"
#include "game/ui/buttons/button_behaviour.h"
#include "game/ui/look/remote_picture.h"

namespace App {
namespace {

// Goes up to the root first, so the path reads from the top down, as in Canvas/Menu/Title.
std::string WhereIs(const Engine::GameObject& object) {
  return object.Parent() ? WhereIs(*object.Parent()) + "/" + object.Name : object.Name;
}

// "Weapon" is both a key and a word. "HealthPack" isn't.
bool IsNoWord(std::string_view key) {
  // "HealthPack" counts 2 and is no word. "Weapon" counts 1, and a key all in small letters 0, so
  // these pass for words.
  return std::ranges::count_if(key, [](char letter) { return letter >= 'A' && letter <= 'Z'; }) > 1;
}

// One that no language has is known by its underscore.
bool IsKey(const std::string& words) {
  const std::string* text = Game::Languages::Find(words);
  // A brace is a placeholder that nobody filled. Otherwise the words must be a key whose text
  // differs from it: "HealthPack" is a flaw if its text is "Health Pack", but "Weapon" isn't, as
  // it may be the word that was meant.
  return words.find_first_of("_{") != std::string::npos || (text && *text != words && IsNoWord(words));
}

// Lays the same text out again in a box far larger than it needs. Fewer letters in the label than
// there mean that some were dropped.
bool IsCutShort(Engine::TextLabel& label) {
  Engine::TextBlock whole(label.Text(), label.Style());
  whole.Place(Engine::Rect{{0, 0}, {1e5f, 1e5f}});
  return label.Letters().size() != whole.Letters().size();
}

// A text in the world has no box. Less than half a line is the air around its letters.
bool LeavesItsBox(Engine::TextLabel& label) {
  if (label.Object().Get<Engine::Canvas>()) return false;
  // At a letter size of 30 the text may be 15 higher than its box, but hardly wider: 1 is for
  // rounding.
  const Engine::Vector2 excess = label.RenderedSize() - label.Rectangle().Area().Size();
  return excess.x > 1 || excess.y > label.Style().Size / 2;
}

const char* FlawOf(Engine::TextLabel& label) {
  if (IsKey(label.Words())) return "is a key";
  if (IsCutShort(label)) return "is cut short";
  return LeavesItsBox(label) ? "leaves its box" : nullptr;
}

const char* FlawOf(Engine::Button& button) {
  if (button.Object().Name == "InputBlocker") return nullptr;  // the menu that it closes sounds
  if (!button.Object().Get<Game::ButtonBehaviour>()) return "is silent";
  return button.Object().Get<Game::ButtonBounce>() ? nullptr : "doesn't give under the finger";
}

}  // namespace

std::vector<std::string> FlawsOfScreen() {
  std::vector<std::string> flaws;
  for (const Engine::SeenControl& seen : Engine::SeenControls()) {
    // What isn't a control is taken to be a label, and its TextLabel is used without a test for
    // null.
    if (const char* flaw = seen.IsControl ? nullptr : FlawOf(*seen.Object->Get<Engine::TextLabel>())) {
      flaws.push_back(Engine::Format("\"{0}\" {1}: {2}", seen.Text, flaw, WhereIs(*seen.Object)));
    }
  }
  // Buttons are sought in the scene and not among the seen controls, so one that is covered is
  // judged too.
  for (Engine::Button* button : Engine::Scenes::FindAll<Engine::Button>(Engine::GameObject::Which::All)) {
    if (const char* flaw = FlawOf(*button)) {
      flaws.push_back(Engine::Format("A button {0}: {1}", flaw, WhereIs(button->Object())));
    }
  }
  for (const Game::RemotePicture* picture : Engine::Scenes::FindAll<Game::RemotePicture>()) {
    if (!picture->Image().OverrideSprite) flaws.push_back("A picture is empty: " + WhereIs(picture->Object()));
  }
  return flaws;
}

// What lies below an open panel is marked when that has gone.
static bool CanBeMarked(const Engine::SeenControl& control) {
  const Engine::GameObject* hit = Engine::EventSystem::HitAt(control.ScreenRect.Centre());
  return control.Object->Get<Game::TutorialObjectComponent>() && hit && hit->IsBelow(*control.Object);
}

std::vector<std::string> FlawsOfMarkers(const Hand& hand) {
  if (!Game::FindTutorial()) return {};
  const auto look = Engine::Catalogue::Find<Engine::Template>(Game::Tutorial().Markers.at(Game::HighlightType::dot));
  std::vector<Engine::Ref<Engine::GameObject>> dots;
  for (const Engine::SeenControl& control : Engine::ControlsInReach()) {
    // The dot becomes a child of the control, which is why its parent is the one named below.
    if (CanBeMarked(control)) dots.emplace_back(Engine::Instantiate(*look, control.Object.Get()));
  }
  // The dots need a frame to get their places. A control may vanish in it and take its dot along,
  // so each dot is tested again before use.
  hand.RunFrame();

  std::vector<std::string> flaws;
  for (const Engine::Ref<Engine::GameObject>& dot : dots) {
    // A dot that is gone has no place, and both checks pass over it.
    const std::optional<Engine::Rect> place = dot ? Engine::RectTransform::Of(*dot).ScreenArea() : std::nullopt;
    if (place && !Engine::IsReachedAt(place->Centre(), *dot->Parent())) {
      flaws.push_back("A tap on the marker's dot misses " + WhereIs(*dot->Parent()));
    }
    // The dot counts as a circle: one 40 wide hides words that are less than 20 from its centre.
    if (place && Engine::DistanceToWordsOf(*dot->Parent(), place->Centre()) < place->Width() / 2) {
      flaws.push_back("The marker's dot hides words of " + WhereIs(*dot->Parent()));
    }
    // Taken away at once, so that no dot is left on the screen when this returns.
    if (dot) Engine::DestroyNow(*dot);
  }
  return flaws;
}

}  // namespace App
