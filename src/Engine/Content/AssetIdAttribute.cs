using System;

namespace Vantro.Engine.Content;

/// <summary>A stored field that names an asset to be loaded later, so that the content check can tell whether there is one.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AssetIdAttribute : Attribute;
