using System;

namespace Vantro.Client.Utils;

/// <summary>Names a thing on the screen by a category and a number, for the tutorial and others who look for one of them.</summary>
public interface IObjectIdentifier
{
    event Action IdentifierUpdated;

    int CategoryIdentifier { get; }
    long InstanceIdentifier { get; }
}

public interface IMutableObjectIdentifier : IObjectIdentifier
{
    void UpdateIdentifiers(int category, int instance);
}
