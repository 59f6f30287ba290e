using System;

namespace Halvane;

/// <summary>Tells once in each start that the SDK knows enough to say where the player came from.</summary>
public class AttributedInstallProvider
{
    public event Action? OnAttributedInstall;

    public void AttributeInstall() => OnAttributedInstall?.Raise();
}
