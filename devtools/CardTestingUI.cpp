/*
 * Passes the typed entries to the free functions of the same names and shows their answers.
 */
#include "devtools/CardTestingUI.h"

#include "devtools/CardGrants.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"

namespace torvane {

COMPONENT(CardTestingUI)

void CardTestingUI::Open() {
    World& world = World::Current();
    if (!world.Find<CardTestingUI>()) Copy(*System<Resources>().Load<Template>("Prefabs/Devtools/CardTesting"));
}

void CardTestingUI::GrantCash() {
    debugContent->SetText(torvane::GrantCash(grantCash->text));
    // Emptied, so that a second press doesn't give the cash again.
    grantCash->SetText("");
}

void CardTestingUI::GrantCardByID() { debugContent->SetText(torvane::GrantCardByID(grantCardByID->text)); }

void CardTestingUI::GrantAllInventory() {
    debugContent->SetText("This will take some time");
    StartRoutine([this]() -> Routine {
        // Lets the message be drawn before the long work holds up the frame.
        co_await NextFrame();
        torvane::GrantAllInventory();
        debugContent->SetText("Done");
    });
}

} // namespace torvane
