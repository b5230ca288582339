#pragma once

#include "Application/Scripts/GameInitialization/IGameInfo.h"

#include <vector>

namespace Corvalenta::Application
{
// The pictures that game selection shows of a game, without those that could not be loaded.
Task<std::vector<GamePicture>> LoadGamePreviewGameSelectionSprites(const IGameInfo& gameInfo, CancellationToken ct);
}
