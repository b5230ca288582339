/*
 * Describes the game to the application by its id, its display name and its short code, and adds
 * the game's bindings to the container.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"

namespace Corvalenta::TownMerge
{
class TownMergeContext final : public Application::GameContext
{
public:
    void Fields(FieldVisitor& visit) override;

    const Application::GameId& GetGameId() const override;
    std::string DisplayName() const override { return "Driftwood Isle"; }
    std::string ShortCode() const override { return "tm"; }

private:
    void InstallContextBindings(Container& container) override;
};
}
