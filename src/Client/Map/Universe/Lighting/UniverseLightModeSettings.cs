namespace Vantro.Client.Core.Systems;

/// <summary>Lets a scene say from where its ships are lit.</summary>
public class UniverseLightModeSettings : Behaviour
{
    [Stored] UniverseLightModeManager _manager;
    [Stored] UniverseLightModeManager.SystemViewSettings _settings = new();

    protected override void OnEnabled() => _manager.SetSystemViewLightSettings(_settings);
}
