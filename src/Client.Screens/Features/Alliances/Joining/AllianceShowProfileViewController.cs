namespace Vantro.Orvex.Alliances;

/// <summary>An alliance on a card, over whatever led to it, and a way to join.</summary>
public class AllianceShowProfileViewController : ViewController<AllianceProfile>, IDataContextProvider
{
    [Stored] AllianceProfileWidget _facts;
    [Stored] GenericButtonWidget _joinButton;

    static AllianceManager Manager => AllianceManager.Instance;

    protected override void AboutToShow()
    {
        Hear(ref SectionManager.Leaving, CloseWithSection);
        OnClick(_joinButton, OnJoinButtonClicked);
        if (m_context is not { } alliance)
            return;

        _facts.BindDataContext(this, alliance);
        _facts.RefreshAppearance();
        var obstacle = Manager.ObstacleOfJoining(alliance);
        _joinButton.SetShown(!LocalPlayer.HasAlliance && LocalPlayer.IsAtHome && AllianceManager.IsOfOwnServer(alliance));
        _joinButton.OverrideInteractable(obstacle == null);
        _joinButton.SetOffReason(obstacle);
    }

    protected override void AboutToHide() => _facts.ReleaseDataContext();

    void OnJoinButtonClicked()
    {
        Manager.JoinAlliance(m_context, ScreenManager.Await().Then<AllianceProfile>(static profile => SectionID.Alliance_Main.Enter(profile), profile =>
        {
            ChatManager.Instance.UpdateAllianceChannel(profile);
            if (canvasController.Visible)
                canvasController.Hide();
        }));
    }
}
