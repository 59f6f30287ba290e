/*
 * Ties the shared rewards director to GenericRewardContext and adds nothing else.
 */
namespace Vantro.Orvex.Rewards;

public class GenericRewardsDirector : RewardsDirectorBase<GenericRewardContext>;
