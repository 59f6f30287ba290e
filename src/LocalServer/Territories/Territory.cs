using System.Collections.Generic;

namespace Orvex.LocalServer.Territories;

/// <summary>A row of content/server/territories.xml.</summary>
/// <param name="Id">Also that of its name among the game's texts.</param>
/// <param name="Tier">1 to 5: the higher, the dearer, and the harder they fight for it.</param>
/// <param name="Overlay">Its shape on the client's map.</param>
/// <param name="Art">Its pictures.</param>
/// <param name="Embassy">The planet where one reads about it.</param>
/// <param name="Systems">Its stars.</param>
/// <param name="Windows">When it is fought for, each week.</param>
internal sealed record Territory(long Id, string Key, int Tier, long Overlay, long Art, long Embassy, IReadOnlyList<long> Systems, IReadOnlyList<TakeoverWindow> Windows)
{
    /// <summary>The territories that a lane leads to.</summary>
    public List<long> Neighbours { get; } = [];
}
