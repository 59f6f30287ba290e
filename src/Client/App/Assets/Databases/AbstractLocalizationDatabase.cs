namespace Vantro.Client.Localization;

/// <summary>Small assets of the user interface by readable identifiers.</summary>
public abstract class AbstractLocalizationDatabase : SettingsAsset
{
    /// <summary>Makes its identifiers known, also those that only the player's language has.</summary>
    public abstract void Load();
}
