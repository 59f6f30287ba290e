using System;

namespace Vantro.Engine;

/// <summary>A field that content files may set, under its own name, and that copies take over.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class StoredAttribute : Attribute
{
    /// <summary>An authored reference may stay empty without a word in the file.</summary>
    public bool Optional { get; init; }
}
