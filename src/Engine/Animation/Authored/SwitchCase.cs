namespace Vantro.Engine;

/// <summary>What a switch shows for one value. Properties that it doesn't mention go home.</summary>
public sealed class SwitchCase
{
    /// <summary>0 and 1 for false and true.</summary>
    [Stored] public float Value;

    /// <summary>The state's name; the value when empty.</summary>
    [Stored] public string Name = "";

    [Stored] public string Tag = "";

    [Stored] public SwitchSetting[] Settings = [];
}
