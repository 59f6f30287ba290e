using System.Collections.Generic;

namespace Vantro.Orvex.Login;

/// <summary>All that the way into the game says.</summary>
public class LocalizationLoginData : Behaviour
{
    [Stored] public LocaleTextContextWithFallback LoginNoNetworkError = null!;
    [Stored] public LocaleTextContextWithFallback LoginHighTrafficError = null!;
    [Stored] public LocaleTextContextWithFallback LoginGenericError = null!;
    [Stored] public LocaleTextContextWithFallback AnswerLostMessage = null!;
    [Stored] public LocaleTextContextWithFallback ServerFailedMessage = null!;
    [Stored] public LocaleTextContextWithFallback LoginEndpointsError = null!;
    [Stored] public LocaleTextContextWithFallback FullDiskMessage = null!;
    [Stored] public LocaleTextContextWithFallback AccountNotKeptMessage = null!;
    [Stored] public LocaleTextContextWithFallback LoginGenericDebugError = null!;
    [Stored] public LocaleTextContextWithFallback RetryButtonContext = null!;
    [Stored] public LocaleTextContextWithFallback ReloadButtonContext = null!;
    [Stored] public LocaleTextContextWithFallback HelpButtonContext = null!;
    [Stored] public LocaleTextContextWithFallback ContinueButtonContext = null!;
    [Stored] public LocaleTextContextWithFallback QuitButtonContext = null!;
    [Stored] public LocaleTextContextWithFallback MaintenanceModeMessage = null!;
    [Stored] public LocaleTextContextWithFallback MaintenanceModeTimerMinutesMessage = null!;
    [Stored] public LocaleTextContextWithFallback MaintenanceModeTimerHoursMinutesMessage = null!;
    [Stored] public LocaleTextContextWithFallback MaintenanceModeCheckFailedMessage = null!;
    [Stored] public LocaleTextContextWithFallback LocalizationInitFailMessage = null!;
    [Stored] public LocaleTextContextWithFallback UpdateRequiredMessage = null!;
    [Stored] public LocaleTextContextWithFallback UpdateAddressMessage = null!;
    [Stored] public LocaleTextContextWithFallback BadAccountStateMessage = null!;
    [Stored] public LocaleTextContextWithFallback UserBanned = null!;
    [Stored] public LocaleTextContextWithFallback UserBannedMessage = null!;
    [Stored] public LocaleTextContextWithFallback MaintenanceModeTitle = null!;
    [Stored] public LocaleTextContextWithFallback ErrorTitle = null!;
    [Stored] public LocaleTextContextWithFallback UpdateRequiredTitle = null!;
    [Stored] public LocaleTextContextWithFallback UpdateNowButton = null!;
    [Stored] public LocaleTextContextWithFallback GDPRNotice = null!;

    /// <summary>Words for each stage.</summary>
    [Stored] public List<LocaleTextContextWithFallback> LoadingStageTitles = new();
    [Stored] public List<LocaleTextContextWithFallback> InfoTexts = new();
    [Stored] public LocaleTextContextWithFallback RequestRetryText = null!;
    [Stored] public LocaleTextContextWithFallback RequestWaitText = null!;
    [Stored] public LocaleTextContextWithFallback ServerTransferInProgressMessage = null!;
    [Stored] public LocaleTextContextWithFallback HalvaneLoginInitialText = null!;
    [Stored] public LocaleTextContextWithFallback HalvaneLoginFollowUpText = null!;
    [Stored] public LocaleTextContextWithFallback ExistingPlayerLoginButtonText = null!;
    [Stored] public LocaleTextContextWithFallback NewPlayerLoginButtonText = null!;

    LocaleTextContextWithFallback? _infoText;

    /// <summary>Another one at each start.</summary>
    public LocaleTextContextWithFallback InfoText => _infoText ??= InfoTexts[Chance.Source.Next(InfoTexts.Count)];
}
