#pragma once

#include "engine/render/listed.h"
#include "engine/render/post/post_effect.h"

namespace Engine {

// The settings of some effects, one of each class.
class PostProfile {
 public:
  template <std::derived_from<PostEffect> T>
  T* Get() const {
    for (const Entry& entry : entries_) {
      if (T* fitting = dynamic_cast<T*>(entry.settings.get())) return fitting;
    }
    return nullptr;
  }
  // Answers the one that it has already; a new one is enabled.
  template <std::derived_from<PostEffect> T>
  T& Add() {
    if (T* known = Get<T>()) return *known;
    entries_.push_back({std::make_unique<T>(), []() -> std::unique_ptr<PostEffect> { return std::make_unique<T>(); }});
    entries_.back().settings->Enabled.Override(true);
    return *Get<T>();
  }

 private:
  friend class PostStack;
  struct Entry {
    std::unique_ptr<PostEffect> settings;
    std::unique_ptr<PostEffect> (*makeAnother)();
  };
  std::vector<Entry> entries_;
};

// Gives its effects to all cameras that draw to the screen, wherever they are.
class PostVolume final : public Listed<PostVolume> {
 public:
  // The first active one of the loaded scenes. Without one, that of a new object "PostProcess" below the parent.
  static PostVolume& FindOrCreate(GameObject* parent = nullptr);
  static int64_t Comings() { return *comings_; }  // how often one has become active

  float Weight = 1;        // how far it moves the settings from what lower volumes made them
  float Priority = 1;      // higher ones have the last word
  bool IsPrivate = false;  // FindOrCreate passes it over: it comes and goes with something, such as a menu
  PostProfile Profile;

 private:
  void OnEnabled() override {
    Listed::OnEnabled();
    ++*comings_;
  }

  static inline GameStatic<int64_t> comings_;
};

}  // namespace Engine
