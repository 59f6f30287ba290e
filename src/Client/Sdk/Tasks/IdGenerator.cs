/*
 * Makes each id from a new GUID, as 32 hexadecimal digits without hyphens.
 */
using System;

namespace Halvane;

public class IdGenerator : IIdGenerator
{
    public string GetUniqueId() => Guid.NewGuid().ToString("N");
}
