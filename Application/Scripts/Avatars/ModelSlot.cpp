#include "Application/Scripts/Avatars/ModelSlot.h"

#include "Engine/Content/Template.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Waits.h"
#include "Utils/Scene/Nodes.h"
#include "Utils/Scope.h"

namespace Corvalenta::Application
{
namespace
{
// Counts the calls of `ReplaceModel` for one slot, so that each can tell whether it is the last.
class ModelSlot final : public Component
{
public:
    int Begin() { return ++_lastBegun; }
    void End(int call) { _lastEnded = std::max(_lastEnded, call); }

    bool IsLast(int call) const { return call == _lastBegun; }
    bool IsSettled() const { return _lastEnded == _lastBegun; }

private:
    int _lastBegun = 0;
    int _lastEnded = 0;
};
}

REGISTER(ModelSlot)

Task<Node*> ReplaceModel(Ref<Node> slot, Task<Asset<Node>> model, CancellationToken ct)
{
    Utils::DestroyChildren(*slot);
    const Ref<ModelSlot> calls = slot->GetOrAdd<ModelSlot>();
    const int call = calls->Begin();
    const Utils::Scope ending{[&]
                              {
                                  if (calls)
                                  {
                                      calls->End(call);
                                  }
                              }};

    const Asset<Node> loaded = co_await model;
    if (calls && !calls->IsLast(call))
    {
        // The caller expects a model to be there afterwards, so this call waits for the last one, too.
        co_await WaitUntil([&] { return !calls || calls->IsSettled(); });
        co_return nullptr;
    }
    if (!calls || !loaded)
    {
        co_return nullptr;
    }
    Node& copy = Template<Node>{loaded}.Instantiate(*slot);
    loaded.KeepFor(copy);
    co_return &copy;
}
}
