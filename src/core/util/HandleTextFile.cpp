/*
 * Appends each text as a line to emails.txt in the engine's files folder; a file that can't be
 * read is logged as empty text.
 */
#include "core/util/HandleTextFile.h"

#include "core/Log.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"

static std::string Path() { return engine::Files::Folder() + "/emails.txt"; }

void HandleTextFile::WriteString(std::string_view text) {
  if (!engine::Files::Append(Path(), std::string(text) + '\n')) Log::Error("Can't write to " + Path());
}

void HandleTextFile::ReadString() { engine::Note(engine::Files::Read(Path()).value_or("")); }
