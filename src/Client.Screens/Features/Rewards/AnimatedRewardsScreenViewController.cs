using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.Officers;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.SharedFeatures;

/// <summary>Stays until the rewards are really the player's, and shows the officers that have earned them.</summary>
public class AnimatedRewardsScreenViewController : GenericRewardsScreenViewController
{
    const int Answers = GenericRewardContext.DirtyFlagsConsts.CLAIM_STATUS | GenericRewardContext.DirtyFlagsConsts.FETCH_STATUS;

    static readonly LocaleTextContext _closeText = new("shared_close_caps", "shared_common");

    /// <summary>By place, the leader first.</summary>
    [Stored] OfficerWidget[] _assignedOfficers = [];

    /// <summary>Stands where nobody has earned them.</summary>
    [Stored(Optional = true)] SceneObject? _sign;

    protected override void OnDidBindCanvasContext()
    {
        base.OnDidBindCanvasContext();
        if (_collectButton != null)
            _collectButton.OverrideTextContext(m_context.FetchStatus == DataStatus.Done && Rewards.Count == 0 ? _closeText : null!);

        var team = (m_context.ClaimData as AwayAssignmentInstance)?.AssignedOfficersIds;
        for (var place = 0; place < _assignedOfficers.Length; place++)
        {
            var officer = place < team?.Count ? InventoryManager.Instance.GetOfficerById(team[place]) : null;
            _assignedOfficers[place].SetShown(officer != null);
            _assignedOfficers[place].Present(this, officer);
        }

        if (_sign != null)
            _sign.SetActive(team is not { Count: > 0 });
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        StopWaiting();
        foreach (var officer in _assignedOfficers)
            officer.Drop();
    }

    /// <summary>What couldn't be claimed stays where it was, and the next press closes the screen.</summary>
    protected override void OnCollectClicked()
    {
        if (m_context == null || IsLoading)
            return;

        if (!m_context.IsClaimable)
        {
            Leave();
            return;
        }

        m_context.DirtyFlagsObservable.Subscribe(OnCanvasStateChanged, Answers);
        m_context.Owner!.TriggerClaim();
    }

    void OnCanvasStateChanged(int flags)
    {
        if (m_context == null)
        {
            Debug.LogErrorFormat("AnimatedRewardsScreenViewController::OnCanvasStateChanged -CanvasContext is null. Section: {0}", Hub.SectionManager.CurrentSection);
        }
        else if (m_context is { IsClaimed: true, FetchStatus: DataStatus.Done })
        {
            Leave();
        }
        else if (m_context.FetchStatus == DataStatus.Error)
        {
            StopWaiting();
            if (_collectButton != null)
                _collectButton.OverrideTextContext(_closeText);
        }
    }

    void Leave()
    {
        StopWaiting();
        var section = m_context.RewardSection;
        canvasController.Hide();
        // The owner may have led on already.
        if (Hub.SectionManager.CurrentSection == section && !Hub.SectionManager.IsSectionChangeInProgress)
            Hub.SectionManager.TriggerGoBackToLastValidSection(true);
    }

    void StopWaiting()
    {
        if (m_context != null)
            m_context.DirtyFlagsObservable.Unsubscribe(OnCanvasStateChanged);
    }
}
