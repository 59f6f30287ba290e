namespace Vantro.Client.DeepLinking;

/// <summary>Opens the page on which players say what they think of the game, where the publisher has named one.</summary>
public class AppReviewDeepLink : ParameterlessDeepLink
{
    public override bool Trigger(object? parameter)
    {
        if (Hub.App.Services.GetService<PlatformSettingsService>()?.PlatformConfig?.FeaturesConfig?.AndroidStoreHyperLink is { Length: > 0 } page)
            OrvexApp.Follow(page);
        return true;
    }
}
