#pragma once
#include <memory>

#include "engine/picture/Texture.h"

namespace engine {

// A texture that cameras and the interface draw into; one that several share is a file of content/data.
class RenderTexture : public Texture {
  DESCRIBED(RenderTexture, Texture)
  RenderTexture() = default;
  explicit RenderTexture(glm::vec2 itsSize) : size(itsSize) {}

  glm::vec2 size{640, 360};  // may be written while running
  bool SavePicture(const std::string& file);

 private:
  unsigned Id() override;
  const std::shared_ptr<RenderTarget>& Target() override;

  std::shared_ptr<RenderTarget> _target;
};

}  // namespace engine
