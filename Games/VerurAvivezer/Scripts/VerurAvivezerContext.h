/*
 * Presents the game to the shell with its id and names, and adds its services to the container.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Services/Container.h"

#include <string>

namespace Corvalenta::VerurAvivezer
{
class VerurAvivezerContext final : public Application::GameContext
{
public:
    static const Application::GameId& Id();

    void Fields(FieldVisitor& visit) override;

    /* Id is static so that GetVerurAvivezerSaveState can use the same id without a context object. */
    const Application::GameId& GetGameId() const override { return Id(); }
    std::string DisplayName() const override { return "Toybox Tussle"; }
    std::string ShortCode() const override { return "td"; }

private:
    void InstallContextBindings(Container& container) override;
};
}
