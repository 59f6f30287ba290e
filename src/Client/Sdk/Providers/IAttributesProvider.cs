/*
 * Looks up attributes by key, singly or all together.
 */
using System.Collections.Generic;

namespace Halvane;

public interface IAttributesProvider
{
    object? Get(string key);
    Dictionary<string, object?> GetAllAttributes();
}
