#pragma once
#include "hq/rules/Recycling.h"
#include "hq/screens/building/JobFoot.h"
#include "hq/screens/building/JobTile.h"

namespace torvane {

// The recycler on the research building's screen: spare cards go in, and cash comes out.
class RecyclingPanelController : public Component {
public:
    // Shows the department as it is now.
    void GenerateInformation();

    void StartRecycling();
    void Collect();
    void OpenFastTrackPopup();
    OPERATIONS(StartRecycling, Collect, OpenFastTrackPopup)

    void OnCreated() override;
    // Who leaves without starting takes his cards with him.
    void OnDisabled() override;

    std::vector<Ref<JobTile>> tiles;
    Ref<JobFoot> foot;
    // The cash of all together.
    Ref<Label> total;
    MEMBERS(tiles, foot, total)

private:
    // What would come of the cards that lie there.
    void ShowOffer();
    // How much cash, of which cards, and how long it takes.
    void ShowCash(int32_t sum, std::chrono::milliseconds time);
    void ShowJob(const TimedEvent& job, LaboratoryJobs::State state);
    void ShowTile(size_t place, const TimedEvent& job, bool isOver);

    Recycling& m_recycling = System<Recycling>();
};

} // namespace torvane
