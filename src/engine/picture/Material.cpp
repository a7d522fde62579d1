#include "engine/picture/Material.h"

#include <nlohmann/json.hpp>

#include "engine/picture/Shader.h"

namespace engine {

DESCRIBE(Material)

static unsigned writes = 0;

bool Material::HasShader(std::string_view path) { return Shader::Exists(path); }

const Material::Setting* Material::Find(std::string_view name) const {
  for (const Named& setting : _settings)
    if (setting.name == name) return &setting.value;
  return nullptr;
}

void Material::Put(std::string_view name, Setting value) {
  _version = ++writes;
  if (const Setting* found = Find(name)) return void(const_cast<Setting&>(*found) = std::move(value));
  _settings.push_back({std::string(name), std::move(value)});
}

template <class T>
static T Get(const Material::Setting* setting, T otherwise) {
  const T* value = setting ? std::get_if<T>(setting) : nullptr;
  return value ? *value : otherwise;
}

void Material::SetKeyword(std::string_view keyword, bool on) { Put(keyword, on ? 1.f : 0.f); }
bool Material::HasKeyword(std::string_view keyword) const { return Number(keyword) != 0; }
float Material::Number(std::string_view name) const { return Get(Find(name), 0.f); }
Colour Material::ColourOf(std::string_view name) const { return Get(Find(name), Colour::White()); }
Texture* Material::TextureOf(std::string_view name) const { return Get(Find(name), Ref<Texture>()); }

}  // namespace engine
