#pragma once

enum class EntityOrientation { Right, Left };

// The state flags of an Entity.
struct EntityStatus {
  bool Unattacable = false;   // attacks and hazards ignore it
  bool Invulnerable = false;  // takes no damage
  bool Paralyzed = false;
  bool Dead = false;
  bool IsGrounded = false;
  bool AbilitiesDisabled = false;
  EntityOrientation Orientation = EntityOrientation::Right;
  bool IsOnCliffLede = false;  // hangs on a ledge
  bool IsVisibleOnCamera = false;
  bool IsHurt = false;
  bool IsIdle = false;
  bool CastShadow = false;
};
