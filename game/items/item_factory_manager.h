#pragma once

#include "game/items/usable_item_instance.h"

namespace Game {

// Makes stacks of the kind that suits their record's category. It makes nothing before the data is loaded.
class ItemFactoryManager : public Engine::Component {
 public:
  bool IsInitialized() const { return isInitialized_; }

  // None, and an error in the log, when there is no such kind of item. Without a quantity, it is the record's.
  // The identifier is that of the same item in the backend's inventory.
  Item CreateItemInstance(UsableItemData* item, const std::optional<TimerInstance>& timer = {},
                          const std::string& itemInstanceID = {}) const;
  Item CreateItemInstance(UsableItemData* item, int quantity, const std::optional<TimerInstance>& timer = {},
                          const std::string& itemInstanceID = {}) const;
  template <class Kind>
  std::shared_ptr<Kind> CreateItemInstance(UsableItemData* item, const std::optional<TimerInstance>& timer = {},
                                           const std::string& itemInstanceID = {}) const {
    return std::dynamic_pointer_cast<Kind>(CreateItemInstance(item, timer, itemInstanceID));
  }

 private:
  void OnCreated() override;
  void OnDataReady();

  MetaDataManagerComponent* metaData_ = nullptr;
  bool isInitialized_ = false;
};

const ItemFactoryManager& ItemFactory();  // the global one; throws without

}  // namespace Game
