/*
 * Builds one drawing of the loaded track as the component starts and hands it to the object's
 * model view. Lines, distances, pit marks and grid places go into the same drawing one after the
 * other. It is not renewed later, so a track loaded afterwards does not appear.
 */
#include "devtools/bench/show/TrackDrawing.h"

#include "devtools/bench/show/Drawing.h"
#include "engine/scene/ComponentClass.h"
#include "race/model/RaceModel.h"

namespace torvane {

COMPONENT(TrackDrawing, "ModelView")

namespace {

constexpr std::array kSectorColors{Color{0.2f, 0.6f, 1, 1},    Color{1, 0.5f, 0.1f, 1}, Color{0.7f, 0.3f, 1, 1},
                                   Color{0.1f, 0.8f, 0.6f, 1}, Color{1, 0.3f, 0.6f, 1}, Color{0.6f, 0.7f, 0.2f, 1}};
constexpr Color kDistance{0.5f, 0.5f, 0.5f, 1};

// Each limit still belongs to the lower colour: 50 is white, 50.5 is green.
Color ColorOf(float maxVelocity) {
    if (maxVelocity <= 50) return {1, 1, 1, 1};
    if (maxVelocity <= 100) return {0.1f, 0.9f, 0.2f, 1};
    if (maxVelocity <= 150) return {1, 0.85f, 0.1f, 1};
    return {1, 0.15f, 0.1f, 1};
}

void DrawLine(Drawing& drawing, const RacingTrackService& track, int line) {
    const std::vector<SamplingPoint>& points = track.Line(line).m_samplingPoints;
    for (size_t i = 0; i < points.size(); ++i) {
        const SamplingPoint& point = points[i];
        // The sector is looked up with the line's own number and distance, so each line may change
        // sector at a distance of its own.
        const auto sector = static_cast<size_t>(track.GetSectorByDistance(line, point.distance));
        // A track without sectors has no speeds to look up, so its ways take the default colour.
        const Color color =
            track.Sectors().empty() ? Color() : ColorOf(track.Sectors()[static_cast<size_t>(line)].maxVelocity[sector]);
        drawing.AddWay(point.position, points[(i + 1) % points.size()].position, color);
        // The colours repeat after six: sector 6 looks like sector 0.
        drawing.AddPoint(point.position, 0.5f, kSectorColors[sector % kSectorColors.size()]);
    }
}

void DrawDistances(Drawing& drawing, const RacingTrackService& track) {
    const std::vector<SamplingPoint>& points = track.Line(1).m_samplingPoints;
    for (int i = 0; i < std::ssize(points); ++i) {
        const SamplingPoint& point = points[static_cast<size_t>(i)];
        // Subtracting the left direction draws to the right, as far as the wander distance for
        // this point.
        drawing.AddWay(point.position, point.position - LeftOf(point.direction) * track.WanderDistance(i), kDistance);
    }
}

void DrawPits(Drawing& drawing, const RacingTrackService& track) {
    const auto mark = [&](int line, int point, Color color) {
        drawing.AddPoint(track.Line(line).m_samplingPoints.at(static_cast<size_t>(point)).position, 1, color);
    };
    mark(0, track.PitStops().m_pitStopEntrance, {0.1f, 0.2f, 1, 1});
    mark(2, track.PitStops().m_pitStopPoint, {0, 1, 1, 1});
    mark(0, track.PitStops().m_pitStopExit, {1, 1, 1, 1});
}

} // namespace

void TrackDrawing::OnStarted() {
    const auto& loaded = System<RaceModel>().race.track;
    if (!loaded) return;
    const RacingTrackService& track = *loaded;
    Drawing drawing;
    for (const int line : {0, 1, 2}) DrawLine(drawing, track, line);
    DrawDistances(drawing, track);
    DrawPits(drawing, track);
    for (const GridPositions& place : track.Data().GridPositions) {
        // The turn about the upright axis becomes a direction on the ground: no turn looks along
        // x, a quarter turn along z.
        const float angle = place.rotation.ToEuler().y * kDegrees;
        drawing.AddFrame({place.position, {std::cos(angle), std::sin(angle)}, {1.5f, 3.5f}}, {1, 1, 1, 1});
    }
    drawing.ShowIn(*Object().Get<ModelView>());
}

} // namespace torvane
