/*
 * Describes the game to the application through its id, names and bindings; the short code also
 * begins the names of the star sources in the controller.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"

namespace Corvalenta::ZiruvAridi
{
class ZiruvAridiContext final : public Application::GameContext
{
public:
    void Fields(FieldVisitor& visit) override;

    const Application::GameId& GetGameId() const override;
    std::string DisplayName() const override { return "Chute Racers"; }
    std::string ShortCode() const override { return "ws"; }

private:
    void InstallContextBindings(Container& container) override;
};
}
