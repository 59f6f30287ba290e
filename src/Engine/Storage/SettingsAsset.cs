using System;

namespace Vantro.Engine;

/// <summary>A shared record of settings, authored in the content or made while running.</summary>
public abstract class SettingsAsset : EngineObject
{
    public static T Create<T>() where T : SettingsAsset => (T)Create(typeof(T));

    public static SettingsAsset Create(Type type)
    {
        var asset = CreateQuietly(type);
        asset.OnEnabled();
        return asset;
    }

    /// <summary>The asset's fields have their stored values.</summary>
    protected internal virtual void OnLoaded() { }

    protected internal virtual void OnEnabled() { }

    protected internal virtual void OnDisabled() { }

    /// <summary>Serves loaders, which set the fields and then call the hooks.</summary>
    internal static SettingsAsset CreateQuietly(Type type) => (SettingsAsset)Activator.CreateInstance(type, nonPublic: true)!;

    private protected override void Kill()
    {
        OnDisabled();
        MarkDestroyed();
    }
}
