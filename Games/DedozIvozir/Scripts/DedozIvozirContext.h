/*
 * Declares the game's entry in the application: its id, its names, and the hook through which it
 * adds its bindings. The id and the short code are separate strings and differ.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Services/Container.h"

#include <string>

namespace Corvalenta::DedozIvozir
{
class DedozIvozirContext final : public Application::GameContext
{
public:
    void Fields(FieldVisitor& visit) override;

    const Application::GameId& GetGameId() const override;
    std::string DisplayName() const override { return "Colour Colossus"; }
    std::string ShortCode() const override { return "gr"; } // fixed: reports and remote values contain it

private:
    void InstallContextBindings(Container& container) override;
};
}
