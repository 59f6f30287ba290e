using System;

namespace Vantro.Engine.Content;

/// <summary>
/// A stored field that names an asset to be loaded later, or a type whose values are written as such a name, so that the content check can tell
/// whether there is one.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class AssetIdAttribute : Attribute;
