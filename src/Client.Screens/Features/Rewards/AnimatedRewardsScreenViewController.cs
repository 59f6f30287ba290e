using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.Officers;
using Vantro.Orvex.Rewards;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.SharedFeatures;

/// <summary>Stays until the rewards are really the player's, and shows the officers that have earned them.</summary>
public class AnimatedRewardsScreenViewController : GenericRewardsScreenViewController
{
    const int Answers = GenericRewardContext.DirtyFlagsConsts.CLAIM_STATUS | GenericRewardContext.DirtyFlagsConsts.FETCH_STATUS;

    static readonly LocaleTextContext _closeText = new("shared_close_caps", "shared_common");
    static readonly LocaleTextContext _goOnText = new("shared_go_on_caps", "shared_common");

    /// <summary>One for each place, the leader's first.</summary>
    [Stored] OfficerWidget[] _assignedOfficers = [];

    /// <summary>Stands where nobody has earned them.</summary>
    [Stored(Optional = true)] SceneObject? _sign;

    /// <summary>The card of somebody who joins the player, beside the window.</summary>
    [Stored(Optional = true)] OfficerGainWidget? _newcomer;

    InventoryItem? Newcomer => _newcomer == null || m_context.IsClaimed ? null : m_context.CurrentItemsListSorted.Find(OfficerGainWidget.HasJoined);

    protected override List<InventoryItem> Rewards => Newcomer is { } newcomer ? [.. base.Rewards.Where(item => item != newcomer)] : base.Rewards;

    protected override void OnDidBindCanvasContext()
    {
        base.OnDidBindCanvasContext();
        if (_collectButton != null)
            _collectButton.OverrideTextContext(m_context.FetchStatus == DataStatus.Done && Rewards.Count == 0 ? _closeText
                // What the press before this screen has claimed needn't be collected twice.
                : m_context.ClaimBehaviour == ClaimBehaviour.ClaimOnShow ? _goOnText : null);

        var team = (m_context.ClaimData as AwayAssignmentInstance)?.AssignedOfficersIds;
        for (var place = 0; place < _assignedOfficers.Length; place++)
        {
            var officer = place < team?.Count ? InventoryManager.Instance.GetOfficerById(team[place]) : null;
            _assignedOfficers[place].SetShown(officer != null);
            _assignedOfficers[place].Present(this, officer);
        }

        if (_sign != null)
            _sign.SetActive(team is not { Count: > 0 });
        _newcomer.SetShown(Newcomer != null);
        _newcomer.Present(this, Newcomer);
    }

    protected override void AboutToShow()
    {
        base.AboutToShow();
        if (Newcomer != null)
            _newcomer!.GetComponent<IRevealerVisibilityController>()!.Show();
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        StopWaiting();
        foreach (var officer in _assignedOfficers)
            officer.Drop();
        _newcomer.Drop();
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
            Debug.LogErrorFormat("AnimatedRewardsScreenViewController::OnCanvasStateChanged -CanvasContext is null. Section: {0}", Sections.CurrentSection);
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
        if (section.IsCurrent && !Sections.IsSectionChangeInProgress)
            SectionManager.GoBack(force: true);
    }

    void StopWaiting()
    {
        if (m_context != null)
            m_context.DirtyFlagsObservable.Unsubscribe(OnCanvasStateChanged);
    }
}
