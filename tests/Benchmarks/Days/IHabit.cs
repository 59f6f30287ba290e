namespace Orvex.Benchmarks.Days;

/// <summary>
/// Something that players do whenever they can. A class that implements this is found by its type; the habit that came last waits the longest.
/// Whatever a feature gives players to do gets one: then the table of <see cref="FirstDays"/> tells what it changes.
/// </summary>
interface IHabit
{
    /// <summary>Where its income stands in the table.</summary>
    Source Source { get; }

    /// <summary>One step, which takes a few seconds of the player's time. What the server refuses with a fault undoes all of it.</summary>
    /// <returns>False when there was nothing to do.</returns>
    bool Do(Commander commander);
}

/// <summary>What players live on.</summary>
enum Source
{
    Flying, Station, Crates, Gifts, Missions, Events
}
