/*
 * Presents the hub to the application as a game with an id, a display name and a short code, and
 * adds the hub's services to the container through an override of the base class.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Services/Container.h"

#include <string>

namespace Corvalenta::GameHub
{
class GameHubContext final : public Application::GameContext
{
public:
    void Fields(FieldVisitor& visit) override;

    const Application::GameId& GetGameId() const override;
    std::string DisplayName() const override { return "Game House"; }
    std::string ShortCode() const override { return "gh"; }

private:
    void InstallContextBindings(Container& container) override;
};
}
