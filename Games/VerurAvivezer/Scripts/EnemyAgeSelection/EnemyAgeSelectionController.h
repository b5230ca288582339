#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Games/VerurAvivezer/Scripts/Config/VerurAvivezerConfig.h"

#include <algorithm>

namespace Corvalenta::VerurAvivezer
{
// Against which age the next battle is fought. It is not saved.
class EnemyAgeSelectionController final : public Service
{
public:
    const ReadOnlyProperty<int>& CurrentSelectedAge() const { return _currentSelectedAge; }

    // Each run begins with the highest age that is unlocked.
    void Setup(int unlockedEnemyAgeIndex) { _currentSelectedAge.Set(unlockedEnemyAgeIndex); }
    void TrySelectPreviousAge() { _currentSelectedAge.Set(std::max(_currentSelectedAge.Get() - 1, 0)); }
    // Whether it is unlocked is the caller's concern.
    void TrySelectNextAge(const VerurAvivezerConfig& config)
    {
        if (_currentSelectedAge.Get() < config.LastAgeIndex())
        {
            _currentSelectedAge.Set(_currentSelectedAge.Get() + 1);
        }
    }
    // Also tells those who had the first age already.
    void ResetSelectedAge() { _currentSelectedAge.SetAndNotify(0); }

private:
    Property<int> _currentSelectedAge;
};
}
