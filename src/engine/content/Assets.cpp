#include "engine/content/Assets.h"
namespace engine {
DESCRIBE(Asset)
DESCRIBE(DataAsset)
Asset* Assets::Get(const ClassInfo&, std::string_view) { return nullptr; }
Object* Assets::Template(std::string_view) { return nullptr; }
bool Assets::HasTemplate(std::string_view) { return false; }
}  // namespace engine
