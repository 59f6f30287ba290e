namespace Vantro.OrvexServer.Models;

/// <summary>A power by itself, such as an earlier one from which a display counts up.</summary>
public class MilitaryMightContainer(ulong militaryMight) : IHasMutableMilitaryMight
{
    public MilitaryMightContainer() : this(0)
    {
    }

    public MilitaryMightContainer(IHasMilitaryMight other) : this(other.MilitaryMightAccessor)
    {
    }

    public ulong MilitaryMightAccessor { get; set; } = militaryMight;

    public bool IsSameValue(IHasMilitaryMight? otherMilitaryMight) => otherMilitaryMight?.MilitaryMightAccessor == MilitaryMightAccessor;
}
