namespace Vantro.OrvexServer.Models;

/// <summary>How a mission looks and sounds.</summary>
public partial class MissionMetaData
{
    /// <summary>The player may put the mission aside.</summary>
    public bool IsArchivable => !PreventArchiving;

    /// <summary>Said of the whole mission; most say all they have to say with their objectives.</summary>
    public DialogueData? MissionStart { get; set; }

    /// <inheritdoc cref="MissionStart"/>
    public DialogueData? MissionSuccess { get; set; }

    /// <inheritdoc cref="MissionStart"/>
    public DialogueData? MissionFailure { get; set; }
}

/// <summary>What one person says without a break.</summary>
public partial class DialogueChunk
{
    /// <summary>Whether the speaker is none of the game's officers, and has a name apart from them.</summary>
    public bool IsCharacterNPC { get; set; }

    /// <summary>The first words of the whole mission.</summary>
    public bool IsFirstInMission { get; set; }
}
