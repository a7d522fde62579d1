#pragma once

namespace engine {
class Object;

// Sets the flags of a copy as its template has them: which objects are active, which components are enabled, and each
// other authored bool. Numbers, texts and references stay. It calls nobody, so switch the copy off before.
void RestoreFlags(const Object& original, Object& copy);

}  // namespace engine
