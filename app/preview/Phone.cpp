/*
 * Runs the program on a folder of its own that outlasts each restart and is deleted with the
 * phone.
 */
#include "app/preview/Phone.h"

#include "engine/base/Format.h"

#include <unistd.h>

namespace torvane {
namespace {

// The process number in the name keeps programs that run side by side apart; leftovers under the
// same name are removed.
std::filesystem::path EmptyFolder() {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / Format("torvane-{0}", getpid());
    std::filesystem::remove_all(folder);
    return folder;
}

Program::Options In(const std::filesystem::path& folder, Program::Options options) {
    options.data = folder;
    return options;
}

} // namespace

// The program gets a copy of the options before they are moved away. The reference to its world
// outlives a restart because the optional builds each program in the same place.
Phone::Phone(Program::Options options)
    : folder(EmptyFolder()),
      program(std::in_place, In(folder, options)),
      world(program->world),
      m_options(In(folder, std::move(options))) {
    // Only the first start may do without its screens.
    m_options.firstScene = Program::Options().firstScene;
}

Phone::~Phone() {
    program.reset();
    std::filesystem::remove_all(folder);
}

void Phone::Start(std::optional<DateTime> now) {
    // Two can't run at the same time.
    program.reset();
    program.emplace(m_options);
    if (now) world.clock.SetUtcNow(*now);
    world.AdvanceFor(3);
}

} // namespace torvane
