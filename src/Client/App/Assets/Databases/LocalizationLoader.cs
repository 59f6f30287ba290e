namespace Vantro.Client.Localization;

/// <summary>Makes databases known as soon as its object appears, and again when the language changes.</summary>
public class LocalizationLoader : Behaviour
{
    [Stored] AbstractLocalizationDatabase[] _databases = [];

    protected override void OnStarted()
    {
        LocalizationEvents.LanguageChangedEvent += Load;
        Load();
    }

    void Load()
    {
        foreach (var database in _databases)
            database.Load();
    }
}
