#pragma once

#include "Application/Scripts/UIBlocker/UIBlockerController.h"

namespace Corvalenta::Application
{
// The blocker that games use. Their blocks never keep the player from closing a screen of the shell that hides the
// game.
class GameUIBlockerController final : public Service, public IUIBlockerController
{
public:
    explicit GameUIBlockerController(UIBlockerController& blocker) : _blocker(blocker) {}

    const ReadOnlyProperty<UIBlockType>& CurrentBlockType() const override { return _blocker.CurrentBlockType(); }
    std::unique_ptr<IUIBlock> AddUIBlock(UIBlockType type, std::source_location place) override
    {
        return _blocker.AddUIBlockOfGame(type, place);
    }

private:
    UIBlockerController& _blocker;
};
}
