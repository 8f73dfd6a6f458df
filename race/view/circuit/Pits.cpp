/*
 * Builds a row of pit boxes out of boxes, drums and level rectangles. BuildPits makes a
 * short-lived PitBox for each garage, which works out its own axes from the stopping point and
 * then adds its parts in local metres. At, Add and Pave turn these into places in the world and
 * hand them to three shared meshes: walls, floors and lamps, the last for what glows. The parts
 * don't depend on each other's order, since they are kept apart by small distances instead.
 */
#include "race/view/circuit/CircuitParts.h"

#include <cmath>

namespace torvane {
namespace {

constexpr Color kConcrete{0.55f, 0.56f, 0.58f, 1};
constexpr Color kPaving{0.26f, 0.27f, 0.29f, 1};
constexpr Color kPanel{0.09f, 0.095f, 0.11f, 1};
constexpr Color kSteel{0.2f, 0.21f, 0.23f, 1};
constexpr Color kBrightSteel{0.45f, 0.46f, 0.48f, 1};
constexpr Color kRubber{0.02f, 0.02f, 0.022f, 1};

// Metres of a box: along the lane, away from it, up; and from its front to where the car stands.
constexpr float kWidth = 32;
constexpr float kDepth = 14;
constexpr float kHeight = 5;
// The car stops this far behind the front edge, so in the box's own measures its place is at 0.5 -
// 7 = -6.5 away from the lane.
constexpr float kStop = 0.5f;
constexpr float kUpperHeight = 3.2f;

// In the order of the boxes. None is the player's accent, which marks his cars.
constexpr std::array<Color, 7> kTeams{{{0.08f, 0.5f, 0.2f, 1},
                                       {0.7f, 0.71f, 0.74f, 1},
                                       {0.7f, 0.08f, 0.06f, 1},
                                       {0.75f, 0.33f, 0.05f, 1},
                                       {0.1f, 0.3f, 0.7f, 1},
                                       {0.25f, 0.55f, 0.7f, 1},
                                       {0.72f, 0.6f, 0.1f, 1}}};

// Its places and sizes run along the lane, up, and away from the lane. The middle of its floor is 0.
class PitBox {
public:
    PitBox(const PitGarage& garage, Color team, CircuitBuildings& buildings) : m_team(team), m_buildings(buildings) {
        const Vector2 stop = garage.stopPoint.position;
        m_ahead = {std::sin(garage.stopPoint.angle), std::cos(garage.stopPoint.angle)};
        const Vector2 left = LeftOf(m_ahead);
        // The waiting place is on the lane's side of the stop, so the way from there to the stop
        // tells which side leads into the box. This lets boxes stand on either side of a lane.
        m_aside = left * (Dot(stop - garage.wait.position, left) > 0 ? 1.0f : -1.0f);
        // From the stop to the middle of the floor it is 7 - 0.5 = 6.5 metres.
        m_middle = stop + m_aside * (kDepth / 2 - kStop);
    }

    void AddRoom() const {
        Add(m_buildings.walls, {0, 0, kDepth / 2}, {kWidth, kHeight, 0.6f}, kConcrete);
        // Needed for those who look up from inside, as the slab above is a box and so has no
        // underside.
        m_buildings.walls.AddCeiling(At({0, kHeight, 0}), m_ahead, {kDepth, kWidth}, kSteel);
        // Dark panels with the team's colour all around.
        Add(m_buildings.walls, {0, 0, 6.55f}, {kWidth - 0.6f, kHeight - 0.1f, 0.1f}, kPanel);
        // Each layer stands a little nearer to the room than the one behind it: the panel's face
        // is at 6.5 and this band's at 6.4. In one plane they would flicker.
        Add(m_buildings.walls, {0, 3.3f, 6.45f}, {kWidth - 0.8f, 0.5f, 0.1f}, m_team);
        for (const float end : {-kWidth / 2, kWidth / 2}) {
            // Scaling moves either end towards the middle, whatever its sign: 16 becomes 15.68,
            // just inside the wall's inner face at 15.75. The side walls run from -4 to 7, which
            // leaves the front three metres open.
            const float inner = end * 0.98f;
            Add(m_buildings.walls, {end, 0, 1.5f}, {0.5f, kHeight, kDepth - 3}, kWhitePaint);
            Add(m_buildings.walls, {inner, 0, 1.5f}, {0.1f, kHeight - 0.1f, kDepth - 3}, kPanel);
            Add(m_buildings.walls, {inner * 0.995f, 3.3f, 1.5f}, {0.1f, 0.5f, kDepth - 3}, m_team);
        }
    }

    void AddFloor() const {
        // The paving, the team's line and the white frame lie at 4, 5 and 6 centimetres, so that
        // the upper one shows where they overlap.
        Pave({0, 0.04f, 0}, kWidth, kDepth, kPaving);
        Pave({0, 0.05f, -kDepth / 2 + 0.2f}, kWidth, 0.35f, m_team);
        // The frame in which the car stops.
        for (const float end : {-3.6f, 3.6f}) Pave({end, 0.06f, kStop - kDepth / 2}, 0.15f, 3.6f, kWhitePaint);
        // Joins the two side lines at their inner ends; 7.35 is their distance of 7.2 and one
        // line's width. The frame stays open towards the lane.
        Pave({0, 0.06f, kStop - kDepth / 2 + 1.8f}, 7.35f, 0.15f, kWhitePaint);
    }

    // On which a car waits for this box. The next ones have the floor of the one before.
    void AddWaitingPlace() const {
        constexpr float kLength = 14;
        constexpr float kAside = 5;
        // Reaches from -30 to -16 along the lane, where the box begins, and from the same front
        // edge at -7 to -2.
        Pave({-(kWidth + kLength) / 2, 0.04f, (kAside - kDepth) / 2}, kLength, kAside, kPaving);
    }

    // The outer wall that cars see as they come in, dark and with the colours of all teams.
    void AddSign() const {
        // The end wall's outer face is at -16.25, and the panel, 0.1 thick, rests against it.
        constexpr float kOutside = -kWidth / 2 - 0.3f;
        constexpr float kLength = kDepth - 3;
        constexpr float kStripe = kLength / kTeams.size();
        Add(m_buildings.walls, {kOutside, 0, 1.5f}, {0.1f, kHeight, kLength}, kPanel);
        for (size_t i = 0; i < kTeams.size(); ++i) {
            // Middles of equal shares of the wall: 11 / 7 is about 1.57, so the first is at -3.21
            // and the last at 6.21.
            const float place = 1.5f - kLength / 2 + kStripe * (static_cast<float>(i) + 0.5f);
            Add(m_buildings.walls, {kOutside - 0.1f, 2.6f, place}, {0.1f, 1.2f, kStripe - 0.25f}, kTeams[i]);
        }
    }

    void AddCabinets() const {
        constexpr float kCabinet = 1.75f;
        for (int i = -5; i <= 5; ++i) {
            const float place = kCabinet * static_cast<float>(i);
            // The remainder is also 0 for -3, so the team's colour comes at -3, 0 and 3. In the
            // same way, screens stand at the five even numbers from -4 to 4.
            Add(m_buildings.walls, {place, 0, 5.9f}, {kCabinet - 0.1f, 1.35f, 1}, i % 3 == 0 ? m_team : kSteel);
            for (const float drawer : {0.3f, 0.65f, 1.0f}) {
                Add(m_buildings.walls, {place, drawer, 5.38f}, {1.4f, 0.04f, 0.06f}, kBrightSteel);
            }
            if (i % 2 == 0) AddScreen(place);
        }
        Add(m_buildings.walls, {0, 1.35f, 5.85f}, {11 * kCabinet, 0.08f, 1.15f}, kBrightSteel);
    }

    void AddTyres() const {
        for (const float place : {-13.6f, -12.4f, -11.2f, 11.2f, 12.4f, 13.6f}) {
            for (int tyre = 0; tyre < 4; ++tyre) {
                // Tyres are 0.43 high, so 3 centimetres stay free between them. The bright drum is
                // half a centimetre wider and shows as a ring around each.
                const float height = 0.46f * static_cast<float>(tyre);
                m_buildings.walls.AddDrum(At({place, height, 3.7f}), 0.52f, 0.43f, 12, kRubber);
                m_buildings.walls.AddDrum(At({place, height + 0.15f, 3.7f}), 0.525f, 0.07f, 12, kBrightSteel);
            }
        }
    }

    void AddLamps() const {
        for (const float row : {-3.6f, 0.2f, 4.0f}) {
            for (const float place : {-10.0f, 0.0f, 10.0f}) {
                Add(m_buildings.walls, {place, kHeight - 0.18f, row}, {8.2f, 0.18f, 0.5f}, kBrightSteel);
                // Hangs 2 centimetres below its housing and is smaller, so a steel rim stays
                // around the light.
                m_buildings.lamps.AddCeiling(At({place, kHeight - 0.2f, row}), m_ahead, {0.36f, 8},
                                             {1, 0.98f, 0.94f, 1});
            }
        }
    }

    // A slab, a band of windows, a roof that reaches out.
    void AddUpperFloor(bool isNight) const {
        constexpr float kFloor = kHeight + 0.7f;
        Add(m_buildings.walls, {0, kHeight, 0}, {kWidth, 0.7f, kDepth}, kWhitePaint);
        Add(m_buildings.walls, {0, kHeight + 0.1f, -kDepth / 2 - 0.1f}, {kWidth, 0.5f, 0.3f}, m_team);
        // At night the whole storey goes to the lamps in a warm colour, by day to the walls as
        // dark glass.
        Add(isNight ? m_buildings.lamps : m_buildings.walls, {0, kFloor, 0}, {kWidth, kUpperHeight, kDepth - 1},
            isNight ? Color{0.36f, 0.32f, 0.26f, 1} : Color{0.1f, 0.16f, 0.2f, 1});
        constexpr int kPanes = 10;
        for (int pane = 0; pane < kPanes; ++pane) {
            // Starts at the end, -16, and goes on by 3.2 to 12.8; no bar is set at +16.
            const float place = kWidth * (static_cast<float>(pane) / kPanes - 0.5f);
            Add(m_buildings.walls, {place, kFloor, 0.5f - kDepth / 2}, {0.25f, kUpperHeight, 0.3f}, kDarkPaint);
        }
        // From -9.5 to 7.5, so it juts out 2.5 metres over the lane's side and half a metre at the
        // back.
        Add(m_buildings.walls, {0, kFloor + kUpperHeight, -1}, {kWidth, 0.6f, kDepth + 3}, kDarkPaint);
    }

private:
    // Ground vectors have x and y, and their y is the world's z.
    Vector3 At(Vector3 place) const {
        const Vector2 ground = m_middle + m_ahead * place.x + m_aside * place.z;
        return {ground.x, place.y, ground.y};
    }
    void Add(MeshBuilder& mesh, Vector3 place, Vector3 size, Color color) const {
        // Sizes here begin with the length along the lane, but AddBox wants the width across its
        // direction first, so the two change places.
        mesh.AddBox(At(place), m_ahead, {size.z, size.y, size.x}, color);
    }

    void Pave(Vector3 place, float length, float width, Color color) const {
        m_buildings.floors.AddFloor(At(place), m_ahead, {width, length}, color);
    }

    void AddScreen(float place) const {
        // The case, the glowing picture and its lines come forward in steps of a few centimetres
        // or less, towards the lane.
        Add(m_buildings.walls, {place, 1.75f, 6.3f}, {1.6f, 0.95f, 0.08f}, kRubber);
        Add(m_buildings.lamps, {place, 1.8f, 6.24f}, {1.5f, 0.85f, 0.02f}, {0.12f, 0.34f, 0.5f, 1});
        for (const Vector2 line : {Vector2{0.9f, 1.9f}, {0.7f, 2.07f}, {0.8f, 2.24f}, {0.5f, 2.41f}}) {
            Add(m_buildings.lamps, {place - 0.2f, line.y, 6.22f}, {line.x, 0.06f, 0.02f}, {0.85f, 0.95f, 0.9f, 1});
        }
    }

    Color m_team;
    // Not owned; the meshes have to outlive the box.
    CircuitBuildings& m_buildings;
    Vector2 m_middle;
    Vector2 m_ahead;
    Vector2 m_aside;
};

} // namespace

void BuildPits(const PitLane& pits, const CircuitLook& look, CircuitBuildings& buildings) {
    for (size_t i = 0; i < pits.garages.size(); ++i) {
        // After seven garages the colours start again.
        const PitBox box(pits.garages[i], kTeams[i % kTeams.size()], buildings);
        box.AddRoom();
        box.AddFloor();
        if (i == 0) {
            box.AddWaitingPlace();
            box.AddSign();
        }
        box.AddCabinets();
        box.AddTyres();
        box.AddLamps();
        box.AddUpperFloor(look.isNight);
    }
}

} // namespace torvane
