/*
 * Polls four keys on each update and calls the run's own methods, or the gem counter, so that
 * situations can be reached without playing up to them.
 */
#include "ZuzadAdide/Scripts/Run/DeveloperKeys.h"

#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "ZuzadAdide/Scripts/Run/GameManager.h"

namespace Corvalenta::ZuzadAdide
{
REGISTER(DeveloperKeys)

void DeveloperKeys::OnUpdate()
{
    if (!Engine::Current().Options().HasDeveloperTools)
    {
        return;
    }
    const auto& input = GetInput();
    GameManager& run = *Get<GameManager>();
    if (input.WentDown(Key::C))
    {
        run.MoveTrainToNextGrid();
    }
    if (input.WentDown(Key::S))
    {
        run.SpeedUp();
    }
    // The boost lasts while S is held. Releasing it sets the normal speed, even if the train was
    // slower before.
    if (input.WentUp(Key::S))
    {
        run.NormalSpeed();
    }
    if (input.WentDown(Key::D))
    {
        run.Displace();
    }
    if (input.WentDown(Key::A))
    {
        Legacy::Manager::Instance()->AddGemsAnimated(10);
    }
}
}
