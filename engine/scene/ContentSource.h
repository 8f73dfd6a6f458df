#pragma once
#include "engine/platform/ContentFiles.h"
#include "engine/scene/Resources.h"

namespace torvane {

// Lets the running game load from a content folder. What changed since the last look is read again at its next use.
void UseContent(std::shared_ptr<ContentFiles> files);
// The content folder of the source tree, which tests and the program from a checkout use.
std::shared_ptr<ContentFiles> OpenContent();

} // namespace torvane
