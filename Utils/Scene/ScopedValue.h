#pragma once

#include "Engine/Reactive/Property.h"
#include "Utils/Scope.h"

namespace Corvalenta::Utils
{
// Sets `property` to `value` until the returned scope ends, then restores the previous value. The property must outlive
// the scope. If a property has two scopes, the one made later must end first.
template <class T>
Scope ScopedValue(Property<T>& property, std::type_identity_t<T> value)
{
    Scope scope{[&property, original = property.Get()] { property.Set(original); }};
    property.Set(std::move(value));
    return scope;
}
}
