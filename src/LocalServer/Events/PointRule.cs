namespace Orvex.LocalServer.Events;

/// <summary>What brings points in an event.</summary>
/// <param name="For">The deed.</param>
/// <param name="Points">For one; of hostiles beaten for each of their levels, of freight for each unit.</param>
/// <param name="From">The lowest level that counts.</param>
internal sealed record PointRule(Deed For, double Points, int From);
