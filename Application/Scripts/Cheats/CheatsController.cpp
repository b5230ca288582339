#include "Application/Scripts/Cheats/CheatsController.h"

#include "Application/Scripts/Cheats/CheatsUI.h"
#include "Engine/Content/Loading.h"
#include "Engine/Input/Input.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Window/Screen.h"
#include "Utils/DeveloperKeys.h"

namespace Corvalenta::Application
{
namespace
{
constexpr const char* CheatsScene = "Cheats.scene";
constexpr float CornerShare = 1 / 30.0f; // share of the screen's diagonal

bool IsGestureHeld()
{
    const std::vector<Finger> fingers = Engine::Current().Get<Input>().Fingers();
    const float corner = glm::length(Vector2(Screen::Current().Size.Get()) * CornerShare);
    // `DeveloperPressed` finds a key that was pressed and released within one frame.
    return Utils::DeveloperHolds(Key::Q) || Utils::DeveloperPressed(Key::Q) ||
           (!fingers.empty() && !fingers.front().HasEnded && glm::length(fingers.front().Position) < corner);
}

// Waits until the gesture is made anew: one that was already held at the call does not count.
Task<> NextGesture(CancellationToken ct)
{
    co_await WaitUntil([] { return !IsGestureHeld(); });
    co_await WaitUntil(&IsGestureHeld);
}
}

void CheatsController::RegisterCheatsPageController(ICheatsPageController& controller)
{
    _cheatsPageControllers.push_back(&controller);
}

void CheatsController::UnRegisterCheatsPageController(ICheatsPageController& controller)
{
    std::erase(_cheatsPageControllers, &controller);
    _unRegistered.Raise();
}

Task<> CheatsController::RunMenu(CancellationToken ct)
{
    while (true)
    {
        co_await NextGesture(ct);
        const Scene menu = co_await LoadScene(CheatsScene);
        co_await WithCleanup([this](CancellationToken open) { return ShowPages(open); },
                             [&menu](CancellationToken) { return menu.Unload(); });
    }
}

Task<> CheatsController::ShowPages(CancellationToken ct)
{
    co_await Race(
        [this](CancellationToken open) -> Task<>
        {
            co_await FindInScenes<CheatsUI>(Search::All)->Setup(_cheatsPageControllers, _preferredCheatsPageUI, open);
            co_await NextGesture(open);
        },
        Next(_unRegistered));
}
}
