#pragma once

#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Core/Ref.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"

#include <cstddef>
#include <vector>

namespace Corvalenta::Application
{
class UIBlockerBehaviour;

class UIBlockerController final : public Service, public IUIBlockerController, public IInitializable, public IDisposable
{
public:
    const ReadOnlyProperty<UIBlockType>& CurrentBlockType() const override { return _currentBlockType; }
    std::unique_ptr<IUIBlock> AddUIBlock(UIBlockType type, std::source_location place) override;
    // Adds a block that belongs to a game. It counts only when no screen or cover of the shell hides the game any more.
    // Until then the game stands still and could not end the block, which would keep the player from closing that
    // screen.
    std::unique_ptr<IUIBlock> AddUIBlockOfGame(UIBlockType type, std::source_location place);
    // The number of all blocks that are held, including those that a newer one hides. A block that was forgotten there
    // would otherwise go unnoticed.
    std::size_t BlockCount() const { return _uiBlocks.size(); }

    void Initialize() override;
    void Dispose() override;

private:
    class UIBlock;

    Task<> LoadUIBlocker();
    void ExecuteMostRecentBlock();

    std::vector<const UIBlock*> _uiBlocks; // the last one decides
    Ref<UIBlockerBehaviour> _loadedUIBlocker;
    Property<UIBlockType> _currentBlockType{UIBlockType::None};
};
}
