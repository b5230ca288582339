#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
class UIGroup;
}

namespace Corvalenta::Application
{
class IHighlightController;

// A card of a list of games. A new one is invisible until it is shown; a hidden one takes no room.
class GameSelectionUIItem : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    const GameId& GetGameId() const { return _gameId; }
    // Of two that run at once, the one that ends last decides.
    Task<> Show(CancellationToken ct) { return Fade(true, std::move(ct)); }
    Task<> Hide(CancellationToken ct) { return Fade(false, std::move(ct)); }

    // If this is the card of that game, lets nothing else be tapped until it has been.
    virtual Task<> TryRunForceGameSelection(GameId forcedGame, IHighlightController& highlightController,
                                            CancellationToken ct)
    {
        return {};
    }

protected:
    GameId _gameId;

private:
    Task<> Fade(bool isShown, CancellationToken ct);

    Ref<UIGroup> _showHideContainer;
};

// Cards that stand for no game, for templates that want one among the others.
class GameSelectionUILockedItem final : public GameSelectionUIItem
{
};

class GameSelectionUIMessageItem final : public GameSelectionUIItem
{
};
}
