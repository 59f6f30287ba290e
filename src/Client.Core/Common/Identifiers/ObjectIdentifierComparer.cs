/*
 * Lets sets and dictionaries match identifiers by their two numbers instead of by reference.
 */
using System.Collections.Generic;

namespace Vantro.Client.Utils;

public class ObjectIdentifierComparer : IEqualityComparer<IObjectIdentifier>
{
    /// <summary>
    /// Two nulls are equal; null and an object are not.
    /// </summary>
    public bool Equals(IObjectIdentifier? x, IObjectIdentifier? y) =>
        x?.CategoryIdentifier == y?.CategoryIdentifier && x?.InstanceIdentifier == y?.InstanceIdentifier;

    public int GetHashCode(IObjectIdentifier obj) => obj.CategoryIdentifier ^ (int)obj.InstanceIdentifier;
}
