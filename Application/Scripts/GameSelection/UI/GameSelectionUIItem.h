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

// A card in a list of games. It is invisible until `Show` is called. A hidden card takes up no space in the list.
class GameSelectionUIItem : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    const GameId& GetGameId() const { return _gameId; }
    // If two of these calls run at the same time, the one that ends last decides whether the card is shown.
    Task<> Show(CancellationToken ct) { return Fade(true, std::move(ct)); }
    Task<> Hide(CancellationToken ct) { return Fade(false, std::move(ct)); }

    // If this is the card of `forcedGame`, lets the player tap nothing else until it is tapped. No feature calls it.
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

// Cards that show no game, for templates that place something else among the games. There are no such templates yet.
class GameSelectionUILockedItem final : public GameSelectionUIItem
{
};

class GameSelectionUIMessageItem final : public GameSelectionUIItem
{
};
}
