/*
 * Moves a rock up out of the floor and back with tweens on its local height. Show waits out the
 * delay, then raises dust, lifts the player at each step and turns the rock into floor at the top.
 * Hide sinks it to where that rise began, while PutDown uses the height recorded in Wake.
 */
#include "enemies/attacks/VeduzorudEpike.h"

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Layers.h"
#include "engine/tween/Tween.h"
#include "entities/motion/PlatformCharacterController.h"
#include "entities/motion/SmartPlatformCollider.h"
#include "player/Zerizazu.h"

DESCRIBE(VeduzorudEpike, FIELDS(appearSound, minHeight, maxHeight, dustTemplate, effectOffset))

void VeduzorudEpike::Wake() {
  for (auto* renderer : Host().GetAllBelow<engine::SpriteRenderer>()) renderers.push_back(renderer);
  _rock = Get<engine::BoxCollider>();
  _authoredHeight = Host().LocalPosition().y;
}

void VeduzorudEpike::Show(float timeToShow, float delay, float heightPercentage) {
  initialLocalHeight = Host().LocalPosition().y;
  // A sinking that is still under way would hide the renderers at its end, in the middle of the
  // new rise.
  engine::Tween::Kill(Host());
  ShowRenderers(true);
  ToPlatformLayer();
  // With heights of 1 and 3, a percentage of 0.25 gives a rise of 1.5. Values outside 0 to 1 count
  // as the nearer end.
  const float rise = glm::mix(minHeight, maxHeight, glm::clamp(heightPercentage, 0.f, 1.f));
  engine::Tween::MoveLocalY(Host(), initialLocalHeight + rise, timeToShow,
                            {.ease = engine::Ease::OutCubic,
                             .delay = delay + 0.1f,
                             .onStart = {this, &VeduzorudEpike::BreakGround},
                             .onStep = {this, &VeduzorudEpike::LiftPlayer},
                             .onComplete = {this, &VeduzorudEpike::ToFloorLayer}});
}

void VeduzorudEpike::BreakGround() {
  Core::Audio->PlaySfx(appearSound);
  TakeFromPool(dustTemplate, Position() + glm::vec3(effectOffset.x, 0, 0));
}

// A one-way platform doesn't lift a player who is inside it. He would be shut in when the rock turns solid.
void VeduzorudEpike::LiftPlayer() {
  Zerizazu* player = Core::Logic->Zerizazu;
  if (!player || !_rock) return;
  auto& body = player->Need<SmartPlatformCollider>();
  const engine::Rect rock = _rock->WorldBounds();
  const glm::vec3 feet = player->Position();
  // The two overlap sideways when their centres are closer than half of both widths together:
  // under 1.5 units for a rock 2 wide and a body 1 wide.
  const bool over = std::abs(feet.x - rock.Centre().x) < (rock.Size().x + body.Size().x) / 2;
  // Only feet strictly between the rock's bottom and top are lifted, so a player who already
  // stands on top or is below is left alone.
  if (!over || feet.y >= rock.high.y || feet.y <= rock.low.y) return;
  body.TeleportTo({feet.x, rock.high.y, feet.z});
  player->PlatformCharacterController->ResetPreviousPosition();
}

void VeduzorudEpike::Hide() {
  engine::Tween::Kill(Host());
  // The renderers stay on until the rock is down. The layer isn't touched, so a rock that had
  // fully risen sinks as floor.
  engine::Tween::MoveLocalY(Host(), initialLocalHeight, 0.4f,
                            {.ease = engine::Ease::InCubic, .onComplete = {this, [this] { ShowRenderers(false); }}});
}

// Leaves the renderers and the layer as they are. Killing the tweens first keeps them from moving
// the rock away again.
void VeduzorudEpike::PutDown() {
  engine::Tween::Kill(Host());
  const glm::vec3 place = Host().LocalPosition();
  Host().SetLocalPosition({place.x, _authoredHeight, place.z});
}

void VeduzorudEpike::ToPlatformLayer() { Host().SetLayer(engine::Layers::Find(PLATFORM_LAYER)); }
void VeduzorudEpike::ToFloorLayer() { Host().SetLayer(engine::Layers::Find(FLOOR_LAYER)); }

void VeduzorudEpike::ShowRenderers(bool shown) {
  for (const auto& renderer : renderers) renderer->SetEnabled(shown);
}
