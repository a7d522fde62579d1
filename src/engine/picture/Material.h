#pragma once
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/content/Assets.h"
#include "engine/math/Colour.h"
#include "engine/picture/Texture.h"

namespace engine {

// How a thing is drawn: a shader with its keywords and values, in content/materials:
//   {"shader": "sprite", "blend": "Add", "on": ["COLORIZE_ON"], "_ColorizeColor": "#402030", "_ColorizeStrength": 0.5}
class Material : public Asset {
  DESCRIBED(Material, Asset)
  enum class Blend { Normal, Add, Multiply, Screen, None };
  using Value = std::variant<float, Colour, std::vector<Colour>, Ref<Texture>>;

  Blend blend = Blend::Normal;
  bool idle = false;  // it would change nothing now, and a camera leaves it out of its effects

  Material() = default;
  explicit Material(std::string_view shader) : _shader(shader) {}

  static bool HasShader(std::string_view path);  // below content/materials
  const std::string& ShaderPath() const { return _shader; }
  void SetKeyword(std::string_view keyword, bool on);
  bool HasKeyword(std::string_view keyword) const;

  // A name that was never set reads as 0, white, or no texture.
  void Set(std::string_view name, float number) { Put(name, number); }
  void Set(std::string_view name, const Colour& colour) { Put(name, colour); }
  void Set(std::string_view name, std::vector<Colour> colours) { Put(name, std::move(colours)); }
  void Set(std::string_view name, Texture* texture) { Put(name, Ref<Texture>(texture)); }
  float GetFloat(std::string_view name) const;
  Colour GetColour(std::string_view name) const;
  Texture* GetTexture(std::string_view name) const;

 private:
  friend class CommandList;
  friend class MaterialFile;
  struct Named {
    std::string name;
    Value value;
  };
  void Put(std::string_view name, Value value);
  const Value* Find(std::string_view name) const;

  std::string _shader = "sprite";
  std::vector<Named> _settings;  // keywords are numbers: 1 is on
  unsigned _version = 0;         // changes with each write; no two materials have the same
};

}  // namespace engine
