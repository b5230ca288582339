#pragma once

#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Engine/Reactive/Property.h"

#include <memory>
#include <source_location>

namespace Corvalenta::Application
{
// Keeps the player's hands off all screens. The newest block that is held decides.
class IUIBlockerController
{
public:
    // `None` while nobody holds a block.
    virtual const ReadOnlyProperty<UIBlockType>& CurrentBlockType() const = 0;

    // Held for as long as the block lives.
    [[nodiscard]] virtual std::unique_ptr<IUIBlock>
    AddUIBlock(UIBlockType type, std::source_location place = std::source_location::current()) = 0;

protected:
    ~IUIBlockerController() = default;
};
}
