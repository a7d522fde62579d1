/*
 * Launches the boss's lance attacks and sets the shots, spikes and beams they use. Each launcher
 * reads the battle at that moment (shield, repetitions, bounds or the player's place), packs what
 * it needs into parameters and starts an action that this component owns. Frozen lances and hail
 * gather in mind->bullets until an Activate method releases them, so a row must be set before it
 * is activated. A crystal finds its boss through the fight's spawner, and reports its end to
 * OnCrystalExplode.
 */
#include "bosses/kinds/veduzorude/lance/VeduzorudeLanceAttacks.h"

#include "bosses/kinds/veduzorude/VeduzorudeFightSpawner.h"
#include "bosses/kinds/veduzorude/ground/VeduzorudeGroundAttacks.h"
#include "effects/MasterShaderEffects.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "engine/math/Random.h"
#include "engine/scene/Scene.h"
#include "world/breakables/SimpleDamageableObject.h"

DESCRIBE(VeduzorudeCrystal)
DESCRIBE(VeduzorudeLanceAttacks, FIELDS(lanceDashAttack, bulletTimeLanceAttack, bulletTimeHailAttack,
                                        verticalCrystalBeam) CALLS(OnLanceDashAdvance, DoLanceProjectile))

// ---- crystals

void VeduzorudeCrystal::Wake() {
  damageable = Get<SimpleDamageableObject>();
  damageable->OnDamageableDestroyed.Add(this, &VeduzorudeCrystal::Explode);
  fx = Host().GetBelow<MasterShaderEffects>();
}

// The boss is looked up on enabling. Without a spawner or a current boss, ama is null, and the
// crystal then ends without a beam.
void VeduzorudeCrystal::OnEnable() {
  const VeduzorudeFightSpawner* spawner = VeduzorudeFightSpawner::Instance;
  ama = spawner && spawner->currentBoss ? spawner->currentBoss->Get<VeduzorudeBehaviour>() : nullptr;
}

void VeduzorudeCrystal::Tick() {
  // The strength is the share of the lifetime already spent: with a duration of 4 and 1 second
  // left, it is 1 - 0.25 = 0.75.
  fx->SetColorizeStrength(1 - engine::InverseLerp(0, damageable->durationToUse, damageable->currentTtl));
}

void VeduzorudeCrystal::Explode() {
  if (ama) ama->lanceAttacks->OnCrystalExplode(*this);
}

void VeduzorudeCrystal::MultiplyCurrentTimeToLive(float multiplier, float maxTtl) {
  // The cap applies after the multiplication. With a multiplier of 0.5 and a maxTtl of 2, a
  // crystal with 5 seconds left gets 2, and one with 3 left gets 1.5.
  damageable->currentTtl = std::min(damageable->currentTtl * multiplier, maxTtl);
}

bool VeduzorudeLanceAttacks::DoCrystalLancesPlatformsExist() const {
  return engine::Scene::FindAny<VeduzorudeCrystal>();
}

// Nothing is removed here. The crystals only get less time, and each still ends through its own
// damageable, beam included.
void VeduzorudeLanceAttacks::DestroyCrystalLancesPlatforms(float multiplierToTtl, float maxTtl) {
  for (auto* crystal : engine::Scene::FindAll<VeduzorudeCrystal>())
    crystal->MultiplyCurrentTimeToLive(multiplierToTtl, maxTtl);
}

void VeduzorudeLanceAttacks::OnCrystalExplode(const VeduzorudeCrystal& crystal) {
  verticalCrystalBeam->SummonAreaOnPoint(crystal.Position(), 270);
}

// ---- frozen lances and hail

float VeduzorudeLanceAttacks::LanceRowHeight() const {
  // With an upper bound of 10, the row hangs at 12, or at 14 while the player is in the top.
  return mind->battleBounds.high.y + (mind->IsZerizazuInTop() ? 4 : 2);
}

void VeduzorudeLanceAttacks::SetFrozenLance(glm::vec2 lancePosition) {
  // A row centred on a player near a wall reaches past the bounds. Its outer lances are dropped
  // here, and the others keep their places. Only x is tested, because rows hang above the upper
  // bound.
  if (lancePosition.x < mind->battleBounds.low.x || lancePosition.x > mind->battleBounds.high.x) return;
  // The place is passed as an offset from the boss, so it must be worked out from where he is at
  // this moment.
  mind->bullets.Add(bulletTimeLanceAttack->Shoot({0, -1}, lancePosition - glm::vec2(mind->Position()), 1));
}

void VeduzorudeLanceAttacks::SetFrozenHail(glm::vec2 lancePosition) {
  // Scatters the stones around the even row: up to 0.5 sideways, 1.5 up or down, and about 14
  // degrees off the vertical (0.25 across for 1 down). Unlike lances, they are not tested against
  // the bounds.
  const float lower = engine::Random::Range(-1.5f, 1.5f), aside = engine::Random::Range(-0.5f, 0.5f);
  const glm::vec2 direction(engine::Random::Range(-0.25f, 0.25f), -1);
  const glm::vec2 offset = lancePosition - glm::vec2(mind->Position()) + glm::vec2(aside, -lower);
  mind->bullets.Add(bulletTimeHailAttack->Shoot(direction, offset, 1));
}

void VeduzorudeLanceAttacks::ActivateFrozenLances() {
  engine::Note("<Activate Frozen Lances>");
  // The release runs as a sequence on the boss, so the caller goes on at once. Code that has to
  // wait for it can use the Delayed method instead.
  mind->Start(ActivateFrozenLancesDelayed(0.1f));
}

void VeduzorudeLanceAttacks::ActivateFrozenHail() { mind->Start(ActivateFrozenHailRandomDelayed(0.01f)); }

engine::Sequence VeduzorudeLanceAttacks::ActivateFrozenLancesDelayed(float delay) {
  engine::Note("<Activate Frozen Lances>");
  return mind->bullets.Release(delay, FrozenShots::Order::AsSet);
}

engine::Sequence VeduzorudeLanceAttacks::ActivateFrozenHailRandomDelayed(float delay) {
  engine::Note("<Activate Frozen HAIL>");
  return mind->bullets.Release(delay, FrozenShots::Order::Random);
}

void VeduzorudeLanceAttacks::OnLanceDashAdvance(float) {
  // Spikes are spaced by distance, not by calls. With lastX at 0, a call at x = 1.5 does nothing,
  // one at 2.3 raises a spike, and the next needs 4.3 or more.
  if (std::abs(mind->Position().x - lastX) < 2) return;
  mind->groundAttacks->SummonSpike(mind->Position());
  lastX = mind->Position().x;
}

void VeduzorudeLanceAttacks::DoLanceProjectile() {
  engine::Note("<PROJECTILE ATTACK>");
  // This shot is aimed at the player, but joins the same store as the rows, and so is released
  // along with them.
  mind->bullets.Add(bulletTimeLanceAttack->Shoot(mind->GetDirToZerizazu()));
}

// ---- launchers: dashes

EnemyAction& VeduzorudeLanceAttacks::DashFromBeside(float side, bool showsTrail) {
  const glm::vec2 point = glm::vec2(mind->Player().GetPosition()) + glm::vec2(mind->BesideZerizazu(6 * side), 2);
  return blinkDash_EA.StartAction(*mind, point, lanceDashAttack, 0.5f, false, false, showsTrail, 15);
}

EnemyAction& VeduzorudeLanceAttacks::LaunchAction_JumpBackNDash() {
  return DashFromBeside(-SignOf(mind->Player().Status.Orientation), false);
}

EnemyAction& VeduzorudeLanceAttacks::LaunchAction_LanceBlinkDash() {
  return DashFromBeside(engine::Random::Unit() > 0.5f ? -1 : 1, true);
}

EnemyAction& VeduzorudeLanceAttacks::LaunchAction_HorizontalBlinkDashes() {
  // While the shield holds, the boss charges longer and begins away from the player. Once it is
  // broken, both of these mercies go.
  const bool bare = mind->IsShieldBroken();
  return horizontalBlinkDashes_EA.StartAction(
      *mind, {.numDashes = mind->repetitions, .delay = bare ? 0.5f : 0.75f, .startDashesAwayFromZerizazu = !bare});
}

EnemyAction& VeduzorudeLanceAttacks::LaunchAction_DiagonalBlinkDashes() {
  return diagonalBlinkDashes_EA.StartAction(*mind, {.numDashes = mind->repetitions,
                                                    .longAnticipationDelay = 1.2f,
                                                    .shortAnticipationDelay = 0.8f,
                                                    .vulnerabilityTime = mind->IsShieldBroken() ? 1.2f : 0.8f});
}

EnemyAction& VeduzorudeLanceAttacks::LaunchAction_MultiFrontalDash() {
  return multiFrontalDash_EA.StartAction(*mind, {.numDashes = mind->repetitions, .anticipationSeconds = 0.5f});
}

// ---- launchers: rows

int VeduzorudeLanceAttacks::LancesOfRow() const {
  // Multiplying before dividing matters in integers: 5 repetitions give 15 / 2 = 7 lances, whereas
  // 3 / 2 taken first would be 1 and add none.
  return mind->IsShieldBroken() ? mind->repetitions * 3 / 2 : mind->repetitions;
}

EnemyAction& VeduzorudeLanceAttacks::LaunchAction_FreezeTimeLances() {
  using namespace VeduzorudeActions;
  const engine::Rect& bounds = mind->battleBounds;
  const bool bare = mind->IsShieldBroken();
  // The same jitter goes to both ends, so the whole row shifts and its spacing stays as it was.
  // The side is the player's half, and the row runs towards it from the opposite edge.
  const float jitter = engine::Random::Range(-0.1f, 0.1f), side = HalfOf(bounds, mind->Player().Position());
  return shootFrozenLances_EA.StartAction(*mind,
                                          {.numLances = LancesOfRow(),
                                           .originPoint = {EdgeOf(bounds, -side, -0.5f) + jitter, LanceRowHeight()},
                                           .endPoint = {EdgeOf(bounds, side, -0.5f) + jitter, LanceRowHeight()},
                                           .targetPosition = bounds.Centre() + glm::vec2(0, 1),
                                           .anticipationtWaitTime = bare ? 0.1f : 0.2f,
                                           .afterEndReachedWaitTime = bare ? 0.2f : 0.3f,
                                           .timeBetweenLances = 0.1f});
}

EnemyAction& VeduzorudeLanceAttacks::LaunchAction_FreezeTimeLancesOnZerizazu() {
  const float facing = mind->GetDirFromOrientation();
  // The row is centred on the player and starts on the side the boss faces. With 8 lances and a
  // facing of 1, half is 4.4: the row runs from 4.4 right of the player to 4.4 left, and the boss
  // hangs one unit beyond its end, at 5.4 left.
  const glm::vec2 above(mind->Player().Position().x, LanceRowHeight()), half(float(LancesOfRow()) * 0.55f * facing, 0);
  return shootFrozenLances_EA.StartAction(*mind,
                                          {.numLances = LancesOfRow(),
                                           .originPoint = above + half,
                                           .endPoint = above - half,
                                           .targetPosition = {above.x - half.x - facing, mind->battleBounds.high.y + 1},
                                           .anticipationtWaitTime = 0.05f,
                                           .afterEndReachedWaitTime = mind->IsShieldBroken() ? 0.1f : 0.2f});
}

EnemyAction& VeduzorudeLanceAttacks::LaunchAction_FreezeTimeHail() {
  const engine::Rect& bounds = mind->battleBounds;
  // Taking off 2 leaves the hail level with the upper bound, or 2 above it while the player is in
  // the top. The two rows run outwards from either side of the middle.
  const float middle = bounds.Centre().x, y = LanceRowHeight() - 2;
  return doubleShootFrozenLances_EA.StartAction(*mind, {.totalNumLances = mind->repetitions,
                                                        .first = {.originPoint = {middle + 0.1f, y},
                                                                  .endPoint = {bounds.high.x + 0.5f, y},
                                                                  .targetPosition = bounds.Centre() + glm::vec2(0, 1),
                                                                  .hail = true,
                                                                  .anticipationtWaitTime = 0.2f,
                                                                  .afterEndReachedWaitTime = 1,
                                                                  .shouldSpin = true},
                                                        .secondOriginPoint = {middle - 0.1f, y},
                                                        .secondEndPoint = {bounds.low.x - 0.5f, y}});
}

EnemyAction& VeduzorudeLanceAttacks::LaunchComboAction_FreezeTimeNHorizontalDashes() {
  using namespace VeduzorudeActions;
  const engine::Rect& bounds = mind->battleBounds;
  // Here the boss's life sets the difficulty, not the shield or the repetitions: past half life
  // there are twice the lances, a gap in the row and more, quicker dashes.
  const bool late = !mind->Veduzorude->IsAboveHalfLife();
  const glm::vec2 player = mind->Player().GetPosition();
  const float jitter = engine::Random::Range(-0.1f, 0.1f), side = HalfOf(bounds, player), top = bounds.high.y;
  // The boss hangs 8 units from the player, towards the opposite half, and the clamp keeps him
  // inside the arena when the player is too near the middle for that.
  const LanceRow row{.numLances = late ? 32 : 16,
                     .originPoint = {EdgeOf(bounds, -side, 0.5f) + jitter, top + 3},
                     .endPoint = {EdgeOf(bounds, side, 0.5f) + jitter, top + 3},
                     .targetPosition = {glm::clamp(player.x - side * 8, bounds.low.x, bounds.high.x), top + 1},
                     .anticipationtWaitTime = 0.5f,
                     .afterEndReachedWaitTime = late ? 1 : 0.3f};
  const HorizontalDashes dashes{
      .numDashes = late ? 5 : 3, .delay = late ? 0.3f : 0.5f, .startDashesAwayFromZerizazu = !late};
  return freezeTimeNHorizontalDashes_ECA.StartAction(*mind, {.row = row, .skipOne = late, .dashes = dashes});
}
