namespace Vantro.Orvex.Videos;

/// <summary>Where the film lies that speaks the player's language.</summary>
public class VideoUrlGetter
{
    /// <summary>The file of the film that was asked for last.</summary>
    public string VideoName { get; private set; } = "";

    /// <summary>Reports know the film of the beginning by this id.</summary>
    public string TrailerId => Trailers?.TrailerId ?? "";

    static TrailersConfig? Trailers => GameSettingsManager.Instance.PlatformConfig?.FeaturesConfig?.TrailersConfig;

    /// <param name="cutsceneData">Null for the film of the beginning.</param>
    public string GetLocalizedUrl(ICutscene? cutsceneData) =>
        PlatformSettingsManager.Instance.LiveOpsVideoURL.Replace("{0}", VideoName = GetLocalizedVideoName(cutsceneData));

    /// <inheritdoc cref="GetLocalizedUrl"/>
    public string GetLocalizedVideoName(ICutscene? cutsceneData)
    {
        var names = Trailers?.TrailerNamesConfig;
        var language = LanguageManager.Instance.SelectedLanguage;
        if (cutsceneData != null)
            return cutsceneData.GetVideoAssetByLanguage(language.ToString());

        var name = language switch
        {
            Languages.French => names?.FrenchTrailerName,
            Languages.Italian => names?.ItalianTrailerName,
            Languages.German => names?.GermanTrailerName,
            Languages.Spanish => names?.SpanishTrailerName,
            Languages.Russian => names?.RussianTrailerName,
            Languages.Portuguese => names?.PortugueseTrailerName,
            Languages.Japanese => names?.JapaneseTrailerName,
            Languages.Korean => names?.KoreanTrailerName,
            _ => null
        };
        return string.IsNullOrEmpty(name) ? names?.EnglishTrailerName ?? "" : name;
    }
}
