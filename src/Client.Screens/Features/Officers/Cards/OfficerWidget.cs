using System.Text;

namespace Vantro.Orvex.Officers;

/// <summary>
/// The card of an officer. Its template decides what it shows: each part may be left out, and the animator has only those parameters that change
/// something about the card.
/// </summary>
public class OfficerWidget : Widget<Officer>
{
    const string CurrentRankLine = "<mark=#8EDBFD88> {0} </mark>";

    static readonly int State = NameHash.Of("State"), Deployed = NameHash.Of("Deployed"), Rarity = NameHash.Of("Rarity"), Type = NameHash.Of("OfficerType"), Busy = NameHash.Of("Busy"),
        Retry = NameHash.Of("Retry"), IsMaxed = NameHash.Of("IsMaxed"), ShardGained = NameHash.Of("ShardGained"), HasResourcesToPromote = NameHash.Of("HasResourcesToPromote"),
        CanLevelUpButNoResources = NameHash.Of("CanLevelUpButNoResources"), IsMaxedAndCantLevelUpTrait = NameHash.Of("IsMaxedAndCantLevelUpTrait"),
        OnAwayAssignment = NameHash.Of("OnAwayAssignment"), HasTraits = NameHash.Of("HasTraits"), HasBelowDeckAbility = NameHash.Of("HasBelowDeckAbility");

    [Stored(Optional = true)] Animator? _animator;

    /// <summary>Leaves the parameter "State" to whoever holds the card.</summary>
    [Stored] bool _ignoreStateLayerAnimation;

    /// <summary>Whether to tell that the ship is out or can't fly.</summary>
    [Stored] bool _showDeploymentState = true;
    [Stored] OfficerInfoWidget _officerInfoWidget;
    [Stored(Optional = true)] OfficerStatsWidget? _officerStatsWidget;
    [Stored(Optional = true)] OfficerRankWidget? _officerRankWidget;
    [Stored(Optional = true)] ProgressWidget? _shardProgressWidget;
    [Stored(Optional = true)] OfficerTooltipWidget? _tooltipWidget;
    [Stored(Optional = true)] StatGroupWidget? _strengthStatGroup;
    [Stored(Optional = true)] SceneObject? _levelContainer;

    /// <summary>Shown for whom an enemy carries off.</summary>
    [Stored(Optional = true)] SceneObject? _hostilesIcon;

    /// <summary>What the officer is known for first.</summary>
    [Stored(Optional = true)] TextLocalizer? _traitName;

    /// <summary>Lists all ranks. Its own text is that of one rank and its highest level.</summary>
    [Stored(Optional = true)] TooltipTrigger? _tooltip;
    [Stored(Optional = true)] OfficerAbilityItemWidget? _captainsManeuver;
    [Stored(Optional = true)] OfficerAbilityItemWidget? _officerAbility;
    [Stored(Optional = true)] OfficerAbilityItemWidget? _belowDeckAbility;

    /// <summary>The ability beside what the next rank would make of it.</summary>
    [Stored(Optional = true)] OfficerAbilityItemWidget? _officerAbilityPromotion;

    /// <inheritdoc cref="_officerAbilityPromotion"/>
    [Stored(Optional = true)] OfficerAbilityItemWidget? _belowDeckAbilityPromotion;

    Widget?[] Parts =>
    [
        _officerInfoWidget, _officerStatsWidget, _officerRankWidget, _shardProgressWidget, _tooltipWidget, _strengthStatGroup,
        _captainsManeuver, _officerAbility, _belowDeckAbility, _officerAbilityPromotion, _belowDeckAbilityPromotion
    ];

    /// <summary>Offers another try when the officer couldn't be had.</summary>
    public void LoadingFailed() => _animator.SetTriggerSafe(Retry);

    public void LoadOfficerTooltipRanksData()
    {
        if (_tooltip == null || _tooltip.Description is not { } line)
            return;

        var text = new StringBuilder(LocaleUtilities.Localize(new LocaleTextContext("stats_officers_officer_rank_desc_short", "stats"), false, false)).AppendLine().AppendLine();
        var levels = new OfficerRankLevelRange(1, 0);
        var (ranks, isPatron) = (m_context.Spec.Ranks, m_context.Spec.OfficerType == OfficerType.Commander);
        foreach (var rank in ranks)
        {
            levels = new OfficerRankLevelRange(levels.EndLevel + 1, rank.MaxLevel);
            var name = LocaleUtilities.Localize(isPatron ? new LocaleTextContext("officer_rank_of", OfficersLocaleSettings.OfficersCategory) { TextParameters = [rank.Rank, ranks.Count] }
                : new LocaleTextContext("officer_rank_short_{0}", OfficersLocaleSettings.OfficersCategory) { IdentifierParameters = [rank.Rank] }, false, false);
            var words = LocaleUtilities.LocalizeFormat(line, name, levels.StartLevel, levels.EndLevel);
            text.AppendLine(rank.Rank == m_context.RankIndexExpanded ? string.Format(CurrentRankLine, words) : words);
        }

        _tooltip.DescriptionOverrideText = text.ToString();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (m_context != null)
            RefreshAppearance();
    }

    protected override void OnDidBindContext()
    {
        foreach (var part in (Widget?[])[_officerInfoWidget, _officerStatsWidget, _officerRankWidget, _shardProgressWidget, _tooltipWidget])
            part.Present(m_provider, m_context);
        _strengthStatGroup.Present(null, m_context);

        _captainsManeuver.Present(m_provider, new OfficerAbilityItemContext(m_context.CaptainsManeuver, OfficerAbilityItemContext.AbilityType.CaptainsManeuver));
        _officerAbility.Present(m_provider, new OfficerAbilityItemContext(m_context.OfficerAbility, OfficerAbilityItemContext.AbilityType.OfficerAbility));
        _belowDeckAbility.Present(m_provider, new OfficerAbilityItemContext(m_context.BelowDeckAbility, OfficerAbilityItemContext.AbilityType.BelowDeckAbility));
        var lastRank = m_context.OverallMaxRank + 1;
        _officerAbilityPromotion.Present(m_provider, new OfficerAbilityItemContext(m_context.OfficerAbility, OfficerAbilityItemContext.AbilityType.OfficerAbility, lastRank));
        _belowDeckAbilityPromotion.Present(m_provider, new OfficerAbilityItemContext(m_context.BelowDeckAbility, OfficerAbilityItemContext.AbilityType.BelowDeckAbility, lastRank));
    }

    protected override void OnAboutToReleaseContext()
    {
        foreach (var part in Parts)
            part.Drop();
        if (_tooltip != null)
            _tooltip.DescriptionOverrideText = "";
    }

    protected override void SetWidgetData()
    {
        var (officer, isLocked) = (m_context, m_context.State == OfficerState.Locked);
        if (!_ignoreStateLayerAnimation)
            _animator.SetIntegerSafe(State, (int)officer.State);
        _animator.SetBoolSafe(Deployed, _showDeploymentState && officer.AssignedFleet is { } fleet
            && (fleet.IsDeployed || fleet.IsDestroyed || fleet.CurrentState is FleetState.TieringUp or FleetState.Repairing));
        _animator.SetIntegerSafe(Rarity, (int)officer.Spec.Rarity);
        _animator.SetIntegerSafe(Type, (int)officer.Spec.OfficerType);
        _animator.SetBoolSafe(Busy, false);
        _animator.SetBoolSafe(IsMaxed, officer.CurrentRank == officer.OverallMaxRank);
        _animator.SetBoolSafe(ShardGained, officer.Progress is { NormalizedValue: > 0 });
        _animator.SetBoolSafe(HasResourcesToPromote, !isLocked && officer.HasResourcesToUpgrade());
        _animator.SetBoolSafe(CanLevelUpButNoResources, officer.Level < officer.RankModel.MaxLevel && !officer.CanAffordActionCosts(ActionType.Upgrade));
        _animator.SetBoolSafe(IsMaxedAndCantLevelUpTrait, officer.IsMaxed && (!officer.CanAffordActionCosts(ActionType.UpgradeTrait) || officer.CheckAllTraitsMaxedOut()));
        _animator.SetBoolSafe(OnAwayAssignment, officer.IsAssignedToAwayTeam);
        _animator.SetBoolSafe(HasTraits, officer.HasTraits);
        _animator.SetBoolSafe(HasBelowDeckAbility, officer.BelowDeckAbility != null);

        if (_traitName != null && officer.HasTraits)
            _traitName.SetIdentifierParams(officer.OfficerTraitsSpec[0].IdRefs.LocaId);
        if (_hostilesIcon != null)
            _hostilesIcon.SetActive(officer.NeedsHostileHighlight);
        _officerRankWidget.SetShown(!isLocked && officer.Spec.OfficerType != OfficerType.Commander);
        if (_levelContainer != null)
            _levelContainer.SetActive(!isLocked);
        LoadOfficerTooltipRanksData();
    }

    protected override void ClearWidgetData()
    {
        if (!_ignoreStateLayerAnimation)
            _animator.SetIntegerSafe(State, (int)OfficerState.Undefined);
        _animator.SetBoolSafe(Deployed, false);
        _animator.SetIntegerSafe(Rarity, (int)RarityState.None);
        _animator.SetIntegerSafe(Type, (int)OfficerType.RegularOfficer);
        _animator.SetBoolSafe(Busy, true);
        _animator.SetBoolSafe(IsMaxed, false);
    }
}
