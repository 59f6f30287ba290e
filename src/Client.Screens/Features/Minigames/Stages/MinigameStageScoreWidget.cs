/*
 * Passes the score on to the animator as a number; how the stars look is up to the animator.
 */
namespace Vantro.Orvex.Minigames;

/// <summary>Shows up to three stars.</summary>
public class MinigameStageScoreWidget : Widget<MinigameStageScoreWidgetContext>
{
    static readonly int Rating = NameHash.Of("Rating");

    [Stored] Animator _animator;

    protected override void OnDidBindContext() => _animator.SetIntegerSafe(Rating, m_context.CurrentScore);
}
