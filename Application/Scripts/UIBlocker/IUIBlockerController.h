#pragma once

#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Engine/Reactive/Property.h"

#include <memory>
#include <source_location>

namespace Corvalenta::Application
{
// Blocks touches on all screens. Of all blocks that are held, only the newest counts. A game's block counts as older
// than those of the screens and covers that hide the game.
class IUIBlockerController
{
public:
    // `None` while nobody holds a block.
    virtual const ReadOnlyProperty<UIBlockType>& CurrentBlockType() const = 0;

    // Adds a block that is held until the returned object is destroyed.
    [[nodiscard]] virtual std::unique_ptr<IUIBlock>
    AddUIBlock(UIBlockType type, std::source_location place = std::source_location::current()) = 0;

protected:
    ~IUIBlockerController() = default;
};
}
