#pragma once

#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

namespace Corvalenta::Legacy
{
// Carries a number from one scene to the next. No game uses it at present.
class TempDataHolder final : public SingletonBehaviour<TempDataHolder>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    int Level = 0;
};
}
