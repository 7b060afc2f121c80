#pragma once

#include <memory>
#include <string>

#include "engine/base/event.h"
#include "engine/reflect/described.h"

namespace Game {

class NewsEvent;

class IOverridableData : public virtual Engine::Referable {
 public:
  virtual const std::string& ID() const = 0;
  virtual bool Enabled() const = 0;
};

// A row of static data. Rows live for the whole run and are passed as plain pointers.
//
// Three equalities meet here. The same row: compare the pointers. The same record: SameRecord compares the serial
// number that a record gets when its identifier is first set; rows that were made as copies of each other share one.
// The same identifier: compare the ID texts, which two tables may both have.
class OverridableData : public virtual IOverridableData {
 public:
  const std::string& ID() const override;
  void SetID(const std::string& id) { UpdateValue(id); }
  bool Enabled() const override { return enabled_; }
  void SetEnabled(bool enabled) { enabled_ = enabled; }
  // The live event whose values the row has at the moment.
  std::shared_ptr<NewsEvent> LiveEvent() const { return liveEvent_.lock(); }
  void SetLiveEvent(const std::shared_ptr<NewsEvent>& event) { liveEvent_ = event; }

  // For rows of tables without an identifier column: made of their other cells.
  virtual std::string GeneratedID() const { return {}; }
  virtual void UpdateValue(const std::string& id);  // makes that its identifier

  int InternalID() const { return internalID_; }
  // By their serial numbers: the older record is the lesser.
  friend std::weak_ordering operator<=>(const OverridableData& a, const OverridableData& b) {
    return a.internalID_ <=> b.internalID_;
  }
  // Each sorts the youngest record first: 1 when this one is the older.
  int CompareTo(const OverridableData& other) const { return CompareTo(other.internalID_); }
  int CompareTo(int internalID) const;
  int CompareTo(const std::string& id) const;

  // A live event has changed fields of the row, or restored them.
  Engine::Event<OverridableData&> DataChanged;
  void TriggerDataChanged();
  // How often any row has changed. What was gathered from rows is out of date when the number has moved on.
  static int ChangeCount();

  static void Describe(Engine::ClassDescription<OverridableData>& about);

 private:
  std::string id_;
  int internalID_ = 0;
  bool enabled_ = true;
  std::weak_ptr<NewsEvent> liveEvent_;
};

bool SameRecord(const OverridableData* a, const OverridableData* b);

}  // namespace Game
