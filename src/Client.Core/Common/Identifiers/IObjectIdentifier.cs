using System;

namespace Vantro.Client.Utils;

/// <summary>Tells apart the things on the screen, for the tutorial and others who look for one of them.</summary>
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
