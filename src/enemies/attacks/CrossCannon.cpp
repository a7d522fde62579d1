/*
 * A countdown in Tick fires all the cannons together, then turns the object and restarts the
 * warning clip. Begin finds the owner above, hands its Strength to the launchers below and listens
 * for its death, which switches the component off. Shots follow the object's own axes at the
 * moment of firing, so the whole cross of directions turns with it from volley to volley.
 */
#include "enemies/attacks/ProjectileAttacks.h"
#include "engine/animation/Animator.h"
#include "engine/base/LogEvent.h"
#include "engine/scene/Time.h"
#include "entities/Entity.h"
#include "entities/audio/EntityAudio.h"

// Mounted below any enemy: fires a volley from its launchers every few seconds, and then turns by an eighth.
class CrossCannon : public engine::Component {
  COMPONENT(CrossCannon, engine::Component)
  enum class Direction { Up, Down, Left, Right };  // as its object is turned

  struct Cannon {
    RECORD(Cannon)
    CrossCannon::Direction Direction = CrossCannon::Direction::Up;
    engine::Ref<BossStraightProjectileAttack> ProjectileAttack;
  };

  // Authored.
  float ShotInterval = 0;  // seconds
  std::vector<Cannon> Cannons;
  engine::Ref<engine::Animator> warning;  // its clip starts anew at each volley, and announces the next; may be empty

  void SetCannonsDamage();
  void ShootCannons();
  void Rotate();
  glm::vec2 GetShotDirection(Direction dir) const;
  void PlaySoundIfSeen(const std::string& eventKey);  // for that clip

 protected:
  void Begin() override;
  void Tick() override;

 private:
  static constexpr float kTurn = -45;  // degrees

  void OnDeath();

  engine::Ref<Entity> Owner;
  float _currentShotInterval = 0;  // seconds until the next volley
};

DESCRIBE(CrossCannon::Cannon, FIELDS(Direction, ProjectileAttack))
DESCRIBE(CrossCannon, FIELDS(ShotInterval, Cannons, warning) CALLS(PlaySoundIfSeen))

void CrossCannon::Begin() {
  // A full interval passes before the first volley.
  _currentShotInterval = ShotInterval;
  Owner = Host().GetAbove<Entity>();
  if (!Owner) {
    engine::Error("This component requires an entity component.");
    // Tick and SetCannonsDamage use the owner without asking whether there is one, so nothing may
    // run without it.
    return SetEnabled(false);
  }
  SetCannonsDamage();
  Owner->OnDeath.Add(this, &CrossCannon::OnDeath);
}

// Reaches every launcher below, listed in Cannons or not. Strength is read at the time of the call
// and loses its fraction, 12.7 becoming 12; a later change of Strength needs another call.
void CrossCannon::SetCannonsDamage() {
  for (IProjectileAttack* attack : Host().GetAllBelow<IProjectileAttack>())
    attack->SetProjectileWeaponDamage(int(Owner->Stats.Strength.Final()));
}

void CrossCannon::Tick() {
  _currentShotInterval -= engine::Time::delta;
  if (_currentShotInterval > 0 || Owner->Status.Dead) return;
  // Starts from the full interval and drops any overshoot, so a long frame yields one volley, not
  // several. An interval of 0 fires in every frame.
  _currentShotInterval = ShotInterval;
  ShootCannons();
}

void CrossCannon::ShootCannons() {
  // All shots leave before Rotate, or the cannons of one volley would not share the same axes.
  for (const Cannon& cannon : Cannons) cannon.ProjectileAttack->Shoot(GetShotDirection(cannon.Direction));
  Rotate();
  // Plays the state it is already in from time 0, which keeps the warning in step with the
  // countdown.
  if (warning) warning->Play(warning->State().id, 0);
}

// After one turn from upright, Up gives about (0.7, 0.7) and Down its opposite.
glm::vec2 CrossCannon::GetShotDirection(Direction dir) const {
  const glm::vec2 axis = dir == Direction::Up || dir == Direction::Down ? Host().Up() : Host().Right();
  return dir == Direction::Down || dir == Direction::Left ? -axis : axis;
}

void CrossCannon::Rotate() {
  Host().SetRotation(Host().Rotation() * glm::angleAxis(glm::radians(kTurn), glm::vec3(0, 0, 1)));
}

void CrossCannon::PlaySoundIfSeen(const std::string& eventKey) {
  if (!Owner || !Entity::IsVisibleFrom(Owner->SpriteRenderer)) return;
  if (auto* audio = Owner->Host().GetBelow<EntityAudio>()) audio->PlaySound(eventKey);
}

void CrossCannon::OnDeath() {
  Owner->OnDeath.Remove(this, &CrossCannon::OnDeath);
  _currentShotInterval = ShotInterval;
  SetEnabled(false);
}
