using System;

namespace Vantro.Orvex.Alliances;

/// <summary>An alliance that the player could join, or that has sent an invitation. Members of another one read how theirs stands to it. A click on it shows more.</summary>
public class AllianceJoinListWidget : Widget<AllianceProfile>, IDataContextProvider
{
    static readonly int State = NameHash.Of("State");

    enum Kind
    {
        Open, Private, Full, Invitation, Other
    }

    [Stored] Animator _animator;
    [Stored] AllianceProfileWidget _facts;

    /// <summary>Lists don't tell it, so it is known of those only that the player has looked at, and of those that have asked.</summary>
    [Stored] SceneObject _slogan;
    [Stored] TextLocalizer _statusText;
    [Stored] GenericButtonWidget _joinButton;
    [Stored] GenericButtonWidget _acceptButton;
    [Stored] GenericButtonWidget _rejectButton;

    readonly LocaleTextContext _own = new("find_own", "alliances");
    readonly LocaleTextContext _relation = new("diplomacy_name_{0}", "alliances") { OverrideBaseIdentifier = true };

    static AllianceManager Manager => AllianceManager.Instance;

    protected override void OnCreated()
    {
        _joinButton.SubscribeToOnClick(OnJoinButtonClicked);
        _acceptButton.SubscribeToOnClick(OnAcceptButtonClicked);
        _rejectButton.SubscribeToOnClick(OnRejectButtonClicked);
        foreach (var button in new[] { _joinButton, _acceptButton, _rejectButton })
            button.SemaphoreButtonListener.SetSemaphoreIdentifiers(AllianceCreateViewController.RequestCategory, AllianceCreateViewController.RequestLock);
    }

    protected override void OnDidBindContext() => _facts.BindDataContext(this, m_context);
    protected override void OnAboutToReleaseContext() => _facts.ReleaseDataContext();

    protected override void SetWidgetData()
    {
        _facts.RefreshAppearance();
        _slogan.SetActive(!string.IsNullOrEmpty(m_context.Slogan));
        _joinButton.OverrideInteractable(!m_context.IsFull);

        var kind = m_provider is AllianceInviteViewController ? Kind.Invitation : LocalPlayer.HasAlliance ? Kind.Other
            : m_context.IsFull ? Kind.Full : Manager.LetsIn(m_context) ? Kind.Open : Kind.Private;
        if (kind == Kind.Other)
            _statusText.SetContext(new LocaleTextContext(m_context.Id == LocalPlayer.AllianceId ? _own : _relation) { IdentifierParameters = [(int)m_context.DiplomacyStatus] });
        else if (m_context.IsFull)
            _statusText.SetContext(Manager.Texts.AllianceFullContext);
        else if (!Manager.LetsIn(m_context))
            _statusText.SetContext(Manager.Texts.AlliancePrivateContext);
        _animator.SetIntegerSafe(State, (int)kind);
    }

    void OnJoinButtonClicked() => Send(_joinButton, Manager.JoinAlliance, Enter, null);
    void OnAcceptButtonClicked() => Send(_acceptButton, Manager.AcceptInvite, Enter, m_context);
    void OnRejectButtonClicked() => Send(_rejectButton, Manager.RejectInvite, null, null);

    /// <param name="subject">What the error's words may be about.</param>
    void Send(GenericButtonWidget button, Action<AllianceProfile, CallbackContainer<AllianceProfile>> request, Action<AllianceProfile>? lead, AllianceProfile? subject)
    {
        SemaphoreManager.RaiseSemaphore(button.SemaphoreButtonListener);
        request(m_context, ScreenManager.Await().Then<AllianceProfile>(profile => lead?.Invoke(profile), profile =>
        {
            ReleaseLock();
            if (lead != null)
                ChatManager.Instance.UpdateAllianceChannel(profile);
        }, error =>
        {
            ReleaseLock();
            if (subject != null && error != null)
                error.Show(subject);
        }, subject == null ? CallbackErrorHandling.HandleError : CallbackErrorHandling.Ignore));
    }

    static void ReleaseLock() => SemaphoreManager.ClearSemaphore(AllianceCreateViewController.RequestCategory, AllianceCreateViewController.RequestLock);

    static void Enter(AllianceProfile profile)
    {
        if (TutorialManager.IsBlockingInput)
            SectionID.Starbase_Exterior.Enter();
        else
            SectionID.Alliance_Main.Enter(profile);
    }
}
