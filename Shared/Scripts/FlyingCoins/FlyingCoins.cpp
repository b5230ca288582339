/*
 * Creates a coin at the screen position of a point in the world and moves it to the counter frame
 * by frame. Each call of `Fly` owns its coin, so several coins can be in flight at once.
 */
#include "Shared/Scripts/FlyingCoins/FlyingCoins.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/UI/UIElement.h"
#include "Utils/Scope.h"

namespace Corvalenta::Shared
{
COMPONENT(FlyingCoins, Component, _coinCountIcon, _coinIconTemplate, _moveCurve)

Task<> FlyingCoins::Fly(Vector3 startPosition, float coinScale, CancellationToken ct)
{
    UIElement& element = _coinIconTemplate.Instantiate(GetNode());
    const Ref<Node> coin = element.GetNode();
    // Removes the coin however the flight ends. The coin may already have been destroyed along
    // with its parent, hence the check.
    const Utils::Scope remove{[&coin]
                              {
                                  if (coin)
                                  {
                                      Destroy(*coin);
                                  }
                              }};
    coin->SetLocalScale(coinScale);
    if (const Camera* const camera = Camera::Main())
    {
        element.SetScreenPosition(camera->WorldToScreen(startPosition));
    }

    const Vector3 start = coin->LocalPosition();
    // Adding the frame's seconds directly works because the flight lasts one second; another
    // duration would need a division here.
    for (float progress = 0; progress < 1 && coin; progress += DeltaTime())
    {
        // Computed anew in each frame, so that the coin still arrives if the counter or this node
        // moves.
        const Vector3 end = GetNode().ToLocalPoint(_coinCountIcon->Position());
        coin->SetLocalPosition(start + (end - start) * _moveCurve(progress));
        co_await NextFrame();
    }
}
}
