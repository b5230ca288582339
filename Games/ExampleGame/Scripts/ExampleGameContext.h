#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"

namespace Corvalenta::ExampleGame
{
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
