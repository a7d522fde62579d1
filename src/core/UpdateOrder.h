#pragma once

// The order in which components are updated in a frame, from top to bottom; within a row, by the names of their
// classes. A class takes its row beside its registration: DESCRIBE(Dash, UPDATES(UpdateOrder::Moves)). Its subclasses
// inherit it.
enum class UpdateOrder {
  Systems = -11,    // Core: everything below may rely on the game's systems having been updated
  Level,            // LevelInitializer
  WalkerProbes,     // EntityMotionChecker: behaviours read what it found in this frame
  Input,            // PlatformCharacterInput reads the buttons; NPCInputs tell their controllers what is wanted
  Steering,         // RunAndJump: tells the player's controller what is wanted of it
  Moves,            // Dash, LungeAttack, DrivePlayer: after RunAndJump, which would stop them
  Controller,       // PlatformCharacterController: moves the object
  Collider,         // SmartCollider2D: puts the moved object out of walls
  FloorProbes,      // FloorDistanceChecker, EnemyFloorChecker: look around from the object's final position
  AnimatorDrivers,  // AnimatorInyector, EnemyAnimatorInyector: likewise
  Areas,            // AreaEffect: before the other abilities of the player, which set speeds of their own
  Others,           // every class that names no row
  FervourPenance,   // after RangeAttack, or the release that enables that again would also fire a shot
};
static_assert(int(UpdateOrder::Others) == 0, "the first row's number is minus the number of rows above Others");
