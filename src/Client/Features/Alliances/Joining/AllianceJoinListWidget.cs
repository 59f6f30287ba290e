/*
 * Fills one row of an alliance list and sends the player's answer to it. OnCreated wires the
 * buttons, and SetWidgetData fills texts, emblem and the animator's state from the profile in
 * m_context. Joining, accepting and rejecting all run through Send, which puts up the spinner and
 * a semaphore before the request and takes both down when either callback comes. After joining or
 * accepting, Enter refreshes the alliance's chat channel and changes the section.
 */
using System;
using Vantro.Client.Animation;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.Chat;
using Vantro.Orvex.Tutorial;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Alliances;

/// <summary>An alliance that the player could join, or that has invited him. A click on it shows more.</summary>
public class AllianceJoinListWidget : Widget<AllianceProfile>
{
    const string FullColour = "#ff6666";
    const string FreeColour = "#ffffff";

    static readonly int State = NameHash.Of("State");

    /// <summary>
    /// The animator gets these as numbers: Open 0, Private 1, Full 2, Invitation 3. A new order
    /// here needs the same change in the animator.
    /// </summary>
    enum Kind
    {
        Open, Private, Full, Invitation
    }

    [Stored] Animator _animator = null!;
    [Stored] TextLocalizer _allianceNameText = null!;
    [Stored] TextLocalizer _allianceTagText = null!;
    [Stored] TextLocalizer _privacyText = null!;
    [Stored] TextLocalizer _levelText = null!;
    [Stored] TextLocalizer _memberCountText = null!;
    [Stored] TextLocalizer _scoreText = null!;
    [Stored] TextLocalizer _statusText = null!;
    [Stored] ImageSelector _emblemImage = null!;
    [Stored] GenericButtonWidget _viewButton = null!;
    [Stored] GenericButtonWidget _joinButton = null!;
    [Stored] GenericButtonWidget _acceptButton = null!;
    [Stored] GenericButtonWidget _rejectButton = null!;

    static AllianceManager Manager => AllianceManager.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        _viewButton.SubscribeToOnClick(OnViewButtonClicked);
        _joinButton.SubscribeToOnClick(OnJoinButtonClicked);
        _acceptButton.SubscribeToOnClick(OnAcceptButtonClicked);
        _rejectButton.SubscribeToOnClick(OnRejectButtonClicked);
        // All three carry the one category and lock that End clears, so End needn't know which
        // button was pressed.
        foreach (var button in new[] { _joinButton, _acceptButton, _rejectButton })
            button.SemaphoreButtonListener.SetSemaphoreIdentifiers(AllianceCreateViewController.RequestCategory, AllianceCreateViewController.RequestLock);
    }

    protected override void SetWidgetData()
    {
        _allianceNameText.SetTextParameters(m_context.Name ?? "");
        _allianceTagText.SetTextParameters(m_context.Tag ?? "");
        _privacyText.SetIdentifierParams((int)m_context.Privacy);
        _levelText.SetTextParameters(m_context.Level);
        _memberCountText.SetTextParameters(m_context.IsFull ? FullColour : FreeColour, LocaleUtilities.LocalizeNumber(m_context.MemberCount), LocaleUtilities.LocalizeNumber(m_context.MemberCountLimit));
        _scoreText.SetTextParameters(m_context.MilitaryMight);
        _emblemImage.SetIdentifierParams(m_context.Emblem);
        // Only joining is barred here when the alliance is full; the accept button is left as it
        // is.
        _joinButton.OverrideInteractable(!m_context.IsFull);

        // The first match wins. A full alliance in the invitation list gets state 3, Invitation,
        // while the status text below still says that it is full. One that is both private and
        // full gets 2 in other lists.
        var kind = m_provider is AllianceInviteViewController ? Kind.Invitation : m_context.IsFull ? Kind.Full : m_context.Privacy == AlliancePrivacy.Private ? Kind.Private : Kind.Open;
        if (m_context.IsFull)
            _statusText.SetContext(Manager.Texts.AllianceFullContext);
        else if (m_context.Privacy == AlliancePrivacy.Private)
            _statusText.SetContext(Manager.Texts.AlliancePrivateContext);
        _animator.SetIntegerSafe(State, (int)kind);
    }

    void OnViewButtonClicked()
    {
        if (!TutorialManager.IsActive)
            Manager.ShowAllianceProfile(m_context);
    }

    void OnJoinButtonClicked() => Send(_joinButton, Manager.JoinAlliance, Enter, null);
    void OnAcceptButtonClicked() => Send(_acceptButton, Manager.AcceptInvite, Enter, m_context);
    void OnRejectButtonClicked() => Send(_rejectButton, Manager.RejectInvite, null, null);

    /// <param name="subject">What the error's words may be about.</param>
    void Send(GenericButtonWidget button, Action<AllianceProfile, CallbackContainer<AllianceProfile>> request, Action<AllianceProfile>? onDone, AllianceProfile? subject)
    {
        ScreenManager.BlockingSpinner.LoadAndShow();
        SemaphoreManager.Instance.RaiseSemaphore(button.SemaphoreButtonListener);
        // With a subject, the general handling is switched off and the error callback shows its
        // own dialog about that alliance. Without one, HandleError deals with the error. Only
        // accepting passes a subject.
        var handling = subject == null ? CallbackErrorHandling.HandleError : CallbackErrorHandling.Ignore;
        request(m_context, new CallbackContainer<AllianceProfile>(profile =>
        {
            // Comes before onDone, so that spinner and semaphore are gone when the section
            // changes.
            End();
            onDone?.Invoke(profile);
        }, error =>
        {
            End();
            if (subject != null && error != null)
                Hub.ErrorDialogMan.AddError(error, [subject]);
        }, handling));

        static void End()
        {
            ScreenManager.BlockingSpinner.Hide();
            SemaphoreManager.Instance.ClearSemaphore(AllianceCreateViewController.RequestCategory, AllianceCreateViewController.RequestLock, SemaphoreManager.Reason.Unspecified);
        }
    }

    static void Enter(AllianceProfile profile)
    {
        ChatManager.Instance.UpdateAllianceChannel(profile);
        // In the tutorial the player goes to the station instead of his new alliance, and no
        // profile is passed on.
        if (TutorialManager.IsActive)
            Hub.SectionManager.TriggerSectionChange(SectionID.Starbase_Exterior, null);
        else
            Hub.SectionManager.TriggerSectionChange(SectionID.Alliance_Main, profile);
    }
}
