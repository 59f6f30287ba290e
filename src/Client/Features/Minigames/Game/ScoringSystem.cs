using System;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>Turns the time of a victory into stars.</summary>
public sealed class ScoringSystem : IDisposable
{
    /// <summary>The number of each is that of its stars.</summary>
    public enum ScoringType
    {
        None = -1, Defeat, Bad, Good, Perfect
    }

    /// <summary>The second of play until which a victory earns two stars.</summary>
    public float GoodScoreMinSeconds { get; private set; }

    /// <summary>Whoever wins before this second earns all three.</summary>
    public float PerfectScoreMinSeconds { get; private set; }

    public void SetScoreData(float goodScoreMinSeconds, float perfectScoreMinSeconds) =>
        (GoodScoreMinSeconds, PerfectScoreMinSeconds) = (goodScoreMinSeconds, perfectScoreMinSeconds);

    public int GetScore(bool victory)
    {
        var time = GameManager.Instance.GameTime;
        return (int)(!victory ? ScoringType.Defeat
            : time < PerfectScoreMinSeconds ? ScoringType.Perfect
            : time < GoodScoreMinSeconds ? ScoringType.Good
            : ScoringType.Bad);
    }

    public void Dispose() => (GoodScoreMinSeconds, PerfectScoreMinSeconds) = (0, 0);
}
