/*
 * Identifies the game to the application by an id, a display name and a short code, and binds its
 * services.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"
#include "Application/Scripts/GameInitialization/GameId.h"

namespace Corvalenta::DivirazuDadevod
{
class DivirazuDadevodContext final : public Application::GameContext
{
public:
    /* Static, so the reference that `GetGameId` returns doesn't depend on the life of a context. */
    static inline const Application::GameId GAME_ID{"divirazudadevod"};

    void Fields(FieldVisitor& visit) override;

    const Application::GameId& GetGameId() const override { return GAME_ID; }
    std::string DisplayName() const override { return "Slime Siege"; }
    std::string ShortCode() const override { return "ss"; }

private:
    void InstallContextBindings(Container& container) override;
};
}
