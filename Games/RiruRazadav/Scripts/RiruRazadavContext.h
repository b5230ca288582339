/*
 * Tells the application the game's display name and short code, and declares its hooks for the
 * game id, the fields and the container bindings.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"

namespace Corvalenta::RiruRazadav
{
class RiruRazadavContext final : public Application::GameContext
{
public:
    void Fields(FieldVisitor& visit) override;

    const Application::GameId& GetGameId() const override;
    std::string DisplayName() const override { return "Tiny Harbour"; }
    /* `VictoryPhase` passes the same text as its analytics source, so change both together. */
    std::string ShortCode() const override { return "tb"; }

private:
    void InstallContextBindings(Container& container) override;
};
}
