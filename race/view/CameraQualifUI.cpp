/*
 * Fades a banner with the circuit's flag and name in and out again when the qualifying display
 * starts.
 */
#include "race/view/CameraQualifUI.h"

#include "core/content/RacingContent.h"
#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "race/model/RaceModel.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(CameraQualifUI)

void CameraQualifUI::OnCreated() {
    // Keeps the banner invisible until the sequence runs, and for good when the tutorial check
    // returns early.
    canvasGroup->alpha = 0;
    System<EventService>().AddListener(*this, &CameraQualifUI::HearStartDisplay);
}

// The tutorial has words of its own.
void CameraQualifUI::HearStartDisplay(const OnQualifStartDisplay&) {
    if (!System<PlayerStatus>().IsMainTutorialDone()) return;
    const RacingContent& content = System<RacingContent>();
    const CircuitVO circuit = content.circuits.Get(System<RaceModel>().CircuitId);
    const CircuitDetailVO detail = content.circuitDetails.Get(circuit.CircuitDetailId);
    flag->picture = FlagPicture(detail.Location);
    nameMap->SetKey("RaceName." + detail.Name);
    // One second of waiting, one to fade in, three to read and one to fade out: six in all.
    Sequence(*this).Wait(1).Append(FadeTo(*canvasGroup, 1, 1)).Wait(3).Append(FadeTo(*canvasGroup, 0, 1));
}

} // namespace torvane
