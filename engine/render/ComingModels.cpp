/*
 * Reads a model's file on the calling thread, has a background thread parse it, and finishes it in
 * a later call on the calling thread. Callers ask again until the answer is true.
 */
#include "engine/render/ComingModels.h"

#include "engine/scene/Failure.h"
#include "engine/scene/Resources.h"
#include "engine/scene/World.h"

namespace torvane {

bool ComingModels::IsLoaded(const std::string& path) {
    Resources& resources = System<Resources>();
    const auto known = m_readings.find(path);
    if (known == m_readings.end()) {
        if (resources.Has<Model>(path)) return true;
        std::optional<std::string> bytes = resources.ReadFile<Model>(path);
        // Without a file there is nothing to wait for, so the caller isn't held up.
        if (!bytes) return true;
        m_readings[path] = m_background.Run([path, bytes = std::move(*bytes)] {
            const auto reader = std::make_shared<GltfReader>(path, bytes);
            reader->Read();
            return reader;
        });
        return false;
    }
    if (!HasArrived(known->second)) return false;
    // Taken out before the erase, which destroys the entry.
    auto reading = std::move(known->second);
    m_readings.erase(known);
    // Somebody who couldn't wait may have loaded it meanwhile.
    if (resources.Has<Model>(path)) return true;
    // The get throws again what the reading threw, so it must stand inside the guard.
    Guarded(path, [&] { resources.Put<Model>(path, reading.get()->Finish()); });
    return true;
}

} // namespace torvane
