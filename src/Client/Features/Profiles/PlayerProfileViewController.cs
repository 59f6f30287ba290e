#nullable enable
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Networking.Core;

namespace Vantro.Orvex.PlayerProfile;

/// <summary>The page of a player: who he is, and what he has done so far.</summary>
public class PlayerProfileViewController : ViewController<PlayerProfileDataContext>
{
    [Stored] UserProfileDataWidget _playerInfoWidget = null!;
    [Stored] BaseListContainer _mainStats = null!;
    [Stored] BaseListContainer _otherStats = null!;
    [Stored] SceneObject _loading = null!;
    [Stored] SceneObject _failed = null!;

    /// <summary>What only the player himself can do.</summary>
    [Stored] SceneObject _own = null!;
    [Stored] GenericButtonWidget _avatarEditButton = null!;
    [Stored] GenericButtonWidget _settingsButton = null!;

    protected override void AboutToShow()
    {
        base.AboutToShow();
        _avatarEditButton.SubscribeToOnClick(ChooseAvatar);
        _settingsButton.SubscribeToOnClick(OpenSettings);
        if (CanvasContext == null)
            return;

        _playerInfoWidget.Present(this, CanvasContext.TargetProfile);
        _own.SetActive(CanvasContext.TargetProfile.IsLocalPlayer);
        CanvasContext.TargetStats.DirtyFlagsObservable.Subscribe(ShowStats);
        ShowStats(0);
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        _avatarEditButton.UnsubscribeFromOnClick(ChooseAvatar);
        _settingsButton.UnsubscribeFromOnClick(OpenSettings);
        _playerInfoWidget.Drop();
        CanvasContext?.TargetStats.DirtyFlagsObservable.Unsubscribe(ShowStats);
    }

    static void ChooseAvatar() => Hub.SectionManager.TriggerSectionChange(SectionID.AvatarSelection, null);

    static void OpenSettings() => Hub.SectionManager.TriggerSectionChange(SectionID.GameSettings, null);

    void ShowStats(int flags)
    {
        var stats = CanvasContext.TargetStats;
        _mainStats.ClearAndGenerateContents(this, stats.PrimaryStats.ToList());
        _otherStats.ClearAndGenerateContents(this, stats.SecondaryStats.ToList());
        _loading.SetActive(stats.FetchStatus == DataStatus.Loading && stats.PrimaryStats.Count == 0);
        _failed.SetActive(stats.FetchStatus == DataStatus.Error);
    }
}
