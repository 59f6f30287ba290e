using System.Linq;
using static Vantro.Client.Sections.Utils;

namespace Vantro.Orvex.Minigames;

/// <summary>A duel can't be kept: whoever closes the game in its middle hears of it when they are back, and one press begins it anew.</summary>
public partial class MinigamesManager
{
    /// <summary>The preference that names the duel under way. It stays on this device, as somebody may play on another one meanwhile.</summary>
    const string Underway = "duel_underway";

    string _brokenOff = "";

    /// <summary>The duel that the last session broke off, until another one begins.</summary>
    public IMinigameStage? BrokenOff => GetAllMinigames().SelectMany(static game => game.Stages).FirstOrDefault(stage => stage.ConfigId == _brokenOff);

    /// <summary>The player has been told, and need not hear it in the next session, too.</summary>
    public static void ForgetBrokenOff() => NoteUnderway("");

    public void RepeatBrokenOff()
    {
        if (BrokenOff is { } stage)
            LaunchStage(GetAllMinigames().First(game => game.Stages.Contains(stage)).ConfigId, stage.ConfigId, stage.EventId, false);
    }

    /// <summary>How it ended is certain, though it has still to be shown.</summary>
    /// <param name="stars">0 for a defeat.</param>
    public void EndDuel(string stageConfigId, int stars)
    {
        NoteUnderway("");
        if (stars > 0)
            KeepUnreported(VictoryOf(stageConfigId, stars));
    }

    /// <summary>A lost session leads out of a duel through the login, as a new start does.</summary>
    void NoteUnderway(SectionStatus status)
    {
        if (status.CurrentSection == SectionID.Minigame)
        {
            _brokenOff = "";
            NoteUnderway(SelectedStageConfigId);
        }
        else if (status.PreviousSection == SectionID.Minigame && !IsAppInitSection(status.CurrentSection))
        {
            NoteUnderway("");
        }
    }

    static void NoteUnderway(string stage)
    {
        UserPrefs.SetString(Underway, stage, addUserKey: true);
        Preferences.Save();
    }
}
