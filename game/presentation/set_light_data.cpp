/*
 * A graph action that hands a light profile to the first lighting manager found, with the
 * transition time and the restore flag read from the graph as it runs.
 */
#include "game/presentation/set_light_data.h"

#include "engine/reflect/description.h"
#include "engine/scene/scene.h"
#include "game/presentation/lighting_manager.h"

namespace Game {

static const Engine::Described<SetLightData> setLightDataClass("Game.SetLightData");

void SetLightData::Describe(Engine::ClassDescription<SetLightData>& about) {
  about.Base<Engine::ActionTask>()
      .Attribute("Description", "Set Light data and transition to it")
      .Field<&SetLightData::lightData>("lightData")
      .Field<&SetLightData::transition>("transition")
      .Field<&SetLightData::restore>("restore");
}

void SetLightData::OnExecute() {
  auto* lighting = Engine::Scenes::FindFirst<LightingManager>();
  const std::shared_ptr<LightingData> profile = lightData.Get();
  if (lighting && profile) lighting->SetNewLighting(profile, transition.Get(), restore.Get());
  // Ends in the same call, whether or not a light was changed, and does not wait for the
  // transition.
  EndAction();
}

}  // namespace Game
