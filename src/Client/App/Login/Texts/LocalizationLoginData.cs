#nullable disable
using System.Collections.Generic;
using Vantro.Engine;

namespace Vantro.Orvex.Login;

/// <summary>All that the way into the game says.</summary>
public class LocalizationLoginData : Behaviour
{
    [Stored] public LocaleTextContextWithFallback LoginNoNetworkError;
    [Stored] public LocaleTextContextWithFallback LoginHighTrafficError;
    [Stored] public LocaleTextContextWithFallback LoginGenericError;
    [Stored] public LocaleTextContextWithFallback AnswerLostMessage;
    [Stored] public LocaleTextContextWithFallback ServerFailedMessage;
    [Stored] public LocaleTextContextWithFallback LoginEndpointsError;
    [Stored] public LocaleTextContextWithFallback FullDiskMessage;
    [Stored] public LocaleTextContextWithFallback AccountNotKeptMessage;
    [Stored] public LocaleTextContextWithFallback LoginGenericDebugError;
    [Stored] public LocaleTextContextWithFallback RetryButtonContext;
    [Stored] public LocaleTextContextWithFallback ReloadButtonContext;
    [Stored] public LocaleTextContextWithFallback HelpButtonContext;
    [Stored] public LocaleTextContextWithFallback ContinueButtonContext;
    [Stored] public LocaleTextContextWithFallback QuitButtonContext;
    [Stored] public LocaleTextContextWithFallback MaintenanceModeMessage;
    [Stored] public LocaleTextContextWithFallback MaintenanceModeTimerMinutesMessage;
    [Stored] public LocaleTextContextWithFallback MaintenanceModeTimerHoursMinutesMessage;
    [Stored] public LocaleTextContextWithFallback MaintenanceModeCheckFailedMessage;
    [Stored] public LocaleTextContextWithFallback LocalizationInitFailMessage;
    [Stored] public LocaleTextContextWithFallback UpdateRequiredMessage;
    [Stored] public LocaleTextContextWithFallback UpdateAddressMessage;
    [Stored] public LocaleTextContextWithFallback BadAccountStateMessage;
    [Stored] public LocaleTextContextWithFallback UserBanned;
    [Stored] public LocaleTextContextWithFallback UserBannedMessage;
    [Stored] public LocaleTextContextWithFallback MaintenanceModeTitle;
    [Stored] public LocaleTextContextWithFallback ErrorTitle;
    [Stored] public LocaleTextContextWithFallback UpdateRequiredTitle;
    [Stored] public LocaleTextContextWithFallback UpdateNowButton;
    [Stored] public LocaleTextContextWithFallback GDPRNotice;

    /// <summary>One for each stage.</summary>
    [Stored] public List<LocaleTextContextWithFallback> LoadingStageTitles = new();
    [Stored] public LocaleTextContextWithFallback InfoText;
    [Stored] public LocaleTextContextWithFallback RequestRetryText;
    [Stored] public LocaleTextContextWithFallback ServerTransferInProgressMessage;
    [Stored] public LocaleTextContextWithFallback HalvaneLoginInitialText;
    [Stored] public LocaleTextContextWithFallback HalvaneLoginFollowUpText;
    [Stored] public LocaleTextContextWithFallback ExistingPlayerLoginButtonText;
    [Stored] public LocaleTextContextWithFallback NewPlayerLoginButtonText;
}
