#nullable enable
using Vantro.Engine;

namespace Vantro.Client.Core;

/// <summary>Flat pictures in the background of a scene.</summary>
[NotBuilt]
public class FlatRenderableConfig : SettingsAsset;
