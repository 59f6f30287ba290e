using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.SharedFeatures;

/// <summary>
/// Stays until the rewards are really the player's, and shows the officers that have earned them. Whoever joins with them is alone at first; a click
/// anywhere lets the rest follow at once.
/// </summary>
public class AnimatedRewardsScreenViewController : GenericRewardsScreenViewController
{
    const int Answers = GenericRewardContext.DirtyFlagsConsts.CLAIM_STATUS | GenericRewardContext.DirtyFlagsConsts.FETCH_STATUS;

    const float TimeToMakeRoom = 0.35f;

    /// <summary>Between the newcomer and the rest.</summary>
    const float Gap = 40;

    static readonly int Taken = NameHash.Of("Taken");
    static readonly LocaleTextContext _closeText = new("shared_close_caps", "shared_common");
    static readonly LocaleTextContext _goOnText = new("shared_go_on_caps", "shared_common");

    /// <summary>One for each place, the leader's first.</summary>
    [Stored] OfficerWidget[] _assignedOfficers = [];

    /// <summary>Stands where the rewards of a team would be that comes back with empty hands.</summary>
    [Stored(Optional = true)] Widget? _lostTask;

    [Stored(Optional = true)] Animator? _room;

    /// <summary>The card of somebody who joins the player.</summary>
    [Stored(Optional = true)] OfficerGainWidget? _newcomer;

    /// <summary>Shows what has brought the rewards.</summary>
    [Stored(Optional = true)] AssetPictureComposer? _source;

    /// <summary>Introduces the newcomer.</summary>
    [Stored(Optional = true)] TextLocalizer? _line;

    /// <summary>Has the newcomer beside the other rewards.</summary>
    [Stored(Optional = true)] Pair? _prizes;

    /// <summary>How wide a reward is beside the newcomer, where there are few.</summary>
    [Stored] float _rewardWidth = 414;
    [Stored(Optional = true)] Button? _goOnButton;

    /// <summary>Lies over the button: the press that led here may come twice, and would close what nobody has seen yet.</summary>
    [Stored(Optional = true)] SteadyNews? _steady;

    /// <summary>Seconds for which a newcomer is alone.</summary>
    [Stored] float _timeAlone = 1.8f;

    Routine? _introduction;
    bool _isPay;

    InventoryItem? Newcomer => _newcomer == null || m_context.IsClaimed ? null : m_context.CurrentItemsListSorted.Find(OfficerGainWidget.HasJoined);

    /// <summary>Whoever joins stands in its place.</summary>
    bool HasSource => _source != null && m_context.Source != null && Newcomer == null;

    protected override List<InventoryItem> Rewards => Newcomer is { } newcomer ? [.. base.Rewards.Where(item => item != newcomer)] : base.Rewards;

    protected override void OnDidBindCanvasContext()
    {
        base.OnDidBindCanvasContext();
        _isPay = m_context.ClaimAction != null;
        if (_collectButton != null)
            _collectButton.OverrideTextContext(m_context.FetchStatus == DataStatus.Done && Rewards.Count == 0 ? _closeText
                // What the press before this screen has claimed needn't be collected twice.
                : m_context.IsCollected || m_context.ClaimBehaviour == ClaimBehaviour.ClaimOnShow ? _goOnText : null);

        var task = m_context.ClaimData as AwayAssignmentInstance;
        var lost = task is { Outcome: AwayAssignmentOutcome.Fail } ? task : null;
        _lostTask.SetShown(lost != null);
        _lostTask.Present(this, lost);
        var team = task?.AssignedOfficersIds;
        for (var place = 0; place < _assignedOfficers.Length; place++)
        {
            var officer = place < team?.Count ? InventoryManager.Instance.GetOfficerById(team[place]) : null;
            _assignedOfficers[place].SetShown(officer != null);
            _assignedOfficers[place].Present(this, officer);
        }

        if (_assignedOfficers is [var leader, ..])
            leader.Transform.Parent!.SceneObject.SetActive(team is { Count: > 0 });
        if (_newcomer != null)
            _newcomer.Transform.Parent!.SceneObject.SetActive(Newcomer != null);
        _newcomer.Present(this, Newcomer);
        if (_source != null)
            _source.Transform.Parent!.SceneObject.SetActive(HasSource);
    }

    protected override void AboutToShow()
    {
        base.AboutToShow();
        if (_steady != null && m_context.ClaimBehaviour == ClaimBehaviour.ClaimOnShow)
            _steady.TakeLatePresses(untilTheyRest: true);
        _room.ShineFor(Newcomer == null ? Rewards : m_context.CurrentItemsListSorted);
        if (_line != null)
            _line.SetContext(OfficerGainWidget.Introduce(Newcomer));
        if (_prizes != null)
        {
            _rewardsList.SceneObject.SetActive(Newcomer == null);
            _prizes.Padding = default;
        }

        if (HasSource)
        {
            _source!.Setup([m_context.Source!], null);
            UiLayout.RebuildNow((RectTransform)_prizes!.Transform.Parent!);
            Gather(((RectTransform)_source.Transform).Size.X + Gap);
        }

        if (Newcomer == null)
            return;

        _newcomer!.GetComponent<IRevealerVisibilityController>()!.Show();
        if (_goOnButton != null)
            OnClick(_goOnButton, ShowRest);
        _introduction = StartRoutine(Introduce());
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        StopWaiting();
        this.SafeStopCoroutine(ref _introduction);
        if (_isPay && m_context is { IsClaimed: true, CurrentItemsListSorted: { Count: > 0 } things })
        {
            _animator.SetTriggerSafe(Taken);
            PrizeFlight.Prepare(things);
        }

        foreach (var officer in _assignedOfficers)
            officer.Drop();
        _newcomer.Drop();
        _lostTask.Drop();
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

    IEnumerator Introduce()
    {
        yield return _timeAlone;
        ShowRest();
    }

    /// <summary>The newcomer makes room for the other rewards.</summary>
    void ShowRest()
    {
        if (_introduction == null)
            return;

        this.SafeStopCoroutine(ref _introduction);
        if (_prizes == null || Rewards.Count == 0)
            return;

        var (card, middle) = ((RectTransform)_newcomer!.Transform, _newcomer.Transform.Position);
        _rewardsList.SceneObject.SetActive(true);
        Gather(card.Size.X * card.LocalScale.X + Gap);
        UiLayout.RebuildNow(_prizes.UiTransform!);
        var place = card.AnchoredPosition;
        card.Position = middle;
        Tweens.Move(card, place, TimeToMakeRoom).With(Ease.OutCubic);
    }

    /// <summary>Few rewards stand close to who or what is beside them, and all of them in the middle.</summary>
    void Gather(float width)
    {
        var room = _prizes!.UiTransform!.Size;
        if (room.X < room.Y)
            return;

        var rewards = MathF.Min(Rewards.Count * _rewardWidth + Gap, room.X - width);
        var edge = (room.X - width - rewards) / 2;
        (_prizes.Padding, _prizes.Share) = (new Vector4(edge, 0, edge, 0), width / (width + rewards));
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
