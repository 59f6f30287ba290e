namespace Vantro.Orvex.Missions;

/// <summary>Who says what in a mission, and what its log tells of the player.</summary>
public partial class MissionsLocaleSettings
{
    [Stored] LocaleTextContext _missionDialogue = Text("line_{0}", MissionsDynamicCategory);
    [Stored] LocaleTextContext _missionDilemmaDescription = Text("choice_{0}", MissionsDynamicCategory);
    [Stored] LocaleTextContext _missionLogDonated = Text("log_donated", MissionsStaticCategory);
    [Stored] LocaleTextContext _missionLogPlayerTitle = Text("log_player", MissionsStaticCategory);
    [Stored] LocaleTextContext _missionLogPlayerChoiceTitle = Text("log_player_choice", MissionsStaticCategory);
    [Stored] LocaleTextContext _npcCharacterName = Text(DynamicTitleIdFormat, MissionsDynamicCategory);

    /// <summary>A line, by its id.</summary>
    public LocaleTextContext MissionDialogue => _missionDialogue;

    /// <summary>What the player has decided, by the objective that followed.</summary>
    public LocaleTextContext MissionDilemmaDescription => _missionDilemmaDescription;

    /// <summary>Takes how much was given, and of what.</summary>
    public LocaleTextContext MissionLogDonated => _missionLogDonated;

    public LocaleTextContext MissionLogPlayerTitle => _missionLogPlayerTitle;
    public LocaleTextContext MissionLogPlayerChoiceTitle => _missionLogPlayerChoiceTitle;

    /// <summary>Somebody who is none of the game's officers.</summary>
    public LocaleTextContext NpcCharacterName => _npcCharacterName;
}
