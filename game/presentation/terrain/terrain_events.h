// The ground tool's own little event bus. It needs no object in a scene.
#pragma once

#include <typeindex>
#include <vector>

#include "engine/base/box.h"
#include "engine/base/handle.h"

namespace Game {

class TerrainEventListenerBase : public virtual Engine::Referable {};

template <class T>
class TerrainEventListener : public virtual TerrainEventListenerBase {
 public:
  virtual void OnTerrainEvent(T eventType) = 0;
};

class TerrainEventManager {
 public:
  template <class T>
  static void AddListener(TerrainEventListener<T>& listener) {  // once, however often it is asked
    Add(typeid(T), listener);
  }
  template <class T>
  static void RemoveListener(TerrainEventListener<T>& listener) {
    Remove(typeid(T), listener);
  }
  static bool SubscriptionExist(std::type_index type, const TerrainEventListenerBase& receiver);

  // The latest listener hears it first. Who is added or removed meanwhile doesn't.
  template <class T>
  static void TriggerEvent(T newEvent) {
    for (const Listener& listener : LatestFirst(typeid(T))) {
      if (!listener || !SubscriptionExist(typeid(T), *listener)) continue;
      dynamic_cast<TerrainEventListener<T>&>(*listener).OnTerrainEvent(newEvent);
    }
  }

 private:
  using Listener = Engine::Ref<TerrainEventListenerBase>;

  static void Add(std::type_index type, TerrainEventListenerBase& listener);
  static void Remove(std::type_index type, TerrainEventListenerBase& listener);
  static std::vector<Listener> LatestFirst(std::type_index type);
};

struct EventRegister {
  template <class T>
  static void TerrainEventStartListening(TerrainEventListener<T>& caller) {
    TerrainEventManager::AddListener(caller);
  }
  template <class T>
  static void TerrainEventStopListening(TerrainEventListener<T>& caller) {
    TerrainEventManager::RemoveListener(caller);
  }
};

// Something was built there: the foliage around it is scattered anew.
struct TerrainRefreshEvent {
  static void Trigger(Engine::Box bounds) { TerrainEventManager::TriggerEvent(TerrainRefreshEvent{bounds}); }

  Engine::Box Bounds;  // in the world
};

// An action level stands.
struct TerrainGenerationEvent {
  static void Trigger() { TerrainEventManager::TriggerEvent(TerrainGenerationEvent{}); }
};

// The light has changed.
struct TerrainCameraRenderEvent {
  static void Trigger() { TerrainEventManager::TriggerEvent(TerrainCameraRenderEvent{}); }
};

// Foliage was scattered.
struct TerrainRaycastEvent {};

}  // namespace Game
