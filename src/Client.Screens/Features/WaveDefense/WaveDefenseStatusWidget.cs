using System;
namespace Vantro.Orvex.WaveDefense;

/// <summary>How far the wave defense of a star is: open to all, gathering or fighting; and whether the player takes part.</summary>
public class WaveDefenseStatusWidget : Widget<WaveDefenseData>
{
    [Stored] SceneObject _container;
    [Stored] WaveDefenseStatusIcon _availableIcon = new();
    [Stored] WaveDefenseStatusIcon _lobbyIcon = new();
    [Stored] WaveDefenseStatusIcon _onGoingIcon = new();

    protected override void OnDidBindContext() => SetWidgetData();

    protected override void OnAboutToReleaseContext() => Show(false);

    protected override void ClearWidgetData() => Show(false);

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var player = OrvexApp.Service<OrvexServer.Services.UserProfileService>().GetLocalUserProfile();
        Show(player != null);
        if (player == null)
            return;

        var isSelf = m_context.IsSelf(player.UserId);
        _availableIcon.Show(m_context.Status == WaveDefenseStatus.Idle, isSelf);
        _lobbyIcon.Show(m_context.Status == WaveDefenseStatus.FormingParty, isSelf);
        _onGoingIcon.Show(m_context.Status == WaveDefenseStatus.OnGoing, isSelf);
    }

    void Show(bool isShown)
    {
        if (_container.ActiveSelf != isShown)
            _container.SetActive(isShown);
    }

    [Serializable]
    public class WaveDefenseStatusIcon
    {
        [Stored] SceneObject _icon = null!;

        /// <summary>Marks a party that the player belongs to.</summary>
        [Stored] SceneObject _iconSelf = null!;

        public void Show(bool isOn, bool isSelf)
        {
            _icon.SetActive(isOn && !isSelf);
            _iconSelf.SetActive(isOn && isSelf);
        }
    }
}
