/*
 * Opens a message from a link: Validate asks InterstitialManager whether the string id is valid,
 * and Trigger, which casts without checking, hands it on for display.
 */
namespace Vantro.Client.DeepLinking;

/// <summary>Shows a message of the publisher, by its id.</summary>
public class InterstitialDeepLink : BaseDeepLink
{
    const string _interstitialPlacementId = "interstitial";

    public override ValidationResult Validate(object? parameter) => Check<string>(parameter, InterstitialManager.Instance.IsInterstitialIdValid, SectionID.Interstitial);

    public override bool Trigger(object? parameter) => InterstitialManager.Instance.ShowInterstitial((string)parameter!, _interstitialPlacementId);
}
