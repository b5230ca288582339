#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Utils/Scene/PlayerColliderTriggerBehaviour.h"

#include <vector>

namespace Corvalenta::Application
{
class IHapticsController;
}

namespace Corvalenta::GameHub
{
// The pile beside the desk, where guests pay for their seats. It only shows coins, and no more than fit: the real
// amount is in the saved record.
class VisitorCurrencyBankStack final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    const ReadOnlyProperty<bool>& IsPlayerInTrigger() const { return _playerColliderTrigger->IsPLayerInTrigger(); }
    int MaxStackCount() const { return _baseSize.x * _baseSize.y * _maxStackHeight; }
    int CoinCount() const { return static_cast<int>(_currencyStack.size()); }
    // Coins fill a row along x, then the next row along z, then the next layer.
    Vector3 GetNextStackPosition() const;

    void Setup(int initialAmount);
    void AddCurrency(Vector3 start, int amount);
    // All coins fly to `target`, the newest first. `haptics` must outlive the pile and `target`.
    void CollectCurrency(Node& target, Application::IHapticsController& haptics);

private:
    void FlyTo(Node& coin, Node& target, double delay, Application::IHapticsController& haptics);

    Template<Node> _coinPrefab;
    Vector2Int _baseSize{5, 5}; // coins in a layer along x and z
    Vector3 _spacing{1};
    int _maxStackHeight = 10; // in layers
    Ref<Utils::PlayerColliderTriggerBehaviour> _playerColliderTrigger;

    std::vector<Ref<Node>> _currencyStack;
};
}
