#pragma once

#include "engine/base/vectors.h"
#include "game/data/enumerations/emoji_type.h"
#include "game/data/enumerations/target_class.h"
#include "game/data/rows.h"
#include "game/data/tables/data_part.h"

namespace Game {

class EmojiData;
class InitialSceneData;
class MenuItemData;
class MinimapData;
class OutlineData;
class SFXUIData;
class TaskData;
class TextfieldLimit;

// How things are shown and heard, and what the screens let in.
class PresentationTables : public DataPart {
 public:
  using DataPart::DataPart;

  Table<MenuItemData>* unlockableFeatureData = nullptr;
  Table<EmojiData>* emojiData = nullptr;
  Table<OutlineData>* targetOutlineData = nullptr;
  Table<MinimapData>* minimapData = nullptr;
  Table<SFXUIData>* SFXUIData = nullptr;
  Table<InitialSceneData>* initialSceneData = nullptr;
  Table<TextfieldLimit>* TextFieldLimit = nullptr;

  // Settings
  const Table<TaskData>& GetTasksTable();  // not part of the load: read when first asked for
  InitialSceneData* GetSceneToLoad() const;
  int GetCharacterNameLimit() const;
  int GetChatInputLimit() const;
  int GetSearchPlayerIdInputLimit() const;

  // Presentation. What has no row of its own looks like "Neutral" targets.
  Engine::Color GetTargetColor(std::string_view targetTypeID) const;
  float GetTargetWidth(std::string_view targetTypeID) const;
  std::string GetEmojiImage(EmojiType type) const;
  std::string GetSoundUIData(std::string_view id) const;
  MinimapData* GetMinimapData(TargetClass target) const;  // exactly these flags
  MenuItemData* GetUnlockableFeature(std::string_view id) const;
};

}  // namespace Game
