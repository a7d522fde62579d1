#include "camera/CustomImageEffect.h"

#include "engine/picture/Camera.h"

DESCRIBE(CustomImageEffect, FIELDS(material))
DESCRIBE(CRT)

void CustomImageEffect::OnEnable() {
  if (auto* camera = Get<engine::Camera>(); camera && material) camera->effects.push_back(material);
}

void CustomImageEffect::OnDisable() {
  if (auto* camera = Get<engine::Camera>()) std::erase(camera->effects, material);
}

void CRT::Wake() {
  engine::Note(kShader);
  material = &_own;
}
