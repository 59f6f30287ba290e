/*
 * Reads the game time in each update, writes it as minutes and seconds, and empties a star when
 * its time limit is reached.
 */
using System.Collections.Generic;
using System.Globalization;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>How long the duel lasts, and how many stars a victory would earn now.</summary>
public class MinigameTimerWidget : Behaviour
{
    const int PerfectStarIndex = 3;
    const int GoodStarIndex = 2;

    [Stored] Label _timerLabel;
    [Stored] List<Image> _stars = [];
    [Stored] Sprite _emptyStar;
    [Stored] Color _emptyColor = Color.White;

    GameManager Game { get => Late.Of(field); set; }
    int _currentStarIndex = PerfectStarIndex;
    int _second = -1;

    protected override void OnStarted() => Game = GameManager.Instance;

    protected override void OnUpdate()
    {
        var second = (int)Game.GameTime;
        // The text is made anew only when the whole second changes: 125.7 becomes 125 and reads
        // 02:05. Minutes start again at 00 after an hour.
        if (second != _second)
            _timerLabel.Text = string.Create(CultureInfo.InvariantCulture, $"{(_second = second) / 60 % 60:00}:{second % 60:00}");
        if (CanUpdateStars() && (ShouldRemovePerfectStar() || ShouldRemoveGoodStar()))
            UpdateStars();
    }

    /// <summary>
    /// Two limits of 0 mean that no star is ever lost, and the first star stays in any case. The
    /// checks below rely on this one for a scoring system that isn't null.
    /// </summary>
    bool CanUpdateStars() => Game.ScoringSystem is { } scoring && (scoring.GoodScoreMinSeconds != 0 || scoring.PerfectScoreMinSeconds != 0) && _currentStarIndex > 1;
    bool ShouldRemovePerfectStar() => _currentStarIndex == PerfectStarIndex && Game.GameTime >= Game.ScoringSystem!.PerfectScoreMinSeconds;
    bool ShouldRemoveGoodStar() => _currentStarIndex == GoodStarIndex && Game.GameTime >= Game.ScoringSystem!.GoodScoreMinSeconds;

    void UpdateStars()
    {
        // The index counts the stars left, so lowering it first gives the list position of the
        // last one: 3 becomes 2, the third star.
        var star = _stars[--_currentStarIndex];
        (star.Sprite, star.Color) = (_emptyStar, _emptyColor);
    }
}
