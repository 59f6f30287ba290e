using System;

namespace Vantro.Client.Tools;

/// <summary>A method without parameters that testers may call from the list of tweaks.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class TweakFunction(string category = "") : Attribute
{
    public string Category => category;
}
