#pragma once

#include "game/profile/quests/objective_instance.h"

namespace Game {

class ResourceData;

// An objective that the player completes with a button. Its progress can go down again, and need not be saved.
class ObjectiveManualCompleteInstance : public ObjectiveInstance {
 public:
  ObjectiveManualCompleteInstance() = default;
  explicit ObjectiveManualCompleteInstance(const ObjectiveInstanceData& record);

  virtual bool IsReadyToComplete() = 0;  // the button can be pressed
  virtual bool TryCompleteObjective() = 0;

  bool SaveProgression() const { return saveProgression_; }
  void SetSaveProgression(bool save);
  int ProgressCount() const override { return saveProgression_ ? Count : progressCount_; }
  void SetProgressCount(int count) override;
  void UpdateObjective(int amount, bool success, bool autoComplete) override;  // the amount is all there is

  static void Describe(Engine::ClassDescription<ObjectiveManualCompleteInstance>& about);

 protected:
  bool saveProgression_ = false;
  int progressCount_ = 0;
};

// Asks the player to hand over so much of the resource that its first keyword names.
class ObjectiveOfferingInstance : public ObjectiveManualCompleteInstance {
 public:
  using ObjectiveManualCompleteInstance::ObjectiveManualCompleteInstance;

  bool IsReadyToComplete() override;     // shows what the player holds as its progress
  bool TryCompleteObjective() override;  // takes all of it or nothing
  void Reset(bool autoStart) override;   // never starts it

  static void Describe(Engine::ClassDescription<ObjectiveOfferingInstance>& about);

 private:
  ResourceData* FindResource() const;
};

}  // namespace Game
