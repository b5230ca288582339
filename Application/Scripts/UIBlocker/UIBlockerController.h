#pragma once

#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Core/Ref.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"

#include <vector>

namespace Corvalenta::Application
{
class UIBlockerBehaviour;

class UIBlockerController final : public Service, public IUIBlockerController, public IInitializable, public IDisposable
{
public:
    const ReadOnlyProperty<UIBlockType>& CurrentBlockType() const override { return _currentBlockType; }
    std::unique_ptr<IUIBlock> AddUIBlock(UIBlockType type, std::source_location place) override;

    void Initialize() override;
    void Dispose() override;

private:
    class UIBlock;

    Task<> LoadUIBlocker();
    void ExecuteMostRecentBlock();

    std::vector<const UIBlock*> _uiBlocks; // the newest last
    Ref<UIBlockerBehaviour> _loadedUIBlocker;
    Property<UIBlockType> _currentBlockType{UIBlockType::None};
};
}
