namespace Vantro.OrvexServer.Models;

/// <summary>An earlier power, from which a display counts up.</summary>
public class MilitaryMightContainer(ulong militaryMight) : IHasMilitaryMight
{
    public ulong MilitaryMightAccessor { get; set; } = militaryMight;

    public bool IsSameValue(IHasMilitaryMight otherMilitaryMight) => otherMilitaryMight?.MilitaryMightAccessor == MilitaryMightAccessor;
}
