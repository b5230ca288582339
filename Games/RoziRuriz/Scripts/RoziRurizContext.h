/*
 * Tells the application what this game is called and which services its container needs.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"

namespace Corvalenta::RoziRuriz
{
class RoziRurizContext final : public Application::GameContext
{
public:
    void Fields(FieldVisitor& visit) override;

    const Application::GameId& GetGameId() const override;
    std::string DisplayName() const override { return "Snowball Arena"; }
    /* The icon source keys in the constants begin with this code. */
    std::string ShortCode() const override { return "bf"; }

private:
    void InstallContextBindings(Container& container) override;
};
}
