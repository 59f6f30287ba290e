namespace Vantro.Client.DeepLinking;

/// <summary>A desktop has no store that asks for a review within the game: the page that the link names is opened instead.</summary>
public class InAppReviewDeepLink : BaseDeepLink
{
    public override ValidationResult Validate(object? parameter) => Check<string>(parameter, static _ => true);

    public override bool Trigger(object? parameter) => parameter is string page && Hub.App.OpenUrl(page);
}
