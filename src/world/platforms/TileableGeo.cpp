/*
 * Grows and shrinks a root with two sequences side by side: one eases the sprite's length, the
 * other switches the tiles' animators one after another. Begin builds the tiles, and without them
 * Move does nothing. Use and the relic check in Tick lead through Show and Hide to Move, and the
 * length sequence settles currentState when it ends. Tick and Use act in the settled states,
 * whereas a direct Show or Hide can turn a movement around midway.
 */
#include "world/platforms/TileableGeo.h"

#include <algorithm>

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "engine/content/Copy.h"
#include "engine/math/Motion.h"
#include "inventory/InventoryManager.h"
#include "player/Zerizazu.h"

DESCRIBE(TileableGeo::LayerPerGeoDirection, FIELDS(direction, layer))
DESCRIBE(TileableGeo,
         FIELDS(spriteRenderer, collider, rotationParent, rootCoreAnimator, affectedByRelic, relicEffectiveRadius,
                geoDirection, maxSize, secondsToGrow, growCurve, layersPerGeoDirection, flipGraphic,
                distanceBetweenBodySprites, bodyPartPrefab, bodyPartsParent, growAnimatorBool, growAnimationFx)
             CALLS(Use, Show, Hide, SetGrownState, TriggerGrow, TriggerShrink))

void TileableGeo::Wake() {
  SetSize(0);
  if (collider) collider->SetEnabled(false);
}

void TileableGeo::Begin() {
  // Besides warning, this keeps zero out of the division in CreateBeamBodies and ensures at least
  // one tile, which its bodyParts.back() relies on.
  if (distanceBetweenBodySprites <= 0 || maxSize < distanceBetweenBodySprites || !bodyPartPrefab)
    return engine::WarnOnce(Host().name + ": a root needs at least one tile");
  CreateBeamBodies();
  ChangeAnimationSpeed();
  SetLayer(geoDirection);
}

void TileableGeo::CreateBeamBodies() {
  // Whole-number division: a maxSize of 7 with a distance of 2 gives 3 tiles, at 0, 2 and 4.
  for (int i = 0; i < maxSize / distanceBetweenBodySprites; ++i) {
    engine::Object& tile = engine::Copy(*bodyPartPrefab, bodyPartsParent ? bodyPartsParent.Get() : &Host());
    tile.SetLocalPosition({i * distanceBetweenBodySprites, 0, 0});
    if (auto* picture = tile.GetBelow<engine::SpriteRenderer>(); picture && flipGraphic) picture->flipY = true;
    bodyParts.push_back(&tile);
  }
  if (auto* last = bodyParts.back()->GetBelow<engine::Animator>()) last->Set("LAST_TILE", true);
}

void TileableGeo::ChangeAnimationSpeed() {
  // With secondsToGrow 2, 4 tiles start 0.5 s apart at speed 1, and 8 tiles 0.25 s apart at speed
  // 2. The floor of one frame keeps the speed finite when secondsToGrow is 0.
  secondsBetweenTileAnim = std::max(secondsToGrow / float(bodyParts.size()), engine::Time::kFrame);
  for (const engine::Object* tile : bodyParts)
    if (auto* animator = tile->GetBelow<engine::Animator>())
      animator->speed = kTileClipSeconds / secondsBetweenTileAnim;
}

void TileableGeo::SetSize(float newSize) {
  currentSize = newSize;
  if (spriteRenderer) spriteRenderer->size.y = newSize;
}

void TileableGeo::SetDirection(TILEABLE_GEO_DIRECTIONS dir) {
  using enum TILEABLE_GEO_DIRECTIONS;
  if (rotationParent) rotationParent->SetTurn(dir == UP ? 180 : dir == RIGHT ? 90 : dir == LEFT ? -90 : 0);
}

void TileableGeo::SetLayer(TILEABLE_GEO_DIRECTIONS dir) {
  const auto entry = std::ranges::find(layersPerGeoDirection, dir, &LayerPerGeoDirection::direction);
  auto* first = Host().GetBelow<engine::Collider>();
  // A direction without an entry leaves the layer as it was; of several entries the first counts.
  if (first && entry != layersPerGeoDirection.end()) first->Host().SetLayer(engine::Layers::Find(entry->layer));
}

// Puts the full length in place at once, but leaves currentState, the tiles and whether the
// collider is enabled as they are.
void TileableGeo::SetGrownState() {
  SetDirection(geoDirection);
  SetSize(float(maxSize));
  SetLayer(geoDirection);
}

// ---- growing and shrinking

void TileableGeo::Tick() {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!affectedByRelic || !player) return;
  const float distance = glm::distance(glm::vec2(player->Position()), glm::vec2(Position()));
  const auto worn = [] { return Core::InventoryManager->IsRelicEquipped(kRelic); };
  // Nothing is tested while the root moves, so a player who walks off during growth is noticed
  // once it is SHOWN. At exactly relicEffectiveRadius, with the relic worn, neither test holds and
  // the state stays.
  if (currentState == TILEABLE_GEO_STATES::HIDDEN && distance < relicEffectiveRadius && worn()) return Show();
  if (currentState == TILEABLE_GEO_STATES::SHOWN && (distance > relicEffectiveRadius || !worn())) Hide();
}

void TileableGeo::Use() {
  if (currentState == TILEABLE_GEO_STATES::SHOWN) return Hide();
  if (currentState == TILEABLE_GEO_STATES::HIDDEN) Show();
}

void TileableGeo::Show() { Move(true); }
void TileableGeo::Hide() { Move(false); }

void TileableGeo::Move(bool grows) {
  if (bodyParts.empty()) return;
  // Both old sequences must end first, or they would go on writing the length and the tile flags
  // against the new ones.
  _length.Stop();
  _tiles.Stop();
  SetCoreActive(true);
  // Shrinking leaves the collider on here; OnShortenFinished switches it off once the length is 0.
  if (grows && collider) collider->SetEnabled(true);
  currentState = grows ? TILEABLE_GEO_STATES::SHOWING : TILEABLE_GEO_STATES::HIDING;
  const auto* core = rootCoreAnimator ? rootCoreAnimator->Get<engine::SpriteRenderer>() : nullptr;
  if (core && core->Visible()) PlayGrowRootsFx();
  Start(AnimateTiles(grows), _tiles);
  Start(ChangeLength(grows), _length);
}

engine::Sequence TileableGeo::ChangeLength(bool grows) {
  // Starting from currentSize avoids a jump on a reversal: hidden at length 6 of 10, the root
  // eases from 6 to 0, still over the full secondsToGrow.
  const float origin = currentSize, goal = grows ? float(maxSize) : 0;
  for (float counter = 0; counter < secondsToGrow; counter += engine::Time::delta) {
    SetSize(engine::Lerp(origin, goal, growCurve.At(counter / secondsToGrow)));
    co_await engine::NextFrame();
  }
  // The loop ends without reaching the goal exactly. With secondsToGrow 0 it is skipped, division
  // included, and the length is set here alone.
  SetSize(goal);
  grows ? OnGrowFinished() : OnShortenFinished();
}

engine::Sequence TileableGeo::AnimateTiles(bool grows) {
  for (size_t i = 0; i < bodyParts.size(); ++i) {
    // Three tiles grow in the order 0, 1, 2 and shrink in the order 2, 1, 0, so the tip goes
    // first.
    const engine::Object* tile = bodyParts[grows ? i : bodyParts.size() - 1 - i];
    if (auto* animator = tile ? tile->GetBelow<engine::Animator>() : nullptr) animator->Set(growAnimatorBool, grows);
    co_await engine::Seconds(secondsBetweenTileAnim);
  }
  if (grows) SetCoreActive(false);
}

void TileableGeo::OnGrowFinished() {
  SetCoreActive(false);
  currentState = TILEABLE_GEO_STATES::SHOWN;
  StopGrowRootsFx();
}

void TileableGeo::OnShortenFinished() {
  if (collider) collider->SetEnabled(false);
  SetCoreActive(false);
  currentState = TILEABLE_GEO_STATES::HIDDEN;
  StopGrowRootsFx();
}

void TileableGeo::SetCoreActive(bool active) {
  if (rootCoreAnimator) rootCoreAnimator->Set("ACTIVE", active);
}

void TileableGeo::PlayGrowRootsFx() {
  // One instance handle serves all movements, so the sound of an interrupted one is stopped before
  // the handle is used again.
  StopGrowRootsFx();
  if (!growAnimationFx.empty())
    Core::Audio->PlayEventNoCatalog(grownAnimationAudioInstance, growAnimationFx, glm::vec3(0));
}

void TileableGeo::StopGrowRootsFx() { FMODAudioManager::StopEvent(grownAnimationAudioInstance); }
