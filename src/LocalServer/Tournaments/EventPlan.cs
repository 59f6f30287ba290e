using System;
using System.Collections.Generic;
using Orvex.LocalServer.Messages.Platform;

namespace Orvex.LocalServer.Tournaments;

/// <summary>An event that comes again and again.</summary>
/// <param name="Key">Names it everywhere: its texts, too.</param>
internal sealed record EventPlan(string Key, EventCategories Category)
{
    /// <summary>Places are paid at the end. Otherwise points are, as soon as they are reached.</summary>
    public bool IsRace { get; init; }

    /// <summary>All members of an alliance gather points together.</summary>
    public bool IsForAlliances { get; init; }

    /// <summary>Whoever does what it asks takes part.</summary>
    public bool JoinsItself { get; init; }

    /// <summary>Each player has one round of this event, which starts with the first game.</summary>
    public bool IsForNewcomers { get; init; }

    /// <summary>The first start.</summary>
    public DateTime Opens { get; init; }
    public TimeSpan Every { get; init; }
    public TimeSpan Lasts { get; init; }

    /// <summary>How long before its start players see the event.</summary>
    public TimeSpan Announced { get; init; }

    /// <summary>How long after its end players see the event, and take their prizes.</summary>
    public TimeSpan Shown { get; init; }

    /// <summary>Servers gather points against each other, and their people visit the rival.</summary>
    public bool IsClash => Category == EventCategories.ServerClashEvent;

    /// <summary>What the way to the rival costs.</summary>
    public (long Resource, long Amount) Way { get; init; }

    /// <summary>Nobody can win this stage of a game in less.</summary>
    public TimeSpan Shortest { get; init; }

    public int Order { get; init; }
    public string Picture { get; init; } = "";
    public string Icon { get; init; } = "";

    /// <summary>A picture that the game fetches in its place.</summary>
    public string PictureFile { get; init; } = "";

    /// <inheritdoc cref="PictureFile"/>
    public string IconFile { get; init; } = "None";

    /// <summary>Whether the event stands among what is worth a look.</summary>
    public bool IsPromoted { get; init; }

    public IReadOnlyDictionary<long, long> Price { get; init; } = new Dictionary<long, long>();
    public IReadOnlyList<PointRule> Rules { get; init; } = [];

    /// <summary>The smallest first; of a race the best places.</summary>
    public IReadOnlyList<EventStep> Steps { get; init; } = [];

    /// <summary>What the first of a race gets besides, given enough points.</summary>
    public EventStep? Winner { get; init; }

    /// <summary>Several events with the same one stand behind one card.</summary>
    public EventBucket? Bucket { get; init; }

    /// <summary>A season's name: its free half and the other one have the same.</summary>
    public string Season { get; init; } = "";

    /// <summary>The season runs beside the others, and stands where alliances look after their territories.</summary>
    public bool IsOfTerritories { get; init; }

    /// <summary>The resource that a player needs to get any prize, or 0.</summary>
    public long Pass { get; init; }

    /// <summary>Only those see it who have this module.</summary>
    public long? Module { get; init; }

    /// <summary>Only those see it whose station has every level that there is, or only those who can still raise something; null for all.</summary>
    public bool? IsForCompleteStations { get; init; }

    /// <summary>Whether the map shows those who take part where such hostiles lurk near their home.</summary>
    public bool MarksMap { get; init; }

    /// <summary>The event that counts how many like this one are done.</summary>
    public string Whole { get; init; } = "";

    /// <summary>What counts for it is done one after the other.</summary>
    public bool IsInOrder { get; init; }

    /// <summary>The film that is all of it.</summary>
    public string Film { get; init; } = "";
}
