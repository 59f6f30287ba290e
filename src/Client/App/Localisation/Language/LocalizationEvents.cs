namespace Vantro.Client.Localization;

public static class LocalizationEvents
{
    /// <summary>The player reads another language from now on.</summary>
    public static HubEvent LanguageChangedEvent;

    public static void TriggerOnLanguageChanged() => LanguageChangedEvent.Raise();
}
