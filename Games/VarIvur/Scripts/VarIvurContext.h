/*
 * Describes the game to the application by its id, name and short code, and adds the game's own
 * bindings to the container.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"

namespace Corvalenta::VarIvur
{
class VarIvurContext final : public Application::GameContext
{
public:
    void Fields(FieldVisitor& visit) override;

    /* Refers to a member, so the result is valid only as long as this context exists. */
    const Application::GameId& GetGameId() const override { return _gameId; }
    std::string DisplayName() const override { return "Pet Meadow"; }
    std::string ShortCode() const override { return "pg"; }

private:
    void InstallContextBindings(Container& container) override;

    const Application::GameId _gameId{"VarIvur"};
};
}
