/*
 * Ties an instance to its row of static data: after a load it asks the derived class for the row
 * through GetData, and AssignRow then watches that row for changes.
 */
#include "game/profile/remote_data_instance.h"

#include "engine/reflect/description.h"
#include "game/data/meta_data_manager_component.h"

namespace Game {

static const Engine::Described<RemoteDataInstanceBase> remoteDataInstanceClass("Game.RemoteDataInstance");

void RemoteDataInstanceBase::Describe(Engine::ClassDescription<RemoteDataInstanceBase>& about) {
  about.SavesOnlyMarked().AfterLoad<&RemoteDataInstanceBase::InstanceDeserialized>();
  about.Field<&RemoteDataInstanceBase::id_>("id").Saved();
}

void RemoteDataInstanceBase::InstanceDeserialized(const Engine::Value& context) {
  if (auto* metaData = MetaDataIn(context)) InstanceLoaded(*metaData);
}

void RemoteDataInstanceBase::InstanceLoaded(MetaDataManagerComponent& metaData) {
  if (OverridableData* row = GetData(metaData)) AssignRow(row);
}

void RemoteDataInstanceBase::AssignRow(OverridableData* row) {
  // Ending the old subscription first leaves just one when the same row is assigned again.
  if (watched_) watched_->DataChanged.Unsubscribe<&RemoteDataInstanceBase::Data_DataChanged>(*this);
  watched_ = row;
  // The old identifier and row stay in place; only the watching has ended.
  if (!row) return;
  id_ = row->ID();
  data_ = row;
  row->DataChanged.Subscribe<&RemoteDataInstanceBase::Data_DataChanged>(*this);
}

}  // namespace Game
