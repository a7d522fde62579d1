/*
 * Fades parameters of the level's music with the player's distance from an area. The sensor's
 * events call Enter and Leave, Goal turns the distance into a target value, and BaseUpdate moves
 * each parameter towards it through Core::Audio->Ambient. allParamsAtZero lets an area at rest
 * skip its work, and OnDisable uses it to see whether there is anything to set back.
 */
#include "audio/AudioTool.h"

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Time.h"
#include "entities/senses/CollisionSensor.h"
#include "player/Zerizazu.h"

DESCRIBE(AudioTool, FIELDS(trackIdentifier))
DESCRIBE(AreaModifier, FIELDS(maxParamValue, originSize, transitionSpeed, sensor, parameters))
DESCRIBE(AmbientMusic, FIELDS(SceneWithAmbientMusc, StartTime, EndTime, parameters))
DESCRIBE(DangerEmitter, FIELDS(combatStartEvent, enemiesDetected))
DESCRIBE(GlobalEmitter, FIELDS(startFadeTime, startDelay, parameters))
DESCRIBE(SpatialModifier,
         FIELDS(transitionDistance, parameters, currentMode, initialValues, previousActive, currentlyActive))
DESCRIBE(TemporalModifier, FIELDS(target, transitionTime, parameters, startValues, lerpProgress))

void AreaModifier::BaseStart() {
  col = Get<engine::CircleCollider>();
  if (!sensor) return;
  sensor->OnZerizazuEnter.Add(this, &AreaModifier::Enter);
  sensor->OnZerizazuExit.Add(this, &AreaModifier::Leave);
}

float AreaModifier::InfluenceDistance() const { return col ? col->Radius() : 0; }

float AreaModifier::TargetDistance() const {
  // A real distance cannot be negative, so -1 marks a missing player.
  if (!Core::ready || !Core::Logic->Zerizazu) return -1;
  return glm::distance(glm::vec2(Core::Logic->Zerizazu->Position()), OriginPosition());
}

float AreaModifier::Goal() const {
  if (!insideActivationRange) return 0;
  // The value is full within OriginSize and falls evenly to 0 at the collider's radius. With a
  // size of 2, a radius of 10 and a maximum of 1, a distance of 4 gives 1 - 2 / 8 = 0.75.
  const float beyond = std::max(0.f, TargetDistance() - OriginSize()), ring = InfluenceDistance() - OriginSize();
  // Without a ring there is nothing to fade over, and the division below would be by zero.
  if (ring <= 0) return beyond > 0 ? 0 : maxParamValue;
  return maxParamValue * (1 - beyond / ring);
}

void AreaModifier::BaseUpdate() {
  // An area that the player has left keeps updating until its parameters have faded to 0.
  if (!Core::ready || (allParamsAtZero && !InsideInfluenceArea())) return;
  AmbientMusicSettings& music = *Core::Audio->Ambient;
  const float goal = Goal(), step = engine::Time::delta * transitionSpeed;
  music.AddAreaModifier(Host().name, goal);
  // Assumed until a parameter above 0 disproves it. Parameters that the track lacks do not keep
  // the area awake.
  allParamsAtZero = true;
  for (AudioParamName& parameter : parameters) {
    if (!music.HasParameter(parameter.name)) continue;  // the last level's track still plays
    // Steps are not clamped to the goal, so the value may swing around it by up to one step.
    const float now = music.GetParameterValue(parameter.name);
    music.SetParameter(parameter.name, NearlyEqual(now, goal) ? goal : now > goal ? now - step : now + step);
    parameter.currentValue = music.GetParameterValue(parameter.name);
    if (parameter.currentValue > 0) allParamsAtZero = false;
  }
}

// The same track may go on in the next level, so the parameters are set back to 0 here. Another one lacks them.
void AreaModifier::OnDisable() {
  AudioTool::OnDisable();
  insideActivationRange = false;
  // The flag is set in either case, so the area is at rest when it is enabled again.
  if (std::exchange(allParamsAtZero, true) || !Core::Audio) return;
  AmbientMusicSettings& music = *Core::Audio->Ambient;
  music.AddAreaModifier(Host().name, 0);
  for (const AudioParamName& parameter : parameters)
    if (music.HasParameter(parameter.name)) music.SetParameter(parameter.name, 0);
}
