namespace Vantro.Client.Core.Systems;

/// <summary>Two fleets that fight each other.</summary>
public struct FleetMapping
{
    public long FirstFleetId { get; private set; }
    public long SecondFleetId { get; private set; }

    public void SetFleetIds(long first, long second) => (FirstFleetId, SecondFleetId) = (first, second);

    /// <param name="b">0 for any opponent.</param>
    public readonly bool MatchesFleets(long a, long b) => Has(a) && (b == 0 || Has(b));

    readonly bool Has(long id) => id == FirstFleetId || id == SecondFleetId;
}
