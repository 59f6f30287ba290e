namespace Vantro.Orvex.Challenges;

public sealed class ChallengeSelectionViewControllerSample : ScreenSample
{
    public override object Make() =>
        new ChallengesSelectionContext(ChallengeSelectionSectionDirector.CreateChallengesSelectionItemContexts(), BaseChallengeLadderContext.ViewType.Selection, true, null);
}
