#pragma once
#include "engine/base/Event.h"
#include "engine/base/NameId.h"
#include "engine/scene/Object.h"

enum class DamageType { Normal, Heavy, Critical, Simple, Stunt, OptionalStunt };
enum class DamageElement { Normal, Fire, Toxic, Magic, Lightning, Contact };

// One hit. It is passed by value, so a receiver may change its copy.
struct Hit {
  engine::NameId HitSoundId{};  // the path of the impact's sound; may be empty
  engine::Ref<engine::Object> AttackingEntity{};
  ::DamageType DamageType = ::DamageType::Normal;
  ::DamageElement DamageElement = ::DamageElement::Normal;  // which of the victim's reductions applies
  bool Unnavoidable = false;              // reaches a player who can't be attacked, but not one who is invulnerable
  bool ForceGuardSlideDirection = false;  // a guard slide turns the player towards the attacker
  bool Unparriable = false;
  bool Unblockable = false;  // never becomes a guard slide
  bool DestroysProjectiles = false;
  bool DontSpawnBlood = false;
  bool forceGuardslide = false;  // a Normal one becomes a guard slide instead of a parry
  bool CheckOrientationsForGuardslide = false;
  bool ThrowbackDirByOwnerPosition = false;  // away from the attacker, not along its facing
  float DamageAmount = 0;                    // before defence and reductions
  float Force = 0;                           // times the victim's throwback distance
  engine::Callback<const Hit&> OnGuardCallback{};
};

// Whatever can be hit.
class IDamageable {
 public:
  virtual ~IDamageable() = default;
  virtual bool BleedOnImpact() const { return false; }
  virtual bool SparkOnImpact() const { return true; }
  virtual void Damage(Hit hit) = 0;
  virtual glm::vec3 GetPosition() const = 0;  // where effects appear and directions are measured to
};
