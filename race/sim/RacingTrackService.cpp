/*
 * Lays out a circuit's three lines as a thousand points apiece and answers from them where a car
 * is, on which side of a line, and how long the pits are. The constructor checks the data first,
 * because the code after it uses the indices unguarded. It then samples the lines, and only
 * afterwards measures from one to another. Distances along a line lead to a point index by
 * arithmetic, while positions on the ground are matched by searching for the nearest point.
 */
#include "race/sim/RacingTrackService.h"

#include "engine/base/CatmullRom.h"
#include "engine/base/Trigonometry.h"
#include "race/sim/CatmullCurve.h"

#include <algorithm>
#include <numbers>
#include <stdexcept>

namespace torvane {

namespace {

constexpr int kCount = RacingTrackService::m_samplingAmount;
// Over how many points a bend is measured.
constexpr int kCurvePoints = 10;

// Throws at the first rule that the data breaks. The pit indices count sampled points, so they
// must lie in 0 to 999, not within the number of way-points.
void Check(const CircuitDataVO& data) {
    const auto require = [&](bool holds, const char* what) {
        if (!holds) throw std::invalid_argument("Circuit data " + std::to_string(data.Id) + ": " + what);
    };
    const auto isPoint = [](int index) { return index >= 0 && index < kCount; };
    const std::vector<RacingLine>& lines = data.RacingTrack.m_racingLines;
    require(lines.size() == 3, "not three lines");
    for (const RacingLine& line : lines) require(line.m_wayPoints.size() >= 2, "a line without way-points");
    require(isPoint(data.PitStopInfos.m_pitStopEntrance) && isPoint(data.PitStopInfos.m_pitStopExit) &&
                isPoint(data.PitStopInfos.m_pitStopPoint),
            "the pits lie outside of the lines");

    const std::vector<SpeedSector>& sectors = data.SpeedSectors.m_sectors;
    require(sectors.empty() || sectors.size() == lines.size(), "speed sectors for some lines only");
    for (const SpeedSector& sector : sectors) {
        require(!sector.position.empty() && sector.position.size() == sector.maxVelocity.size(),
                "speed sectors without a speed");
    }
}

// The way through a line's way-points.
class Route {
public:
    // Stores one more distance than there are way-points: the last step leads back to the first
    // point and closes the lap. The way-points are held by reference and must outlive the route.
    explicit Route(const std::vector<WayPoint>& wayPoints) : m_wayPoints(wayPoints), m_distances{0} {
        for (size_t i = 0; i < wayPoints.size(); ++i) {
            m_distances.push_back(m_distances.back() + Distance(PointAt(i), PointAt(i + 1)));
        }
    }

    // Counts the straight ways between the way-points.
    float Length() const { return m_distances.back(); }
    // Wraps the distance into one lap, finds the way-points around it and bends the way between
    // them with a Catmull-Rom spline. Negative distances wrap as well: -10 on a lap of 1000
    // becomes 990.
    Vector2 At(float distance) const {
        const float place = std::clamp(distance - Length() * std::floor(distance / Length()), 0.0f, Length());
        const size_t count = m_wayPoints.size();
        const size_t next = std::ranges::lower_bound(m_distances, place) - m_distances.begin();
        // At place 0 the search stops at the first entry, so the step runs from the last way-point
        // to the first. Both differences are then negative, t becomes 1 and the result is
        // way-point 0.
        const size_t previous = next == 0 ? count - 1 : next - 1;
        const float step = m_distances[next] - m_distances[previous];
        const float t = step == 0 ? 0 : std::clamp((place - m_distances[previous]) / step, 0.0f, 1.0f);
        // Adding the count keeps the unsigned indices from dropping below zero; PointAt takes it
        // off again.
        return CatmullRom(PointAt(next + count - 2), PointAt(next + count - 1), PointAt(next), PointAt(next + 1), t);
    }

private:
    Vector2 PointAt(size_t index) const { return m_wayPoints[index % m_wayPoints.size()].position; }

    const std::vector<WayPoint>& m_wayPoints;
    std::vector<float> m_distances;
};

void SetDirections(std::vector<SamplingPoint>& points) {
    // All directions have to be set before any turn is measured, because a turn also reads the
    // direction of the point after it.
    for (int i = 0; i < kCount; ++i) {
        points[i].direction = Normalized(points[(i + 1) % kCount].position - points[i].position);
    }
    const auto turn = [&](int i) {
        const Vector2 from = points[i % kCount].direction;
        const Vector2 to = points[(i + 1) % kCount].direction;
        // The size of the angle without its sign, so a left bend followed by a right one adds up
        // instead of cancelling out.
        return std::abs(Atan2(Cross(from, to), Dot(from, to))) * 180 / std::numbers::pi_v<float>;
    };
    for (int i = 0; i < kCount; ++i) {
        for (int step = 0; step < kCurvePoints; ++step) points[i].turning += turn(i + step);
    }
}

} // namespace

RacingTrackService::RacingTrackService(std::shared_ptr<const CircuitDataVO> data) : m_circuitDataVO(std::move(data)) {
    Check(Data());
    for (const RacingLine& line : Data().RacingTrack.m_racingLines) SampleLine(line);

    for (int i = 0; i < kCount; ++i) m_distances[i] = GetLateralDistance(Line(1).m_samplingPoints[i].position, 0);
    const std::vector<SamplingPoint>& racingLine = Line(0).m_samplingPoints;
    m_pitEntrancePointIndex = FindClosestPointIndex(racingLine[PitStops().m_pitStopEntrance].position, 2);
    m_pitExitPointIndex = FindClosestPointIndex(racingLine[PitStops().m_pitStopExit].position, 2);
}

// Samples twice: first in even steps of the straight ways between way-points, then evenly along a
// curve through those samples. The second pass evens out the spacing that the spline's bends
// disturb. Lines must be added in their order, since m_length and m_samplingLines share the line's
// index.
void RacingTrackService::SampleLine(const RacingLine& line) {
    const Route route(line.m_wayPoints);
    std::vector<Vector2> positions;
    float distance = 0;
    for (int i = 0; i < kCount; ++i, distance += route.Length() / kCount) positions.push_back(route.At(distance));

    const CatmullCurve curve(std::move(positions));
    std::vector<SamplingPoint> points(kCount);
    const float step = 1.0f / (kCount - 1);
    for (int i = 0; i < kCount; ++i) {
        points[i].position = curve.AtShareOfLength(step * static_cast<float>(i));
        points[i].distance = curve.TotalLength() * static_cast<float>(i) / kCount;
    }
    SetDirections(points);
    m_length.push_back(route.Length());
    m_samplingLines.push_back({std::move(points)});
}

int RacingTrackService::GetProgressPointIndex(int line, float distance) const {
    const std::vector<SamplingPoint>& points = Line(line).m_samplingPoints;
    const float lapEnd = points.back().distance;
    float rest = distance;
    // The lap ends at the last point, 999 steps in. The cast cuts towards zero, so -1.5 steps
    // stays as it is and gets one lap added: 997.5, which leads to point 998.
    if (distance < 0 || distance >= lapEnd) {
        rest -= lapEnd * static_cast<float>(static_cast<int>(distance / lapEnd));
        if (rest < 0) rest += lapEnd;
    }
    const float place = rest / points[1].distance;
    const int index = static_cast<int>(place);
    // A hair's breadth before the line the rest is rounded to the whole lap.
    return std::min(index + (place > static_cast<float>(index)), kCount - 1);
}

int RacingTrackService::GetSectorByDistance(int line, float distance) const {
    if (Sectors().empty()) return 0;
    // A distance exactly on a start still belongs to the sector before it. Distances are not
    // wrapped: negative ones give sector 0, those beyond the last start the last sector.
    const std::vector<float>& starts = Sectors()[line].position;
    int sector = 0;
    while (sector + 1 < static_cast<int>(starts.size()) && distance > starts[sector + 1]) ++sector;
    return sector;
}

int RacingTrackService::GetCurrentGapSector(int pointIndex) {
    // A hundred points make a sector; the limit keeps index 1000 in sector 9.
    return std::min(pointIndex / (m_samplingAmount / m_gapDivision), m_gapDivision - 1);
}

// Looks at all the points of the line and compares squared distances, which spares the roots.
int RacingTrackService::FindClosestPointIndex(Vector2 position, int line) const {
    const std::vector<SamplingPoint>& points = Line(line).m_samplingPoints;
    int closest = 0;
    for (int i = 1; i < kCount; ++i) {
        const Vector2 best = points[closest].position - position;
        const Vector2 way = points[i].position - position;
        if (Dot(way, way) <= Dot(best, best)) closest = i;
    }
    return closest;
}

float RacingTrackService::GetLateralDistance(Vector2 position, int line) const {
    const SamplingPoint& closest = Line(line).m_samplingPoints[FindClosestPointIndex(position, line)];
    // The direction is one metre long, so the cross product is the distance in metres, and the
    // part of the way along the line drops out. For direction (1, 0) and an offset of (2, 3) it is
    // 3.
    return Cross(closest.direction, position - closest.position);
}

float RacingTrackService::GeneratePitstopExitWander() const {
    const SamplingPoint& exit = Line(0).m_samplingPoints[PitStops().m_pitStopExit];
    const int beside = FindClosestPointIndex(exit.position, 1);
    return Cross(exit.direction, Line(1).m_samplingPoints[beside].position - exit.position);
}

float RacingTrackService::GetPitStopLength() const {
    // The added lap keeps the count positive when the pits reach across the start: from 950 to 60
    // it is 110 points.
    const int points = (m_samplingAmount + PitStops().m_pitStopExit - PitStops().m_pitStopEntrance) % m_samplingAmount;
    return ArcLength() * static_cast<float>(points);
}

float RacingTrackService::GetPitStopLength2() const {
    const Vector2 exit = Line(0).m_samplingPoints[PitStops().m_pitStopExit].position;
    return Length(1) * static_cast<float>(FindClosestPointIndex(exit, 1)) / m_samplingAmount;
}

} // namespace torvane
