/*
 * Fills three texts after a duel: hits by quality, the time taken or the enemy life left, and one
 * piece of advice. Show adds up the figures of the light and the heavy weapon, then takes the rest
 * from the game manager and the loaded stage.
 */
using System;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>How the player has aimed, how far that led, and what would have helped most.</summary>
public class DuelSummaryWidget : Behaviour
{
    [Stored] TextLocalizer _hits;
    [Stored] TextLocalizer _course;
    [Stored] TextLocalizer _advice;

    public void Show(bool win)
    {
        var analytics = MinigamesManager.Instance.MinigamesAnalyticsHelper;
        var (light, heavy) = (analytics.LightWeaponContext.PrepareWeaponData(), analytics.HeavyWeaponContext.PrepareWeaponData());
        var (perfect, good) = (light.PerfectHits + heavy.PerfectHits, light.GoodHits + heavy.GoodHits);
        var (weak, missed) = (light.BadHits + heavy.BadHits, light.MissedHits + heavy.MissedHits);
        _hits.SetContext(Text("summary_hits", perfect, good, weak, missed));

        var game = Scenes.FindAny<GameManager>();
        var stage = MinigamesManager.Instance.StageLoader.CurrentLoadedStage;
        // The hits are already shown by now; without a game or a stage the other two texts stay as
        // they were.
        if (game == null || stage == null)
            return;

        var rules = stage.GameSettings;
        // Rounded up, so that a surviving enemy never shows 0: a share of 0.004 gives 1.
        _course.SetContext(win
            ? Text("summary_time", Time(game.GameTime), Time(rules.ThreeStarRequirement))
            : Text("summary_left", (int)MathF.Ceiling(game.HeaderController.EnemyLife.ShareLeft * 100)));
        // The first match wins, so the order ranks the advice: with 4 weak or missed against 3
        // perfect or good, aim is named even if defences remain.
        _advice.SetContext(Text(win && game.GameTime < rules.ThreeStarRequirement ? "advice_none"
            : weak + missed > perfect + good ? "advice_aim"
            : !win && game.AimTargetsController != null && game.AimTargetsController.GetTotalDefenses() > 0 ? "advice_shield"
            : rules.HeavyWeaponLocked ? "advice_loaded"
            : heavy.PerfectHits + heavy.GoodHits + heavy.BadHits + heavy.MissedHits < 2 ? "advice_heavy"
            : "advice_faster"));
    }

    static LocaleTextContext Text(string id, params object[] parameters) => new(id, MinigamesLocaleSettings.MinigamesCategory, parameters) { OverrideBaseIdentifier = true };

    /// <summary>
    /// The fraction is cut off and the seconds are padded: 65.9 gives 1:05.
    /// </summary>
    static string Time(float seconds) => $"{(int)seconds / 60}:{(int)seconds % 60:00}";
}
