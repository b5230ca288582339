/*
 * Describes the game to the application by its id, name and short code, and adds the game's
 * services to the container.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"

namespace Corvalenta::ZazerOrivuv
{
class ZazerOrivuvContext final : public Application::GameContext
{
public:
    void Fields(FieldVisitor& visit) override;

    const Application::GameId& GetGameId() const override;
    std::string DisplayName() const override { return "Candy Drill"; }
    std::string ShortCode() const override { return "sd"; }

private:
    void InstallContextBindings(Container& container) override;
};
}
