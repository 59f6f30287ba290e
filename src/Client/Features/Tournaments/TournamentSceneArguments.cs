namespace Vantro.Orvex.Tournaments;

/// <summary>Opens the section of one event. It travels under <see cref="Key"/>.</summary>
public class TournamentDetailSceneArguments(long selectedEventId) : SceneData
{
    public const string Key = "tournaments_event_detail_scene_data";

    public long SelectedEventId => selectedEventId;
}

/// <summary>Opens a list of events at one of its groups. It travels under <see cref="Key"/>.</summary>
public class TournamentSelectionSceneArguments(long groupId) : SceneData
{
    public const string Key = "tournaments_event_selection_scene_data";

    /// <summary>The one among them that a notice was about has the same form under this key.</summary>
    public const string EventKey = "tournaments_event_toast_selection_scene_data";

    public long GroupId => groupId;
}
