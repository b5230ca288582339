/*
 * Describes the game to the application through overrides: its id, its display name and short
 * code, and the bindings put into its container.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"

namespace Corvalenta::ZiviVevuzer
{
class ZiviVevuzerContext final : public Application::GameContext
{
public:
    void Fields(FieldVisitor& visit) override;

    const Application::GameId& GetGameId() const override;
    std::string DisplayName() const override { return "Little Oasis"; }
    std::string ShortCode() const override { return "ib"; }

private:
    void InstallContextBindings(Container& container) override;
};
}
