using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Missions;

/// <summary>Why nothing comes of a wish about a mission. The codes of the mission under way have their texts in the category "missions"; for all else there is one.</summary>
internal static class MissionRefused
{
    private const string Category = "mission";
    private const string UnderWay = "active_mission";

    public static Refusal Unknown() => Refusal.ForClient(1, Category, "There is no such mission, or not any more.");

    public static Refusal RequirementsNotMet() => Refusal.ForClient(2, UnderWay, "The player hasn't got what the mission requires.");

    /// <summary>The player agreed to something else.</summary>
    public static Refusal PriceHasRisen() => Refusal.ForClient(5, UnderWay, "The mission asks for something else.");

    public static Refusal NotYet() => Refusal.ForClient(6, UnderWay, "This isn't done yet.");
}
