#pragma once

// The pieces that panels about an encounter or a region are made of.
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace Engine {
class Image;
class Template;
class TextLabel;
namespace Backend {
struct LeaderboardEntry;
}
}  // namespace Engine

namespace Game {

class EncounterInstance;
class ProgressBar;
class RemainingTimeUI;
class ResourceList;
struct LiveEvent;

std::shared_ptr<LiveEvent> LiveEventOf(const EncounterInstance& encounter);  // may be none
double SecondsUntilEndOf(const LiveEvent& event);                            // never below 0
int ShownLevelOf(const EncounterInstance& encounter);                        // 0 when it isn't known

// What can be found somewhere. It hides when that is nothing.
class PotentialLoots final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> List;
  std::shared_ptr<const Engine::Template> LootItemPrefab;

  void Show(const ResourceList& resources);
};

// The classes of weapons that suit an encounter. It hides until the player has been there.
class RecommendedClasses final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> List;
  std::shared_ptr<const Engine::Template> ClassIconPrefab;

  void Show(const EncounterInstance& encounter);
};

// How far all players together have come with a boss. It hides for an encounter without a board and an end score.
class BossProgress final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> ScoreTxt;
  Engine::Ref<ProgressBar> ScoreProgressBar;

  void Show(const EncounterInstance& encounter, std::string boardName);

 private:
  void OnLeaderboardFetched(const std::string& boardName,
                            const std::vector<Engine::Backend::LeaderboardEntry>& entries);

  std::string boardName_;
  int endScore_ = 0;
};

// The name of an encounter, and its level in the colour of how hard that is for the player.
struct EncounterHeading {
  Engine::Ref<Engine::TextLabel> TitleTxt, LevelTxt;
  Engine::Ref<Engine::GameObject> LevelContainer;
  Engine::Ref<Engine::Image> Stripe;  // in the same colour

  void Show(const EncounterInstance& encounter) const;
};

// An encounter in short: pictures, heading and description.
// Waiting: for screen designers.
class RegularEncounterUiContainer final : public Engine::Component {
 public:
  EncounterHeading Heading;
  Engine::Ref<Engine::Image> RegionImage, CharacterImage;
  Engine::Ref<Engine::TextLabel> TxtDescription;

  void Setup(const EncounterInstance& encounterInstance);
};

// The boss of a live event: three layers of pictures, heading, the time left and the progress.
// Waiting: for screen designers.
class BossEncounterUiContainer final : public Engine::Component {
 public:
  static constexpr char EncounterBoardName[] = "ForestPrime";  // whatever the row names

  EncounterHeading Heading;
  Engine::Ref<Engine::Image> BackImage, MiddleImage, FrontImage;
  Engine::Ref<RemainingTimeUI> RemainingTime;
  Engine::Ref<BossProgress> Progress;

  void Setup(const EncounterInstance& encounterInstance);
};

}  // namespace Game
