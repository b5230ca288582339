/*
 * Presents the restaurant game to the application: it supplies the game's id, display name and
 * short code, visits its fields, and installs its bindings into the container that it is given.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"
#include "Application/Scripts/GameInitialization/GameId.h"

#include <string>

namespace Corvalenta
{
class Container;
class FieldVisitor;
}

namespace Corvalenta::RovivOvoduze
{
class RovivOvoduzeContext final : public Application::GameContext
{
public:
    void Fields(FieldVisitor& visit) override;

    const Application::GameId& GetGameId() const override;
    std::string DisplayName() const override { return "Patty Corner"; }
    std::string ShortCode() const override { return "sb"; }

private:
    void InstallContextBindings(Container& container) override;
};
}
