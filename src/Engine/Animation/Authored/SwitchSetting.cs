namespace Vantro.Engine;

/// <summary>A property and its value in one case of a switch.</summary>
public sealed class SwitchSetting
{
    [Stored] public string Target = "";

    /// <summary>Written like <see cref="AnimationTrack.Property"/>.</summary>
    [Stored] public string Property = "";

    [Stored] public AnimationValue Value;

    public SwitchSetting()
    {
    }

    public SwitchSetting(string target, string property, AnimationValue value) => (Target, Property, Value) = (target, property, value);
}
