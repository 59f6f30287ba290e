using System;
using System.Collections.Generic;

namespace Vantro.Engine.Content;

/// <summary>A built file that others can include or copy.</summary>
/// <param name="Inside">Takes the objects that an including file adds.</param>
/// <param name="Parameters">What an including file can set by a name of the template's own.</param>
internal sealed record Template(SceneObject Root, SceneObject Inside, IReadOnlyDictionary<string, List<Slot>> Parameters);

/// <summary>An attribute of an object or component that a parameter sets.</summary>
/// <param name="Before">Stands in the attribute before the parameter's value.</param>
/// <param name="AsksWhetherGiven">It takes no value, but whether there is one.</param>
/// <param name="Fixed">What stands beside a style in the template and so outlasts every other style.</param>
internal readonly record struct Slot(EngineObject Owner, string Attribute, string Before, string After, bool AsksWhetherGiven, string[] Fixed)
{
    public string TextFor(string value) => Before + (!AsksWhetherGiven ? value
        : value.StartsWith('{') ? value[..value.AsSpan().IndexOfAny(':', '?', '}')] + "?}"
        : value is "" or "false" || AuthoredValue.SaysNone(value) ? "false" : "true") + After;
}
