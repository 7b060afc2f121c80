#pragma once

#include <memory>
#include <string>

#include "game/data/records/overridable_data.h"

namespace Engine {
class Value;
}

namespace Game {

class MetaDataManagerComponent;

// What the player has of one row of static data: a quest, an encounter, a region. Only the row's identifier is saved;
// the row is looked up again after each load, so that changed tables and live events count.
//
// Derive from RemoteDataInstance<T>, which knows the class of the row.
class RemoteDataInstanceBase : public virtual Engine::Referable {
 public:
  const std::string& DataID() const { return id_; }  // stays when the row is gone
  bool IsInvalid() const { return !data_; }          // it has no row

  // A live event has changed or restored the row. Whoever makes anew what follows from it resets this.
  bool HasChanged() const { return hasChanged_; }
  void ResetChangeStatus() { hasChanged_ = false; }

  static void Describe(Engine::ClassDescription<RemoteDataInstanceBase>& about);

 protected:
  // The instance has been filled from a saved document.
  virtual void InstanceLoaded(MetaDataManagerComponent& metaData);

  OverridableData* Row() const { return data_.Get(); }
  void AssignRow(OverridableData* row);
  void ReplaceRow(OverridableData* row) { data_ = row; }  // which is not watched
  void KeepRow(std::shared_ptr<OverridableData> row) { keptData_ = std::move(row); }

 private:
  virtual OverridableData* GetData(const MetaDataManagerComponent& /*metaData*/) const { return nullptr; }
  void InstanceDeserialized(const Engine::Value& context);
  void Data_DataChanged(OverridableData&) { hasChanged_ = true; }

  std::string id_;
  Engine::Ref<OverridableData> data_;  // a row that a live event has added goes with the event
  Engine::Ref<OverridableData> watched_;
  std::shared_ptr<OverridableData> keptData_;
  bool hasChanged_ = false;
};

template <class T>
class RemoteDataInstance : public RemoteDataInstanceBase {
 public:
  T* Data() const { return static_cast<T*>(Row()); }

  // Without a new row it keeps the old one, but no longer hears of its changes.
  void AssignData(T* newData) { AssignRow(newData); }
  // For a row that belongs to no table: it lives as long as the instance.
  void AssignData(const std::shared_ptr<T>& newData) {
    AssignRow(newData.get());
    if (newData) KeepRow(newData);
  }

 protected:
  // What the row says; without a row there is nothing to say.
  template <class Answer, class Record>
  std::remove_cvref_t<Answer> FromData(Answer (Record::*read)() const) const {
    if (const T* data = Data()) return (data->*read)();
    return {};
  }
};

}  // namespace Game
