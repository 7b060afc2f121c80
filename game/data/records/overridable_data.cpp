/*
 * Gives rows their identity and reports their changes. Setting an identifier, directly or through
 * the first call of ID(), also hands out a serial number, by which records are compared.
 */
#include "game/data/records/overridable_data.h"

#include "engine/base/game_static.h"
#include "engine/base/text.h"
#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<OverridableData> overridableDataClass("Game.OverridableData");
static Engine::GameStatic<int> internalCounter;
static Engine::GameStatic<int> changeCount;

void OverridableData::Describe(Engine::ClassDescription<OverridableData>& about) {
  // ID goes through its setter, so a loaded identifier also gets a serial number.
  about.Property<&OverridableData::ID, &OverridableData::SetID>("ID").Field<&OverridableData::enabled_>("Enabled");
}

// Fills the identifier in on first use, hence the const_cast.
const std::string& OverridableData::ID() const {
  if (id_.empty()) {
    const std::string generated = GeneratedID();
    if (!generated.empty()) const_cast<OverridableData*>(this)->UpdateValue(generated);
  }
  return id_;
}

void OverridableData::UpdateValue(const std::string& id) {
  // Only the first identifier draws a number; a later one keeps it.
  if (internalID_ == 0) internalID_ = ++*internalCounter;
  id_ = id;
}

// Serial 3 against 5 gives 1, the reverse of operator<=>.
int OverridableData::CompareTo(int internalID) const {
  return internalID_ == internalID ? 0 : internalID_ < internalID ? 1 : -1;
}

int OverridableData::CompareTo(const std::string& id) const {
  return Engine::CompareForPeople(id_, id);
}

void OverridableData::TriggerDataChanged() {
  // Counted first, so that handlers of the event already see the new number.
  ++*changeCount;
  DataChanged.Raise(*this);
}

int OverridableData::ChangeCount() {
  return *changeCount;
}

// Two null pointers count as the same record, one null does not.
bool SameRecord(const OverridableData* a, const OverridableData* b) {
  return a && b ? a->InternalID() == b->InternalID() : a == b;
}

}  // namespace Game
