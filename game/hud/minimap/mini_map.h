#pragma once

#include <memory>
#include <vector>

#include "engine/scene/scene.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/raw_image.h"
#include "game/core/events/quest_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/hud/minimap/minimap_camera.h"

namespace Game {

class CharacterComponent;
class HealthComponent;
class ITargetable;
class MinimapData;
class PlayerPartySpawnerComponent;
class TargetableManagerComponent;
struct DamageReceivedEventArgs;

// The land around the player with a dot for each target, as the table MinimapData wants them. North is up.
class MiniMap final : public Engine::Component, public Event::IQuestEventHandler {
 public:
  Engine::Ref<Engine::RawImage> Land;                        // round; the dots lie on it
  std::shared_ptr<const Engine::Template> minimapDotPrefab;  // an image with a StayInsideCamera

  void SetTargetableManager(TargetableManagerComponent* registry);
  bool InitMapIsDone() const { return initMapIsDone_; }  // it has both its camera and the registry
  Engine::Image* DotOf(const ITargetable& target) const;

 private:
  struct Dot {
    Engine::Ref<ITargetable> target;
    Engine::Ref<Engine::Image> image;
    Engine::Ref<StayInsideCamera> holder;
    std::ptrdiff_t depth = 0;
  };

  void OnCreated() override;
  void OnLateFrame() override;
  void TakeCamera(CharacterComponent* = nullptr);
  void InitMapTrackers();
  void AddTargetToTracker(ITargetable& target);
  void RefreshEnemies();  // the tracked quest may be after others
  void QuestEventHandler_OnQuestTracked(Quest) override { RefreshEnemies(); }
  void QuestEventHandler_OnQuestAdvance(Quest) override { RefreshEnemies(); }
  void QuestEventHandler_OnQuestCompleted(Quest) override { RefreshEnemies(); }
  Engine::Image& AddDot(ITargetable& target);
  void Stack(Engine::Image& image, const MinimapData& row);
  void RemoveTargetToTracker(ITargetable& target);
  void RemoveDot(HealthComponent& health, const DamageReceivedEventArgs&);
  void Place(const Dot& dot) const;

  std::vector<Dot> mapDots_;
  Engine::Ref<TargetableManagerComponent> targetableManager_;
  Engine::Ref<PlayerPartySpawnerComponent> partyPlayerSpawner_;
  Engine::Ref<MinimapCamera> camera_;
  bool initMapIsDone_ = false;
};

}  // namespace Game
