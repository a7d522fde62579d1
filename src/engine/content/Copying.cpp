#include "engine/content/Copying.h"
namespace engine {
Object* Copying::CopyOf(const Object&) { return nullptr; }
}  // namespace engine
