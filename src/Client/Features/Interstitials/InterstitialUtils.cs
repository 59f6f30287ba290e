using System.Globalization;

namespace Vantro.Orvex.Interstitial;

public static class InterstitialUtils
{
    const string ImageIdTemplate = "{0}_interstitial";
    const string BackgroundLocaleKey = "background_locale_id";
    const string ImagesCategory = "interstitial_images";

    /// <summary>Older messages name a picture for each language.</summary>
    const string BackgroundKeyTemplate = "background_{0}";

    /// <summary>Finds the name under which the platform has the picture for the player's language; empty when there is none, and then the error says why.</summary>
    public static string GetInterstitialImageId(InAppMessage message, out string error)
    {
        error = "";
        if (message.TextOf(BackgroundLocaleKey) is { } localeId)
            return string.Format(ImageIdTemplate, LocaleUtilities.Localize(new LocaleTextContext(localeId, ImagesCategory), false, true));

        var key = string.Format(BackgroundKeyTemplate, CultureInfo.CurrentCulture.TwoLetterISOLanguageName);
        if (message.TextOf(key) is { Length: > 0 } picture)
            return string.Format(ImageIdTemplate, picture);

        error = message.TemplateProperties?.ContainsKey(key) == true
            ? $"Could not get background image id for interstitial {message.Id}."
            : $"Message {message.Id} does not have a background image with id {key}.";
        return "";
    }
}
