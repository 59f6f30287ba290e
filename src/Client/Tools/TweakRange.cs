using System;

namespace Vantro.Client.Tools;

/// <summary>Marks a number that testers may change while the game runs. Beside it stands a Range, within which it makes sense.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TweakRange(string category = "") : Attribute
{
    public string Category => category;
}
