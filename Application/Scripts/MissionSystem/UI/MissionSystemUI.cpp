/*
 * Hands the handle's data to the mission panel and then waits for the close button. A
 * `CloseTabUIs` query clicks that same button, so both ways of closing run through `Idle`.
 */
#include "Application/Scripts/MissionSystem/UI/MissionSystemUI.h"

#include "Application/Scripts/MissionSystem/UI/MissionSystemGameSelectionUI.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"

namespace Corvalenta::Application
{
COMPONENT(MissionSystemUIRoot, UIRoot, _closeButton, _missions)

void MissionSystemUIRoot::Init()
{
    _missions->Setup(Handle().IsRerollAllowed, Handle().CurrentMission.get(), Handle().OtherMissions,
                     Handle().Callbacks);
}

Task<> MissionSystemUIRoot::Idle(CancellationToken ct)
{
    co_await NextClick(_closeButton);
}

void MissionSystemUIRoot::HandleQuery(const CloseTabUIs& query)
{
    _closeButton->Click();
}
}
