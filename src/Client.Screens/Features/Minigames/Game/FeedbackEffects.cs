namespace Vantro.Orvex.Minigames.Game.Utils;

/// <summary>Stands beside the animation of a hit, which calls this at its end.</summary>
public class FeedbackEffects : Behaviour
{
    public void OnDamageFeedbackCompleted() => GameManager.Instance.OnFeedbackCompleted();
}
