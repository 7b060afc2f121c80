// The long-lived services that graphs can ask for.
// Waiting: for graph authors.
#include "game/core/get_global_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/input/input_manager_component.h"
#include "game/items/item_factory_manager.h"
#include "game/loading/loading_scene.h"
#include "game/loading/task_manager_component.h"
#include "game/network/live/remote_data_component.h"
#include "game/network/social/chat_manager.h"
#include "game/presentation/quality/quality_manager.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/player_profile_component.h"
#include "game/quests/dialogue/dialogue_manager.h"
#include "game/quests/quest_manager.h"

namespace Game {

// Asked<T> is the description of the GetGlobalComponent task for one service type T. Nothing below
// reads the objects again, so whatever they do, they do while being constructed as statics, in the
// order written here. Offering another service takes its header and one more object of this kind.
template <class T>
using Asked = Engine::Described<GetGlobalComponent<T>>;

// The name is a plain string that the compiler does not compare with T. Renaming a class leaves
// its string as it was, and a copied line needs both parts changed.
static const Asked<MetaDataManagerComponent> metaDataTask("Game.GetGlobalComponent<MetaDataManagerComponent>");
static const Asked<PlayerProfileComponent> profileTask("Game.GetGlobalComponent<PlayerProfileComponent>");
static const Asked<TaskManagerComponent> tasksTask("Game.GetGlobalComponent<TaskManagerComponent>");
static const Asked<LoadingScene> scenesTask("Game.GetGlobalComponent<LoadingScene>");
static const Asked<QuestManager> questsTask("Game.GetGlobalComponent<QuestManager>");
static const Asked<DialogueManager> dialoguesTask("Game.GetGlobalComponent<DialogueManager>");
static const Asked<SoundManager> soundsTask("Game.GetGlobalComponent<SoundManager>");
static const Asked<ItemFactoryManager> itemsTask("Game.GetGlobalComponent<ItemFactoryManager>");
static const Asked<InputManagerComponent> inputTask("Game.GetGlobalComponent<InputManagerComponent>");
static const Asked<ChatManager> chatTask("Game.GetGlobalComponent<ChatManager>");
static const Asked<RemoteDataComponent> remoteDataTask("Game.GetGlobalComponent<RemoteDataComponent>");
static const Asked<QualityManager> qualityTask("Game.GetGlobalComponent<QualityManager>");

}  // namespace Game
