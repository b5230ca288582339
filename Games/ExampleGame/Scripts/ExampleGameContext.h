#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"

namespace Corvalenta::ExampleGame
{
// Describes the game to the shell, and binds the game's services. Belongs on the root of the template
// `ExampleGame/Context`, by which the shell finds the game.
class ExampleGameContext final : public Application::GameContext
{
public:
    void Fields(FieldVisitor& visit) override;

    const Application::GameId& GetGameId() const override;
    std::string DisplayName() const override { return "Balloon Island"; }
    std::string ShortCode() const override { return "eg"; }

private:
    void InstallContextBindings(Container& container) override;
};
}
