/*
 * Fills a card with one alliance when it is about to show, and sends a join request from its
 * button. The click handler lives from AboutToShow to AboutToHide. A successful join closes the
 * card, refreshes the chat channel and leads to the alliance's main section; a failed one takes
 * away the spinner and leaves the card open.
 */
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.Chat;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Alliances;

/// <summary>An alliance on a card, over whatever led to it, and a way to join.</summary>
public class AllianceShowProfileViewController : ViewController<AllianceProfile>
{
    [Stored] TextLocalizer _allianceNameText = null!;
    [Stored] TextLocalizer _allianceTagText = null!;
    [Stored] TextLocalizer _allianceSloganText = null!;
    [Stored] TextLocalizer _levelText = null!;
    [Stored] TextLocalizer _privacyText = null!;
    [Stored] TextLocalizer _memberCountText = null!;
    [Stored] TextLocalizer _militaryMightText = null!;
    [Stored] ImageSelector _emblemImage = null!;
    [Stored] GenericButtonWidget _joinButton = null!;

    static AllianceManager Manager => AllianceManager.Instance;

    protected override void AboutToShow()
    {
        base.AboutToShow();
        // Subscribed before the check for a missing alliance, so that AboutToHide has a handler to
        // remove in either case.
        _joinButton.SubscribeToOnClick(OnJoinButtonClicked);
        if (m_context is not { } alliance)
            return;

        _allianceNameText.SetTextParameters(alliance.Name ?? "");
        _allianceTagText.SetTextParameters(alliance.Tag ?? "");
        _allianceSloganText.SetTextParameters(alliance.Slogan ?? "");
        _levelText.SetTextParameters(alliance.Level);
        _privacyText.SetIdentifierParams((int)alliance.Privacy);
        // The colour is the text's first parameter, before count and limit.
        _memberCountText.SetTextParameters("#ffffff", LocaleUtilities.LocalizeNumber(alliance.MemberCount), LocaleUtilities.LocalizeNumber(alliance.MemberCountLimit));
        _militaryMightText.SetTextParameters(alliance.MilitaryMight);
        _emblemImage.SetIdentifierParams(alliance.Emblem);
        // Both must hold: the alliance isn't private, and the player is in none yet.
        _joinButton.OverrideInteractable(alliance.Privacy != AlliancePrivacy.Private && !Manager.IsLocalPlayerPartOfAlliance());
    }

    protected override void AboutToHide()
    {
        // Each showing subscribes anew, so a handler left here would be there twice the next time.
        _joinButton.UnsubscribeFromOnClick(OnJoinButtonClicked);
        base.AboutToHide();
    }

    void OnJoinButtonClicked()
    {
        ScreenManager.BlockingSpinner.LoadAndShow();
        Manager.JoinAlliance(m_context, new CallbackContainer<AllianceProfile>(profile =>
        {
            canvasController.Hide();
            ScreenManager.BlockingSpinner.Hide();
            ChatManager.Instance.UpdateAllianceChannel(profile);
            Hub.SectionManager.TriggerSectionChange(SectionID.Alliance_Main, profile);
        }, static _ => ScreenManager.BlockingSpinner.Hide(), CallbackErrorHandling.HandleError));
    }
}
