namespace Vantro.Client.RuntimeSystem.Variables;

/// <summary>A value that systems, components and screens share as an asset. Nobody is told when it changes.</summary>
public abstract class RuntimeVariable : SettingsAsset;
