using System.Linq;

namespace Vantro.Orvex.Tutorial;

/// <summary>A new player has little at the edges of the screen. Missions open one thing after the other there, and what is open stays so, on any device.</summary>
public partial class TutorialManager
{
    const string OpenHudKey = "hud_open";
    const string UnexplainedHudKey = "hud_unexplained";

    /// <summary>Stands in place of a mask: no mission has opened anything yet.</summary>
    const int Untouched = int.MinValue;

    static readonly HUDElementsMask OfAlliance = HUDElements.LeftThumb.Bit | HUDElements.AllianceHelp.Bit | HUDElements.Chat.Bit;

    /// <summary>The level of players who need no lessons. Whoever gets so far without the missions has everything, too.</summary>
    const int LevelOfOldHands = 12;

    /// <summary>Whoever began before there were such missions has always had it all.</summary>
    public static HUDElementsMask OpenHud => SavedHud is var saved and not Untouched ? saved : (int)HUDElementsMask.All;

    /// <summary>What has opened without a word about it so far.</summary>
    public static HUDElementsMask UnexplainedHud => PersistentPrefsManager.Initialized ? Prefs.GetInt(UnexplainedHudKey, 0, false) : 0;

    /// <summary>A player without a menu yet has one thing to do at a time.</summary>
    public static bool HasMenu => OpenHud.Contains(HUDElements.RightThumb);

    /// <summary>Whether badges would lead away from the lesson. With a menu they rest only while there is something to tap.</summary>
    public static bool HidesBadges => IsBlockingInput || !HasMenu;

    static int SavedHud => PersistentPrefsManager.Initialized ? Prefs.GetInt(OpenHudKey, Untouched, false) : Untouched;

    public static void MarkAsExplained(HUDElementsMask elements)
    {
        if (UnexplainedHud.Contains(elements))
            Prefs.SetInt(UnexplainedHudKey, UnexplainedHud & ~(int)elements, true);
    }

    static void ShowBadges()
    {
        if (HidesBadges)
            Pips.HidePips();
        else
            Pips.ShowPips();
    }

    /// <summary>Shows as much of the HUD as the player has opened.</summary>
    static void ShowOpenHud()
    {
        ShowBadges();
        if (Hud != null)
            Hud.SetUnlockState(OpenHud);
    }

    static void Open(HUDElementsMask elements)
    {
        var before = SavedHud != Untouched ? SavedHud : IsTutorialCompleted() ? (int)HUDElementsMask.All : 0;
        var open = before | (int)elements;
        if (SavedHud == open || SavedHud == Untouched && open == (int)HUDElementsMask.All)
            return;

        Prefs.SetInt(OpenHudKey, open, true);
        Prefs.SetInt(UnexplainedHudKey, UnexplainedHud | (int)elements & ~before, true);
        // Without this the player has no menu.
        Prefs.SaveSoon();
        ShowOpenHud();
    }

    /// <summary>Opens what a killed game may have written nowhere: the steps that are done say it once more.</summary>
    void OpenHudOfDoneSteps()
    {
        if (SavedHud == (int)HUDElementsMask.All)
            return;

        var missions = Missions.GetActiveMissions();
        foreach (var objective in missions.SelectMany(static mission => mission.Objectives).Where(static objective => objective.State == ObjectiveState.Complete).ToList())
            OpenHudOf(objective);
        // Only players who said that they know it all have lessons ahead and need none.
        if (SavedHud != Untouched && IsTutorialCompleted() && missions.Any(static mission => mission.Objectives.Any(static objective => objective.IsGuided())))
        {
            Open(HUDElementsMask.All);
            MarkAsExplained(HUDElementsMask.All);
        }
    }

    void OpenHudOf(IMissionObjective objective)
    {
        foreach (var step in objective.TutorialData?.ActionsFlow?.Where(static step => step.Type == (long)StepTypes.HUD) ?? [])
            Open((int)step.ActionId);
        // Players who say that they know it all are told nothing.
        if (_objectiveIdsToQuitOn.Contains(objective.Id))
            MarkAsExplained(HUDElementsMask.All);
    }

    /// <summary>Members of an alliance hear each other, and have a door to it.</summary>
    static void OpenForMember()
    {
        if (SavedHud != Untouched)
            Open(OfAlliance);
    }

    static void OpenAllForOldHands()
    {
        if (SavedHud != Untouched && LocalPlayer.Profile is { Level: >= LevelOfOldHands })
            Open(HUDElementsMask.All);
    }
}
