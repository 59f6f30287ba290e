using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Challenges;

/// <summary>All ladders, and what the player needs to climb them.</summary>
public class ChallengesSelectionContext : BaseChallengeLadderContext, IReactiveObservable
{
    List<ChallengeSelectionItemContext> _challengeSelectionItemContexts;
    bool _isRequiredModuleBuilt;
    DataStatus _latestChallengeLadderSlotsFetchStatus = DataStatus.Unknown;

    public static class DirtyFlagsConsts
    {
        public const int ITEMS_CONTEXTS = 1;
        public const int REQUIRED_MODULE = 2;
        public const int FETCH_STATUS = 4;
        public const int EVERYTHING = -1;
    }

    public ChallengesSelectionContext(List<ChallengeSelectionItemContext> items, ViewType viewType, bool isRequiredModuleBuilt, IUserStats? userStats)
    {
        (_challengeSelectionItemContexts, ChallengeViewType, _isRequiredModuleBuilt, UserStats) = (items, viewType, isRequiredModuleBuilt, userStats);
        var costs = items.SelectMany(static item => item.LadderSpec?.Costs ?? []).Select(static cost => cost.ResourceId).Distinct();
        ResourceList = GenericHudResourcesData.WithHardCurrency([.. costs.Select(static id => PlayerResourcesManager.Instance.TryGetOwnedResourceByID(id,
            out var owned) ? owned : null).OfType<ResourceData>()]);
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    /// <summary>Where the player's rank among all who climb is found.</summary>
    public IUserStats? UserStats { get; }

    public List<ChallengeSelectionItemContext> ChallengeSelectionItemContexts
    {
        get => _challengeSelectionItemContexts;
        set
        {
            _challengeSelectionItemContexts = value;
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.ITEMS_CONTEXTS);
        }
    }

    public bool IsRequiredModuleBuilt { get => _isRequiredModuleBuilt; set => DirtyFlagsObservable.Set(ref _isRequiredModuleBuilt, value, DirtyFlagsConsts.REQUIRED_MODULE); }

    public DataStatus LatestChallengeLadderSlotsFetchStatus
    {
        get => _latestChallengeLadderSlotsFetchStatus;
        set
        {
            _latestChallengeLadderSlotsFetchStatus = value;
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.FETCH_STATUS);
        }
    }
}
