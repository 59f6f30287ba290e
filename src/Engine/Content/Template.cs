using System.Collections.Generic;

namespace Vantro.Engine.Content;

/// <summary>A built file that others can include or copy.</summary>
/// <param name="Inside">Takes the objects that an including file adds.</param>
/// <param name="Parameters">What an including file can set by a name of the template's own.</param>
internal sealed record Template(SceneObject Root, SceneObject Inside, IReadOnlyDictionary<string, List<Slot>> Parameters);

/// <summary>An attribute of an object or component that a parameter sets.</summary>
internal readonly record struct Slot(EngineObject Owner, string Attribute);
