/*
 * Presents the game to the application through the GameContext interface, with its identity, its
 * names and the bindings it needs.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"

#include <string>

namespace Corvalenta
{
class Container;
class FieldVisitor;
}

namespace Corvalenta::Application
{
class GameId;
}

namespace Corvalenta::RaraDuvavad
{
class RaraDuvavadContext final : public Application::GameContext
{
public:
    void Fields(FieldVisitor& visit) override;

    const Application::GameId& GetGameId() const override;
    std::string DisplayName() const override { return "Timber Camp"; }
    std::string ShortCode() const override { return "wc"; } // fixed: reports and remote values contain it

private:
    // Private, so it is reached through the base class and not called on this type directly.
    void InstallContextBindings(Container& container) override;
};
}
