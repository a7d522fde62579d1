#pragma once

enum class EntityOrientation { Right, Left };

// What an actor is doing or suffering at this moment.
struct EntityStatus {
  bool Unattacable = false;   // attackers and hazards pass it by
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
