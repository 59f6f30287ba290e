using System;
using System.Collections.Generic;
using Newtonsoft.Json;

namespace Halvane.Canvas;

/// <summary>The layout that a message brings, once for each version of its language.</summary>
public class CanvasElement
{
    [JsonProperty("canvas")] public List<CanvasRenderElement?>? Canvas;

    /// <summary>What it is about, for reports.</summary>
    [JsonProperty("schema_context")] public string? SchemaContext;
}

public class CanvasRenderElement : IEquatable<CanvasRenderElement>
{
    [JsonProperty("version")] public string? Version;

    /// <summary>Elements that come later lie over earlier ones.</summary>
    [JsonProperty("content")] public List<GenericWrapperElement?>? Content;

    /// <summary>What must be here before anything is shown.</summary>
    [JsonProperty("resources")] public List<CanvasResource?>? Resources;

    public bool Equals(CanvasRenderElement? other) => other?.Version == Version;

    public override bool Equals(object? obj) => Equals(obj as CanvasRenderElement);

    public override int GetHashCode() => Version?.GetHashCode(StringComparison.Ordinal) ?? 0;
}

/// <summary>Any element: its kind, and its own JSON as a text.</summary>
public class GenericWrapperElement
{
    [JsonProperty("type")] public string? Type;
    [JsonProperty("content")] public string? Content;
}

public class CanvasResource
{
    /// <summary>The last part of the address, by which pictures name it.</summary>
    [JsonProperty("resource_key")] public string ResourceKey = "";
    [JsonProperty("uri")] public string Uri = "";
}
