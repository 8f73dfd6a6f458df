/*
 * Turns a circuit's sampled line into the points of a HUD line, with no race needed. Init must
 * come first, since it builds the track service that CreateTrack reads. CreateTrack can be
 * repeated after step or scale has changed, because it builds the line anew each time.
 */
#include "devtools/bench/show/DebugMinimap.h"

#include "core/content/BuiltInData.h"
#include "core/content/CircuitVO.h"
#include "devtools/bench/BenchChoice.h"
#include "engine/base/FindIn.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(DebugMinimap)

namespace {

// Returns a copy, because the list it was found in ends with the call. An id that is not in the
// file throws.
template <class Record>
Record Find(const char* file, int id) {
    const auto records = ReadBuiltInData<std::vector<Record>>(file);
    const auto* found = FindIn(records, id, &Record::Id);
    if (!found) throw std::invalid_argument(std::string(file) + " has no " + std::to_string(id));
    return *found;
}

} // namespace

void DebugMinimap::OnStarted() {
    const BenchChoice& choice = System<BenchChoice>();
    Init(choice.hasCircuit ? choice.race.circuitId : circuitID);
    CreateTrack();
}

void DebugMinimap::Init(int circuit) {
    circuitID = circuit;
    const int data = Find<CircuitVO>("Circuits", circuit).CircuitDataId;
    m_racingTrackService.emplace(std::make_shared<CircuitDataVO>(Find<CircuitDataVO>("CircuitsData", data)));
    title->SetText(m_racingTrackService->Data().SceneName);
}

void DebugMinimap::CreateTrack() {
    const std::vector<SamplingPoint>& points = m_racingTrackService->Line(1).m_samplingPoints;
    std::vector<Vector2> line;
    // A step below 1 counts as 1, or the loop would not advance. With 1000 points, a step of 7
    // takes 0, 7 and so on up to 994.
    for (size_t i = 0; i < points.size(); i += static_cast<size_t>(std::max(step, 1))) {
        line.push_back(points[i].position * scale);
    }
    // The last point lies so near to the first that it closes the loop, past the first one so that the ends overlap.
    if (line.size() > 1) line.back() = line[1];
    Vector2 low = line[0];
    Vector2 high = line[0];
    for (const Vector2 point : line) {
        low = Min(low, point);
        high = Max(high, point);
    }
    // Shifts the drawing by its negated middle: bounds from -10 to 30 give -10.
    minimap->Object().Get<Rectangle>()->position = (low + high) / -2;
    minimap->points = std::move(line);
}

} // namespace torvane
