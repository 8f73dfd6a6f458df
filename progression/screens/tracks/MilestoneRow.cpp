/*
 * Builds and updates one row of the track. UpdateElement chooses by the row's look which part to
 * add beside the road; Refresh then sets everything that depends on the player's points and
 * claims. Friends, last season's end and the player first report their marks, as their height
 * together helps decide that of the row, and only then are they placed. The track calls ShowWay
 * for the drive at opening, while Refresh shows the way as fully driven.
 */
#include "progression/screens/tracks/MilestoneRow.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Group.h"
#include "progression/screens/tracks/ClosedLeague.h"
#include "progression/screens/tracks/DivisionGift.h"
#include "progression/screens/tracks/MilestoneTrack.h"

namespace torvane {

COMPONENT(MilestoneRow)

namespace {

// Between what two rows bring.
constexpr float kGap = 20;
// The line and the number at the upper end of its piece of the road.
constexpr float kNumber = 132;
// Where more friends stand than fit there, they overlap.
constexpr float kMostForMarks = 420;

} // namespace

MilestoneTrack& MilestoneRow::Track() const { return *Object().GetAbove<MilestoneTrack>(); }

void MilestoneRow::UpdateElement() {
    const TrackRow& row = Data();
    const NewMilestoneContent* milestone = m_claims.Find(row.id);
    Object().SetName(row.id);
    number->SetText(Track().NumberOf(row));
    // Only the leagues have the other looks.
    const auto league = [&]() -> const auto& { return static_cast<const NewLeagueMilestonesContent&>(*milestone); };
    switch (row.look) {
        case TrackRow::Look::Reward:
            ShowGift(LookOf(*milestone));
            m_gift->collectText->SetKey(milestone->isConsumable ? "ProgressPopup.COLLECT" : "ProgressPopup.UNLOCK");
            // Claim is a task that outlasts the tap, so it is let go here; the track deals with
            // its result.
            m_gift->collect->SetListener(*this, [this] { Forget(Track().Claim(Data().id)); });
            break;
        case TrackRow::Look::Division: ShowDivision(league()); break;
        case TrackRow::Look::ClosedLeague: ShowClosedLeague(league()); break;
        case TrackRow::Look::Start: Object().SetActive(false); break;
        case TrackRow::Look::Top: ShowGift(LookOfTop()); break;
    }
}

SceneObject& MilestoneRow::Add(const Template& part) {
    SceneObject& object = Copy(part, &Object());
    // Beside the road, and below the player's car.
    object.SetSiblingIndex(1);
    auto& size = object.Add<LayoutSize>();
    size.share = 1;
    // Kept because Refresh sets the part's height along with that of the road.
    m_partSize = size;
    return object;
}

void MilestoneRow::ShowGift(const GiftLook& gift) {
    // Divisions, leagues still closed and the start leave m_gift empty, so whoever uses it has to
    // test it first.
    m_gift = Add(*reward).Get<MilestoneGift>();
    m_gift->Show(gift);
}

// A tap on it shows all of its cards.
void MilestoneRow::ShowDivision(const NewLeagueMilestonesContent& shown) {
    auto& gift = *Add(*division).Get<DivisionGift>();
    gift.Show(shown);
    gift.allCards->SetListener(*this, [this] { Track().ShowCardsOf(Data()); });
}

// One that the player has left behind needs no more than its name.
void MilestoneRow::ShowClosedLeague(const NewLeagueMilestonesContent& entry) {
    if (Data().points <= Track().Points()) return ShowGift(LookOfLeague(entry.leagueType));
    SceneObject& league = Add(*closedLeague);
    // The part keeps the height of its template, since the road, which sets the height of other
    // rows, is hidden here.
    m_partSize->height = league.Get<Rectangle>()->size.y;
    league.Get<ClosedLeague>()->Show(entry);
    way->Object().SetActive(false);
    Object().Get<Row>()->padding.bottom = kGap;
}

// Leagues and the top have nothing to collect, so once passed they count as collected and never as
// waiting. The top may have no milestone behind it, hence the test for null.
MilestoneGift::State MilestoneRow::GiftState(bool isNext) const {
    using enum MilestoneGift::State;
    const TrackRow& row = Data();
    const NewMilestoneContent* milestone = m_claims.Find(row.id);
    if (row.look == TrackRow::Look::ClosedLeague || (milestone && milestone->isClaimed)) return Collected;
    if (row.points <= Track().Points()) return row.look == TrackRow::Look::Top ? Collected : Waiting;
    return isNext ? Next : Coming;
}

// A waiting gift needs room for its button, and this goes before the height of the next row. A
// division gets at least 300, so the usual 226 becomes 300.
float MilestoneRow::Height(bool isNext) const {
    if (m_gift && GiftState(isNext) == MilestoneGift::State::Waiting) return waitingHeight;
    if (isNext) return nextHeight;
    return Data().look == TrackRow::Look::Division ? std::max(height, 300.0f) : height;
}

Vector3 MilestoneRow::GiftPlace() const {
    const SceneObject& picture = m_gift->picture->Object();
    const Vector2 middle = picture.Get<Rectangle>()->LocalRect().Center();
    return picture.WorldPose().ToOuter({middle.x, middle.y, 0});
}

// Driven runs from 0 to 1. It scales the lit road and the car's place alike, so both move
// together.
void MilestoneRow::ShowWay(float driven) {
    const float share = Data().Share(Track().Points());
    // What is still to come is shown below the number, as the player is.
    const float fill = share < 1 ? share * driven * (1 - kNumber / way->height) : driven;
    for (const Ref<Image>& part : lit) part->fillAmount = fill;
    for (const Ref<Graphic>& mark : marks) mark->color = share < 1 ? comingColor : reachedColor;
    player->position.y = m_playersPlace * driven;
}

// Whatever stands on its piece of the road.
std::vector<RoadMark> MilestoneRow::ShowMarks(bool isNext) {
    std::vector<RoadMark> standing;
    if (formerBest) formerBest->Show(Data(), standing);
    if (friends) friends->Show(Data(), standing);
    // The player's place goes to m_playersPlace and not straight to the car, as ShowWay still
    // multiplies it by the share driven.
    if (isNext) standing.push_back({Data().Share(Track().Points()), player->size.y, &m_playersPlace});
    return standing;
}

void MilestoneRow::Refresh() {
    const bool isNext = Track().IsNext(Data());
    player->Object().SetActive(isNext);
    if (isNext) points->SetText(LocalizationHelpers::GetNumberFormated(int64_t{Track().Points()}));
    // Must come before the heights, which need to know how much room the marks take.
    const std::vector<RoadMark> standing = ShowMarks(isNext);
    if (way->Object().IsSelfActive()) {
        // A row of 366 with marks 300 high grows to 432. Marks 600 high count as 420, so the row
        // ends at 552.
        way->height = std::max(Height(isNext), kNumber + std::min(HeightOf(standing), kMostForMarks));
        // The start adds no part, so there may be none to size.
        if (m_partSize) m_partSize->height = way->height - kGap;
        PlaceMarks(standing, way->height - kNumber);
    } else {
        // Only ShowClosedLeague hides the road, and it has added a part before, so the size is
        // there.
        PlaceMarks(standing, m_partSize->height);
    }
    // Comes after PlaceMarks, since it reads the place of the player set there.
    ShowWay(1);
    if (!m_gift) return;
    m_gift->SetState(GiftState(isNext));
    m_gift->collect->isInteractable = m_claims.CanClaim(Data().id);
}

} // namespace torvane
