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
    // A game's counts only once nothing of the shell hides the play any more. The play stands still until then, and
    // could not end the block that keeps the player from closing what hides it.
    std::unique_ptr<IUIBlock> AddUIBlockOfGame(UIBlockType type, std::source_location place);
    // Also those that a newer one hides, where a forgotten block would never be noticed.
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
