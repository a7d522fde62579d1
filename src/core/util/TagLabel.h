#pragma once

// Object tags for the material of a floor, a wall or a body. They choose the sounds of steps and hits.
struct TagLabel {
  static constexpr const char* Dirt = "Material:Dirt";
  static constexpr const char* Stone = "Material:Stone";
  static constexpr const char* Snow = "Material:Snow";
  static constexpr const char* Flesh = "Material:Flesh";
  static constexpr const char* Water = "Material:Water";
  static constexpr const char* Wood = "Material:Wood";
  static constexpr const char* Marble = "Material:Marble";
  static constexpr const char* Metal = "Material:Metal";
  static constexpr const char* Mud = "Material:Mud";
  static constexpr const char* Secret = "Material:Secret";
  static constexpr const char* Glass = "Material:Glass";
  static constexpr const char* Grass = "Material:Grass";
  static constexpr const char* Demake = "Material:Demake";
  static constexpr const char* Palio = "Material:Palio";
  static constexpr const char* Snake = "Material:Snake";
};
