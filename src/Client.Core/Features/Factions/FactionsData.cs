using System;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>A faction, and how it sees the player: by the points with it the player stands in one of its tiers, from hostile to friend.</summary>
public partial class FactionsData
{
    public const int MostThreat = 3;

    const int NoTier = -1;

    readonly ListItemType _listItemType;
    FactionStanding? _standingServerModel;
    bool _jumpToHighlight;

    /// <summary>Points or offers have changed.</summary>
    public event Action? OnDataUpdated;

    /// <summary>An entry of a list that is no faction.</summary>
    public FactionsData(ListItemType type) => _listItemType = type;

    /// <param name="parentFactionSpec">Null for one that stands by itself.</param>
    public FactionsData(FactionSpec factionSpec, FactionSpec? parentFactionSpec, FactionStanding? standingServerModel, ResourceData? points) : this(ListItemType.Faction)
    {
        (Spec, ParentSpec, _standingServerModel) = (factionSpec, parentFactionSpec, standingServerModel);
        if (MinTierSpec is { } lowest)
            (OverallTierProgress.MinValue, OverallTierProgress.MaxValue) = (lowest.LowerBound, MaxTierSpec!.UpperBound);
        UpdateTierPoints();
        UpdatePoints(points);
    }

    public FactionSpec? Spec { get; }
    public FactionSpec? ParentSpec { get; }
    public ResourceData? Points { get; private set; }

    /// <summary>Runs from the tier's lower bound to its upper one.</summary>
    public ProgressData CurrentTierProgress { get; } = new();

    /// <summary>Runs from the worst tier to the best.</summary>
    public ProgressData OverallTierProgress { get; } = new();
    public long OverallTotalTierPoints { get; private set; }

    /// <summary>Which way the player moved at the last change of tier.</summary>
    public LevelChangeStatus PreviousLevelChangeStatus { get; private set; } = LevelChangeStatus.Unknown;

    public long ID => Spec?.Id ?? -1;
    public IdRefs? RefId => Spec?.IdRefs;
    public IdRefs? PrimaryRefId => IsPrimary ? RefId : ParentSpec?.IdRefs;
    public bool IsPrimary => Spec?.IsPrimary == true;
    public bool IsBanner => _listItemType != ListItemType.Faction;
    public ListItemType BannerType => _listItemType;

    /// <summary>The player has met it.</summary>
    public bool Discovered => _standingServerModel?.IsDiscovered == true;
    public int CurrentTierIndex => _standingServerModel?.CurrentStanding ?? NoTier;

    public FactionSpec.Types.Tier? CurrentTierSpec => TierAt(CurrentTierIndex);
    public FactionSpec.Types.Tier? NextTierSpec => CurrentTierIndex == NoTier ? null : TierAt(CurrentTierIndex + 1);
    public FactionSpec.Types.Tier? MinTierSpec => Spec?.Tiers.FirstOrDefault();
    public FactionSpec.Types.Tier? MaxTierSpec => Spec?.Tiers.LastOrDefault();
    public FactionSpec.Types.Tier? NeutralTierSpec => Spec?.Tiers.FirstOrDefault(static tier => tier.LowerBound == 0 || tier is { LowerBound: < 0, UpperBound: > 0 });
    public OverallFactionStanding OverallFactionStanding => CalculateFactionStanding(CurrentTierIndex);

    /// <summary>How much of the whole range is hostile, from 0 to 1.</summary>
    public float NegativeTierProportion { get; private set; }

    /// <inheritdoc cref="NegativeTierProportion"/>
    public float NeutralTierProportion { get; private set; }
    public long NumPointsToNextTier => NextTierSpec is { } next ? next.LowerBound - (Points?.Amount ?? 0) : 0;

    /// <param name="jumpToFactionID">-1 for the banners.</param>
    public void SetJumpToHighlight(long jumpToFactionID) => _jumpToHighlight = jumpToFactionID == ID;

    public bool IsJumpToHighlight() => _jumpToHighlight;

    public OverallFactionStanding CalculateFactionStanding(int standingIndex)
    {
        if (TierAt(standingIndex) is not { } tier || NeutralTierSpec is not { } neutral)
            return OverallFactionStanding.Neutral;
        if (tier.UpperBound > neutral.UpperBound)
            return tier.LowerBound < neutral.LowerBound ? OverallFactionStanding.Neutral : OverallFactionStanding.Positive;
        return tier.LowerBound < neutral.LowerBound ? OverallFactionStanding.Negative : OverallFactionStanding.Neutral;
    }

    /// <summary>Leaves the tier as it is: that is the server's to say.</summary>
    public void UpdatePoints(ResourceData? points)
    {
        Points = points;
        if (CurrentTierSpec is { } tier)
            (CurrentTierProgress.MinValue, CurrentTierProgress.MaxValue) = (tier.LowerBound, tier.UpperBound);
        if (points is not null)
            CurrentTierProgress.CurrentValue = OverallTierProgress.CurrentValue = points.Amount;
        // A progress between values below zero counts as none, but the way out of such a tier is one.
        if (CurrentTierSpec is { UpperBound: < 0 } low && points is not null)
            CurrentTierProgress.NormalizedValue = (points.Amount - low.LowerBound) / (double)(low.UpperBound - low.LowerBound);
        if (OnDataUpdated == null)
            return;

        OnDataUpdated.Raise();
        CurrentTierProgress.Tick();
        OverallTierProgress.Tick();
    }

    public void UpdatePointsAndStanding(ResourceData? points, FactionStanding standingServerModel)
    {
        var (before, now) = (CurrentTierIndex, standingServerModel.CurrentStanding);
        PreviousLevelChangeStatus = before == NoTier ? LevelChangeStatus.Unknown : now > before ? LevelChangeStatus.Up : now < before ? LevelChangeStatus.Down : PreviousLevelChangeStatus;
        _standingServerModel = standingServerModel;
        UpdateLatestTierRewardIndex();
        UpdatePoints(points);
    }

    /// <summary>How threatening its systems are for the player, from 0 for no attacks to <see cref="MostThreat"/>.</summary>
    /// <param name="behaviour">Of the system; null where it has none.</param>
    public int GetThreat(FactionBehaviourSpec? behaviour)
    {
        // A tier that the table doesn't have is no threat.
        var period = behaviour == null || CurrentTierIndex < 0 || CurrentTierIndex >= behaviour.AttackPeriod.Count ? 0 : behaviour.AttackPeriod[CurrentTierIndex];
        return period < 1 ? 0 : (int)MathF.Min(MathUtils.LinearMap((float)period, behaviour!.MaxAttackPeriod, behaviour.MinAttackPeriod, 1, MostThreat + 1), MostThreat);
    }

    void UpdateTierPoints()
    {
        if (MinTierSpec is not { } lowest || MaxTierSpec!.UpperBound == lowest.LowerBound)
            return;

        OverallTotalTierPoints = MaxTierSpec.UpperBound - lowest.LowerBound;
        NegativeTierProportion = Share(static tier => tier.UpperBound <= 0);
        NeutralTierProportion = Share(static tier => tier is { LowerBound: 0, UpperBound: > 0 });

        float Share(Func<FactionSpec.Types.Tier, bool> belongs) => Spec!.Tiers.Where(belongs).Sum(static tier => (float)(tier.UpperBound - tier.LowerBound)) / OverallTotalTierPoints;
    }

    FactionSpec.Types.Tier? TierAt(int index) => Spec != null && index >= 0 && index < Spec.Tiers.Count ? Spec.Tiers[index] : null;
}
