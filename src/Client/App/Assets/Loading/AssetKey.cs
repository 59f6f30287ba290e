using System;

namespace Vantro.Client.AssetBundles;

/// <summary>An asset as a type: one picture can be loaded as a texture and as a sprite.</summary>
/// <param name="HashedGuid">0 for a bundle that is held for no asset of its own.</param>
/// <param name="Type">Null for what the asset is by itself.</param>
public readonly record struct AssetKey(int HashedGuid, Type? Type);
