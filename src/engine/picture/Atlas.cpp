/*
 * Packs pictures into shared texture pages and hands out entries marked with the current
 * generation. Freed space is only counted, not filled again; once Compact finds more than a page's
 * worth, all pages go and the new generation makes every earlier entry invalid.
 */
#include "engine/picture/Atlas.h"

#include <GLES3/gl3.h>

#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#include <stb/stb_rect_pack.h>

namespace engine {

struct Atlas::Page {
  Texture texture;
  stbrp_context context;
  std::vector<stbrp_node> nodes{kPageSize};
  long used = 0, freed = 0;  // pixels

  Page() : texture(Pixels{{kPageSize, kPageSize}, {}}) {
    // The context keeps pointers into itself and into nodes, so a Page must stay where it is in
    // memory; hence the unique_ptr.
    stbrp_init_target(&context, kPageSize, kPageSize, nodes.data(), kPageSize);
  }
};
std::vector<std::unique_ptr<Atlas::Page>> Atlas::_pages;

void Atlas::Clear() {
  ++_generation;
  _pages.clear();
}

Atlas::Entry Atlas::Add(const Pixels& picture) {
  Pixels pixels = picture.Padded();
  pixels.PremultiplyAlpha();
  pixels.FlipVertically();
  stbrp_rect rect{0, pixels.size.x, pixels.size.y, 0, 0, 0};
  // Earlier pages are tried first. The padded picture must fit an empty page, because only packing
  // ends the loop.
  for (size_t i = 0; !rect.was_packed; ++i) {
    if (i == _pages.size()) _pages.push_back(std::make_unique<Page>());
    Page& page = *_pages[i];
    if (!stbrp_pack_rects(&page.context, &rect, 1)) continue;
    page.used += long(rect.w) * rect.h;
    glBindTexture(GL_TEXTURE_2D, page.texture.Id());
    glTexSubImage2D(GL_TEXTURE_2D, 0, rect.x, rect.y, rect.w, rect.h, GL_RGBA, GL_UNSIGNED_BYTE, pixels.bytes.data());
    const glm::vec2 low(rect.x + 1, rect.y + 1);
    return {{&page.texture, {low / float(kPageSize), (low + glm::vec2(picture.size)) / float(kPageSize)}}, _generation};
  }
  return {};
}

void Atlas::Remove(const Entry& entry) {
  if (!Contains(entry)) return;
  // The 2 restores the border: a picture of 30 x 14 frees 32 x 16 pixels.
  const glm::vec2 size = entry.region.uv.Size() * float(kPageSize) + 2.f;
  for (const auto& page : _pages)
    if (&page->texture == entry.region.texture) page->freed += long(size.x * size.y);
}

void Atlas::Compact() {
  long freed = 0;
  for (const auto& page : _pages) freed += page->freed;
  if (freed > long(kPageSize) * kPageSize) Clear();
}

}  // namespace engine
